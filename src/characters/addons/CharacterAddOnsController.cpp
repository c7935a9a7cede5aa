#include "characters/addons/CharacterAddOnsController.h"

namespace Brenvik::Velmora {

// Not built yet: no hero has animated add-ons.
void CharacterAddOnsController::OnUpdate(float) {}
void CharacterAddOnsController::TrySetAnimationAction(AnimatedAddOnController::Action) {}
void CharacterAddOnsController::TrySetHitAnimationAction(AnimatedAddOnController::HitAction) {}
void CharacterAddOnsController::Reset() {}

}
