#pragma once

#include <atomic>
#include <condition_variable>
#include <list>
#include <memory>
#include <mutex>

#include "engine/objects/Callbacks.h"
#include "engine/values/DateTime.h"

namespace Brenvik {

/// Post a closure to other threads: operations of an object are for the main thread.
using Action = Engine::Callback<>;

/// Timed actions of one thread. Any thread may schedule; the looper's own thread pumps it.
class Looper {
public:
    /// The calling thread's looper, made on its first use. It may outlive the thread: then nothing runs any more.
    static const std::shared_ptr<Looper>& ThreadInstance();
    static bool DoesLooperExistForCurrentThread();

    /// Only the time from now until then counts: the player may set the clock back meanwhile.
    void Schedule(Action action, const Engine::DateTime& when);
    /// Removes every schedule of an equal action and says how many there were. Those of a running pass still run.
    int RemoveAllSchedules(const Action& action);

    /// Runs what is due, in the order in which it was scheduled, and says how many that were. What they schedule runs
    /// in the next pass at the earliest. All of them run; then the first error is thrown on.
    int LoopOnce();

    /// Whether a pass runs, or would have something to run.
    bool IsBusy();

    /// For the looper's own thread, between two passes: returns as soon as something is scheduled or `Wake` is called.
    /// While something waits for its time, it returns after so many milliseconds at the latest.
    void Wait(int milliseconds);
    void Wake();

private:
    struct LooperTask {
        Action action;
        double due; // on the real clock
    };

    std::mutex locker;
    std::condition_variable news;
    bool hasNews = false;            // since the last wait
    std::list<LooperTask> taskQueue; // in the order of scheduling
    std::atomic<int> taskCount = 0;  // of the queue: an empty one costs no lock
    std::atomic<bool> passRunning = false;
};

}
