/*
 * Compares log output in its two places, the console as heard through a listener and the log file.
 * KvLog builds the lines, FileLogger writes the file and marks each start in it, and
 * CommonSchemaResolver sets up the path that takes an unhandled error to the phone. The clock is
 * fixed so that the expected dates can be worked out beforehand.
 */
#include "core/logging/KvLog.h"

#include "core/logging/CommonSchemaResolver.h"
#include "core/logging/FileLogger.h"
#include "core/threading/MainExecutor.h"
#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"
#include "support/FakePhone.h"

using namespace Brenvik;
using namespace Engine;
using testing::ElementsAre;

namespace {

class KvLogTest : public testing::Test {
protected:
    KvLogTest() {
        Engine::Log::SetEnabled(false);
        Clock::UseFixedSteps(1 / 60.0, DateTime(2024, 5, 6, 7, 8, 9, DateTime::Kind::Utc));
        listener = Engine::Log::Listen([this](const std::string& line, const std::string&, LogType type) {
            if (type == LogType::Error) console.push_back(line);
        });
        FileLogger::Stop();
        // The file may hold lines of earlier tests; Logged returns just what follows this length.
        fileStart = FileText().size();
    }
    ~KvLogTest() override {
        // The callback holds `this` and must be gone before the fixture is.
        Engine::Log::StopListening(listener);
        Engine::Log::SetEnabled(true);
        Clock::UseRealTime();
    }

    static std::string FileText() { return Files::ReadText(FileLogger::LogPath()).value_or(""); }
    std::string Logged() { return FileText().substr(fileStart); }

    std::vector<std::string> console;
    int listener = 0;
    size_t fileStart = 0;
};

constexpr const char* SessionHeader = "################### STARTED NEW LOG SESSION ###################\n";

TEST_F(KvLogTest, LinesCharacterByCharacter) {
    KvLog::SetMainThread();
    std::string date = Clock::LocalNow().ToText("yyyy-MM-dd HH:mm:ss.fff");
    std::string place = std::to_string(KvLog::CurrentThreadId()) + " f" + std::to_string(Clock::FrameCount());

    // Without arguments the text isn't taken as a format, and its braces stay.
    KvLog::Error("plain {0}");
    KvLog::Error("{0} of {1}", 3, "five");
    KvLog::ErrorT("Shop", "no price for {0}", "hat");
    KvLog::ErrorT("Shop", FormatError("bad digit"), "no price");
    KvLog::customLogDataCallback = [] { return "run 7"; };
    KvLog::Error("with data");
    KvLog::customLogDataCallback = {};
    int worker = 0;
    // The join makes the worker's line the last one and keeps `console` from being read while it
    // is written. That line has a thread number but no frame.
    std::thread([&] {
        worker = KvLog::CurrentThreadId();
        KvLog::Error("from a worker");
    }).join();

    std::string start = "ERROR   " + date + " (t" + place;
    EXPECT_THAT(
        console,
        ElementsAre(start + ") -- plain {0}", start + ") -- 3 of five", start + ") -- #Shop -- no price for hat",
                    testing::StartsWith(start + ") -- #Shop -- no price <Engine::FormatError: bad digit\n  at "),
                    start + " run 7) -- with data",
                    "ERROR   " + date + " (t" + std::to_string(worker) + ") -- from a worker"));
    // The file has a stack trace under each of these lines, while the console shows one just for
    // the exception.
    for (auto& line : console) EXPECT_NE(Logged().find(line + "\n  at "), std::string::npos) << line; // and where
}

TEST_F(KvLogTest, LongLinesAreCutInTheConsoleOnly) {
    std::string message(3000, 'x');
    for (int i = 0; i < 3000; ++i) message += "é";
    KvLog::Error(message);
    // The 6000 characters and their prefix are cut to 5120 code points. A cut by bytes could split
    // an é, which takes two.
    EXPECT_EQ(ToCodePoints(console.at(0)).size(), 5120u);
    EXPECT_EQ(console[0].substr(console[0].size() - 2), "é");
    EXPECT_NE(Logged().find(message + "\n"), std::string::npos);
}

TEST_F(KvLogTest, EachStartWritesASession) {
    FileLogger::Start();
    FileLogger::Start();
    FileLogger::Log("one");
    FileLogger::Stop();
    // Logging after Stop still reaches the file, without a new header.
    FileLogger::Log("two");
    EXPECT_EQ(Logged(), SessionHeader + std::string("one\n") + SessionHeader + "two\n");
    EXPECT_EQ(FileLogger::LogPaths().back(), FileLogger::LogPath());
}

TEST_F(KvLogTest, OnlyTheFirstUnhandledErrorIsReported) {
    FakePhone& phone = FakePhone::Install();
    auto& object = SceneObject::Create("Main");
    CommonSchemaResolver::SetMainExecutor(&object.AddComponent<MainExecutor>());
    CommonSchemaResolver::SetupAll();
    // A plain error doesn't count as unhandled. The assert takes the single report, and the
    // exception after it reaches neither the phone nor the file.
    Engine::Log::Error("no exception");
    Engine::Log::Write(LogType::Assert, "first", "here");
    Engine::Log::Write(LogType::Exception, "second", "there");
    EXPECT_THAT(phone.Calls(), ElementsAre("dispatchException(first, here)"));
    EXPECT_NE(Logged().find("Assert with message: 'first' and stack trace: <here>"), std::string::npos);
    EXPECT_EQ(Logged().find("second"), std::string::npos);
    DestroyNow(&object);
}

}
