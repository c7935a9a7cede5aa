#include "animation/Register.h"

#include "animation/AnimationStateMachine.h"
#include "animation/BaseAnimationEvents.h"
#include "animation/GameTimeManager.h"
#include "animation/clips/AnimationClipImportSettings.h"
#include "animation/clips/AnimationLocomotionClip.h"
#include "animation/modifiers/IK3Point.h"
#include "animation/modifiers/IKChain.h"

namespace Brenvik::Velmora {

void RegisterAnimation() {
    AnimationClipEvent::Register();
    AnimationLocomotionClip::Register();
    AnimationClipImportSettings::Register();
    AnimationStateMachine::Register();
    BaseAnimationEvents::Register();
    AnimationModifier::Register();
    AnimationModifierOrder::Register();
    TransformOffset::Register();
    IKBase::Register();
    IK3Point::Register();
    IKChain::Register();
    PausableComponent::Register();
}

}
