#pragma once

#include "sequencer/events/OrrinTriggerEvent.h"

namespace Pentaro::Orrin {

class OrrinTriggerPropertyComponentBase;

/// Calls a member of the game.
class OrrinCallFunctionEvent : public OrrinTriggerEvent {
public:
    bool isBarrier = false; // what goes on in its frame is brought up to date before the call; first track only
    Engine::Ref<OrrinTriggerPropertyComponentBase> property;

    bool IsBarrier() const override { return isBarrier && trackIndex == 0 && subTrackIndex == 0; }
    OrrinPropertyComponent* PropertyComponent() const override;
    void Initialize(OrrinSequence& sequence) override;
    bool IsValid() const override;

    static void Register();

protected:
    void OnEnterCallback(int frame) override;
};

}
