#pragma once

#include "engine/interface/Graphic.h"

namespace Engine {

/// Any texture, without a sprite.
class RawImage : public Graphic {
public:
    Rect uv{0, 0, 1, 1}; // after a change call `MarkVertices`
    Texture* GetTexture() const override;
    void SetTexture(Texture* value) {
        texture = value;
        kept = nullptr;
    }
    /// Keeps the texture for as long as it shows it.
    void SetTexture(std::shared_ptr<Texture> value) {
        texture = value.get();
        kept = std::move(value);
    }
    void SetNativeSize();
    void BuildMesh(InterfaceMesh& mesh) override;

private:
    friend void RegisterInterface();
    Ref<Texture> texture;
    std::shared_ptr<Texture> kept;
};

}
