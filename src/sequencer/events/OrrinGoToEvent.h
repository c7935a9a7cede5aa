/*
 * Declares a trigger event that counts its jumps; Initialize must run before it is entered, as it
 * sets both the sequence and the count.
 */
#pragma once

#include "sequencer/events/OrrinTriggerEvent.h"

namespace Pentaro::Orrin {

/// Makes the sequence jump, always or a number of times.
class OrrinGoToEvent : public OrrinTriggerEvent {
public:
    int frameToJumpTo = 0;
    int loopCount = -1; // -1: always

    void Initialize(OrrinSequence& sequence) override;
    void WhenDestroyed() override;

    static void Register();

protected:
    void OnEnterCallback(int frame) override;

private:
    void OnSequenceLoopCallback(OrrinSequence& sequence);
    void OnSequenceStopCallback(OrrinSequence& sequence);

    Engine::Ref<OrrinSequence> sequence;
    // Jumps left. loopCount itself stays as authored, so the count can be refilled from it.
    int currentLoopCount = 0;
};

}
