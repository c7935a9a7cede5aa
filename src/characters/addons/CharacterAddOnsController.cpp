/*
 * Passes time and actions to each animated add-on in the list, which decides for itself whether it
 * supports an action.
 */
#include "characters/addons/CharacterAddOnsController.h"

#include "engine/objects/SceneObject.h"

namespace Brenvik::Velmora {

void CharacterAddOnsController::OnUpdate(float deltaTime) {
    // By index: an add-on's clip events may change the list.
    for (int i = 0; i < characterAddOnControllers.Count(); ++i) characterAddOnControllers[i]->OnUpdate(deltaTime);
}

void CharacterAddOnsController::TrySetAnimationAction(AnimatedAddOnController::Action action) {
    for (const auto& addOn : characterAddOnControllers) addOn->TrySetAnimationAction(action);
}

void CharacterAddOnsController::TrySetHitAnimationAction(AnimatedAddOnController::HitAction hitAction) {
    for (const auto& addOn : characterAddOnControllers) addOn->TrySetHitAnimationAction(hitAction);
}

void CharacterAddOnsController::Reset() {
    // The add-ons stay in the list, so they can be enabled again without being created anew.
    for (const auto& addOn : characterAddOnControllers) addOn->Enable(false);
}

void CharacterAddOnsController::DestroyAddOns() {
    for (const auto& addOn : characterAddOnControllers)
        if (addOn) Engine::Destroy(&addOn->GetObject());
    // Without this, the next update or action would reach add-ons that are already destroyed.
    characterAddOnControllers.clear();
}

}
