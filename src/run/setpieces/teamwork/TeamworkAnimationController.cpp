/*
 * Drives a borrowed figure with a state machine of its own. `OnAwake` copies the machine, `Init`
 * points it at the figure's clip player, `TryUpdate` moves it on, and `Reset` takes the clip
 * player away again, after which the same controller can serve the next figure.
 */
#include "run/setpieces/teamwork/TeamworkAnimationController.h"

#include "animation/AnimationStateMachineHelper.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/setpieces/teamwork/TeamworkAnimationEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TeamworkAnimationController::OnAwake() {
    // The machine also marks that the work is done, so a second call makes no second copy.
    if (animationStateMachine) return;
    AnimationStateMachine& machine = Instantiate(*animationStateMachinePrefab, &GetTransform());
    animationStateMachine = &machine;
    // The machine gets its time from `TryUpdate`, through `CustomUpdate`.
    machine.updateTime = false;
    machine.updateIfPaused = false;
    // A negative index, for a set that isn't found, becomes 0, the first set.
    machine.currentAnimationSetIndex = std::max(0, machine.FindAnimationSetIndex(animationSet));
    parameterActionIndex = machine.FindParameterIndex(ParameterAction);
    // One map serves all controllers of this class, since it is static.
    static AnimationClipInfoMap clips;
    AnimationStateMachineHelper::PreloadAllGameStateAnimations(machine, clips);
    AnimationStateMachineHelper::TakePreloadedClips(machine, clips);
    teamworkAnimationEvents = machine.GetComponent<TeamworkAnimationEvents>();
}

void TeamworkAnimationController::Init(ClipPlayer* animation, CharacterType characterType, Transform* transform) {
    animationStateMachine->SetTargetAnimation(animation);
    if (const int hero = animationStateMachine->FindParameterIndex(ParameterCharacterIndex); hero >= 0)
        animationStateMachine->SetIntParameter(hero, CharacterTypeUtils::GetRightCharacterIndex(characterType));
    // Despite its name this holds the number of the `CharacterType`; `PlayCharacterAudioEvent`
    // casts it back and looks up the hero's index itself.
    teamworkAnimationEvents->characterAudioIndex = static_cast<int>(characterType);
    teamworkAnimationEvents->soundEmitingTransform = transform;
}

bool TeamworkAnimationController::IsInitedAndActive() const {
    // Without a target, before `Init` or after `Reset`, `TryUpdate` leaves the machine alone.
    return ActiveAndEnabled() && animationStateMachine && animationStateMachine->GetTargetAnimation();
}

void TeamworkAnimationController::TryUpdate(float deltaTime) {
    if (IsInitedAndActive()) animationStateMachine->CustomUpdate(deltaTime);
}

void TeamworkAnimationController::SetAnimationAction(TeamworkAnimationAction action) {
    animationStateMachine->SetIntTriggerParameter(parameterActionIndex, static_cast<int>(action));
}

void TeamworkAnimationController::Reset() {
    if (!animationStateMachine) return;
    animationStateMachine->Reset();
    animationStateMachine->SetTargetAnimation(nullptr);
    teamworkAnimationEvents->Reset();
}

void TeamworkAnimationController::Register() {
    using Action = TeamworkAnimationAction;
    Enumeration<Action>("TeamworkAnimationAction", {{"None", Action::None},
                                                    {"TeamworkIdle", Action::TeamworkIdle},
                                                    {"TeamworkAlert", Action::TeamworkAlert},
                                                    {"TeamworkAction", Action::TeamworkAction}});
    // `ParameterCharacterIndex` isn't among the used names, because `Init` can do without it.
    Class<TeamworkAnimationController, Component>("TeamworkAnimationController")
        .Field("animationStateMachinePrefab", &TeamworkAnimationController::animationStateMachinePrefab)
        .Uses({ParameterAction})
        .Field("animationSet", &TeamworkAnimationController::animationSet);
}

}
