/*
 * Takes a barrier through one placement: OnUpdate begins the character's charge and then the
 * strike, and SmashCheckpoint breaks the barrier on contact or through a clear type. Two flags
 * carry this: charging says that this object started a charge, smashed that the break has begun
 * and the charge was reset with it. If the barrier goes between the two, OnDeSpawn has to end the
 * charge. Each placement clears both flags before updates start.
 */
#include "run/placeables/checkpoints/Checkpoint.h"

#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/camera/CameraShakeController.h"
#include "run/controller/RunnerController.h"
#include "run/effects/ParticleType.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/enemies/RaccoonObstacle.h"
#include "run/placeables/pickups/Pickup.h"
#include "run/record/RunnerEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Checkpoint::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    ObstacleGroup::ApplyPlaceableProxyData(data, offset);
    charging = false;
    smashed = false;
    StartUpdates();
    EnableDestructibleParts(true);
    // The first pose of the break is the intact one.
    animation->Stop();
    // Play puts the clip at its start, Sample applies that pose at once, and the Stop after it
    // holds the clip there until SmashCheckpoint plays it.
    animation->Play();
    animation->Sample();
    animation->Stop();
}

void Checkpoint::OnDeSpawn(PrefabPoolManager* ppm) {
    // A smashed checkpoint is left out because SmashCheckpoint has already reset its charge; one
    // that is on by now would belong to something else.
    if (std::exchange(charging, false) && !smashed) AbandonCharge(*runnerController);
    ObstacleGroup::OnDeSpawn(ppm);
}

void Checkpoint::AbandonCharge(RunnerController& run) {
    // The caller's own flag can be out of date, so the interlude has the last word on whether a
    // charge is still on.
    if (!run.interludes->charge.IsOn()) return;
    run.characterPathKinematics->ResetCheckpointCharge();
    run.characterController->ResetCheckpointHit();
}

const Type& Checkpoint::CorrespondingType() const { return *FindType(typeid(CheckpointObstacleData)); }

void Checkpoint::OnUpdate(float, CharacterPathKinematics* characterPathKinematics) {
    CharacterPathKinematics& character = *characterPathKinematics;
    const float distance = std::abs(GetTransform().Position().z - character.worldSpacePosition.z);
    // Speed times seconds gives the distance: at a speed of 10 the charge begins 24.5 units away
    // and the strike 2.5 units away.
    if (!charging && distance <= character.runningSpeed * ChargeAnimStartMultiplier) {
        // During the pod interlude the charge is put off, not dropped: charging stays false, so
        // the next update tries again. The return skips the strike as well.
        if (runnerController->interludes->pod.IsOn()) return;
        charging = true;
        character.StartCheckpointCharge(checkpointFOV, speedIncrease);
    }
    if (distance <= character.runningSpeed * HitAnimStartMultiplier) {
        // With updates stopped, the impact animation is triggered once for each placement.
        StopUpdates();
        character.TriggerImpactAnimation();
    }
}

void Checkpoint::OnCustomTriggerEnter(CollidableObject* col) {
    if (isTriggerEntered) return;
    ObstacleGroup::OnCustomTriggerEnter(col);
    SmashCheckpoint();
    PlayDestroyVFX();
}

void Checkpoint::OnCustomTriggerExit(CollidableObject* col) {
    ObstacleGroup::OnCustomTriggerExit(col);
    runnerController->OnCheckpointEndVfx();
}

void Checkpoint::SmashCheckpoint() {
    // Both the trigger and a clear type lead here. The flag is set before any other step, so
    // whichever comes second does nothing.
    if (std::exchange(smashed, true)) return;
    StopUpdates(); // a charge at a broken checkpoint would never end
    DestroyCheckpointChildren();
    animation->Play();
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    character.ResetCheckpointCharge();
    EnableDestructibleParts(false);
    RunnerEvents::onCheckpointHit();
    character.mainCharacterAnimationController->SetFightActionWithoutFight(
        MainCharacterAnimationController::FightAction::None);
    runnerController->cameraFollowPlayer->cameraShakeController->Shake(0.4f, 0.5f, 0);
}

void Checkpoint::DestroyCheckpointChildren() {
    for (size_t i = 0; i < collidableObjects.size(); ++i) {
        PlaceableObject* child = collidableObjects[i];
        // There is no collider to pass on, since the smash collects the pickup and not a touch.
        if (auto* pickup = dynamic_cast<Pickup*>(child)) pickup->OnCustomTriggerEnter(nullptr);
        if (auto* raccoon = dynamic_cast<RaccoonObstacle*>(child)) raccoon->OnRaccoonHit(ClearType::Hit);
    }
}

void Checkpoint::EnableDestructibleParts(bool enable) {
    for (const Ref<MeshRenderer>& part : destructibleParts) part->GetObject().SetActive(enable);
}

Vector3 Checkpoint::DeSpawnPosition() const {
    const float speed = runnerController ? runnerController->characterPathKinematics->runningSpeed : 0;
    // The point lies two seconds of running further on: a speed of 10 adds 20 units. Without a
    // controller nothing is added.
    return ObstacleGroup::DeSpawnPosition() + Forward * (speed * 2);
}

bool Checkpoint::HandleCollisionWithClearType(ClearType clearType, Vector3) {
    if (clearType != ClearType::RaccoonPushback && clearType != ClearType::SuperpowerHit) return false;
    SmashCheckpoint();
    // SmashCheckpoint resets the charge but not the hit on the character controller, so a pushback
    // does that here.
    if (clearType == ClearType::RaccoonPushback) runnerController->characterController->ResetCheckpointHit();
    return true;
}

bool Checkpoint::CanDespawnOnClearType(ClearType type) const {
    // The first two types smash the barrier in HandleCollisionWithClearType, and the broken
    // barrier stays placed while its clip plays.
    return type != ClearType::SuperpowerHit && type != ClearType::RaccoonPushback &&
           type != ClearType::MadScientistProjectile;
}

ParticleType Checkpoint::GetDestructionType() const { return ParticleType::CheckpointDestruction; }

void Checkpoint::Register() {
    Class<CheckpointObstacleData, ObstacleGroupData>("CheckpointObstacleData");
    Class<Checkpoint, ObstacleGroup>("Checkpoint")
        .Field("animation", &Checkpoint::animation)
        .Field("destructibleParts", &Checkpoint::destructibleParts)
        .Field("checkpointFOV", &Checkpoint::checkpointFOV)
        .Field("speedIncrease", &Checkpoint::speedIncrease);
    // ApplyPlaceableProxyData and SmashCheckpoint use the animation without a test, so a missing
    // one has to be found in the content.
    ContentCheck::Add(typeid(Checkpoint), [](Object& object, ContentCheck& check) {
        const auto& checkpoint = static_cast<const Checkpoint&>(object);
        if (!checkpoint.animation || !checkpoint.animation->clip) check.Mistake("it needs an animation with a clip");
        if (checkpoint.colliders.empty()) check.Mistake("it needs a box, or its charge never ends");
    });
}

}
