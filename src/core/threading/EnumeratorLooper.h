#pragma once

#include <list>

#include "engine/objects/Routine.h"
#include "engine/values/DateTime.h"

namespace Brenvik {

/// Routines one after another, in the order of their start times, a step at a time. Whatever a routine waits for, its
/// next step comes with the next call.
class EnumeratorLooper {
public:
    void Schedule(Engine::Routine enumerator, const Engine::DateTime& when);

    /// One step of the current routine, or of the next one that is due. False when nothing is left to do.
    /// A routine that throws is dropped.
    bool LoopOnce();

private:
    struct LooperTask {
        Engine::Routine enumerator;
        double due; // by the real clock, which nobody can set
    };

    std::list<LooperTask> taskQueue;   // sorted by time
    LooperTask* currentTask = nullptr; // stays in the queue while it runs
};

}
