/*
 * Answers questions about the surroundings by sweeping the character's box or by casting rays.
 * Sweeps go through `SweepSolids`, over `queryCache` when the caller brings a list and over
 * `collisionCache` when it doesn't, and leave their result in members that a later sweep may
 * overwrite. Rays are carried into the static field and tested there box by box, and the nearest
 * hit is carried back to the track. They write to no member, so these methods can be const.
 */
#include "run/movement/collision/CollisionController.h"

#include <limits>

#include "run/movement/collision/FieldMapping.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/movement/collision/KvRaycast.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr float SearchDistance = 30;
constexpr float FreeLaneDistance = 15;

// `direction` should have length 1, as multiplying it by `distance` gives the ray its length. The
// hit that comes back still lies in the field.
std::optional<KvHitInfo> CastInField(const KvBoxCollider& box, const Transform& onTrack, Vector3 origin,
                                     Vector3 direction, float distance) {
    const FieldMapping mapping{onTrack, box.GetTransform()};
    return KvRaycast::RaycastOBB({mapping.PointToField(origin), mapping.DirectionToField(direction) * distance}, box);
}

/// Casts one ray against box after box, and keeps the nearest hit as it lies on the track.
struct NearestRayHit {
    Vector3 origin;
    Vector3 direction;
    float length;

    // A miss leaves these values, and `RaycastFiltered` hands them out as they are. The huge
    // distance lets the first hit win.
    KvHitInfo hit{Zero, Up, std::numeric_limits<float>::max()};
    bool found = false;

    /// Returns whether this box is the nearest so far.
    bool Try(const KvBoxCollider& box, const Transform& onTrack) {
        const auto inField = CastInField(box, onTrack, origin, direction, length);
        // Equal distances are refused, so the box tried first keeps the hit, and the order of the
        // loops decides ties.
        if (!inField || inField->distance >= hit.distance) return false;
        const FieldMapping mapping{onTrack, box.GetTransform()};
        hit = {mapping.PointToTrack(inField->point), mapping.DirectionToTrack(inField->normal), inField->distance};
        found = true;
        return true;
    }

    void TryAll(const List<Ref<KvBoxCollider>>& boxes, const CollidableObject& object) {
        // Box i of the template goes with transform i of the object, so both lists need the same
        // order, and there must be at least as many transforms as boxes.
        for (int i = 0; i < boxes.Count(); ++i) Try(*boxes[i], *object.colliderTransforms[i]);
    }
};

}

// Sweeps of the character's box.

bool CollisionController::SweepSolids(CollisionCache& cache, Vector3 centre, Vector3 direction, float distance,
                                      std::optional<CollidableTypes> type) {
    return cache.collidableColliderCache.Collide(centre, boxExtents, direction, distance, hit, currentCollideHitInfo,
                                                 onCollideInternalInstance, type);
}

bool CollisionController::LowerOnto(CollisionCache& cache, Vector3& toPosition, std::optional<CollidableTypes> type) {
    if (!SweepSolids(cache, toPosition + boxOffset, -Up, SearchDistance, type)) return false;
    // The sweep starts from the box's centre, but the feet fall by the same distance: from y 5, a
    // box that stops after 3.2 leaves them at 1.8.
    toPosition.y -= currentCollideHitInfo.distance;
    return true;
}

bool CollisionController::FindGroundPosition(Vector3& toPosition) {
    collisionCache.collidableColliderCache.Locate(); // the world may have moved since
    return LowerOnto(collisionCache, toPosition, std::nullopt);
}

bool CollisionController::FindGroundPosition(Vector3& toPosition, const PlaceableList& collisionActiveObjects) {
    queryCache.Initialize(collisionActiveObjects, collidersByPrefabBase);
    return LowerOnto(queryCache, toPosition, std::nullopt);
}

bool CollisionController::FindSafePositionOnRoofTop(Vector3& toPosition, const PlaceableList& collisionActiveObjects) {
    queryCache.Initialize(collisionActiveObjects, collidersByPrefabBase);
    return LowerOnto(queryCache, toPosition, CollidableTypes::Rooftop);
}

float CollisionController::GetPositionX(int& index) {
    // The wrapped index goes back through the reference, which lets `FindLaneWithoutRooftop` just
    // count up: from 2 it tries x 1.25, then 3 becomes 0 and gives -1.25, then 1 gives 0.
    if (index >= 3) index = 0;
    if (index == 1) return 0;
    return index == 2 ? 1.25f : -1.25f;
}

