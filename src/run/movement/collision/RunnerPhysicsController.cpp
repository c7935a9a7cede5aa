/*
 * Steps the tracked placeables and holds at the character's z those that would pass it within one
 * step. The order is `OnPhysicsPreUpdatePlaceables`, the collision test,
 * `RemovePostUpdatePlacable` for what was hit, then `OnPhysicsPostUpdatePlaceables`.
 * `physicsPostUpdateObjects` links them: it remembers where each parked placeable belongs, and
 * what has been taken out of it isn't put back.
 */
#include "run/movement/collision/RunnerPhysicsController.h"

#include "engine/registry/Class.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/ObstacleGroup.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// What of a placeable the character would run into: itself, or the first child of a group that is only solid.
CollidableObject* CollidingPart(PlaceableObject& placeable) {
    const auto* group = dynamic_cast<ObstacleGroup*>(&placeable);
    if (!group) return dynamic_cast<CollidableObject*>(&placeable);
    for (const auto& child : group->collidableObjects) {
        auto* collidable = dynamic_cast<CollidableObject*>(child.Get());
        if (collidable && collidable->CollisionConfig() == ObstacleCollisionConfig::Collision) return collidable;
    }
    // `Step` still updates such a group but doesn't park it.
    return nullptr;
}

}

void RunnerPhysicsController::PlaceableObjectMovement::MoveToOriginalPosition() const {
    if (placeableObject) placeableObject->GetTransform().SetPosition(position);
}

void RunnerPhysicsController::TrackPhysicsUpdate(PlaceableObject* obj) { physicsUpdateObjects.Add(obj); }

void RunnerPhysicsController::UnTrackPhysicsUpdate(PlaceableObject* obj) { physicsUpdateObjects.Remove(obj); }

void RunnerPhysicsController::OnPhysicsPreUpdatePlaceables(float playerZPosition, Vector3 playerPosition,
                                                           float deltaTime) {
    // Entries left from a pre-update without its post-update are forgotten, so those placeables
    // stay parked.
    physicsPostUpdateObjects.Clear();
    for (int i = 0; i < physicsUpdateObjects.Count();) {
        const Ref<PlaceableObject> placeable = physicsUpdateObjects[i];
        if (placeable) Step(*placeable, playerZPosition, playerPosition, deltaTime);
        // One that has left the list in its step has made room for the next.
        if (i < physicsUpdateObjects.Count() && physicsUpdateObjects[i] == placeable) ++i;
    }
}

void RunnerPhysicsController::Step(PlaceableObject& placeable, float playerZPosition, Vector3 playerPosition,
                                   float deltaTime) {
    const Ref<CollidableObject> part = CollidingPart(placeable);
    // Read before `OnPhysicsUpdate`, which may move the part.
    const float startZ = part ? part->GetTransform().Position().z : 0;
    placeable.OnPhysicsUpdate(playerPosition, characterPathKinematics->runningSpeed, deltaTime);
    if (!part || characterPathKinematics->godMode) return;
    // With the character at 50, a part that goes from 50.4 to 49.9 has crossed. The 0.1 also
    // catches one that began slightly past, say from 49.95 to 49.6.
    const bool crossed = startZ + 0.1f > playerZPosition && part->GetTransform().Position().z < playerZPosition;
    if (!crossed) return;

    Vector3 position = placeable.GetTransform().Position();
    // The place kept is the one after this step's move, so putting the placeable back loses none
    // of its movement.
    physicsPostUpdateObjects.Add({&placeable, position});
    const bool isGroup = part.Get() != &placeable;
    // A group is set so that its part, not its origin, meets the character: a part at local z 2
    // and a character at 50 put the group at 48. This counts on a direct child of a group that is
    // neither turned nor scaled.
    position.z = playerZPosition - (isGroup ? part->GetTransform().LocalPosition().z : 0);
    placeable.GetTransform().SetPosition(position);
}

void RunnerPhysicsController::OnPhysicsPostUpdatePlaceables() {
    for (const auto& parked : physicsPostUpdateObjects) parked.MoveToOriginalPosition();
    physicsPostUpdateObjects.Clear();
}

void RunnerPhysicsController::RemovePostUpdatePlacable(CollidableObject* objectHit) {
    for (int i = 0; i < physicsPostUpdateObjects.Count(); ++i) {
        PlaceableObject* parked = physicsPostUpdateObjects[i].placeableObject;
        const auto* group = dynamic_cast<ObstacleGroup*>(parked);
        // Groups are parked whole, so a hit on a child, even one other than the part that crossed,
        // keeps the group there.
        if (parked == objectHit || (group && group->collidableObjects.Contains(objectHit))) {
            physicsPostUpdateObjects.RemoveAt(i);
            return;
        }
    }
}

void RunnerPhysicsController::Register() {
    Class<RunnerPhysicsController, Component>("RunnerPhysicsController")
        .Field("CharacterPathKinematics", &RunnerPhysicsController::characterPathKinematics);
}

}
