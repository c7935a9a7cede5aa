/*
 * Collects timed actions under one lock and runs the due ones on the thread that pumps. `Schedule`
 * appends an action and wakes a thread that sleeps in `Wait`. `LoopOnce` moves what is due out of
 * the queue and runs it without the lock.
 */
#include "core/threading/Looper.h"

#include "core/logging/KvLog.h"
#include "core/threading/ThreadingSchema.h"
#include "core/util/Assert.h"
#include "core/util/FirstError.h"
#include "engine/time/Clock.h"

namespace Brenvik {

namespace {
constexpr const char* LooperTag = "Looper";
thread_local std::shared_ptr<Looper> threadLooper;
}

const std::shared_ptr<Looper>& Looper::ThreadInstance() {
    if (!threadLooper) {
        ThreadingSchema::Verbose(LooperTag, "Creating new on thread id={0}", KvLog::CurrentThreadId());
        threadLooper = std::make_shared<Looper>();
    }
    return threadLooper;
}

bool Looper::DoesLooperExistForCurrentThread() { return threadLooper != nullptr; }

void Looper::Schedule(Action action, const Engine::DateTime& when) {
    const Engine::DateTime utc = when.ToUtc();
    const double due = Engine::Clock::RealSinceStart() + (utc - Engine::Clock::UtcNow()).TotalSeconds();
    {
        std::lock_guard guard(locker);
        taskQueue.push_back({std::move(action), due});
        ++taskCount;
        hasNews = true;
    }
    news.notify_one();
    ThreadingSchema::Verbose(LooperTag, "Scheduled {0} action in the back of the queue to execute at {1}", "Action",
                             utc);
}

int Looper::RemoveAllSchedules(const Action& action) {
    std::list<LooperTask> removed; // ends without the lock: what it holds may post in turn
    {
        std::lock_guard guard(locker);
        for (auto task = taskQueue.begin(); task != taskQueue.end();) {
            // Taken before the splice, after which `task` belongs to the other list.
            auto next = std::next(task);
            if (task->action == action) removed.splice(removed.end(), taskQueue, task);
            task = next;
        }
        taskCount -= static_cast<int>(removed.size());
    }
    ThreadingSchema::Verbose(LooperTag, "Removed {0} schedules of {1}", removed.size(), "Action");
    return static_cast<int>(removed.size());
}

bool Looper::IsBusy() {
    std::lock_guard guard(locker);
    const double now = Engine::Clock::RealSinceStart();
    // A pass raises its flag before it takes tasks out, so work shows either in the queue or as a
    // running pass.
    return passRunning || std::any_of(taskQueue.begin(), taskQueue.end(), [&](auto& task) { return task.due <= now; });
}

void Looper::Wait(int milliseconds) {
    std::unique_lock guard(locker);
    // The flag remembers a `Schedule` or `Wake` that came before the wait began, so it isn't lost.
    const auto isWoken = [&] { return hasNews; };
    // The timed wait doesn't look at the next due time: with 100 ms, a task due in 20 may start
    // about 80 late.
    if (taskQueue.empty())
        news.wait(guard, isWoken);
    else
        news.wait_for(guard, std::chrono::milliseconds(milliseconds), isWoken);
    hasNews = false;
}

void Looper::Wake() {
    {
        std::lock_guard guard(locker);
        hasNews = true;
    }
    news.notify_one();
}

int Looper::LoopOnce() {
    if (taskCount == 0) return 0;
    bool inAnotherPass = passRunning.exchange(true);
    Assert::State(!inAnotherPass, "Concurrent call is not allowed");

    std::list<LooperTask> readyTasks;
    {
        std::lock_guard guard(locker);
        const double now = Engine::Clock::RealSinceStart();
        for (auto task = taskQueue.begin(); task != taskQueue.end();) {
            auto next = std::next(task);
            if (task->due <= now) readyTasks.splice(readyTasks.end(), taskQueue, task);
            task = next;
        }
        taskCount -= static_cast<int>(readyTasks.size());
    }

    FirstError errors;
    // The lock is free here, so actions can call `Schedule` on this looper; what they add goes to
    // the queue, not to this list.
    for (auto& task : readyTasks) errors.Try([&] { task.action(); });
    int count = static_cast<int>(readyTasks.size());
    readyTasks.clear(); // what actions hold may still post
    // Lowered only after the clearing, so `IsBusy` stays true while the dropped actions make their
    // last posts.
    passRunning = false;
    errors.Throw();
    return count;
}

}
