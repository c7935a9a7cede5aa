#pragma once

#include <optional>

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"

namespace Engine {

class MeshRenderer : public Renderer {
public:
    Ref<Mesh> mesh;
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) override;
};

/// A mesh bent by bones. `localBounds` is in the space of the root bone.
class SkinnedRenderer : public Renderer {
public:
    Ref<Mesh> mesh;
    List<Ref<Transform>> bones;
    Ref<Transform> rootBone;
    std::optional<Bounds> localBounds;
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) override;

private:
    const Transform& Root() const;
};

}
