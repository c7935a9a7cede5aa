/*
 * Gathers the registration of the animation types into one call that keeps no state of its own.
 */
#include "characters/animation/Register.h"

#include "characters/animation/AnimationStateMachine.h"
#include "characters/animation/BaseAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/animation/clips/AnimationClipImportSettings.h"
#include "characters/animation/clips/AnimationLocomotionClip.h"
#include "characters/animation/modifiers/IK3Point.h"
#include "characters/animation/modifiers/IKChain.h"

namespace Brenvik::Velmora {

// The calls run in the order written. A type has to be registered after any type it derives from,
// so a new base class goes above its subclasses and not simply at the end.
void RegisterCharacterAnimation() {
    AnimationClipEvent::Register();
    AnimationLocomotionClip::Register();
    AnimationClipImportSettings::Register();
    AnimationStateMachine::Register();
    BaseAnimationEvents::Register();
    MainCharacterAnimationController::Register();
    AnimationModifier::Register();
    AnimationModifierOrder::Register();
    TransformOffset::Register();
    IKBase::Register();
    IK3Point::Register();
    IKChain::Register();
}

}
