/*
 * Gathers the boxes of a list of placeables into two caches, one of triggers and one of solid
 * boxes, and sweeps the character's box against them. `Initialize` fills the caches and has
 * `Locate` find where the boxes lie on the track. `Collide` sorts out entries by these bounds,
 * makes the exact test in the static field and reports the nearest hit. `CollideMove` builds on
 * it: it repeats the sweep from each stop and bends the rest of the move along the surface.
 */
#include "run/movement/collision/CollisionCache.h"

#include "run/movement/collision/FieldMapping.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/movement/collision/KvBoxcast.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// The centre is turned with the box, and half the size gives the extents. The scale of the
// transform plays no part.
OrientedBox BoxInField(const KvBoxCollider& collider) {
    const Transform& place = collider.GetTransform();
    const glm::mat3 axes = glm::mat3_cast(place.WorldRotation());
    return {place.Position() + axes * collider.center, {axes[0], axes[1], axes[2]}, collider.size * 0.5f};
}

/// Around all that a box can touch on its way.
Bounds BoundsOfWay(Vector3 centre, Vector3 extents, Vector3 way) {
    constexpr float Rounding = 0.01f; // the field lies far out, where numbers are coarse
    // For a box with a half-depth of 0.5 that moves 4 along z, the centre shifts by 2 and the
    // half-depth grows to 2.5, plus the rounding.
    return {centre + way * 0.5f, extents + glm::abs(way) * 0.5f + Rounding};
}

bool Meet(const Bounds& a, const Bounds& b) {
    const Vector3 apart = glm::abs(a.centre - b.centre);
    const Vector3 reach = a.extents + b.extents;
    return apart.z <= reach.z && apart.x <= reach.x && apart.y <= reach.y; // most lie ahead or behind
}

/// The normal of the hit lies in the static field.
std::optional<KvHitInfo> SweepAgainst(const CollisionCache::Entry& entry, Vector3 centre, Vector3 extents,
                                      Vector3 direction, float length) {
    const FieldMapping mapping{*entry.onTrack, entry.collider->GetTransform()};
    const OrientedBox moving{.position = mapping.PointToField(centre), .extents = extents};
    // Normalised again after the mapping, so the sweep keeps its length whatever the mapping does
    // to the direction's, and the distances of different entries can be compared.
    const Vector3 displacement = Normalised(mapping.DirectionToField(direction)) * length;
    return KvBoxcast::OBBOBBCollide(BoxInField(*entry.collider), moving, displacement);
}

}

void CollisionCache::ColliderCache::Locate() {
    // Entries that are no longer alive keep their old bounds; the sweeps test for life themselves.
    for (Entry& entry : entries)
        if (entry.IsAlive()) entry.bounds = entry.collider->BoundsOnTrack(*entry.onTrack);
}

bool CollisionCache::ColliderCache::Collide(Vector3 centerPosition, Vector3 extents, Vector3 direction,
                                            float directionLength, KvHitInfo& hit, CollideHitInfo& collideHitInfo,
                                            const OnCollideDelegate& hitCallback,
                                            std::optional<CollidableTypes> specificType) {
    // The callback may start a query of its own, which refills this cache and writes the caller's records.
    CollideHitInfo closest;
    // Starting from the full length means that a contact exactly at the end of the way doesn't
    // count as a hit.
    closest.distance = directionLength;
    const Bounds way = BoundsOfWay(centerPosition, extents, direction * directionLength);
    // An index and a fresh count on each round, since iterators might not outlast a refill by the
    // callback.
    for (int i = 0; i < entries.Count(); ++i) {
        if (!Meet(entries[i].bounds, way) || !entries[i].IsAlive()) continue;
        // A copy, so the entry stays whole while the callback runs.
        const Entry entry = entries[i];
        if (specificType && *specificType != entry.collidableObject->collidableType) continue;
        const auto contact = SweepAgainst(entry, centerPosition, extents, direction, directionLength);
        if (!contact) continue;
        if (hitCallback) {
            // The normal is still that of the field here. The callback hears of each box that the
            // sweep touches, also of those behind the nearest one so far.
            hit = *contact;
            if (!hitCallback(entry.collidableObject, entry.collider, hit, centerPosition, direction,
                             CollideDelegateType::AnyContact))
                continue;
        }
        if (contact->distance < closest.distance)
            closest = {contact->point,         contact->normal, contact->distance,
                       entry.collidableObject, entry.collider,  entry.onTrack};
    }
    // Written on a miss too: it then holds the full length as its distance and no collider.
    collideHitInfo = closest;
    // Besides a plain miss, this catches a nearest box whose objects were destroyed by a callback
    // after it was chosen.
    if (!closest.collider || !closest.collidableObject || !closest.hitColliderTransform) return false;

    const FieldMapping mapping{*closest.hitColliderTransform, closest.collider->GetTransform()};
    KvHitInfo closestHit{closest.position, mapping.DirectionToTrack(closest.normal), closest.distance};
    if (hitCallback) {
        hitCallback(closest.collidableObject, closest.collider, closestHit, centerPosition, direction,
                    CollideDelegateType::ClosestContact);
        collideHitInfo.normal = closestHit.normal;
    }
    hit = closestHit;
    return true;
}

