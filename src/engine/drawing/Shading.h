#pragma once

#include <memory>
#include <optional>

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"

namespace Engine {

/// What something is drawn with: its renderer's own values go before those of its material.
struct Surface {
    const Material& material;
    const ShaderValues* values = nullptr;

    const ShaderValues::Value* Find(ValueId id) const; // none when neither has it
    float Number(ValueId id, float usual) const;
};

/// What the pack's shaders want to have found out before they run. The program sets its own; without one, things are
/// drawn where they stand and in the light that the shaders name.
class Shading {
public:
    virtual ~Shading() = default;

    /// How far the shaders will move a point: what they bend into the picture is drawn too.
    virtual Vector3 Bend(Vector3 point, Vector3 eye) const;
    /// The first two values of a lit shader: what the colours are multiplied by in the light, and in the shade.
    virtual void FindLight(const Surface& surface, Vector4& light, Vector4& shade) const;

    struct Shape {
        const Mesh* mesh = nullptr; // none: nothing is drawn
        Matrix place{1.0f};
    };
    /// What is drawn in place of a mesh that stands there, such as its shadow; none: the mesh itself.
    virtual std::optional<Shape> Replace(const Surface& surface, Vector3 at) const;

    static const Shading& Get();
    static void Set(std::unique_ptr<Shading> shading);
};

}
