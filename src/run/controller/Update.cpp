/*
 * Drives a frame of the run. OnUpdate passes a series of checks for pod, teleport, pause and boss
 * scene, and only then lets UpdateRunner handle track, clearing, hero, surroundings and score in a
 * fixed order. OnLateUpdate repeats some of these checks for its own part. To keep z small,
 * OffsetTo000 shifts the run back to the origin; anything that stores a world position along the
 * track has to be moved there too, or it is left behind.
 */
#include "run/controller/RunnerController.h"

#include "animation/GameTime.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "effects/environment/DipToWhiteController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/superpower/SuperpowerController.h"
#include "engine/time/Clock.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/Clearing.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/effects/HorizonController.h"
#include "run/effects/ProjectileController.h"
#include "run/effects/VfxManager.h"
#include "run/interludes/Interludes.h"
#include "run/missions/RunnerSpecialEventController.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/record/RunReport.h"
#include "run/record/RunnerManager.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/teamwork/TeamworkController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/WorldData.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerController::OnUpdate() {
    // A refused action is offered again even outside the runner, since this comes before that
    // check. Only a pause holds it back.
    if (refusedAction && !paused) FireUntilTaken(*refusedAction);
    if (!gameStateManager->inRunner) return; // the scene may still show behind a pop-up, without track or hero
    GameTime::Advance(Clock::FrameStep());
    // Characters are updated before the checks below, so they also get their update during the pod
    // choice, a teleport or a pause.
    characterManager->OnUpdate(GameTime::deltaTime);
    if (interludes->pod.IsChoosing()) return;
    // Time spent choosing at the pod is not counted, because the method has returned by then.
    // Teleports do reach this line.
    runnerStateData->UpdateRunDuration();

    if (Teleport* teleport = interludes->CurrentTeleport()) {
        if (!paused) teleport->OnUpdate();
        cameraFollowPlayer->dipToWhiteHeadStartEndController->OnUpdate(); // afterwards the hero's movement does it
        return;
    }
    if (paused) return;

    if (bossFightController->NeedsUpdate()) bossFightController->OnUpdate(GameTime::deltaTime);
    // The flag is read after the boss update, so a scene that starts there already stops the
    // runner in this frame.
    if (!bossFightController->isQTESceneEnabled) UpdateRunner();
    runnerSpecialEventController->OnUpdate();
}

void RunnerController::UpdateRunner() {
    const float deltaTime = GameTime::deltaTime;
    CharacterPathKinematics& kinematics = *characterPathKinematics;
    // The shift comes before the position is stored, so the distance measured further down
    // contains only the hero's own movement.
    if (kinematics.currentLanePosition.z > maxPlayerPositionBeforeOffset) OffsetTo000();
    previousWorldSpacePosition = PlayerPosition();

    const float viewDistance = worldStreamingController->CurrentWorldData()->MaxViewDistancePerf();
    CheckAndDeleteUnusedLevelBlocks();
    // Blocks are generated up to the view distance ahead of the hero, and then the same distance
    // is used for spawning what stands on them.
    GenerateLevelBlocksToZPosition(PlayerPosition().z + viewDistance);
    TryToSpawnLevelBlockPlaceables(viewDistance);
    placeables->MoveObstaclesToNearObstaclesPool();
    placeables->RemoveObstaclesFromTracking();

    // Clearing happens before the kinematics move the hero, so it works with his position from the
    // previous frame.
    if (interludes->superpower.Smashes()) {
        clearing->ClearObstaclesWithSuperpowerHit();
        superpowerController->OnUpdate(deltaTime);
    }
    if (interludes->snowball.IsOn()) clearing->ClearObstaclesWithSnowballHit();
    placeables->OnUpdatePlaceables();
    placeables->DelayedDespawnOnUpdate();

    superpowerController->trailController->isOnRamp = kinematics.isOnRamp;
    kinematics.OnUpdate(deltaTime);
    characterAnimationController->OnUpdate();
    pickUpsController->OnUpdate(deltaTime);
    teamworkController->OnUpdate(deltaTime);

    environmentShaderController->UpdateEnvironment(PlayerPosition(), true);
    const float distance = std::abs(PlayerPosition().z - previousWorldSpacePosition.z);
    // Special events do not score by distance, but the run report still receives it.
    if (!specialEventsManager->isPlayerInSpecialEventRunner) CalculateScore(distance);
    RunReport::AddFrame(distance);
    horizonController->OnUpdate(deltaTime);
    vfxManager->OnUpdate();
    // Deletion comes last, after the steps of this frame that may still refer to these objects.
    placeables->ProcessPlaceablesToDelete();
}

void RunnerController::OnLateUpdate() {
    if (!gameStateManager->inRunner) return;
    // The kinematics get their late update even during a pause or a pod choice, and are told about
    // the latter. A boss scene leaves them out.
    if (!bossFightController->isQTESceneEnabled) characterPathKinematics->OnLateUpdate(interludes->pod.IsChoosing());
    if (paused) return;
    if (bossFightController->NeedsUpdate()) {
        bossFightController->OnLateUpdate();
        if (bossFightController->isQTESceneEnabled) return;
    }
    teamworkController->OnLateUpdate();
}

void RunnerController::OffsetTo000() {
    // Only z changes. With the player at 1000 and the previous position at 998, they become 0 and
    // -2, so the distance between them stays 2.
    const Vector3 offset(0, 0, -PlayerPosition().z);
    previousWorldSpacePosition += offset;
    characterPathKinematics->OffsetTo000(offset);
    environmentShaderController->OffsetTo000(offset);
    projectileController->Offset(offset);
    superpowerController->trailController->OffsetWorld(offset);
    // A trapped character has a trail of its own, which the hero's trail controller does not
    // cover.
    if (const CharacterInstance* captive = teamworkController->TrappedCharacter())
        captive->characterController->superpowerController->trailController->OffsetWorld(offset);
    cameraFollowPlayer->OffsetTo000(offset);
    bossFightController->OffsetTo000(offset);
    runnerGadgetsController->OffsetTo000(offset);

    // Blocks waiting for deletion are kept in their own list and still have meshes to move, so
    // they are shifted apart from the chain that begins at the active block.
    for (LevelBlockBehaviour* block : levelBlockBehavioursReadyForDeletion) block->OffsetLaneMeshes(offset);
    for (LevelBlockBehaviour* block = activeLevelBlockBehaviour; block; block = block->FirstChild())
        block->OffsetLaneMeshes(offset);
    placeables->OffsetWorld(offset);
}

void RunnerController::CalculateScore(float distance) {
    RunnerStateData& record = *runnerStateData;
    accumulatedDistance += distance;
    // Fractions are saved up across frames. Steps of 0.6 and 0.7 give 1.3, which adds 1 to the
    // score and keeps 0.3. A sum of exactly 1 waits for the next frame.
    if (accumulatedDistance > 1) {
        record.AddScore(ToInt(accumulatedDistance));
        accumulatedDistance -= std::floor(accumulatedDistance);
    }
    // A stored high score of 0 does not count as one to beat, and merely equalling the record is
    // not enough.
    if (!record.isRunnerTutorialActive && record.highScore != 0 && record.score > record.highScore)
        record.isHighScoreReached = true;
}

}
