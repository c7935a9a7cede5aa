#include "run/placeables/base/ObstacleGroup.h"

#include "engine/registry/Class.h"
#include "run/placeables/data/ObstacleGroupData.h"

namespace Brenvik::Velmora {

using namespace Engine;

ObstacleGroup::~ObstacleGroup() {
    for (const Ref<PlaceableObject>& child : collidableObjects)
        if (child) child->SetListener(nullptr);
}

void ObstacleGroup::OnInstantiate() {
    constexpr int UsualMostChildren = 32;
    CollidableObject::OnInstantiate();
    if (!childrenTransform) childrenTransform = &SceneObject::Create("Children", &GetTransform()).GetTransform();
    childrenTransform->ReserveChildren(UsualMostChildren);
    GetTransform().ReserveChildren(GetTransform().ChildCount() + 1); // for a trigger
    collidableObjects.reserve(UsualMostChildren);
}

void ObstacleGroup::OnPlaced() {
    CollidableObject::OnPlaced();
    for (int i = collidableObjects.Count() - 1; i >= 0; --i) collidableObjects[static_cast<size_t>(i)]->OnPlaced();
}

void ObstacleGroup::OnChildDespawn(PoolPrefabBase* child) {
    std::erase_if(collidableObjects, [&](const Ref<PlaceableObject>& own) { return own.Get() == child; });
    if (lastPlaceableObject.Get() == child) lastPlaceableObject = nullptr;
}

void ObstacleGroup::OnDeSpawn(PrefabPoolManager* ppm) {
    CollidableObject::OnDeSpawn(ppm);
    lastPlaceableObject = nullptr;
    while (!collidableObjects.empty()) {
        PlaceableObject* child = collidableObjects.back();
        collidableObjects.pop_back();
        if (!child) continue;
        child->SetListener(nullptr);
        DespawnAtTheEndOfFrame(child);
    }
}

const Type& ObstacleGroup::CorrespondingType() const { return *FindType(typeid(ObstacleGroupData)); }

Vector3 ObstacleGroup::NearPoolMovePosition() const {
    return collidableObjects.empty() ? CollidableObject::NearPoolMovePosition()
                                     : collidableObjects[0]->NearPoolMovePosition();
}

Vector3 ObstacleGroup::DeSpawnPosition() const {
    return lastPlaceableObject ? lastPlaceableObject->DeSpawnPosition() : GetTransform().Position();
}

void ObstacleGroup::Register() {
    Class<ObstacleGroup, CollidableObject>("ObstacleGroup")
        .Field("childrenTransform", &ObstacleGroup::childrenTransform);
}

}
