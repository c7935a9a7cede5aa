#pragma once

#include "engine/drawing/Renderer.h"

namespace Engine {

/// A flat picture that stands in the scene.
class SpriteRenderer : public Renderer {
public:
    Ref<Sprite> sprite;
    Colour colour = White;
    bool flipX = false, flipY = false;
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) override;

protected:
    /// Where its picture stands for that camera.
    virtual Matrix PlaceFor(const Camera* /*camera*/) const { return GetTransform().LocalToWorld(); }

private:
    Rect LocalRect() const;
};

}
