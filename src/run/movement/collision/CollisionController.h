#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "run/movement/collision/CollisionCache.h"

namespace Brenvik::Velmora {

class PoolPrefabBase;
class PrefabPoolManager;

/// Finds what the character's box touches, and answers questions about the track around it. Positions are those of
/// the feet unless it says centre. An operation that is given a list of placeables tests those; given none, it tests
/// those of the operation before. Each section below names the source that holds it.
class CollisionController : public Engine::Component {
public:
    static constexpr const char* Tag = "CollisionController";
    static constexpr int ColiderCapacity = 500; // the static field starts with this many slots

    // Content sets these.
    Engine::Ref<PrefabPoolManager> poolManager;
    Engine::Vector3 boxExtents{0}; // half of the box's size
    Engine::Vector3 boxOffset{0};  // from the feet to its centre
    float maxStepHeight = 0.4f;

    StaticColliderField collidersByPrefabBase;
    CollisionCache collisionCache; // of the character's step

    // What the latest `Collide` stopped against first, and what it came to stand on.
    Engine::Ref<CollidableObject> lastCollidableObjectHit;
    Engine::Ref<CollidableObject> lastGroundCollidableObjectHit;

    // CollisionController.cpp: the character's move.

    void OnAwake();
    /// Moves the box from `previousPosition` towards `position`: up, forward, sideways, then down. Then it runs the
    /// trigger test. `position` becomes the place reached, and `lastSafePosition` that before the sideways move.
    /// A blocked box dodges towards the x of `targetPosition`. `offset` gains the displacement that a hit forced.
    /// `isOnRamp` stays as it is while the box rises. `onCollide` is asked about each contact, of later queries too.
    CollideType Collide(const PlaceableList& collisionActiveObjects, Engine::Vector3 targetPosition,
                        Engine::Vector3& position, Engine::Vector3& lastSafePosition, Engine::Vector3 previousPosition,
                        Engine::Vector3 triggerCenterPosition, bool& onGround, Engine::Vector3& offset,
                        const OnCollideDelegate& onCollide, bool& isOnRamp);
    CollideType GetCollideType() const { return collideType; }

    // StaticColliderField.cpp

    /// Gives every pooled collidable template its boxes in the field, and drops those that are no longer pooled.
    /// Throws if a template lists a box that isn't there.
    void RefreshStaticColliderField();

    // Triggers.cpp

    /// Sweeps from `triggerCenterPosition` to the box's centre at `previousPosition`, and tells the collidables of
    /// each touch that begins, lasts or has ended.
    void CollideTriggers(const PlaceableList* collisionActiveObjects, Engine::Vector3 previousPosition,
                         Engine::Vector3 triggerCenterPosition);
    /// Ends every touch.
    void ClearTriggers();

    // Queries.cpp

    /// Lowers the position onto what lies within 30 units below it. Returns false and leaves it if nothing does.
    bool FindGroundPosition(Engine::Vector3& toPosition);
    bool FindGroundPosition(Engine::Vector3& toPosition, const PlaceableList& collisionActiveObjects);
    /// The same, but only rooftops count.
    bool FindSafePositionOnRoofTop(Engine::Vector3& toPosition, const PlaceableList& collisionActiveObjects);
    /// Moves the position onto the first lane from `laneIndex` on, going round, that `CheckLane` finds free. If none
    /// is, it returns the rooftop in the last one and leaves the position there, half a unit higher.
    CollidableObject* FindLaneWithoutRooftop(Engine::Vector3& toPosition, int laneIndex,
                                             const PlaceableList& nearObjects, const PlaceableList& farObjects);
    /// The x of a lane. An index above 2 becomes 0.
    static float GetPositionX(int& index);
    /// Whether a box with its centre there can go 15 units ahead without meeting a rooftop.
    bool CheckLane(Engine::Vector3 toPosition, const PlaceableList& nearObjects, const PlaceableList& farObjects);
    /// Finds what a box with its centre at `origin` meets first within 30 units. Without a list it finds nothing.
    bool FindCollidable(const PlaceableList* collidableObjects, Engine::Vector3 origin, Engine::Vector3 direction,
                        CollidableObject*& collidableObjectHit);

