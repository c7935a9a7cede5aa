#include "engine/base/Log.h"
#include "engine/frame/Frame.h"
#include "engine/maths/Random.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

#include <filesystem>
#include <future>

#include <fcntl.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fmt/format.h>
#include <xxhash.h>

using namespace Engine;
using namespace std::literals;

/// While this file exists, the disk is full.
static std::string fillsDisk;

/// Stands before the system's own.
extern "C" ssize_t write(int handle, const void* bytes, size_t count) {
    if (fillsDisk.empty() || access(fillsDisk.c_str(), F_OK) != 0) return syscall(SYS_write, handle, bytes, count);
    errno = ENOSPC;
    return -1;
}

namespace {

/// A data folder of its own for each test.
class Storage : public testing::Test {
protected:
    void SetUp() override {
        Log::SetEnabled(false);
        // In memory, where flushing takes no time.
        std::string name = std::filesystem::exists("/dev/shm") ? "/dev/shm/velmora-XXXXXX" : "/tmp/velmora-XXXXXX";
        Files::SetDataFolder(mkdtemp(name.data()));
        Preferences::Reload();
        listening =
            Log::Listen([this](const std::string& message, const std::string&, LogType) { lines.push_back(message); });
    }
    void TearDown() override {
        Log::StopListening(listening);
        Log::SetEnabled(true);
        std::filesystem::remove_all(Files::DataFolder());
        Files::SetDataFolder(before);
        Preferences::Reload();
    }

