#pragma once

#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"

namespace Engine {

/// What stands behind everything: one picture that fills the screen. It keeps the screen's width and stands at its
/// lower edge, so that taller screens get more sky. Either a finished picture, or painted once by a camera of its own.
class Backdrop : public Renderer {
public:
    Ref<Texture> picture;
    Ref<Camera> painter; // switched off: it only draws when the picture has to be painted

    Bounds WorldBounds() const override;
    void Draw(DrawList& list) override;
    void EachLateFrame() override; // paints it when there is none of the screen's size

private:
    std::unique_ptr<Texture> painted;
};

}
