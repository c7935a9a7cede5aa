#pragma once

#include "characters/animation/MainCharacterAnimationController.h"
#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// The hero charges at a checkpoint or a heap of snow: fast, with a wider view.
class Charge : public Interlude {
public:
    using Interlude::Interlude;

    /// May be called in every update of the charge.
    void Begin(float fieldOfView, float extraSpeed, bool atCheckpoint);
    /// The hero strikes the checkpoint, which then ends the charge.
    void Strike();

    void Listen(CharacterAnimationEvents& events, bool listen) override;

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;
    /// A lane change or a slide has broken the clip.
    void OnBroken();
    void ListenForBroken(bool listen);
    MainCharacterAnimationController::FightAction ClipAction() const;

    float fieldOfView = 0;
    float extraSpeed = 0;
    bool atCheckpoint = false;
};

}
