#include "run/RunnerController.h"

#include "effects/audio/GameAudioEventManager.h"
#include "events/missions/RunnerSpecialEventController.h"
#include "run/CollidableTypes.h"
#include "run/RunReport.h"
#include "run/RunnerStateData.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/interludes/Interludes.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/triggers/DrownTrigger.h"
#include "run/screens/RunnerUIController.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

bool IsRooftopPiece(const PlaceableObject* placeable) {
    const auto* collidable = dynamic_cast<const CollidableObject*>(placeable);
    return collidable && collidable->collidableType == CollidableTypes::Rooftop;
}

/// Whether a roof starts here that is long enough to run on from. Short pieces count together where they meet.
bool IsLongRooftop(const PlaceableObject* placeable, const RunnerController& runner) {
    constexpr float RunUp = 10;
    constexpr float Slack = 0.01f;
    if (!IsRooftopPiece(placeable)) return false;
    const float start = placeable->GetTransform().Position().z;
    float length = placeable->obstacleSize.z;
    const auto nextPiece = [&]() -> const PlaceableObject* {
        for (const PlaceableList* placeables : {&runner.nearObstacles, &runner.farObstacles})
            for (const PlaceableObject* other : *placeables)
                if (IsRooftopPiece(other) && other->obstacleSize.z > 0 &&
                    std::abs(other->GetTransform().Position().z - (start + length)) < Slack)
                    return other;
        return nullptr;
    };
    while (length < RunUp) {
        const PlaceableObject* next = nextPiece();
        if (!next) return false;
        length += next->obstacleSize.z;
    }
    return true;
}

}

void RunnerController::OnCrash() {
    interludes->pod.MakeWay(); // its clip is cut short
    runnerGadgetsController->OnCrash();
    runnerSpecialEventController->OnCrash();
    characterAnimationController->OnCrash(hapticManager);
    runnerUiController->OnCrash();
    OnDisableInput();
    crashInProgress = true;
    RunReport::AddCrash();
}

void RunnerController::OnSaveMe(CrashMode crashMode) {
    Resume(0);
    gameAudioEventManager->RevertMusicState();
    if (characterPathKinematics->rooftopHeight > 0) PlayAdditionalRooftopSounds();
    runnerStateData->crashEnded = false;
    ++runnerStateData->numberOfRunsInRunSession;

    // Also a kite leaves the crash view.
    cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    Vector3 spot = PlayerPosition();
    if (FindSafePosition(spot)) {
        characterPathKinematics->OnSaveMe(spot, crashMode);
        ClearObstaclesOnSaveMe();
    } else {
        characterPathKinematics->OnSaveMeWithKite(spot);
    }
    cameraFollowPlayer->AddBlendToHeight(spot.y);
    OnShowUi();
    runnerSpecialEventController->OnSaveMeUsed();
    runnerGadgetsController->OnSaveMe();
}

bool RunnerController::FindSafePosition(Vector3& safeSpot) {
    CharacterPathKinematics& kinematics = *characterPathKinematics;
    safeSpot.x = 0;
    if (kinematics.isLaserShiping) {
        safeSpot.y = CharacterPathKinematics::TargetLaserShipAirPosition;
        const CollidableObject* blocking =
            collisionController->FindLaneWithoutRooftop(safeSpot, kinematics.currentLane, nearObstacles, farObstacles);
        if (blocking) safeSpot.z = blocking->GetTransform().Position().z + blocking->obstacleSize.z;
    } else if (kinematics.rooftopHeight > 0) {
        return FindSafePositionAmongRooftops(safeSpot);
    } else if (runnerStateData->currentWorld->world == Worlds::World6) {
        FindSafePositionInWorld6(safeSpot);
    } else {
        safeSpot.y = kinematics.isLevelFlooded ? kinematics.raisedGroundHeight : 0;
        kinematics.rooftopHeight = 0;
    }
    return true;
}

bool RunnerController::FindSafePositionAmongRooftops(Vector3& safeSpot) {
    Vector3 fallback = safeSpot;
    for (const PlaceableObject* placeable : nearObstacles) {
        if (!IsLongRooftop(placeable, *this)) continue;
        const Vector3 roof = placeable->GetTransform().Position();
        if (roof.z < safeSpot.z) {
            fallback = roof;
            continue;
        }
        safeSpot = roof;
        if (FindSafePositionOnRooftopObstacle(safeSpot, nearObstacles)) return true;
    }
    for (const PlaceableObject* placeable : farObstacles) {
        if (!IsLongRooftop(placeable, *this)) continue;
        safeSpot = placeable->GetTransform().Position();
        if (FindSafePositionOnRooftopObstacle(safeSpot, farObstacles)) return true;
    }
    safeSpot = fallback;
    return FindSafePositionOnRooftopObstacle(safeSpot, nearObstacles);
}

bool RunnerController::FindSafePositionOnRooftopObstacle(Vector3& safeSpot, const PlaceableList& placeables) {
    safeSpot.y = 30;
    safeSpot.z += 0.5f;
    return collisionController->FindSafePositionOnRoofTop(safeSpot, placeables);
}

void RunnerController::FindSafePositionInWorld6(Vector3& safeSpot) const {
    constexpr float RunUp = 20; // water that comes sooner than this is skipped
    const auto waterInTheWay = [&]() -> const PlaceableObject* {
        for (const PlaceableList* placeables : {&nearObstacles, &farObstacles})
            for (const PlaceableObject* placeable : *placeables) {
                if (!dynamic_cast<const DrownTrigger*>(placeable)) continue;
                const Vector3 start = placeable->GetTransform().Position();
                if (std::abs(start.x) < 1 && safeSpot.z > start.z - RunUp &&
                    safeSpot.z < start.z + placeable->obstacleSize.z)
                    return placeable;
            }
        return nullptr;
    };
    while (const PlaceableObject* water = waterInTheWay())
        safeSpot.z = water->GetTransform().Position().z + water->obstacleSize.z + 1;
    safeSpot.y = 0;
}

}
