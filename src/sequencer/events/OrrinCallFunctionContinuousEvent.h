#pragma once

#include "sequencer/events/OrrinContinuousEvent.h"

namespace Pentaro::Orrin {

class OrrinTriggerPropertyComponentBase;

/// Calls a member of the game each time it is processed.
class OrrinCallFunctionContinuousEvent : public OrrinContinuousEvent {
public:
    bool isBarrier = false; // as for OrrinCallFunctionEvent
    Engine::Ref<OrrinTriggerPropertyComponentBase> property;

    bool IsBarrier() const override { return isBarrier && trackIndex == 0 && subTrackIndex == 0; }
    OrrinPropertyComponent* PropertyComponent() const override;
    void Initialize(OrrinSequence& sequence) override;
    bool IsValid() const override;

    static void Register();

protected:
    void OnProcessCallback(int frame, double time) override;
};

}
