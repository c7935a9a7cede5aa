#include "run/movement/collision/CollisionCache.h"

#include "run/movement/collision/FieldMapping.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/movement/collision/KvBoxcast.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

OrientedBox BoxInField(const KvBoxCollider& collider) {
    const Transform& place = collider.GetTransform();
    const glm::mat3 axes = glm::mat3_cast(place.WorldRotation());
    return {place.Position() + axes * collider.center, {axes[0], axes[1], axes[2]}, collider.size * 0.5f};
}

bool KeepsDistances(const Matrix& place) {
    const auto isScaled = [&](int axis) { return std::abs(SquaredLength(Vector3(place[axis])) - 1) > 0.01f; };
    return !isScaled(0) && !isScaled(1) && !isScaled(2);
}

/// Most boxes are too far away to be hit, however they are turned.
bool IsTooFar(const KvBoxCollider& collider, const Transform& onTrack, Vector3 centre, Vector3 extents, float length) {
    constexpr float Rounding = 1.02f;
    const Matrix& place = onTrack.LocalToWorld();
    const float reach = Length(collider.center) + Length(collider.size) * 0.5f + Length(extents) + std::abs(length);
    return SquaredLength(Vector3(place[3]) - centre) > reach * reach * Rounding * Rounding && KeepsDistances(place) &&
           KeepsDistances(collider.GetTransform().LocalToWorld());
}

/// The normal of the hit lies in the static field.
std::optional<KvHitInfo> SweepAgainst(const KvBoxCollider& collider, const Transform& onTrack, Vector3 centre,
                                      Vector3 extents, Vector3 direction, float length) {
    if (IsTooFar(collider, onTrack, centre, extents, length)) return std::nullopt;
    const FieldMapping mapping{onTrack, collider.GetTransform()};
    const OrientedBox moving{.position = mapping.PointToField(centre), .extents = extents};
    const Vector3 displacement = Normalised(mapping.DirectionToField(direction)) * length;
    return KvBoxcast::OBBOBBCollide(BoxInField(collider), moving, displacement);
}

}

void CollisionCache::ColliderCache::Clear() {
    colliders.Clear();
    collideableObjects.Clear();
    transforms.Clear();
}

void CollisionCache::ColliderCache::Add(KvBoxCollider* collider, CollidableObject* collidableObject,
                                        Transform* transform) {
    colliders.Add(collider);
    collideableObjects.Add(collidableObject);
    transforms.Add(transform);
}

bool CollisionCache::ColliderCache::IsAlive(int index) const {
    return colliders[index] && collideableObjects[index] && transforms[index];
}

bool CollisionCache::ColliderCache::Collide(Vector3 centerPosition, Vector3 extents, Vector3 direction,
                                            float directionLength, KvHitInfo& hit, CollideHitInfo& collideHitInfo,
                                            const OnCollideDelegate& hitCallback,
                                            std::optional<CollidableTypes> specificType) {
    // The callback may start a query of its own, which refills this cache and writes the caller's records.
    CollideHitInfo closest;
    closest.distance = directionLength;
    for (int i = 0; i < colliders.Count(); ++i) {
        if (!IsAlive(i)) continue;
        if (specificType && *specificType != collideableObjects[i]->collidableType) continue;
        const auto contact =
            SweepAgainst(*colliders[i], *transforms[i], centerPosition, extents, direction, directionLength);
        if (!contact) continue;
        const Ref<CollidableObject> object = collideableObjects[i];
        const Ref<KvBoxCollider> collider = colliders[i];
        const Ref<Transform> onTrack = transforms[i];
        if (hitCallback) {
            hit = *contact;
            if (!hitCallback(object, collider, hit, centerPosition, direction, CollideDelegateType::AnyContact))
                continue;
        }
        if (contact->distance < closest.distance)
            closest = {contact->point, contact->normal, contact->distance, object, collider, onTrack};
    }
    collideHitInfo = closest;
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
                                                        List<Ref<CollidableObject>>& jumpOverSet) const {
    for (int i = 0; i < colliders.Count(); ++i) {
        if (!IsAlive(i)) continue;
        const Ref<CollidableObject>& object = collideableObjects[i];
        if (object->collidableType == CollidableTypes::Rooftop || jumpOverSet.Contains(object)) continue;
        if (SweepAgainst(*colliders[i], *transforms[i], currentPosition, extents, -Up, 1))
            jumpOverSet.push_back(object);
    }
}

void CollisionCache::Initialize(const PlaceableList& collisionActiveObjects,
                                const StaticColliderField& collidersByPrefabBase) {
    triggerColliderCache.Clear();
    collidableColliderCache.Clear();
    for (const auto& placeable : collisionActiveObjects) {
        if (!placeable) continue;
        const auto boxes = collidersByPrefabBase.find(placeable->hashId);
        if (boxes == collidersByPrefabBase.end()) continue;
        auto* collidable = dynamic_cast<CollidableObject*>(placeable.Get());
        if (!collidable) continue;

        const ObstacleCollisionConfig config = collidable->CollisionConfig();
        for (int i = 0; i < boxes->second.Count(); ++i) {
            KvBoxCollider& box = *boxes->second[i];
            const bool isTrigger = config == ObstacleCollisionConfig::TriggerAndCollision
                                       ? box.isTrigger
                                       : config == ObstacleCollisionConfig::Trigger;
            ColliderCache& cache = isTrigger ? triggerColliderCache : collidableColliderCache;
            cache.Add(&box, collidable, collidable->colliderTransforms[i]);
        }
    }
}

int CollisionCache::CollideMove(ColliderCache& collisionCache, Vector3& centerPosition, Vector3 previousCenterPosition,
                                Vector3 extents, KvHitInfo& hit, CollideHitInfo& firstCollideHitInfo,
                                CollideHitInfo& collideHitInfo, const OnCollideDelegate& hitCallback, int maxIterations,
                                float minMoveDistance, float margin) {
    firstCollideHitInfo.Clear();
    collideHitInfo.Clear();
    Vector3 from = previousCenterPosition;
    Vector3 target = centerPosition;
    const Vector3 initialDirection = Normalised(target - from);

    int stops = 0;
    while (stops < maxIterations) {
        const float length = Distance(target, from);
        if (length <= minMoveDistance) break;
        const Vector3 direction = (target - from) / length;
        if (Dot(direction, initialDirection) <= 0) break;

        if (!collisionCache.Collide(from, extents, direction, length + margin, hit, collideHitInfo, hitCallback)) {
            centerPosition = target;
            break;
        }
        const float moved = std::max(0.0f, collideHitInfo.distance - margin);
        from += direction * moved;
        centerPosition = from;
        if (hitCallback) {
            hitCallback(collideHitInfo.collidableObject, nullptr, hit, from, direction, CollideDelegateType::Resolve);
            collideHitInfo.normal = hit.normal;
        }
        ++stops;
        firstCollideHitInfo = collideHitInfo;

        const Vector3 normal = collideHitInfo.normal;
        const Vector3 reflected = direction - 2 * Dot(direction, normal) * normal;
        const Vector3 alongSurface = reflected - normal * Dot(reflected, normal);
        target = from + alongSurface * (length - moved);
    }
    return stops;
}

}
