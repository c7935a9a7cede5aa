/*
 * Places a checkpoint with its big raccoon and then runs the charge at it. The checkpoint is
 * spawned first, because the raccoon takes its position and controller from it; the raccoon then
 * goes to the teamwork controller. During the run, OnUpdate begins the charge and the strike by
 * the running time left, with the same lead times as Checkpoint. The charge is ended by leaving
 * the box, by a shockwave or by the despawn, and charging tells OnDeSpawn whether there may be one
 * to end.
 */
#include "run/placeables/checkpoints/TeamworkCheckpoint.h"

#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "core/logging/KvLog.h"
#include "engine/registry/Class.h"
#include "kinds/ClearType.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/checkpoints/Checkpoint.h"
#include "run/placeables/enemies/BigTeamworkRaccoonObstacle.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/setpieces/teamwork/TeamworkAnimationEvents.h"
#include "run/setpieces/teamwork/TeamworkController.h"

namespace Brenvik::Velmora {

using namespace Engine;

PlaceableObject* TeamworkCheckpointData::SpawnPlaceableObject(RunnerController* runnerController,
                                                              PrefabPoolManager* ppm, Vector3 offsetPosition,
                                                              Vector3 characterPosition, Worlds world) {
    PlaceableObject* checkpoint =
        PlaceableProxyData::SpawnPlaceableObject(runnerController, ppm, offsetPosition, characterPosition, world);
    if (!checkpoint) return nullptr;
    BigTeamworkRaccoonObstacle* raccoon = SpawnTeamworkRaccoon(*checkpoint, ppm, characterPosition, world);
    // A raccoon that couldn't be placed doesn't take the checkpoint with it: the checkpoint stays
    // in the run and only the hand-over is skipped.
    if (raccoon && runnerController) runnerController->teamworkController->PrepareTeamwork(raccoon);
    return checkpoint;
}

BigTeamworkRaccoonObstacle* TeamworkCheckpointData::SpawnTeamworkRaccoon(const PlaceableObject& checkpoint,
                                                                         PrefabPoolManager* ppm,
                                                                         Vector3 characterPosition, Worlds world) {
    const PlaceableObject* prefab = bigRaccoonObstacleData ? bigRaccoonObstacleData->GetPrefabForWorld(world) : nullptr;
    if (!prefab) {
        KvLog::ErrorT(Tag, "Can't spawn BigRaccoon at TeamworkCheckpoint, missing prefab");
        return nullptr;
    }
    // The type is tested on the template, before anything is placed. The static_cast at the end
    // relies on this test.
    if (!dynamic_cast<const BigTeamworkRaccoonObstacle*>(prefab) || !ppm->IsInPool(prefab->hashId)) {
        KvLog::ErrorT(Tag, "Can't spawn BigRaccoon at TeamworkCheckpoint, not a placeableObject");
        return nullptr;
    }
    // The checkpoint's position goes in as the offset, so the checkpoint must already stand in its
    // place.
    PlaceableObject* raccoon = bigRaccoonObstacleData->Place(*prefab, checkpoint.runnerController, ppm,
                                                             checkpoint.GetTransform().Position(), characterPosition);
    AddToRun(*raccoon, checkpoint.runnerController, false);
    return static_cast<BigTeamworkRaccoonObstacle*>(raccoon);
}

void TeamworkCheckpoint::OnPlaced() {
    CollidableObject::OnPlaced();
    // The same object can be placed again, so both flags are cleared before updates start.
    charging = false;
    smashing = false;
    StartUpdates();
}

void TeamworkCheckpoint::OnDeSpawn(PrefabPoolManager* ppm) {
    // charging can still be set after a shockwave has reset the charge; AbandonCharge then finds
    // the interlude off and does nothing.
    if (std::exchange(charging, false)) Checkpoint::AbandonCharge(*runnerController);
    CollidableObject::OnDeSpawn(ppm);
}

const Type& TeamworkCheckpoint::CorrespondingType() const { return *FindType(typeid(TeamworkCheckpointData)); }

void TeamworkCheckpoint::OnUpdate(float, CharacterPathKinematics* characterPathKinematics) {
    CharacterPathKinematics& character = *characterPathKinematics;
    const float distance = std::abs(GetTransform().Position().z - character.worldSpacePosition.z);
    // At a speed of 12 the charge begins 29.4 units away. The flag keeps the alert to one for each
    // approach.
    if (!charging && distance <= character.runningSpeed * Checkpoint::ChargeAnimStartMultiplier) {
        charging = true;
        character.StartCheckpointCharge(chargingFOV, chargingSpeedIncrease);
        TeamworkAnimationEvents::onTeamworkAlert();
    }
    // The strike needs lane 1 and is tested on each update, so a character who changes into that
    // lane late still strikes. At a speed of 12 this holds within 3 units. Updates therefore go on
    // after the charge has begun, until the box is left.
    if (!smashing && character.currentLane == 1 &&
        distance <= character.runningSpeed * Checkpoint::HitAnimStartMultiplier) {
        smashing = true;
        character.TriggerImpactAnimation();
    }
}

void TeamworkCheckpoint::OnCustomTriggerExit(CollidableObject* col) {
    CollidableObject::OnCustomTriggerExit(col);
    StopUpdates(); // there is nothing left to charge at or to strike
    // Cleared ahead of the controller test, so that OnDeSpawn won't try to end a charge that is
    // over.
    charging = false;
    if (!runnerController) return;
    runnerController->characterPathKinematics->ResetCheckpointCharge();
    runnerController->characterController->ResetCheckpointHit();
    TeamworkAnimationEvents::onTeamworkCheckpointExit();
}

bool TeamworkCheckpoint::HandleCollisionWithClearType(ClearType clearType, Vector3) {
    if (clearType != ClearType::Shockwave) return false;
    // Marks the strike as done, or OnUpdate could still trigger the impact animation at a raccoon
    // already hit by the shockwave. charging is left as it is, so a charge that had begun doesn't
    // begin again.
    smashing = true;
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    character.ResetCheckpointCharge();
    character.mainCharacterAnimationController->SetFightAction(MainCharacterAnimationController::FightAction::None);
    runnerController->OnCheckpointEndVfx();
    return true;
}

void TeamworkCheckpoint::Register() {
    Class<TeamworkCheckpointData, PlaceableProxyData>("TeamworkCheckpointData")
        .Field("bigRaccoonObstacleData", &TeamworkCheckpointData::bigRaccoonObstacleData);
    Class<TeamworkCheckpoint, CollidableObject>("TeamworkCheckpoint")
        .Field("chargingFOV", &TeamworkCheckpoint::chargingFOV)
        .Field("chargingSpeedIncrease", &TeamworkCheckpoint::chargingSpeedIncrease);
}

}
