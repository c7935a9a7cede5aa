/*
 * Owns a thread that pumps its own looper. The constructor returns once the new thread has
 * published that looper, and posts go there. The thread alternates between a pass and a wait until
 * `Quit`, which lets a running pass end but leaves the rest of the queue undone. With fixed steps,
 * `FinishDueWork` holds its caller until the executors have nothing due.
 */
#include "core/threading/ThreadExecutor.h"

#include <pthread.h>

#include "core/logging/KvLog.h"
#include "core/threading/ThreadingSchema.h"
#include "core/util/Assert.h"
#include "engine/time/Clock.h"

namespace Brenvik {

namespace {
constexpr const char* ThreadExecutorTag = "ThreadExecutor";
}

ThreadExecutor::ThreadExecutor(std::string threadName) : Executor(false), name(std::move(threadName)) {
    thread = std::thread([this] { Run(); });
    // Linux takes at most 15 characters and the terminator; a longer name would be refused.
    pthread_setname_np(thread.native_handle(), name.substr(0, 15).c_str());
    ThreadingSchema::Verbose(ThreadExecutorTag, "Creating new, calling thread id={0}", KvLog::CurrentThreadId());
    std::unique_lock guard(lock);
    hasLooper.wait(guard, [&] { return looper != nullptr; });
    all.push_back(this);
}

ThreadExecutor::~ThreadExecutor() {
    std::erase(all, this);
    Quit();
    thread.join();
}

void ThreadExecutor::Post(Action action, const Engine::DateTime& time) {
    if (isQuit) return ThreadingSchema::Warning(ThreadExecutorTag, "Posting action after executor is quit");
    Executor::Post(std::move(action), time);
}

void ThreadExecutor::Quit() {
    ThreadingSchema::Verbose(ThreadExecutorTag, "Quitting, calling thread id={0}", KvLog::CurrentThreadId());
    isQuit = true;
    // The thread may be waiting without a time limit on an empty queue; unless woken, it wouldn't
    // see the flag and the join would hang.
    looper->Wake();
}

void ThreadExecutor::SetSleepMillis(int value) {
    Assert::State(value >= 0, "value must be >= 0");
    sleepMillis = value;
}

void ThreadExecutor::FinishDueWork() {
    if (!Engine::Clock::HasFixedSteps()) return;
    for (auto* executor : all)
        while (!executor->isQuit && executor->looper->IsBusy()) {
            // Cuts the timed wait short, so a task that came due during it runs now.
            executor->looper->Wake();
            std::this_thread::sleep_for(std::chrono::microseconds(50));
        }
}

void ThreadExecutor::Run() {
    ThreadingSchema::Debug(ThreadExecutorTag, "New thread, id={0}", KvLog::CurrentThreadId());
    {
        std::lock_guard guard(lock);
        looper = Looper::ThreadInstance();
    }
    hasLooper.notify_all();
    while (!isQuit) {
        try {
            looper->LoopOnce();
        } catch (...) {
            ThreadingSchema::Exception(std::current_exception(), "Inside ThreadExecutor named '" + name + "'");
            // An error in an action ends the whole executor: later posts are dropped with a
            // warning.
            Quit();
        }
        if (!isQuit) looper->Wait(sleepMillis);
    }
    ThreadingSchema::Debug(ThreadExecutorTag, "Quit thread, id={0}", KvLog::CurrentThreadId());
}

}
