/*
 * Plays a state machine of its own on a clip player that is lent to it, and turns the hero's
 * actions into values for that machine's triggers. OnAwake has to come first, because the other
 * steps use the machine and the parameter indices that it finds. Init then hands over the clip
 * player, TryUpdate moves the machine on, and Reset lets the player go, after which Init can start
 * a new round. The loaded clips sit in one map that the instances share.
 */
#include "run/setpieces/gadgets/animation/BaseAnimationController.h"

#include "animation/BaseAnimationEvents.h"
#include "characters/animation/HeroClips.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

template <class T>
void TriggerByPosition(AnimationStateMachine& machine, int parameter, std::span<const T> supported, T action) {
    // The gadgets' shared list holds Jump at position 10 and the laser ship's shorter list at 8,
    // so the same action reaches their machines as 10 or as 8. If it isn't found, the trigger
    // stays as it was.
    const auto found = std::ranges::find(supported, action);
    if (found != supported.end())
        machine.SetIntTriggerParameter(parameter, static_cast<int>(found - supported.begin()));
}

AnimationClipInfoMap& PreloadedGadgetClips() {
    static AnimationClipInfoMap clips;
    return clips;
}

}

void BaseAnimationController::OnAwake() {
    // A repeated call keeps the machine that is there, so the stage can call this by hand as well.
    if (!animationStateMachine) {
        AnimationStateMachine& machine = Instantiate(*animationStateMachinePrefab, &GetTransform());
        animationStateMachine = &machine;
        machine.updateTime = false;
        machine.updateIfPaused = false;
        // A negative index becomes 0, so the first set plays in its place.
        machine.currentAnimationSetIndex = std::max(0, machine.FindAnimationSetIndex(animationSet));
        parameterActionIndex = FindParameter("Action");
        parameterHitActionIndex = FindParameter("HitAction");
        parameterFightActionIndex = FindParameter("FightAction");
        AnimationStateMachineHelper::TakePreloadedClips(machine, PreloadedGadgetClips());
    }
    if (!baseAnimationEvents) baseAnimationEvents = animationStateMachine->GetComponent<BaseAnimationEvents>();
}

void BaseAnimationController::Init(ClipPlayer& animation, CharacterType characterType, Transform& soundEmitter) {
    const AnimationStateMachine& machine = *animationStateMachine;
    AnimationStateMachineHelper::PreloadAllGameStateAnimations(machine, PreloadedGadgetClips(),
                                                               ClipsOf(characterType, machine));
    // Switching a machine on clears its parameters, so that comes first.
    GetObject().SetActive(true);
    SetParameter(FindParameter("CharacterIndex"), CharacterTypeUtils::GetRightCharacterIndex(characterType));
    animationStateMachine->SetTargetAnimation(&animation);
    baseAnimationEvents->characterAudioIndex = static_cast<int>(characterType);
    baseAnimationEvents->soundEmitingTransform = &soundEmitter;
}

bool BaseAnimationController::IsInitedAndActive() const {
    // The clip player itself marks the time between Init and Reset, so no separate flag is kept
    // for it.
    return ActiveAndEnabled() && animationStateMachine && animationStateMachine->GetTargetAnimation();
}

void BaseAnimationController::TryUpdate(float deltaTime) {
    if (IsInitedAndActive()) {
        // Remembers that the machine has run, so that Reset has something to undo.
        needsReset = true;
        animationStateMachine->CustomUpdate(deltaTime);
    }
    // Outside the check, so the events are updated even while the machine stands still.
    baseAnimationEvents->OnUpdate();
}

void BaseAnimationController::Reset() {
    if (animationStateMachine) {
        // The flag is cleared as it is read, so a second Reset without an update in between leaves
        // the machine alone.
        if (std::exchange(needsReset, false)) animationStateMachine->Reset();
        animationStateMachine->SetTargetAnimation(nullptr);
    }
    if (baseAnimationEvents) baseAnimationEvents->Reset();
    GetObject().SetActive(false);
}

void BaseAnimationController::TrySetAnimationAction(Action action) {
    TriggerByPosition(*animationStateMachine, parameterActionIndex, SupportedActions(), action);
}

void BaseAnimationController::TrySetHitAnimationAction(HitAction hitAction) {
    TriggerByPosition(*animationStateMachine, parameterHitActionIndex, SupportedHitActions(), hitAction);
}

void BaseAnimationController::TrySetFightAction(FightAction fightAction) {
    TriggerByPosition(*animationStateMachine, parameterFightActionIndex, SupportedFightActions(), fightAction);
}

int BaseAnimationController::FindParameter(std::string_view name) const {
    return animationStateMachine->FindParameterIndex(name);
}

void BaseAnimationController::SetParameter(int index, int value) {
    animationStateMachine->SetIntParameter(index, value);
}

void BaseAnimationController::Register() {
    using This = BaseAnimationController;
    Class<This, Component>("BaseAnimationController")
        .Field("animationStateMachinePrefab", &This::animationStateMachinePrefab)
        .Uses({"Action", "HitAction", "FightAction"})
        .Field("animationSet", &This::animationSet)
        .Field("baseAnimationEvents", &This::baseAnimationEvents);
}

}
