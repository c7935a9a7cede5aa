/*
 * Moves the sequence to another frame on entry, as long as jumps are left. Initialize fills the
 * count and subscribes to the sequence's loop and stop callbacks, which fill it again for the next
 * run; WhenDestroyed takes the subscriptions back.
 */
#include "sequencer/events/OrrinGoToEvent.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Pentaro::Orrin {

void OrrinGoToEvent::Initialize(OrrinSequence& owner) {
    OrrinTriggerEvent::Initialize(owner);
    sequence = &owner;
    currentLoopCount = loopCount;
    // Removed before being added, so that initializing again does not subscribe twice.
    owner.RemoveInternalLoopDelegate({this, &OrrinGoToEvent::OnSequenceLoopCallback});
    owner.AddInternalLoopDelegate({this, &OrrinGoToEvent::OnSequenceLoopCallback});
    owner.RemoveInternalDelegate({this, &OrrinGoToEvent::OnSequenceStopCallback});
    owner.AddInternalDelegate({this, &OrrinGoToEvent::OnSequenceStopCallback});
}

void OrrinGoToEvent::WhenDestroyed() {
    // Null if the event was never initialized, and then there is nothing to take back.
    if (!sequence) return;
    sequence->RemoveInternalLoopDelegate({this, &OrrinGoToEvent::OnSequenceLoopCallback});
    sequence->RemoveInternalDelegate({this, &OrrinGoToEvent::OnSequenceStopCallback});
}

void OrrinGoToEvent::OnEnterCallback(int) {
    // With loopCount 2 the first two entries jump and the third plays on. At -1 the count is left
    // alone, so it never runs out.
    if (currentLoopCount == 0) return;
    if (currentLoopCount != -1) --currentLoopCount;
    sequence->JumpToFrame(frameToJumpTo);
}

void OrrinGoToEvent::OnSequenceLoopCallback(OrrinSequence&) { currentLoopCount = loopCount; }

void OrrinGoToEvent::OnSequenceStopCallback(OrrinSequence& stopped) {
    // A pause in this frame keeps the count, so that pausing does not give back jumps already
    // used.
    if (!stopped.PausedThisFrame()) currentLoopCount = loopCount;
}

void OrrinGoToEvent::Register() {
    Engine::Class<OrrinGoToEvent, OrrinTriggerEvent>("OrrinGoToEvent")
        .Field("frameToJumpTo", &OrrinGoToEvent::frameToJumpTo)
        .Field("loopCount", &OrrinGoToEvent::loopCount);
}

}
