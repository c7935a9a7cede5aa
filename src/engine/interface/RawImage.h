#pragma once

#include "engine/interface/Graphic.h"

namespace Engine {

/// Any texture, without a sprite.
class RawImage : public Graphic {
public:
    Rect uv{0, 0, 1, 1}; // after a change call `MarkVertices`
    Texture* GetTexture() const override { return texture; }
    void SetTexture(Texture* value) { texture = value; }
    void SetNativeSize();
    void BuildMesh(InterfaceMesh& mesh) override;

private:
    friend void RegisterInterface();
    Ref<Texture> texture;
};

}
