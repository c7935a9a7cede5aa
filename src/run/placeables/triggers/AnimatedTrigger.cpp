/*
 * Plays a switch's movement once after it is triggered. Being triggered starts the updates,
 * reports the goal and plays the first sound; OnUpdate then advances the transformation until it
 * is finished, stops the updates and plays the closing sound. The transformation is reset on
 * leaving the track, so that a reused switch can move again.
 */
#include "run/placeables/triggers/AnimatedTrigger.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/GoalType.h"
#include "run/controller/RunnerController.h"
#include "sound/AudioEventManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AnimatedTrigger::OnInstantiate() {
    Trigger::OnInstantiate();
    // The start values are taken once, from the pose in the prefab, before anything has moved it.
    transformation.SetStartValues();
    transformation.Reset();
}

void AnimatedTrigger::OnDeSpawn(PrefabPoolManager* ppm) {
    Trigger::OnDeSpawn(ppm);
    transformation.Reset();
}

void AnimatedTrigger::TriggerAction() {
    Trigger::TriggerAction();
    // The base action has already run by here; without a run there is no movement, goal or sound.
    if (!runnerController) return;
    StartUpdates();
    const GoalType goal = switchType == SwitchTypes::GoldSwitch ? GoalType::HitGoldSwitch : GoalType::None;
    runnerController->specialEventsManager->TryToUpdateGoal(goal, 1);
    if (triggerAudioEventData) AudioEventManager::PlayOneShot(triggerAudioEventData);
}

void AnimatedTrigger::OnUpdate(float deltaTime, CharacterPathKinematics*) {
    transformation.UpdateTransform(deltaTime);
    if (!transformation.IsFinished()) return;
    // Stopping in the same call that finds the end keeps the closing sound from repeating every
    // frame.
    StopUpdates();
    if (animationEndAudioEventData) AudioEventManager::PlayOneShot(animationEndAudioEventData);
}

void AnimatedTrigger::Register() {
    Enumeration<SwitchTypes>("SwitchTypes", {{"GoldSwitch", SwitchTypes::GoldSwitch}});
    Class<AnimatedTrigger, Trigger>("AnimatedTrigger")
        .Field("switchType", &AnimatedTrigger::switchType)
        .Field("transformation", &AnimatedTrigger::transformation)
        .Field("triggerAudioEventData", &AnimatedTrigger::triggerAudioEventData)
        .Field("animationEndAudioEventData", &AnimatedTrigger::animationEndAudioEventData);
    ContentCheck::Add(typeid(AnimatedTrigger), [](Object& object, ContentCheck& check) {
        if (!static_cast<const AnimatedTrigger&>(object).transformation.transform)
            check.Mistake("its transformation needs a transform");
    });
}

}
