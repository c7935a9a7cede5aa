/*
 * Moves a sequence through its frames and calls the events found on them. Evaluate makes one or
 * more passes from previousTime to currentTime; a pass runs the trigger points frame by frame, in
 * the order of each frame's list, and a jump made on the way moves both times and asks for another
 * pass. The methods share flags: stopProcessing breaks off the current pass, while jumpedFrame and
 * pausedThisFrame tell why. Continuous events under way are kept in activeContinuousEvents, so
 * that jumps and pauses can reach them.
 */
#include "engine/base/Log.h"
#include "sequencer/OrrinOverseer.h"
#include "sequencer/events/OrrinContinuousEvent.h"
#include "sequencer/util/ListExtensions.h"
#include "sequencer/util/OrrinAssert.h"
#include "sequencer/util/OrrinLog.h"

namespace Pentaro::Orrin {

using TriggerType = EOrrinEventTriggerPointType;

/// An event may jump to itself for ever; a count of jumps within one update ends that.
static constexpr int MaximumPassesPerUpdate = 1000;

void OrrinSequence::Evaluate() {
    Initialize();
    awaitsFirstStep = false;
    if (OrrinEvent* event = currentProcessingEvent)
        OrrinAssert::IsTrue(false, "Current processing event not null! {0}", event->ToString());

    if (totalFrameCount == 0) currentTime = duration; // nothing to go through

    int passes = 0;
    do {
        // The old value is compared: passes 1 to 1000 run, and asking for the 1001st stops the
        // sequence.
        if (passes++ == MaximumPassesPerUpdate) {
            Engine::Log::Error(ToString() + " jumps without end and is stopped");
            Stop();
            break;
        }
        EvaluatePass();
    } while (jumpedFrame && playing);

    previousTime = currentTime;
    // Should SetPlaying bring about a jump, the counter differs and ReachEnd is left out, as it
    // would set the time back to 0 after that jump.
    const uint32_t jumpsBefore = jumps;
    if (playingInstantly) SetPlaying(false);
    if (jumps == jumpsBefore && currentTime == duration) ReachEnd();
}

/// Takes events from where the last pass ended to the current time.
void OrrinSequence::EvaluatePass() {
    // Counts go down per pass, not per update, and an entry leaves only at the end of a pass. A
    // count of 1 drops to 0 here, still hides its event during this pass and is then removed.
    for (IgnoredEventEntry* entry : ignoredEvents) {
        --entry->ignoreCount;
        OrrinAssert::IsTrue(entry->ignoreCount >= 0, "Ignore count < 0!");
    }
    const int startFrame = GetPreviousFrame();
    // True when startFrame has already been handled, so its Start and End points mustn't fire
    // again. After a pause the rest of the frame is still due, and after a jump the target frame
    // counts as new.
    const bool sameFrame = startFrame == lastProcessedFrame && !pausedThisFrame && !jumpedFrame;
    const bool jumped = std::exchange(jumpedFrame, false);
    const int frameBefore = std::exchange(lastProcessedFrame, startFrame);
    stopProcessing = false;
    if (jumped) EndContinuousEvents(startFrame, frameBefore, false);
    if (stopProcessing)
        currentTime = previousTime; // what has just ended paused, stopped or jumped in its turn
    else
        ProcessFrames(startFrame, sameFrame);
    if (jumpedFrame) {
        // The next pass begins at the jump target. With a target of 2.0 and an overflow of 0.1 it
        // runs from 2.0 to 2.1, or up to duration when playing instantly.
        previousTime = jumpFrameTime;
        currentTime = playingInstantly ? duration : jumpFrameTime + jumpFrameTimeOverflow;
    }
    RemoveIgnoredEvents();
}

void OrrinSequence::ProcessFrames(int startFrame, bool sameFrame) {
    const int endFrame = GetCurrentFrame();
    const double interpolation = GetFrameInterpolationTime();
    for (int frame = startFrame; frame <= endFrame && frame < totalFrameCount; ++frame) {
        lastProcessedFrame = frame;
        // A start frame that was already handled is left out if the pass goes further. From frame
        // 5 to 7 only 6 and 7 run; from 5 to 5, frame 5 runs again for its Process points.
        if (startFrame == endFrame || !sameFrame) {
            ProcessEvents(frame, sameFrame, frame == endFrame, interpolation);
            if (stopProcessing) {
                currentTime = GetTimeForFrame(frame);
                return;
            }
        }
        ClearPause();
        sameFrame = false;
    }
}

void OrrinSequence::ReachEnd() {
    // With 60 frames, numbered 0 to 59, index 60 holds the End points that UpdateWarmup adds for
    // continuous events still open.
    ProcessEvents(totalFrameCount, false, true, 0);
    const uint32_t jumpsBefore = jumps;
    if (playing) {
        SetPlaying(loop);
        if (loop) internalOnLoopDelegate.RaiseGuarded("loop of a sequence", *this);
    }
    if (jumps == jumpsBefore) SetTimeInternal(0); // unless who heard of the end has already sent it elsewhere
}

void OrrinSequence::ProcessEvents(int frame, bool isSameFrame, bool isCurrentFrame, double frameInterpolationTime) {
    if (!initialized) {
        Internal::OrrinLog::Error("{0} was not initialized! Its object or a parent may be inactive in the hierarchy.",
                                  ToString());
        return;
    }
    const TriggerPointList* points = triggerPoints[static_cast<size_t>(frame)];
    if (!points) return;
    for (size_t i = static_cast<size_t>(pausedTriggerPointIndex); i < points->size(); ++i) {
        const OrrinEventTriggerPoint& point = *(*points)[i];
        OrrinEvent* event = point.orrinEvent;
        if (!event || IsIgnored(*event)) continue;
        currentProcessingEvent = event;
        try {
            ProcessTriggerPoint(point, isSameFrame, isCurrentFrame, frameInterpolationTime);
        } catch (...) { // costs this event, not the sequence
            Fail(*event);
        }
        currentProcessingEvent = nullptr;
        if (stopProcessing) {
            // The loop resumes here, so what ran before the pause isn't repeated. If the pause
            // comes up inside a Barrier's nested ProcessEvents, the outer call writes last and the
            // frame resumes right after the Barrier.
            if (pausedThisFrame) pausedTriggerPointIndex = static_cast<int>(i) + 1;
            return;
        }
    }
}

void OrrinSequence::ProcessTriggerPoint(const OrrinEventTriggerPoint& point, bool isSameFrame, bool isCurrentFrame,
                                        double frameInterpolationTime) {
    OrrinEvent& event = *point.orrinEvent;
    auto* continuous =
        event.EventType() == EOrrinEventType::Continuous ? static_cast<OrrinContinuousEvent*>(&event) : nullptr;
    switch (point.type) {
    case TriggerType::Start:
    case TriggerType::Bookmark:
        if (isSameFrame || (continuous && continuous->Active())) return;
        // Listed before OnEnter, so that if that call throws, Fail finds the event among the
        // active ones.
        if (continuous) activeContinuousEvents.push_back(continuous);
        event.OnEnter(point.frame);
        return;
    case TriggerType::Process:
        if (!isCurrentFrame) return;
        // Happens when a jump lands in the middle of the event, past its Start point.
        if (!continuous->Active()) activeContinuousEvents.push_back(continuous);
        continuous->OnProcess(point.frame, frameInterpolationTime);
        return;
    // The nested call poses as the same frame, which lets only Process points act, so a Barrier
    // met there can't nest any further.
    case TriggerType::Barrier:
        // Everything that goes on in this frame is applied before the barrier's own call.
        if (!isSameFrame && !pausedThisFrame) ProcessEvents(point.frame, true, true, 0);
        return;
    case TriggerType::End:
        if (isSameFrame || !continuous->Active()) return;
        std::erase(activeContinuousEvents, Engine::Ref<OrrinContinuousEvent>(continuous));
        continuous->OnEnd(point.frame);
        return;
    case TriggerType::Pause:
        return;
    }
}

void OrrinSequence::ReportError(const OrrinEvent& event) const {
    Engine::Log::CurrentException(event.ToString() + " of " + ToString());
}

/// After an error the event does nothing more until it is entered again.
void OrrinSequence::Fail(OrrinEvent& event) {
    ReportError(event);
    if (event.EventType() != EOrrinEventType::Continuous) return;
    auto& continuous = static_cast<OrrinContinuousEvent&>(event);
    // Passes true if the event has already left the list, as it has when its End point's OnEnd
    // throws.
    continuous.GiveUp(std::ranges::find(activeContinuousEvents, &continuous, &Engine::Ref<OrrinContinuousEvent>::Get) ==
                      activeContinuousEvents.end());
}

/// In track order, and on a list of its own, since what ends or pauses may play, stop or jump.
void OrrinSequence::TellContinuousEvents(TriggerPointList* points, void (OrrinContinuousEvent::*tell)(int)) {
    for (const OrrinEventTriggerPoint* point : *points) {
        auto* event = static_cast<OrrinContinuousEvent*>(point->orrinEvent.Get());
        if (!event) continue;
        try {
            (event->*tell)(point->frame);
        } catch (...) {
            Fail(*event);
        }
    }
    OrrinOverseer::PushTriggerPointList(points);
}

void OrrinSequence::EndContinuousEvents(int currentFrame, int jumpFrame, bool forceEnd) {
    if (activeContinuousEvents.empty()) return;
    TriggerPointList* ending = OrrinOverseer::PopTriggerPointList();
    // Events leave the active list before a single OnEnd runs. References that have become null
    // are dropped without a call.
    std::erase_if(activeContinuousEvents, [&](const Engine::Ref<OrrinContinuousEvent>& event) {
        if (event && !forceEnd && !event->ShouldEndEventAfterJump(currentFrame)) return false;
        if (event)
            ListExtensions::AddSorted(*ending, OrrinOverseer::PopTriggerPoint(jumpFrame, TriggerType::End, event),
                                      OrrinEventTriggerPoint::Compare);
        return true;
    });
    TellContinuousEvents(ending, &OrrinContinuousEvent::OnEnd);
}

void OrrinSequence::PauseContinuousEvents(int pauseFrame) {
    if (activeContinuousEvents.empty()) return;
    TriggerPointList* pausing = OrrinOverseer::PopTriggerPointList();
    for (auto& event : activeContinuousEvents)
        if (event)
            ListExtensions::AddSorted(*pausing, OrrinOverseer::PopTriggerPoint(pauseFrame, TriggerType::Pause, event),
                                      OrrinEventTriggerPoint::Compare);
    TellContinuousEvents(pausing, &OrrinContinuousEvent::OnPause);
}

void OrrinSequence::AddIgnoredEvent(OrrinEvent* evnt, int ignoreUpdateCount) {
    if (!evnt) return;
    for (IgnoredEventEntry* entry : ignoredEvents)
        if (entry->event == evnt) {
            // An event has one entry at most; a new count replaces the old one.
            entry->ignoreCount = ignoreUpdateCount;
            return;
        }
    ignoredEvents.push_back(OrrinOverseer::PopIgnoredEventEntry(evnt, ignoreUpdateCount));
}

bool OrrinSequence::IsIgnored(const OrrinEvent& event) const {
    for (const IgnoredEventEntry* entry : ignoredEvents)
        if (entry->event.Get() == &event) return true;
    return false;
}

void OrrinSequence::RemoveIgnoredEvents() {
    std::erase_if(ignoredEvents, [](IgnoredEventEntry* entry) {
        if (entry->ignoreCount > 0) return false;
        OrrinOverseer::PushIgnoredEventEntry(entry);
        return true;
    });
}

}
