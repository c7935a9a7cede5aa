#pragma once

#include "engine/drawing/ShaderValues.h"
#include "engine/objects/List.h"
#include "run/placeables/pools/PoolPrefabBase.h"

namespace Engine {
class Particles;
class Renderer;
}

namespace Brenvik::Velmora {

/// The root of a pooled burst.
class VFXPoolBase : public PoolPrefabBase {
public:
    Engine::List<Engine::Ref<Engine::Particles>> particleSystems;        // gathered from the template when it is loaded
    Engine::List<Engine::Ref<Engine::Renderer>> particleSystemRenderers; // those that `SetEffectColor` tints

    void SetEffectColor(Engine::ValueId property, Engine::Colour colorValue);

    void WhenContentLoaded() override;
    static void Register();
};

}
