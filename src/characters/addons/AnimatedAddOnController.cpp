/*
 * Runs an add-on's own state machine alongside the hero's actions. Init looks up the two trigger
 * parameters, the TrySet methods fire them, and OnUpdate moves the machine on while the add-on is
 * active.
 */
#include "characters/addons/AnimatedAddOnController.h"

#include "animation/AnimationStateMachine.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AnimatedAddOnController::Init(JointsController& jointsController, bool) {
    // The caller's `force` is not passed on, so shouldAttach alone decides whether the meshes are
    // attached.
    SkinnedAddOnController::Init(jointsController, false);
    Enable(false);
    // Looked up once and kept; before Init both indices are -1, so no action may be sent earlier.
    parameterActionIndex = animationStateMachine->FindParameterIndex("Action");
    parameterHitActionIndex = animationStateMachine->FindParameterIndex("HitAction");
}

void AnimatedAddOnController::Enable(bool enable) { GetObject().SetActive(enable); }

void AnimatedAddOnController::TrySetAnimationAction(Action action) {
    // In a list of three actions the last one sends 2. An action that is not listed gives -1 and
    // leaves the machine as it is.
    const int position = SupportedActions().IndexOf(action);
    if (position >= 0) animationStateMachine->SetIntTriggerParameter(parameterActionIndex, position);
}

void AnimatedAddOnController::TrySetHitAnimationAction(HitAction hitAction) {
    const int position = SupportedHitActions().IndexOf(hitAction);
    if (position >= 0) animationStateMachine->SetIntTriggerParameter(parameterHitActionIndex, position);
}

void AnimatedAddOnController::OnUpdate(float deltaTime) {
    if (ActiveAndEnabled()) animationStateMachine->CustomUpdate(deltaTime);
}

void AnimatedAddOnController::Register() {
    using Self = AnimatedAddOnController;
    Class<Self, SkinnedAddOnController>("AnimatedAddOnController")
        .Field("animationStateMachine", &Self::animationStateMachine)
        .Uses({"Action", "HitAction"})
        .Field("supportedActions", &Self::supportedActions)
        .Field("supportedHitActions", &Self::supportedHitActions);
}

}