    std::string before = Files::DataFolder();
    std::vector<std::string> lines;
    int listening = 0;
};

using FilesTest = Storage;
using PreferencesTest = Storage;

TEST_F(FilesTest, WholeFiles) {
    EXPECT_EQ(Files::ReadText("a/b.txt"), std::nullopt);
    EXPECT_TRUE(Files::Write("a/b.txt", "old"));
    EXPECT_TRUE(Files::Write("a/b.txt", "\xEF\xBB\xBFnew", "a/b.old"));
    EXPECT_EQ(Files::ReadText("a/b.txt"), "new");
    EXPECT_EQ(Files::ReadText("a/b.old"), "old");
    EXPECT_EQ(Files::ReadBytes("a/b.txt")->size(), 6u);
    EXPECT_EQ(Files::Size("a/b.txt"), 6);
    EXPECT_GT(*Files::WrittenAt("a/b.txt"), DateTime(2024, 1, 1));
    EXPECT_TRUE(Files::Append("a/b.txt", "er\n") && Files::Append("a/log", "1\n") && Files::Append("a/log", "2\n"));
    EXPECT_EQ(Files::ReadText("a/b.txt"), "newer\n");
    EXPECT_EQ(Files::ReadText("a/log"), "1\n2\n");
    EXPECT_THAT(Files::List("a"), testing::ElementsAre("b.old", "b.txt", "log"));
    EXPECT_TRUE(Files::Exists(Files::DataFolder() + "/a/b.txt"));
    EXPECT_FALSE(Files::Exists("a"));
    EXPECT_TRUE(Files::Delete("a/b.txt"));
    EXPECT_TRUE(Files::Delete("a/b.txt"));
    EXPECT_TRUE(Files::DeleteFolder("a"));
    EXPECT_FALSE(Files::FolderExists("a"));
    EXPECT_TRUE(lines.empty());
}

TEST_F(FilesTest, FailuresAreToldOnceAndDoNoHarm) {
    Files::MakeFolder("folder");
    Files::Write("file", "x");
    EXPECT_FALSE(Files::Write("folder", "x"));
    EXPECT_FALSE(Files::Write("file/below", "x"));
    EXPECT_FALSE(Files::ReadText("folder"));
    EXPECT_FALSE(Files::MakeFolder("file"));
    EXPECT_FALSE(Files::DeleteFolder(""));
    EXPECT_FALSE(Files::DeleteFolder(".."));
    EXPECT_EQ(Files::ReadText("file"), "x");
    EXPECT_EQ(lines.size(), 6u);
    EXPECT_THAT(lines, testing::Each(testing::HasSubstr(Files::DataFolder().substr(0, 5))));
    const uid_t user = geteuid();
    ASSERT_TRUE(user != 0 || seteuid(65534) == 0); // root may write everywhere
    for (const char* path : {"/usr/file", "/usr/folder/file"}) {
        EXPECT_FALSE(Files::Write(path, "x"));
        EXPECT_THAT(lines.back(), testing::HasSubstr("Permission denied"));
    }
    ASSERT_EQ(seteuid(user), 0);
}

TEST_F(FilesTest, OnAFullDiskTheCachesGiveWay) {
    Files::Write("cache/picture", "large");
    Files::SetCaches({"cache", "none"});
    fillsDisk = Files::PathTo("cache/picture");
    EXPECT_FALSE(Files::Write("cache/other", "x"));
    EXPECT_TRUE(Files::Exists("cache/picture"));
    EXPECT_TRUE(Files::Write("game", "saved"));
    EXPECT_EQ(Files::ReadText("game"), "saved");
    EXPECT_FALSE(Files::Exists("cache/picture"));

    Files::Write("photo", "of the player's");
    fillsDisk = Files::PathTo("photo");
    EXPECT_FALSE(Files::Write("game", "lost"));
    EXPECT_EQ(Files::ReadText("game"), "saved");
    fillsDisk.clear();
    Files::SetCaches({});
}

TEST_F(FilesTest, LinksAndPipesStayWhatTheyAre) {
    Files::Write("real", "old");
    ASSERT_EQ(symlink("real", Files::PathTo("link").c_str()), 0);
    ASSERT_EQ(mkfifo(Files::PathTo("pipe").c_str(), 0600), 0);
    const int reader = open(Files::PathTo("pipe").c_str(), O_RDONLY | O_NONBLOCK);
    EXPECT_TRUE(Files::Write("link", "new"));
    EXPECT_TRUE(Files::Write("pipe", "through"));
    EXPECT_EQ(Files::ReadText("real"), "new");
    char text[16]{};
    EXPECT_EQ(read(reader, text, sizeof text), 7);
    EXPECT_STREQ(text, "through");
    close(reader);
    EXPECT_TRUE(std::filesystem::is_symlink(Files::PathTo("link")));
    EXPECT_TRUE(std::filesystem::is_fifo(Files::PathTo("pipe")));
}

TEST_F(FilesTest, WritersInSeveralThreadsNeverMix) {
    std::vector<std::thread> writers;
    for (char c : {'a', 'b', 'c', 'd'})
        writers.emplace_back([c] {
            for (int i = 0; i < 30; ++i) Files::Write("shared", std::string(20000 + static_cast<size_t>(c) * 10, c));
        });
    for (int i = 0; i < 200; ++i)
        if (auto text = Files::ReadText("shared"))
            EXPECT_EQ(*text, std::string(20000 + static_cast<size_t>((*text)[0]) * 10, (*text)[0]));
    for (std::thread& writer : writers) writer.join();
    EXPECT_TRUE(lines.empty());
}

TEST_F(PreferencesTest, KeepsKindsAndWritesOnlyChanges) {
    Preferences::SetText("text", "\"ü\"\n\0x"sv);
    Preferences::SetInt("int", INT32_MIN);
    Preferences::SetFloat("float", 0.1f);
    Preferences::SetFloat("odd", -INFINITY);
    EXPECT_EQ(Preferences::GetInt("int"), INT32_MIN); // before any save
    EXPECT_TRUE(Preferences::Save());
    Preferences::SetInt("unsaved", 1);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetText("text"), "\"ü\"\n\0x"sv);
    EXPECT_EQ(Preferences::GetInt("int"), INT32_MIN);
    EXPECT_EQ(Preferences::GetFloat("float"), 0.1f);
    EXPECT_EQ(Preferences::GetFloat("odd"), -INFINITY);
    EXPECT_EQ(Preferences::GetInt("text", 7), 7);
    EXPECT_EQ(Preferences::GetText("int", "other"), "other");
    EXPECT_FALSE(Preferences::Has("unsaved"));

    Files::Delete("preferences");
    Preferences::SetInt("int", INT32_MIN);
    Preferences::Delete("unsaved");
    EXPECT_TRUE(Preferences::Save());
    EXPECT_FALSE(Files::Exists("preferences")); // nothing had changed
    Preferences::SetText("int", "now a text");
    EXPECT_TRUE(Preferences::Save());
    EXPECT_TRUE(Files::Exists("preferences"));
}

