#pragma once

#include <vector>

#include "engine/maths/Maths.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Material;
class Renderer;
class ValueId;
}

namespace Brenvik::Velmora {

/// A renderer with its own copy of its material, and the colours that the copy had before an override.
struct MaterialValues {
    Engine::Ref<Engine::Renderer> renderer;
    Engine::Ref<Engine::Material> material;
    Engine::Colour lightColor = Engine::White;
    Engine::Colour wrapColor = Engine::White;
};

/// The renderers of a hero or an add-on. Each gets a material of its own, so that changes show on this figure alone.
class RendererMaterialPairs {
public:
    /// Does nothing for a null pointer or a renderer that was added before.
    void Add(Engine::Renderer* renderer);
    /// Returns null for a renderer that wasn't added.
    Engine::Material* MaterialOf(const Engine::Renderer* renderer) const;

    /// Lights all renderers in other colours. Does nothing while an override is active.
    void OverrideLighting(Engine::Colour lightColor, Engine::Colour wrapColor);
    /// Ends an override, and with it every other value that the renderers had of their own.
    void ResetLighting();

    auto begin() const { return pairs.begin(); }
    auto end() const { return pairs.end(); }

private:
    std::vector<MaterialValues> pairs;
    bool isColorOverriden = false;
};

}