    /// Casts a ray against the solid boxes of the latest test. Of equally near ones the last counts.
    bool RaycastCollidableObjects(Engine::Vector3 origin, Engine::Vector3 direction, float distance,
                                  Engine::Vector3& hitPosition, CollidableObject*& hitCollidableObject) const;
    /// The hit on the first of the object's boxes that has one, with point and normal as they lie in the static field.
    std::optional<KvHitInfo> Raycast(const CollidableObject& collidableObject, Engine::Vector3 origin,
                                     Engine::Vector3 direction, float distance) const;
    /// Finds the nearest point of the object on the ray.
    bool Raycast(const CollidableObject& obstacle, Engine::Vector3 origin, Engine::Vector3 direction, float distance,
                 Engine::Vector3& collisionPoint) const;
    /// Finds the nearest hit on the collidables of type `T`. Without one the position is zero and the normal up.
    template <class T>
    bool RaycastAll(const PlaceableList& collisionActiveObjects, Engine::Vector3 origin, Engine::Vector3 direction,
                    float distance, Engine::Vector3& hitPosition, Engine::Vector3& hitNormal) const {
        const Filter isWanted = [](const CollidableObject* object) {
            return dynamic_cast<const T*>(object) != nullptr;
        };
        return RaycastFiltered(collisionActiveObjects, isWanted, origin, direction, distance, hitPosition, hitNormal);
    }
    bool RaycastAllObstacles(const PlaceableList& collisionActiveObjects, Engine::Vector3 origin,
                             Engine::Vector3 direction, float distance, Engine::Vector3& hitPosition,
                             Engine::Vector3& hitNormal) const;

    static void Register();

private:
    struct Passes;
    using Filter = bool (*)(const CollidableObject*);
    static constexpr int TouchCapacity = 50;

    struct Stop {
        Engine::Vector3 centre; // where the box got to
        bool stopped;
        bool atWall;
    };
    Stop MoveBox(Engine::Vector3 from, Engine::Vector3 to, int maxIterations = 1);
    /// Returns whether something was in the way.
    bool MoveForward(Passes& passes);
    void MoveSideways(Passes& passes, bool stepped);
    void DodgeToTargetLane(Passes& passes);
    void MoveToGround(Passes& passes, bool& isOnRamp);
    bool OnCollideCallback(CollidableObject* collidableObject, KvBoxCollider* collider, KvHitInfo& contact,
                           Engine::Vector3 position, Engine::Vector3 movementDirection,
                           CollideDelegateType contactType);

    void CleanStaticColliderField();
    void AddToStaticColliderField();
    int TakeSlot();
    /// The boxes of the object's template; empty if it has none in the field.
    const Engine::List<Engine::Ref<KvBoxCollider>>& CollidersOf(const CollidableObject& collidableObject) const;

    bool OnTriggerCollideCallback(CollidableObject* collidableObject, KvBoxCollider* collider,
                                  CollideDelegateType contactType);
    void SendExits();

    bool SweepSolids(CollisionCache& cache, Engine::Vector3 centre, Engine::Vector3 direction, float distance,
                     std::optional<CollidableTypes> type = {});
    bool LowerOnto(CollisionCache& cache, Engine::Vector3& toPosition, std::optional<CollidableTypes> type);
    bool RaycastFiltered(const PlaceableList& collisionActiveObjects, Filter isWanted, Engine::Vector3 origin,
                         Engine::Vector3 direction, float distance, Engine::Vector3& hitPosition,
                         Engine::Vector3& hitNormal) const;

    CollisionCache queryCache; // of questions with a list of their own, which may come in the middle of a step

    /// A place in the static field.
    struct Slot {
        Engine::Ref<PoolPrefabBase> source; // the template
        Engine::Ref<Engine::SceneObject> copy;
    };
    std::vector<Slot> colliderPositions;
    std::vector<int> emptyColliderIndices; // the last is taken first

    NonReallocatingList<Engine::Ref<KvBoxCollider>> enteredColliders{TouchCapacity};
    NonReallocatingList<Engine::Ref<KvBoxCollider>> enteredCollidersInPreviousTest{TouchCapacity};
    NonReallocatingList<Engine::Ref<CollidableObject>> enteredCollidableObjects{TouchCapacity};
    NonReallocatingList<Engine::Ref<CollidableObject>> enteredCollidableObjectsInPreviousTest{TouchCapacity};

    OnCollideDelegate onCollideInternalInstance;
    OnCollideDelegate onTriggerCollideInternalInstance;
    OnCollideDelegate onCollideExternalInstance;

    KvHitInfo hit;
    CollisionCache::CollideHitInfo firstCollideHitInfo;
    CollisionCache::CollideHitInfo currentCollideHitInfo;
    CollideType collideType = CollideType::None;
    bool newOnGround = false;
};

}
