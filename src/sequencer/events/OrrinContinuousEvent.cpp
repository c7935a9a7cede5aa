/*
 * Runs the life of an event that covers a range: enter, process, pause, resume and end. The final
 * methods here keep the state and call the callbacks of the derived class only while the
 * conditions found on entry hold. Initialize must come first, since the times are worked out from
 * the frame duration it stores.
 */
#include "sequencer/events/OrrinContinuousEvent.h"

#include "engine/base/Log.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Pentaro::Orrin {

void OrrinContinuousEvent::Initialize(OrrinSequence& sequence) {
    OrrinEvent::Initialize(sequence);
    InitializeTrackGroupConditions(sequence);
    frameDuration = sequence.FrameDuration();
    // Needs frameDuration from the line above. Frames 0 to 29 at 0.1 seconds each give 0.1 * (30 -
    // 0) = 3 seconds.
    duration = GetTimeForFrame(EndFrame());
}

void OrrinContinuousEvent::OnEnter(int frame) {
    ResetLastProcessedFrame();
    active = true;
    // Coming back from a pause keeps the earlier answer of the conditions instead of asking again.
    if (paused) {
        paused = false;
        if (conditionsMet) OnResumeCallback(frame);
    } else {
        conditionsMet = ConditionsMet();
    }
    if (!conditionsMet) return;
    // Set before the callback, so that the end callback is owed even if this one throws.
    entered = true;
    OnEnterCallback(frame);
}

void OrrinContinuousEvent::OnProcess(int frame, double frameInterpolationTime) {
    // An event that was jumped into is entered here. OnEnter clears paused, so the next line only
    // resumes one that was already active.
    if (!active) OnEnter(frame);
    if (paused) OnResume(frame);
    // Without interpolate, three updates in frame 12 give one callback, with time 0. With it each
    // update gives one, and halfway through a frame of 0.1 seconds the time is 0.05.
    if (conditionsMet && (interpolate || frame != lastProcessedFrame))
        OnProcessCallback(frame, interpolate ? frameDuration * frameInterpolationTime : 0);
    lastProcessedFrame = frame;
}

void OrrinContinuousEvent::OnEnd(int frame) {
    // Brings the event to this frame first, entering it if need be.
    OnProcess(frame, 0);
    active = false;
    if (std::exchange(entered, false)) OnEndCallback(frame);
}

void OrrinContinuousEvent::OnPause(int frame) {
    OnProcess(frame, 0);
    paused = true;
    if (conditionsMet) OnPauseCallback(frame);
}

void OrrinContinuousEvent::OnResume(int frame) {
    ResetLastProcessedFrame();
    paused = false;
    if (conditionsMet) OnResumeCallback(frame);
}

void OrrinContinuousEvent::GiveUp(bool ended) {
    // Silences the callbacks while active stays set, so OnProcess does not enter it again. If it
    // has not ended, entered is kept and OnEnd still makes the owed call.
    conditionsMet = false;
    if (!ended) return;
    active = paused = false;
    if (std::exchange(entered, false)) Engine::Guarded(ToString(), [this] { OnEndCallback(lastFrame); });
}

void OrrinContinuousEvent::Register() {
    Engine::Class<OrrinContinuousEvent, OrrinEvent>("OrrinContinuousEvent")
        .Field("lastFrame", &OrrinContinuousEvent::lastFrame)
        .Field("target", &OrrinContinuousEvent::target)
        .Field("interpolate", &OrrinContinuousEvent::interpolate);
}

}
