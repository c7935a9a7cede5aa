/*
 * Runs one routine at a time: the front of a queue sorted by due time is taken once it is due and
 * stepped until done, even if an earlier one arrives meanwhile.
 */
#include "core/threading/EnumeratorLooper.h"

#include "core/threading/ThreadingSchema.h"
#include "core/util/FirstError.h"
#include "engine/time/Clock.h"

namespace Brenvik {

namespace {
constexpr const char* EnumeratorLooperTag = "EnumeratorLooper";
}

void EnumeratorLooper::Schedule(Engine::Routine enumerator, const Engine::DateTime& when) {
    const Engine::DateTime utc = when.ToUtc();
    // With the real clock at 100 s, a time 5 s ahead is due at 105; one 5 s past gets 95 and is
    // ready right away.
    const double due = Engine::Clock::RealSinceStart() + (utc - Engine::Clock::UtcNow()).TotalSeconds();
    // The strict comparison keeps equal times in the order of scheduling: a new 5 among 3, 5, 8
    // goes before the 8.
    auto later = std::find_if(taskQueue.begin(), taskQueue.end(), [&](auto& task) { return due < task.due; });
    if (later == taskQueue.end())
        ThreadingSchema::Verbose(EnumeratorLooperTag, "Scheduled {0} enumerator to execute at {1}", "Routine", utc);
    taskQueue.insert(later, {std::move(enumerator), due});
}

bool EnumeratorLooper::LoopOnce() {
    if (!currentTask) {
        if (taskQueue.empty()) {
            ThreadingSchema::Verbose(EnumeratorLooperTag, "Looper is out of tasks!");
            return false;
        }
        if (taskQueue.front().due > Engine::Clock::RealSinceStart()) return true;
        currentTask = &taskQueue.front();
    }

    FirstError errors;
    errors.Try([&] { currentTask->enumerator.Step(); });
    if (!currentTask->enumerator.Done()) return true;

    ThreadingSchema::Verbose(EnumeratorLooperTag, "Current task {0} finished", "Routine");
    // The task goes before the error is thrown on, or the next call would step a finished routine.
    taskQueue.remove_if([&](auto& task) { return &task == currentTask; });
    currentTask = nullptr;
    errors.Throw();
    return !taskQueue.empty();
}

}