TEST_F(PreferencesTest, ASaveOnAWorkerHasTheValuesOfItsMomentAndYieldsToLaterOnes) {
    Clock::UseFixedSteps(1, DateTime(2026, 1, 1)); // one job after the other
    for (const bool savedAgain : {false, true}) {
        std::promise<void> go;
        Frame::RunOnPool([waiting = go.get_future().share()] { waiting.wait(); });
        Preferences::SetInt("n", 1);
        Preferences::SetInt("round", savedAgain);
        Preferences::SaveOnWorker();
        Preferences::SetInt("n", 2);
        if (savedAgain) Preferences::Save();
        go.set_value();
        Frame::FinishJobs();
        Preferences::Reload();
        EXPECT_EQ(Preferences::GetInt("n"), savedAgain ? 2 : 1);
    }
    Frame::StopWorkers();
    Clock::UseRealTime();
}

std::string WithDigest(const std::string& body) {
    return fmt::format("velmora preferences 1 {:016x}\n{}", XXH3_64bits(body.data(), body.size()), body);
}

TEST_F(PreferencesTest, DamagedFilesAreSetAsideAndTheLastGoodOneIsTaken) {
    Preferences::SetInt("n", 1);
    Preferences::Save();
    Preferences::SetInt("n", 2);
    Preferences::Save();
    const std::string good = *Files::ReadText("preferences"), last = *Files::ReadText("preferences.last");
    std::string edited = good;
    edited.replace(edited.find("\"n\": 2"), 6, "\"n\": 3");
    int round = 0;
    for (const std::string& damaged : {std::string(), good.substr(0, 10), good.substr(0, good.size() - 1), good + "x",
                                       edited, std::string("{}\n"), WithDigest(R"({"floats": 3})")}) {
        lines.clear();
        Files::Write("preferences", damaged);
        Preferences::Reload();
        EXPECT_EQ(Preferences::GetInt("n"), 1);
        std::string aside = "preferences.damaged" + std::to_string(++round);
        EXPECT_EQ(Files::ReadText(aside), damaged);
        ASSERT_EQ(lines.size(), 1u);
        EXPECT_THAT(lines[0], testing::HasSubstr(aside + "'; the last good ones are taken"));
        EXPECT_TRUE(Preferences::Save()); // whole again, though nothing changed
        EXPECT_EQ(Files::ReadText("preferences"), last);
    }
    Files::Write("preferences", "x");
    Files::Write("preferences.last", "y");
    Preferences::Reload();
    EXPECT_FALSE(Preferences::Has("n"));
    Preferences::SetInt("n", 5);
    EXPECT_TRUE(Preferences::Save());
}

TEST_F(PreferencesTest, LogListenersMayUseThem) {
    Preferences::SetInt("n", 1);
    Preferences::Save();
    Files::Write("preferences", "rubbish");
    Preferences::SetInt("n", 2);
    int listener = Log::Listen([](auto&&...) {
        Preferences::SetInt("heard", 1);
        Preferences::Save();
    });
    Preferences::Reload();
    Log::StopListening(listener);
    EXPECT_EQ(Preferences::GetInt("heard"), 1);
}

TEST_F(PreferencesTest, SurviveAKillAtAnyMoment) {
    const std::string padding(5000, '.'); // so that a write takes its time
    RandomSource random(11);
    int saved = 0; // what the writer was told is on the disk
    for (int round = 0; round < 150; ++round) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        pid_t writer = fork();
        if (writer == 0) {
            for (int n = saved + 1;; ++n) {
                Preferences::SetInt("int", n);
                Preferences::SetText("text", padding + std::to_string(n));
                if (!Preferences::Save() || write(pipes[1], &n, sizeof n) != sizeof n) _exit(1);
            }
        }
        close(pipes[1]);
        for (int told = random.Range(0, 3); told > 0; --told)
            ASSERT_EQ(read(pipes[0], &saved, sizeof saved), ssize_t(sizeof saved));
        for (int wait = random.Range(0, 200000); wait > 0; --wait) std::atomic_signal_fence(std::memory_order_seq_cst);
        kill(writer, SIGKILL);
        int status;
        waitpid(writer, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status));
        while (read(pipes[0], &saved, sizeof saved) > 0) {
        }
        close(pipes[0]);

        Preferences::Reload();
        int found = Preferences::GetInt("int");
        ASSERT_TRUE(found == saved || found == saved + 1) << found << " after " << saved;
        if (found) ASSERT_EQ(Preferences::GetText("text"), padding + std::to_string(found));
        saved = found;
    }
    EXPECT_GT(saved, 75);
    EXPECT_TRUE(lines.empty());
}

}
