#pragma once

#include <gtest/gtest.h>

#include "app/Register.h"
#include "engine/input/Input.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/pools/PrefabPoolManager.h"

namespace Brenvik::Velmora {

/// A collision controller with the hero's box, and boxes to put in its way.
class TrackTest : public testing::Test {
protected:
    /// A box from one corner to the other, tilted about x through its centre.
    struct Box {
        Engine::Vector3 least;
        Engine::Vector3 most;
        CollidableTypes type = CollidableTypes::NonClimb;
        float tilt = 0;
    };

    void SetUp() override {
        RegisterGame();
        collision = &Make<CollisionController>();
        collision->poolManager = &Make<PrefabPoolManager>();
        collision->boxExtents = {0.3f, 0.7f, 0.3f};
        collision->boxOffset = {0, 0.7f, 0};
        collision->OnAwake();
    }
    void TearDown() override {
        Engine::Input::Clear();
        Engine::Scene::Clear();
    }

    template <class T> static T& Make() { return Engine::SceneObject::Create("Part").AddComponent<T>(); }

    /// Each is its own template: it is copied into the static field first, and then moved onto the track.
    template <class T = CollidableObject> T& Place(PlaceableList& list, const Box& box) {
        T& object = Make<T>();
        object.collidableType = box.type;
        object.obstacleSize = box.most - box.least;
        Engine::SceneObject& holder = Engine::SceneObject::Create("Box", &object.GetTransform());
        holder.GetTransform().SetLocalEuler({box.tilt, 0, 0});
        auto& collider = holder.AddComponent<KvBoxCollider>();
        collider.size = box.most - box.least;
        object.colliders = {&collider};
        object.colliderTransforms = {&holder.GetTransform()};

        collision->poolManager->CreatePool(&object, 0, false);
        collision->RefreshStaticColliderField();
        object.GetTransform().SetPosition((box.least + box.most) * 0.5f);
        list.Add(&object);
        return object;
    }

    CollisionController* collision = nullptr;
};

}