bool CollisionController::CheckLane(Vector3 toPosition, const PlaceableList& nearObjects,
                                    const PlaceableList& farObjects) {
    for (const PlaceableList* objects : {&nearObjects, &farObjects}) {
        queryCache.Initialize(*objects, collidersByPrefabBase);
        // Returning at the first rooftop keeps it in `currentCollideHitInfo`, where
        // `FindLaneWithoutRooftop` picks it up.
        if (SweepSolids(queryCache, toPosition, Forward, FreeLaneDistance, CollidableTypes::Rooftop)) return false;
    }
    return true;
}

CollidableObject* CollisionController::FindLaneWithoutRooftop(Vector3& toPosition, int laneIndex,
                                                              const PlaceableList& nearObjects,
                                                              const PlaceableList& farObjects) {
    constexpr float lift = 0.5f;
    // `CheckLane` takes the raised position as the box's centre. Only a free lane takes the lift
    // off again.
    toPosition.y += lift;
    for (int tries = 0; tries < 3; ++tries) {
        toPosition.x = GetPositionX(laneIndex);
        if (CheckLane(toPosition, nearObjects, farObjects)) {
            toPosition.y -= lift;
            return nullptr;
        }
        ++laneIndex;
    }
    // All three tries have failed here, so the last sweep met a rooftop, and that is the one
    // returned.
    return currentCollideHitInfo.collidableObject;
}

bool CollisionController::FindCollidable(const PlaceableList* collidableObjects, Vector3 origin, Vector3 direction,
                                         CollidableObject*& collidableObjectHit) {
    // Cleared first, so that it is null on both false returns.
    collidableObjectHit = nullptr;
    if (!collidableObjects) return false;
    queryCache.Initialize(*collidableObjects, collidersByPrefabBase);
    if (!SweepSolids(queryCache, origin, direction, SearchDistance)) return false;
    collidableObjectHit = currentCollideHitInfo.collidableObject;
    return true;
}

// Rays.

bool CollisionController::RaycastCollidableObjects(Vector3 origin, Vector3 direction, float distance,
                                                   Vector3& hitPosition, CollidableObject*& hitCollidableObject) const {
    const auto& cache = collisionCache.collidableColliderCache;
    NearestRayHit nearest{origin, direction, distance};
    hitCollidableObject = nullptr;
    // Going backwards makes the last of equally near entries win.
    for (int i = cache.entries.Count() - 1; i >= 0; --i) {
        const CollisionCache::Entry& entry = cache.entries[i];
        // `IsAlive` comes first because the entry's pointers are followed right after it.
        if (entry.IsAlive() && nearest.Try(*entry.collider, *entry.onTrack))
            hitCollidableObject = entry.collidableObject;
    }
    hitPosition = nearest.hit.point;
    return nearest.found;
}

std::optional<KvHitInfo> CollisionController::Raycast(const CollidableObject& collidableObject, Vector3 origin,
                                                      Vector3 direction, float distance) const {
    const auto& boxes = CollidersOf(collidableObject);
    // Stops at the first box that is hit, even if a later one lies nearer; the overload below
    // compares them all.
    for (int i = 0; i < boxes.Count(); ++i)
        if (auto found = CastInField(*boxes[i], *collidableObject.colliderTransforms[i], origin, direction, distance))
            return found;
    return std::nullopt;
}

bool CollisionController::Raycast(const CollidableObject& obstacle, Vector3 origin, Vector3 direction, float distance,
                                  Vector3& collisionPoint) const {
    NearestRayHit nearest{origin, direction, distance};
    nearest.TryAll(CollidersOf(obstacle), obstacle);
    // A miss leaves `collisionPoint` as it was, whereas `RaycastCollidableObjects` and
    // `RaycastFiltered` then write zero.
    if (nearest.found) collisionPoint = nearest.hit.point;
    return nearest.found;
}

bool CollisionController::RaycastAllObstacles(const PlaceableList& collisionActiveObjects, Vector3 origin,
                                              Vector3 direction, float distance, Vector3& hitPosition,
                                              Vector3& hitNormal) const {
    return RaycastAll<CollidableObject>(collisionActiveObjects, origin, direction, distance, hitPosition, hitNormal);
}

bool CollisionController::RaycastFiltered(const PlaceableList& collisionActiveObjects, Filter isWanted, Vector3 origin,
                                          Vector3 direction, float distance, Vector3& hitPosition,
                                          Vector3& hitNormal) const {
    NearestRayHit nearest{origin, direction, distance};
    // Of equally near objects the last in the list wins, but within one object `TryAll` goes
    // forward, so there the first box does.
    for (int i = collisionActiveObjects.Count() - 1; i >= 0; --i) {
        const auto* object = dynamic_cast<const CollidableObject*>(collisionActiveObjects[i].Get());
        if (object && isWanted(object)) nearest.TryAll(CollidersOf(*object), *object);
    }
    hitPosition = nearest.hit.point;
    hitNormal = nearest.hit.normal;
    return nearest.found;
}

}
