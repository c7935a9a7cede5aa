#pragma once

#include "characters/addons/AnimatedAddOnController.h"

namespace Brenvik::Velmora {

/// Hands a hero's actions and time on to their animated add-ons.
class CharacterAddOnsController {
public:
    Engine::Ref<Engine::Transform> characterTransform;
    Engine::List<Engine::Ref<AnimatedAddOnController>> characterAddOnControllers;

    void Init(Engine::Transform* transform) { characterTransform = transform; }
    void OnUpdate(float deltaTime);
    void TrySetAnimationAction(AnimatedAddOnController::Action action);
    void TrySetHitAnimationAction(AnimatedAddOnController::HitAction hitAction);
    /// Hides them all.
    void Reset();
    void DestroyAddOns();
};

}
