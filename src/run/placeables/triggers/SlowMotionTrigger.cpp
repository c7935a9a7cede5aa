/*
 * Starts slow motion when the character touches the trigger in a state that the placement data
 * accepts. TriggerAction asks FindMatch for the first accepted state, picks a sound by it and
 * passes the timing to GameTime. The touch uses up the trigger even if no state fits, because the
 * base class marks it first.
 */
#include "run/placeables/triggers/SlowMotionTrigger.h"

#include "animation/GameTime.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/effects/ParticleType.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "sound/AudioEventManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SlowMotionTrigger::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    // FindMatch and TriggerAction both read this, so it must be set before the character can touch
    // the trigger.
    slowMotion = &DataAs<SlowMotionTriggerData>(data);
    BaseTrigger::ApplyPlaceableProxyData(data, offset);
}

const Type& SlowMotionTrigger::CorrespondingType() const { return *FindType(typeid(SlowMotionTriggerData)); }

// Several powers can clear this trigger, and None gives it no particle type for that.
ParticleType SlowMotionTrigger::GetDestructionType() const { return ParticleType::None; }

std::optional<SlowMotionTrigger::TriggerType>
SlowMotionTrigger::FindMatch(const CharacterPathKinematics& character) const {
    // The order decides between states that hold together. Near the ground but not on it, Running
    // and InAir both hold, so a mask of 33 (1 + 32) gives Running. In a jump, a mask of 34 (2 +
    // 32) gives Jumping, not InAir.
    const std::pair<TriggerType, bool> states[]{{TriggerType::Running, character.isOnGround || character.isNearGround},
                                                {TriggerType::Jumping, character.animateJump},
                                                {TriggerType::Superjump, character.animateSuperJump},
                                                {TriggerType::CraneJump, character.animateCraneJump},
                                                {TriggerType::InAir, !character.isOnGround},
                                                {TriggerType::Ducking, character.isDucking}};
    for (const auto& [type, holds] : states)
        if (holds && (static_cast<int>(slowMotion->slowMotionTriggerType) & static_cast<int>(type))) return type;
    return std::nullopt;
}

void SlowMotionTrigger::TriggerAction() {
    const CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    const std::optional<TriggerType> match = FindMatch(character);
    if (!match) return;
    AudioEventData* sound = nullptr;
    if (match == TriggerType::Ducking) sound = slowMotionSlideAudio;
    // Aboard the laser ship, only these two matches have a sound; a Ducking match keeps the slide
    // sound.
    if (character.isLaserShiping && (match == TriggerType::Running || match == TriggerType::InAir))
        sound = slowMotionLasershipAudio;
    // The sound is optional: a jump match has none, and the slow motion starts regardless.
    if (sound) AudioEventManager::PlayOneShot(sound, &GetTransform());
    GameTime::StartSlowMotion(slowMotion->slowMotionDuration, slowMotion->slowMotionTimeScale,
                              slowMotion->slowMotionDelay);
}

void SlowMotionTrigger::Register() {
    // Each name stands for one bit, and the data's slowMotionTriggerType may combine several.
    Enumeration<TriggerType>("SlowMotionTriggerType", {{"Running", TriggerType::Running},
                                                       {"Jumping", TriggerType::Jumping},
                                                       {"Superjump", TriggerType::Superjump},
                                                       {"CraneJump", TriggerType::CraneJump},
                                                       {"Ducking", TriggerType::Ducking},
                                                       {"InAir", TriggerType::InAir}});
    Class<SlowMotionTriggerData, PlaceableProxyData>("SlowMotionTriggerData")
        .Field("slowMotionDuration", &SlowMotionTriggerData::slowMotionDuration)
        .Field("slowMotionTimeScale", &SlowMotionTriggerData::slowMotionTimeScale)
        .Field("slowMotionDelay", &SlowMotionTriggerData::slowMotionDelay)
        .Field("slowMotionTriggerType", &SlowMotionTriggerData::slowMotionTriggerType);
    Class<SlowMotionTrigger, BaseTrigger>("SlowMotionTrigger")
        .Field("slowMotionSlideAudio", &SlowMotionTrigger::slowMotionSlideAudio)
        .Field("slowMotionLasershipAudio", &SlowMotionTrigger::slowMotionLasershipAudio);
}

}
