/*
 * Steers the state machine that animates a thrown obstacle. Init has to come first: it provides
 * the clips, looks up the parameter indices that the triggers need, and picks the animation set by
 * size. After that TriggerShooting starts a flight, and the caller moves it on through OnUpdate.
 */
#include "run/setpieces/boss/BossObstacleAnimationController.h"

#include "animation/AnimationStateMachineHelper.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BossObstacleAnimationController::Init(ClipPlayer& animation, AnimationSetType animationSet) {
    // The map is static, so all controllers pass the same one to the helper.
    static AnimationClipInfoMap clips;
    AnimationStateMachine& machine = *animationStateMachine;
    AnimationStateMachineHelper::PreloadAllGameStateAnimations(machine, clips);
    AnimationStateMachineHelper::TakePreloadedClips(machine, clips);
    machine.updateTime = false;
    shootingParameterIndex = machine.FindParameterIndex("Shooting");
    laneParameterIndex = machine.FindParameterIndex("Lane");
    machine.currentAnimationSetIndex =
        machine.FindAnimationSetIndex(animationSet == AnimationSetType::Big ? "Big" : "Small");
    machine.SetTargetAnimation(&animation);
}

void BossObstacleAnimationController::TriggerShooting(int laneIndex) {
    // The lane is set before the trigger, so it is already in place when the machine reacts to the
    // shot. Both indices are -1 until Init has run.
    animationStateMachine->SetIntParameter(laneParameterIndex, laneIndex);
    animationStateMachine->SetBoolTriggerParameter(shootingParameterIndex);
}

void BossObstacleAnimationController::ResetTriggers() {
    // Only the trigger is taken back; the lane keeps its last value until the next shot.
    animationStateMachine->ResetTriggerParameter(shootingParameterIndex);
}

void BossObstacleAnimationController::OnUpdate(float deltaTime) { animationStateMachine->CustomUpdate(deltaTime); }

void BossObstacleAnimationController::Register() {
    using Self = BossObstacleAnimationController;
    Enumeration<AnimationSetType>("BossObstacleAnimationSet",
                                  {{"Small", AnimationSetType::Small}, {"Big", AnimationSetType::Big}});
    Class<Self, BaseAnimationEvents>("BossObstacleAnimationController")
        .Field("AnimationStateMachine", &Self::animationStateMachine)
        .Uses({"Shooting", "Lane"});
    ContentCheck::Add(typeid(Self), [](Object& object, ContentCheck& check) {
        const AnimationStateMachine* machine = static_cast<Self&>(object).animationStateMachine;
        // A negative index means that the set was not found. Init looks up one of these two names
        // without testing the result, so content must have both.
        if (!machine || machine->FindAnimationSetIndex("Small") < 0 || machine->FindAnimationSetIndex("Big") < 0)
            check.Mistake("a boss obstacle needs a state machine with the sets Small and Big");
    });
}

}
