#pragma once

#include "engine/drawing/SpriteRenderer.h"

namespace Brenvik::Velmora {

/// A flat picture that lies on the picture of the camera it stands under, whatever that looks at. Below the camera's
/// object, places count in the picture's units from its upper left corner (see `PictureLens`), and turns are clockwise.
class PictureSprite : public Engine::SpriteRenderer {
public:
    Engine::Bounds WorldBounds() const override;
    void Draw(Engine::DrawList& list) override;

    static void Register();

protected:
    Engine::Matrix PlaceFor(const Engine::Camera* camera) const override;
};

}
