/*
 * Follows errors from Guarded, which catches what its function throws and returns false, to the
 * listeners and the error count. A listener that throws is registered first, to show that it keeps
 * nothing from the next one.
 */
#include "engine/base/Log.h"

#include "engine/base/Error.h"

using namespace Engine;

TEST(Log, CaughtErrorsReachListenersOnTheirThread) {
    Log::SetEnabled(false);
    Log::ForgetErrors();
    struct Line {
        std::string message, stack;
        LogType type;
        std::thread::id thread;
    };
    std::vector<Line> lines;
    const int broken = Log::Listen([](auto&&...) { throw FormatError("a bad listener"); });
    const int number = Log::Listen([&](const std::string& message, const std::string& stack, LogType type) {
        lines.push_back({message, stack, type, std::this_thread::get_id()});
        // Without this rule the listener would call itself without end.
        Log::Warning("what a listener logs reaches no listener");
    });
    EXPECT_FALSE(Guarded("EachFrame of Shop", [] { throw AssertionError("no cells"); }));
    EXPECT_TRUE(Guarded("", [] {}));
    std::thread worker([] { Guarded("a job", [] { throw 5; }); });
    // The id is taken before join, after which the thread object no longer has one.
    const std::thread::id workerId = worker.get_id();
    worker.join();
    Log::StopListening(broken);
    Log::StopListening(number);
    Log::Error("unheard");
    Log::SetEnabled(true);

    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].message, "Engine::AssertionError: no cells");
    EXPECT_EQ(lines[0].type, LogType::Assert);
    EXPECT_THAT(lines[0].stack, testing::MatchesRegex("  in EachFrame of Shop\n  at .*LogTest.*"));
    EXPECT_EQ(lines[1].type, LogType::Exception);
    EXPECT_EQ(lines[1].thread, workerId);
    // The others are the failed assertion, the thrown 5 and the unheard error.
    EXPECT_EQ(Log::ErrorsSoFar().count, 5); // two of them the bad listener's
    EXPECT_EQ(Log::ErrorsSoFar().first.back(), "unheard");
    Log::ForgetErrors();
}
