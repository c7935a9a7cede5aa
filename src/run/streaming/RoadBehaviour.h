#pragma once

#include "engine/maths/Vectors.h"
#include "run/placeables/pools/PoolPrefabBase.h"

namespace Engine {
class Material;
class Renderer;
}

namespace Brenvik::Velmora {

/// One pooled piece of the three lanes. All worlds share its shape and colour it with their materials.
class RoadBehaviour : public PoolPrefabBase {
public:
    Engine::Ref<Engine::Renderer> laneRenderer;
    Engine::Ref<Engine::Renderer> laneLineRenderer;

    /// Without a road material the piece is hidden, without an edge material its lines are.
    void Init(Engine::Transform& parent, Engine::Vector3 startPosition, Engine::Material* roadMaterial,
              Engine::Material* edgeMaterial);
    void Offset(Engine::Vector3 offset);

    static void Register();
};

}
