#pragma once

#include <optional>
#include <unordered_map>

#include "core/util/NonReallocatingList.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Ref.h"
#include "run/controller/PlaceableList.h"
#include "run/movement/collision/CollideType.h"
#include "run/movement/collision/KvHitInfo.h"

namespace Engine {
class Transform;
}

namespace Brenvik::Velmora {

enum class CollidableTypes : int;

/// For each template's hash id, the boxes of its one copy that keeps them.
using StaticColliderField = std::unordered_map<int, Engine::List<Engine::Ref<KvBoxCollider>>>;

/// The boxes that the character can touch in one test, and the sweeps against them.
///
/// Placeables on the track have no boxes of their own, so a sweep carries the character's box over into the static
/// field.
class CollisionCache {
public:
    using CollideType = Velmora::CollideType;
    using CollideDelegateType = Velmora::CollideDelegateType;
    using OnCollideDelegate = Velmora::OnCollideDelegate;

    struct CollideHitInfo {
        Engine::Vector3 position{0};
        Engine::Vector3 normal{0};
        float distance = 0;
        Engine::Ref<CollidableObject> collidableObject;
        Engine::Ref<KvBoxCollider> collider;
        Engine::Ref<Engine::Transform> hitColliderTransform;

        void Clear() { *this = {}; }
    };

    /// A box in the static field, and where it sits on a placeable.
    struct Entry {
        Engine::Ref<KvBoxCollider> collider;
        Engine::Ref<CollidableObject> collidableObject;
        Engine::Ref<Engine::Transform> onTrack;
        Engine::Bounds bounds; // around it on the track

        /// Whether nothing of it has been destroyed.
        bool IsAlive() const { return collider && collidableObject && onTrack; }
    };

    class ColliderCache {
    public:
        static constexpr int Capacity = 100;
        NonReallocatingList<Entry> entries{Capacity};

        /// Finds the bounds anew. Sweeps pass over boxes whose bounds they don't meet, so whoever sweeps later than in
        /// the step that filled the cache calls this first.
        void Locate();

        /// Sweeps a box along the unit `direction`, and returns whether it hits before `directionLength`. Of equally
        /// near boxes the first counts. The callback may be empty, and may despawn or destroy placeables.
        bool Collide(Engine::Vector3 centerPosition, Engine::Vector3 extents, Engine::Vector3 direction,
                     float directionLength, KvHitInfo& hit, CollideHitInfo& collideHitInfo,
                     const OnCollideDelegate& hitCallback, std::optional<CollidableTypes> specificType = {});

        /// Adds what lies within one unit below the box, other than rooftops and what the list already holds.
        void TryAddObstacleToSet(Engine::Vector3 currentPosition, Engine::Vector3 extents,
                                 Engine::List<Engine::Ref<CollidableObject>>& jumpOverSet);
    };

    ColliderCache triggerColliderCache;
    ColliderCache collidableColliderCache;

    /// Refills both caches. Placeables that have no boxes in the field are left out.
    void Initialize(const PlaceableList& collisionActiveObjects, const StaticColliderField& collidersByPrefabBase);

    /// Moves a box from `previousCenterPosition` towards `centerPosition`, where it leaves the place reached. It stops
    /// `margin` short of what it hits and slides along it. Returns the number of stops, at most `maxIterations`;
    /// `firstCollideHitInfo` holds the last of them.
    static int CollideMove(ColliderCache& collisionCache, Engine::Vector3& centerPosition,
                           Engine::Vector3 previousCenterPosition, Engine::Vector3 extents, KvHitInfo& hit,
                           CollideHitInfo& firstCollideHitInfo, CollideHitInfo& collideHitInfo,
                           const OnCollideDelegate& hitCallback, int maxIterations, float minMoveDistance,
                           float margin);
};

}
