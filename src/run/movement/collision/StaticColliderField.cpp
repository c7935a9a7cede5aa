#include "run/movement/collision/CollisionController.h"

#include "run/movement/collision/KvBoxCollider.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/pools/PrefabPoolManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

Vector3 PlaceOfSlot(int slot) {
    return {static_cast<float>(slot) * -50 + CollisionController::ColiderCapacity * 0.5f, 0, 0};
}

/// Copies nothing but the box and where it sits on its template, so no renderer or script ever comes to life.
KvBoxCollider& CopyBox(const KvBoxCollider& original, const Transform& originalRoot, Transform& root) {
    const Transform& from = original.GetTransform();
    SceneObject& object = SceneObject::Create(original.Name(), &root);
    object.GetTransform().SetLocalPosition(from.Position() - originalRoot.Position());
    object.GetTransform().SetLocalRotation(from.WorldRotation());
    object.GetTransform().SetLocalScale(from.WorldScale());

    auto& box = object.AddComponent<KvBoxCollider>();
    box.center = original.center;
    box.size = original.size;
    box.isTrigger = original.isTrigger;
    box.Settle();
    return box;
}

}

void CollisionController::RefreshStaticColliderField() {
    CleanStaticColliderField();
    AddToStaticColliderField();
}

void CollisionController::CleanStaticColliderField() {
    for (int index = 0; index < static_cast<int>(colliderPositions.size()); ++index) {
        Slot& slot = colliderPositions[index];
        if (!slot.source || poolManager->IsInPool(slot.source->hashId)) continue;
        collidersByPrefabBase.erase(slot.source->hashId);
        Destroy(slot.copy);
        slot = {};
        emptyColliderIndices.push_back(index);
    }
}

void CollisionController::AddToStaticColliderField() {
    for (const auto& pool : poolManager->Pools()) {
        auto* source = dynamic_cast<CollidableObject*>(pool->prefabSource.Get());
        if (!source || source->colliders.empty() || collidersByPrefabBase.contains(source->hashId)) continue;
        for (const auto& collider : source->colliders)
            Assert::NotNull(collider, source->Name(), "KvBoxCollider in CollidableObject is null");

        const int index = TakeSlot();
        SceneObject& copy = SceneObject::Create(source->Name(), &GetTransform());
        copy.GetTransform().SetPosition(PlaceOfSlot(index));
        copy.GetTransform().SetWorldRotation(NoRotation);
        colliderPositions[index] = {source, &copy};

        auto& boxes = collidersByPrefabBase[source->hashId];
        for (const auto& collider : source->colliders)
            boxes.push_back(&CopyBox(*collider, source->GetTransform(), copy.GetTransform()));
    }
}

int CollisionController::TakeSlot() {
    if (emptyColliderIndices.empty()) {
        colliderPositions.emplace_back();
        return static_cast<int>(colliderPositions.size()) - 1;
    }
    const int index = emptyColliderIndices.back();
    emptyColliderIndices.pop_back();
    return index;
}

const List<Ref<KvBoxCollider>>& CollisionController::CollidersOf(const CollidableObject& collidableObject) const {
    static const List<Ref<KvBoxCollider>> none;
    const auto found = collidersByPrefabBase.find(collidableObject.hashId);
    return found == collidersByPrefabBase.end() ? none : found->second;
}

}
