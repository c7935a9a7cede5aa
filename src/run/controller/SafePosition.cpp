/*
 * Works out where a character can go on after a crash. FindSafePosition puts the spot at x 0 and
 * then takes one of four ways, chosen from the kinematics and the current world: flight, rooftops,
 * World6 with its water, or plain ground. The spot travels by reference and is edited in place, so
 * a helper starts from what the caller left in it. Obstacles come from the near and far lists, and
 * z grows in the direction of the run.
 */
#include "run/controller/SafePosition.h"

#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/triggers/DrownTrigger.h"
#include "run/record/RunnerStateData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

bool IsRooftopPiece(const PlaceableObject* placeable) {
    const auto* collidable = dynamic_cast<const CollidableObject*>(placeable);
    return collidable && collidable->collidableType == CollidableTypes::Rooftop;
}

/// Whether a roof starts here that is long enough to run on from. Short pieces count together where they meet.
bool IsLongRooftop(const PlaceableObject* placeable, const PlaceablesOnTrack& track) {
    constexpr float RunUp = 10;
    constexpr float Slack = 0.01f;
    if (!IsRooftopPiece(placeable)) return false;
    const float start = placeable->GetTransform().Position().z;
    float length = placeable->obstacleSize.z;
    // Finds a rooftop piece in either list that starts where the measured stretch ends. Pieces
    // without length are passed over: one lying at that point would add nothing, and the loop
    // below would find it again forever.
    const auto nextPiece = [&]() -> const PlaceableObject* {
        for (const PlaceableList* placeables : {&track.nearObstacles, &track.farObstacles})
            for (const PlaceableObject* other : *placeables)
                if (IsRooftopPiece(other) && other->obstacleSize.z > 0 &&
                    std::abs(other->GetTransform().Position().z - (start + length)) < Slack)
                    return other;
        return nullptr;
    };
    // A piece of length 4 at z 100 needs another within 0.01 of z 104. If that one is 7 long, the
    // length becomes 11 and the roof is long enough; if there is none, the roof is refused.
    while (length < RunUp) {
        const PlaceableObject* next = nextPiece();
        if (!next) return false;
        length += next->obstacleSize.z;
    }
    return true;
}

bool FindSafePositionOnRooftopObstacle(const RunnerController& run, Vector3& safeSpot,
                                       const PlaceableList& placeables) {
    // The caller's spot is changed before the search, so a false result does not leave it as it
    // was. The half unit moves it past the starting edge of a roof.
    safeSpot.y = 30;
    safeSpot.z += 0.5f;
    return run.collisionController->FindSafePositionOnRoofTop(safeSpot, placeables);
}

bool FindSafePositionAmongRooftops(const RunnerController& run, Vector3& safeSpot) {
    Vector3 fallback = safeSpot;
    for (const PlaceableObject* placeable : run.placeables->nearObstacles) {
        if (!IsLongRooftop(placeable, *run.placeables)) continue;
        const Vector3 roof = placeable->GetTransform().Position();
        // A long roof that starts behind the spot is only remembered, and a later one in the list
        // replaces it. With the spot at z 50 and roofs at 40 and 70, the search tries 70 first and
        // keeps 40 in reserve.
        if (roof.z < safeSpot.z) {
            fallback = roof;
            continue;
        }
        safeSpot = roof;
        if (FindSafePositionOnRooftopObstacle(run, safeSpot, run.placeables->nearObstacles)) return true;
    }
    for (const PlaceableObject* placeable : run.placeables->farObstacles) {
        if (!IsLongRooftop(placeable, *run.placeables)) continue;
        safeSpot = placeable->GetTransform().Position();
        if (FindSafePositionOnRooftopObstacle(run, safeSpot, run.placeables->farObstacles)) return true;
    }
    // Failed attempts have overwritten the spot, so it is set again here. Without a roof behind,
    // the fallback is still the spot that came in.
    safeSpot = fallback;
    return FindSafePositionOnRooftopObstacle(run, safeSpot, run.placeables->nearObstacles);
}

void FindSafePositionInWorld6(const RunnerController& run, Vector3& safeSpot) {
    constexpr float RunUp = 20; // water that comes sooner than this is skipped
    const auto waterInTheWay = [&]() -> const PlaceableObject* {
        for (const PlaceableList* placeables : {&run.placeables->nearObstacles, &run.placeables->farObstacles})
            for (const PlaceableObject* placeable : *placeables) {
                if (!dynamic_cast<const DrownTrigger*>(placeable)) continue;
                const Vector3 start = placeable->GetTransform().Position();
                // The spot has x 0 by now, so only water near the middle counts. Water at z 100
                // with length 30 is in the way for spots between 80 and 130.
                if (std::abs(start.x) < 1 && safeSpot.z > start.z - RunUp &&
                    safeSpot.z < start.z + placeable->obstacleSize.z)
                    return placeable;
            }
        return nullptr;
    };
    // Leaving one stretch of water can land the spot within the run-up of the next, so the test is
    // repeated. Each pass moves the spot beyond the end of the water it found, which makes the
    // loop end.
    while (const PlaceableObject* water = waterInTheWay())
        safeSpot.z = water->GetTransform().Position().z + water->obstacleSize.z + 1;
    safeSpot.y = 0;
}

}

bool FindSafePosition(RunnerController& run, Vector3& safeSpot) {
    CharacterPathKinematics& kinematics = *run.characterPathKinematics;
    safeSpot.x = 0;
    // Flight is tested before the rooftop height, so a flying character is not sent to a roof even
    // if that height is above zero.
    if (kinematics.isLaserShiping) {
        safeSpot.y = CharacterPathKinematics::TargetLaserShipAirPosition;
        const CollidableObject* blocking = run.collisionController->FindLaneWithoutRooftop(
            safeSpot, kinematics.currentLane, run.placeables->nearObstacles, run.placeables->farObstacles);
        // The spot goes to the far end of the object that was returned. With no such object, z is
        // left alone here.
        if (blocking) safeSpot.z = blocking->GetTransform().Position().z + blocking->obstacleSize.z;
    } else if (kinematics.rooftopHeight > 0) {
        return FindSafePositionAmongRooftops(run, safeSpot);
    } else if (run.runnerStateData->currentWorld->world == Worlds::World6) {
        FindSafePositionInWorld6(run, safeSpot);
    } else {
        safeSpot.y = kinematics.isLevelFlooded ? kinematics.raisedGroundHeight : 0;
        kinematics.rooftopHeight = 0;
    }
    return true;
}

}
