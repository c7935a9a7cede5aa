#pragma once

#include "engine/drawing/Shading.h"

namespace Brenvik::Velmora {

/// What the shaders of content/shaders want to have found out: the world's curve, its light, and ovals for shadows.
class WorldShading final : public Engine::Shading {
public:
    Engine::Vector3 Bend(Engine::Vector3 point, Engine::Vector3 eye) const override;
    /// The surface's own light, or the world's for its kind. All 0 stands for "not set".
    void FindLight(const Engine::Surface& surface, Engine::Vector4& light, Engine::Vector4& shade) const override;
    /// A surface with a `_Radius` is an oval of that size on the ground below.
    std::optional<Shape> Replace(const Engine::Surface& surface, Engine::Vector3 at) const override;

    /// From now on everything is drawn this way.
    static void Register();
};

}
