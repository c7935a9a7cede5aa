/*
 * Keeps the started coroutines in one list and resumes each when its wait is over. Start() runs a
 * routine at once up to its first wait; after that GoOn() and GoOnAtEndOfFrame() hand StepAll() a
 * test that decides who is ready. A routine that ends, is stopped or throws is marked as stopped,
 * and its entry leaves the list at the beginning of a later pass, so indices hold while routines
 * run.
 */
#include "engine/objects/Routines.h"

#include "engine/base/Log.h"
#include "engine/objects/Component.h"
#include "engine/objects/SceneCalls.h"
#include "engine/time/Clock.h"
#include "engine/time/ObjectClock.h"

namespace Engine {

struct RunningRoutine {
    Routine routine;
    Ref<Component> owner;
    int64_t waitsSince = 0; // frame
    bool stepping = false, stopped = false;

    // A coroutine may be destroyed only while it is suspended. One that stops itself is therefore
    // just marked, and Step() destroys it afterwards. The assignment swaps the handle into a
    // temporary, whose destructor frees the coroutine and its locals.
    void Stop() {
        stopped = true;
        if (!stepping) routine = {};
    }
};

namespace {

std::vector<std::shared_ptr<RunningRoutine>>& AllRoutines() {
    static auto& all = *new std::vector<std::shared_ptr<RunningRoutine>>;
    return all;
}

}

void Routine::Step() {
    if (Done()) return;
    // Cleared first, so that an old wait doesn't linger if the routine suspends without setting
    // one; GoOn() resumes None in the next frame.
    handle.promise().wait = Wait::None;
    handle.resume();
    if (handle.promise().error) std::rethrow_exception(std::exchange(handle.promise().error, nullptr));
}

void Routine::RunToEnd() {
    while (!Done()) Step();
}

void Seconds::await_suspend(Routine::Handle routine) const noexcept {
    routine.promise().wait = Routine::Wait::Seconds;
    routine.promise().until = Clock::SinceStart() + seconds;
}

bool RoutineHandle::Running() const {
    auto routine = running.lock();
    return routine && !routine->stopped;
}

void RoutineHandle::Stop() {
    if (auto routine = running.lock()) routine->Stop();
}

RoutineHandle Routines::Start(Component& owner, Routine routine) {
    if (routine.Done()) return {};
    auto running = std::make_shared<RunningRoutine>();
    running->routine = std::move(routine);
    running->owner = &owner;
    owner.hasRoutines = true;
    AllRoutines().push_back(running);
    // The test that is always true makes the routine run now, inside Start(), so it may have ended
    // before the caller gets the handle.
    Step(*running, [](const RunningRoutine&, Routine::promise_type&) { return true; });
    RoutineHandle handle;
    handle.running = running;
    return handle;
}

void Routines::StopAll(Component& owner) {
    if (!owner.hasRoutines) return;
    owner.hasRoutines = false;
    // A stopped routine's own locals may start and stop others.
    for (size_t i = 0; i < AllRoutines().size(); ++i) {
        // A copy of the pointer, as a routine started meanwhile may move the vector's contents.
        auto running = AllRoutines()[i];
        if (running->owner.Get() == &owner && !running->stopped) running->Stop();
    }
}

void Routines::Step(RunningRoutine& running, Ready ready) {
    running.stepping = true; // also while a condition is asked: it lives in the routine
    try {
        if (ready(running, running.routine.handle.promise())) {
            running.routine.Step();
            running.waitsSince = Clock::FrameCount();
        }
    } catch (...) {
        Log::CurrentException(DescribeCallback("a routine", running.owner));
        // Stop() comes below, once `stepping` is off; before that it wouldn't free the coroutine.
        running.stopped = true;
    }
    running.stepping = false;
    if (running.stopped || running.routine.Done()) running.Stop();
}

void Routines::StepAll(Ready ready) {
    auto& all = AllRoutines();
    std::erase_if(all, [](auto& running) { return running->stopped; });
    // The count is taken once, so a routine started during this pass isn't stepped a second time
    // by it.
    for (size_t i = 0, count = all.size(); i < count; ++i) {
        auto running = all[i];
        if (!running->stopped) Step(*running, ready);
    }
}

void Routines::GoOn() {
    StepAll([](const RunningRoutine& running, Routine::promise_type& promise) {
        // A routine that began to wait in frame 10 is passed over for the rest of frame 10, even
        // if its condition holds already.
        if (running.waitsSince == Clock::FrameCount()) return false;
        switch (promise.wait) {
        case Routine::Wait::Seconds:
            // Where time passes slower, it is due later.
            promise.until += Clock::FrameStep() * (1 - ObjectClock::PaceOf(*running.owner));
            return Clock::SinceStart() >= promise.until;
        case Routine::Wait::Condition:
            return promise.condition(promise.conditionData);
        case Routine::Wait::EndOfFrame:
            return false;
        case Routine::Wait::None:
        case Routine::Wait::Frame:
            return true;
        }
        return false;
    });
}

void Routines::GoOnAtEndOfFrame() {
    // Frames aren't compared here, so a wait for the end of the frame ends in the frame it began
    // in.
    StepAll([](const RunningRoutine&, Routine::promise_type& promise) {
        return promise.wait == Routine::Wait::EndOfFrame;
    });
}

}
