#include "run/movement/collision/CollisionController.h"

#include "run/movement/collision/KvBoxCollider.h"
#include "run/placeables/base/CollidableObject.h"

// The hooks called here may despawn or destroy placeables and end all touches, so lists are walked by index.

namespace Brenvik::Velmora {

using namespace Engine;

void CollisionController::CollideTriggers(const PlaceableList* collisionActiveObjects, Vector3 previousPosition,
                                          Vector3 triggerCenterPosition) {
    if (collisionActiveObjects) collisionCache.Initialize(*collisionActiveObjects, collidersByPrefabBase);
    // A hook that threw has left the last test unfinished.
    enteredCollidableObjects.Clear();
    enteredColliders.Clear();

    const Vector3 way = previousPosition + boxOffset - triggerCenterPosition;
    const float length = Length(way);
    const Vector3 direction = length > 0.000001f ? way / length : Forward;
    collisionCache.triggerColliderCache.Collide(triggerCenterPosition, boxExtents, direction, length, hit,
                                                currentCollideHitInfo, onTriggerCollideInternalInstance);
    SendExits();
    std::swap(enteredCollidableObjectsInPreviousTest, enteredCollidableObjects);
    std::swap(enteredCollidersInPreviousTest, enteredColliders);
}

void CollisionController::ClearTriggers() {
    enteredCollidableObjects.Clear();
    enteredColliders.Clear();
    SendExits();
    enteredCollidableObjectsInPreviousTest.Clear();
    enteredCollidersInPreviousTest.Clear();
}

bool CollisionController::OnTriggerCollideCallback(CollidableObject* collidableObject, KvBoxCollider* collider,
                                                   CollideDelegateType contactType) {
    if (contactType != CollideDelegateType::AnyContact) return false;
    const Ref<CollidableObject> object = collidableObject;
    const Ref<KvBoxCollider> box = collider;
    if (!enteredCollidableObjects.Contains(object)) enteredCollidableObjects.Add(object);
    enteredColliders.Add(box);

    if (enteredCollidableObjectsInPreviousTest.Contains(object)) {
        object->OnCustomTriggerStay(object);
    } else {
        // From now on it counts as entered: a second box of it in this test is a stay.
        enteredCollidableObjectsInPreviousTest.Add(object);
        object->OnCustomTriggerEnter(object);
    }
    if (object && !enteredCollidersInPreviousTest.Contains(box)) object->OnCustomColliderEnter(box);
    return true;
}

void CollisionController::SendExits() {
    for (int i = 0; i < enteredCollidableObjectsInPreviousTest.Count(); ++i) {
        const Ref<CollidableObject> object = enteredCollidableObjectsInPreviousTest[i];
        if (object && !enteredCollidableObjects.Contains(object)) {
            enteredCollidableObjectsInPreviousTest[i] = nullptr; // once, even if the hook throws or comes back here
            object->OnCustomTriggerExit(object);
        }
        for (int j = 0; object && j < enteredCollidersInPreviousTest.Count(); ++j) {
            const Ref<KvBoxCollider> box = enteredCollidersInPreviousTest[j];
            if (!enteredColliders.Contains(box) && CollidersOf(*object).Contains(box))
                object->OnCustomColliderExit(box);
        }
    }
}

}
