#pragma once

#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Something that acts as a hero does, like the gadget that they ride. It hears of each action before the hero's own
/// machine.
class HeroFollower : public Engine::Component {
public:
    virtual void OnUpdate(float deltaTime) = 0;
    virtual void TrySetAnimationAction(MainCharacterAnimationController::Action action) = 0;
    virtual void TrySetHitAnimationAction(MainCharacterAnimationController::HitAction hitAction) = 0;
    virtual void TrySetFightAction(MainCharacterAnimationController::FightAction fightAction) = 0;
    virtual void TrySetAnimationInAir(bool enable) = 0;
};

}
