/*
 * Feeds routines to a looper and keeps one pump routine going on the component while there is
 * work.
 */
#include "core/threading/CoroutineExecutor.h"

#include "core/threading/ThreadingSchema.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Brenvik {

void CoroutineExecutor::Post(Engine::Routine routine, double delay) {
    Post(std::move(routine), Engine::Clock::UtcNow().AddSeconds(delay));
}

void CoroutineExecutor::Post(Engine::Routine routine, const Engine::DateTime& time) {
    looper.Schedule(std::move(routine), time);
    // The pump ends when the looper runs empty, so the next post has to start it again.
    if (!running.Running()) running = component->StartRoutine(Run());
}

Engine::Routine CoroutineExecutor::Run() {
    ThreadingSchema::Verbose("CoroutineExecutor", "Started executor...");
    // Keeps its last value when a step throws, so the loop goes on and the next call finds out
    // whether anything is left.
    bool more = true;
    while (more) {
        co_await Engine::NextFrame{};
        // A routine that throws ends; the others go on.
        Engine::Guarded("a routine of CoroutineExecutor", [&] { more = looper.LoopOnce(); });
    }
}

}
