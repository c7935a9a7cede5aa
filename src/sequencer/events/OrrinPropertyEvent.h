#pragma once

#include "sequencer/events/OrrinContinuousEvent.h"

namespace Pentaro::Orrin {

class OrrinAnimationPropertyComponentBase;

/// Animates a value over its range, or sets it once when it is entered.
class OrrinPropertyEvent : public OrrinContinuousEvent {
public:
    bool isSetProperty = false;
    Engine::Ref<OrrinAnimationPropertyComponentBase> property;
    Engine::Ref<Engine::SceneObject> triggerTarget; // for tools

    bool IsEventLockedAtOneFrame() const override { return isSetProperty; }
    OrrinPropertyComponent* PropertyComponent() const override;
    void Initialize(OrrinSequence& sequence) override;
    bool IsValid() const override;

    static void Register();

protected:
    void OnEnterCallback(int frame) override;
    void OnProcessCallback(int frame, double time) override;
    void OnEndCallback(int frame) override;
};

}
