#pragma once

#include "sequencer/events/OrrinEvent.h"

namespace Pentaro::Orrin {

/// Happens on one frame, if its conditions hold.
class OrrinTriggerEvent : public OrrinEvent {
public:
    Engine::Ref<Engine::SceneObject> target; // for tools

    EOrrinEventType EventType() const final { return EOrrinEventType::Trigger; }
    void Initialize(OrrinSequence& sequence) override;
    void OnEnter(int frame) final;

    static void Register();

protected:
    virtual void OnEnterCallback(int frame) = 0;
};

}