void CollisionCache::ColliderCache::TryAddObstacleToSet(Vector3 currentPosition, Vector3 extents,
                                                        List<Ref<CollidableObject>>& jumpOverSet) {
    Locate();
    // `-Up` is at once the direction and a way of one unit, the same length as the sweep below.
    const Bounds way = BoundsOfWay(currentPosition, extents, -Up);
    for (const Entry& entry : entries) {
        if (!Meet(entry.bounds, way) || !entry.IsAlive()) continue;
        const Ref<CollidableObject>& object = entry.collidableObject;
        // Looked up before the sweep, so an obstacle with several boxes is added once and its
        // other boxes cost no test.
        if (object->collidableType == CollidableTypes::Rooftop || jumpOverSet.Contains(object)) continue;
        if (SweepAgainst(entry, currentPosition, extents, -Up, 1)) jumpOverSet.push_back(object);
    }
}

void CollisionCache::Initialize(const PlaceableList& collisionActiveObjects,
                                const StaticColliderField& collidersByPrefabBase) {
    triggerColliderCache.entries.Clear();
    collidableColliderCache.entries.Clear();
    for (const auto& placeable : collisionActiveObjects) {
        if (!placeable) continue;
        const auto boxes = collidersByPrefabBase.find(placeable->hashId);
        if (boxes == collidersByPrefabBase.end()) continue;
        auto* collidable = static_cast<CollidableObject*>(placeable.Get()); // nothing else has boxes
        const ObstacleCollisionConfig config = collidable->CollisionConfig();
        // Box and transform are matched by index, so `colliderTransforms` must have the order of
        // the template's boxes and at least as many items.
        for (int i = 0; i < boxes->second.Count(); ++i) {
            const Ref<KvBoxCollider>& box = boxes->second[i];
            // Only `TriggerAndCollision` lets each box decide for itself. With `Trigger` all boxes
            // are triggers, with any other setting all are solid, whatever their own flag says.
            const bool isTrigger = config == ObstacleCollisionConfig::TriggerAndCollision
                                       ? box->isTrigger
                                       : config == ObstacleCollisionConfig::Trigger;
            ColliderCache& cache = isTrigger ? triggerColliderCache : collidableColliderCache;
            cache.entries.Add({box, collidable, collidable->colliderTransforms[i], {}});
        }
    }
    triggerColliderCache.Locate();
    collidableColliderCache.Locate();
}

int CollisionCache::CollideMove(ColliderCache& collisionCache, Vector3& centerPosition, Vector3 previousCenterPosition,
                                Vector3 extents, KvHitInfo& hit, CollideHitInfo& firstCollideHitInfo,
                                CollideHitInfo& collideHitInfo, const OnCollideDelegate& hitCallback, int maxIterations,
                                float minMoveDistance, float margin) {
    // Cleared first, so that after a move without a stop the caller finds no object in the
    // records.
    firstCollideHitInfo.Clear();
    collideHitInfo.Clear();
    Vector3 from = previousCenterPosition;
    Vector3 target = centerPosition;
    const Vector3 initialDirection = Normalised(target - from);

    int stops = 0;
    while (stops < maxIterations) {
        const float length = Distance(target, from);
        // Ends the loop when the rest is too short, as after hitting a wall head-on, where nothing
        // is left to slide.
        if (length <= minMoveDistance) break;
        const Vector3 direction = (target - from) / length;
        // A slide must still gain ground in the first direction. One at a right angle to it or
        // backwards ends the move, which keeps the box from bouncing about in a corner.
        if (Dot(direction, initialDirection) <= 0) break;

        // The sweep looks `margin` further than the move, so a surface just beyond the target
        // stops the box as well and the gap is kept.
        if (!collisionCache.Collide(from, extents, direction, length + margin, hit, collideHitInfo, hitCallback)) {
            centerPosition = target;
            break;
        }
        // With a margin of 0.02, a hit at 0.62 lets the box go 0.6. If it is already nearer than
        // the margin it stays where it is and isn't pushed back.
        const float moved = std::max(0.0f, collideHitInfo.distance - margin);
        from += direction * moved;
        centerPosition = from;
        if (hitCallback) {
            // The answer is ignored, but the normal steers the slide below, so a callback can
            // redirect the move here.
            hitCallback(collideHitInfo.collidableObject, nullptr, hit, from, direction, CollideDelegateType::Resolve);
            collideHitInfo.normal = hit.normal;
        }
        ++stops;
        firstCollideHitInfo = collideHitInfo;

        const Vector3 normal = collideHitInfo.normal;
        // Reflecting and then removing the part along the normal leaves the direction's share in
        // the surface. For a direction of (0.6, 0, 0.8) against a normal of (0, 0, -1) that is
        // (0.6, 0, 0), so of a remaining 0.4 the slide gets 0.24. The normal must have unit
        // length.
        const Vector3 reflected = direction - 2 * Dot(direction, normal) * normal;
        const Vector3 alongSurface = reflected - normal * Dot(reflected, normal);
        target = from + alongSurface * (length - moved);
    }
    return stops;
}

}
