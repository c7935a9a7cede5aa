#include <future>

#include "core/threading/CoroutineExecutor.h"
#include "core/threading/MainExecutor.h"
#include "core/threading/SimpleWorker.h"
#include "core/threading/TaskFeedback.h"
#include "core/threading/ThreadExecutor.h"
#include "core/threading/ThreadingSchema.h"
#include "engine/base/Trace.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

using namespace Brenvik;
using namespace Engine;
using testing::ElementsAre;

namespace {

class ThreadingTest : public testing::Test {
protected:
    ThreadingTest() { Clock::UseFixedSteps(1 / 60.0, DateTime(2026, 1, 1, 12, 0, 0, DateTime::Kind::Utc)); }
    ~ThreadingTest() override {
        Scene::Clear();
        Clock::UseRealTime();
        ThreadingSchema::logger = nullptr;
    }
    Action Note(std::string text) {
        return [this, text] { notes.push_back(text); };
    }
    std::vector<std::string> Notes() { return std::exchange(notes, {}); }

    std::vector<std::string> notes;
};

struct ThreadingLog : IThreadingLogger {
    void Verbose(std::string_view, const std::string&) override {}
    void Debug(std::string_view, const std::string&) override {}
    void Warning(std::string_view, const std::string& message) override { Note(message); }
    void Exception(const std::exception_ptr& exception, const std::string& message) override {
        try {
            std::rethrow_exception(exception);
        } catch (const std::exception& error) {
            Note(std::string(error.what()) + ": " + message);
        }
    }
    void Note(const std::string& line) {
        std::lock_guard guard(lock);
        lines.push_back(line);
    }
    std::mutex lock;
    std::vector<std::string> lines;
};

TEST_F(ThreadingTest, LooperRunsWhatIsDueInTheOrderOfScheduling) {
    auto looper = Looper::ThreadInstance();
    Executor executor;
    executor.Post(Note("after 5"), 5);
    executor.Post(Note("after 1"), 1);
    executor.Post(Note("after 9"), 9);
    EXPECT_EQ(looper->LoopOnce(), 0);
    Clock::ShiftDate(TimeSpan::FromDays(-1)); // by the player
    Clock::Advance(TimeSpan::FromSeconds(5));
    EXPECT_EQ(looper->LoopOnce(), 2);
    EXPECT_THAT(Notes(), ElementsAre("after 5", "after 1"));
    Clock::Advance(TimeSpan::FromSeconds(4));
    EXPECT_EQ(looper->LoopOnce(), 1);
    Notes();

    // What is posted from inside waits for the next pass; a pass inside a pass is refused.
    executor.Post([&] {
        executor.Post(Note("inside"));
        EXPECT_THROW(looper->LoopOnce(), InvalidOperationError);
    });
    looper->LoopOnce();
    EXPECT_THAT(Notes(), ElementsAre());
    looper->LoopOnce();
    EXPECT_THAT(Notes(), ElementsAre("inside"));

    // An error neither stops the pass nor the looper.
    executor.Post([] { throw FormatError("first"); });
    executor.Post(Note("still"));
    executor.Post([] { throw ArgumentError("second"); });
    EXPECT_THROW(looper->LoopOnce(), FormatError);
    executor.Post(Note("and on"));
    looper->LoopOnce();
    EXPECT_THAT(Notes(), ElementsAre("still", "and on"));

    Action again = Note("again");
    for (int i = 0; i < 3; ++i) executor.Post(again);
    executor.Post(Note("other"));
    EXPECT_EQ(executor.RemoveAllSchedules(again), 3);
    looper->LoopOnce();
    EXPECT_THAT(Notes(), ElementsAre("other"));
}

TEST_F(ThreadingTest, OtherThreadsHandOverToTheMainThread) {
    auto& executor = SceneObject::Create("Main").AddComponent<MainExecutor>();
    executor.RunOnMainThread(Note("at once"));
    EXPECT_THAT(Notes(), ElementsAre("at once"));

    TaskFeedback<int> feedback(
        Note("start"), Note("cancel"), [&](int result) { notes.push_back("result " + std::to_string(result)); },
        [&](std::exception_ptr) { notes.push_back("error"); });
    ExecutorTaskFeedbackWrapper<int> wrapper(feedback);
    std::thread([&] {
        EXPECT_THROW(Executor(), InvalidOperationError); // no looper here
        executor.RunOnMainThread(Note("handed over"));
        wrapper.OnStart();
        wrapper.OnFinish(7);
        wrapper.OnError(nullptr);
    }).join();
    EXPECT_THAT(Notes(), ElementsAre());
    Frame::Run();
    EXPECT_THAT(Notes(), ElementsAre("handed over", "start", "result 7", "error"));
}

TEST_F(ThreadingTest, ThreadExecutorQuitsAfterAnError) {
    ThreadingLog log;
    ThreadingSchema::logger = &log;
    ThreadExecutor executor("Worker");
    executor.SetSleepMillis(0);
    EXPECT_THROW(executor.SetSleepMillis(-1), InvalidOperationError);
    std::promise<std::thread::id> thread;
    executor.Post([&] { thread.set_value(std::this_thread::get_id()); });
    EXPECT_NE(thread.get_future().get(), std::this_thread::get_id());

    executor.Post([] { throw FormatError("no more"); });
    while (!executor.IsQuit()) std::this_thread::yield();
    executor.Post([] { ADD_FAILURE() << "the thread has ended"; });
    EXPECT_THAT(log.lines,
                ElementsAre("no more: Inside ThreadExecutor named 'Worker'", "Posting action after executor is quit"));
}

TEST_F(ThreadingTest, WithFixedStepsResultsArriveInTheNextPump) {
    SceneObject::Create("Main").AddComponent<MainExecutor>();
    ThreadExecutor thread("Worker");
    Executor main;
    for (int i = 0; i < 20; ++i) {
        thread.Post([&, main]() mutable {
            main.Post(Note("thread"));
            SimpleWorker::RunAsync([&, main]() mutable { main.Post(Note("job of the thread")); });
        });
        Frame::Run();
        ASSERT_THAT(Notes(), ElementsAre("thread", "job of the thread"));
    }
}

TEST_F(ThreadingTest, RoutinesRunOneAfterAnother) {
    auto routine = [](std::vector<std::string>* notes, std::string name, int steps) -> Routine {
        for (int i = 1; i <= steps; ++i) {
            notes->push_back(name + std::to_string(i));
            co_await NextFrame{};
        }
        if (steps == 1) throw FormatError("a broken one doesn't stop the others");
    };
    CoroutineExecutor executor(&SceneObject::Create("Main").AddComponent<MainExecutor>());
    executor.Post(routine(&notes, "late", 1), 1);
    executor.Post(routine(&notes, "a", 2));
    executor.Post(routine(&notes, "broken", 1));
    executor.Post(routine(&notes, "b", 2));
    EXPECT_THAT(Notes(), ElementsAre());
    for (int i = 0; i < 9; ++i) {
        Frame::Run();
        notes.push_back("|");
    }
    EXPECT_THAT(Notes(), ElementsAre("a1", "|", "a2", "|", "|", "broken1", "|", "|", "b1", "|", "b2", "|", "|", "|"));
    Clock::Advance(TimeSpan::FromSeconds(1));
    Frame::Run();
    EXPECT_THAT(Notes(), ElementsAre("late1"));
    executor.Post(routine(&notes, "c", 2));
    Clock::ShiftDate(TimeSpan::FromHours(-1)); // the player sets the phone's clock
    for (int i = 0; i < 3; ++i) Frame::Run();  // the late one ends first
    EXPECT_THAT(Notes(), ElementsAre("c1", "c2"));
}

}
