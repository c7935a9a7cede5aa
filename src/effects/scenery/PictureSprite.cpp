/*
 * Draws a sprite on the picture plane of the camera above it in the hierarchy, and for no other
 * camera.
 */
#include "effects/scenery/PictureSprite.h"

#include "effects/scenery/PictureLens.h"
#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

Bounds PictureSprite::WorldBounds() const { return {Zero, Vector3(1e6f)}; }

void PictureSprite::Draw(DrawList& list) {
    if (list.GetCamera() && list.GetCamera() == GetComponentInParent<Camera>()) SpriteRenderer::Draw(list);
}

Matrix PictureSprite::PlaceFor(const Camera* camera) const {
    Matrix upright(1.0f); // a sprite's own y points up
    upright[1].y = -1;
    const Matrix inPicture = Inverse(camera->GetTransform().LocalToWorld()) * GetTransform().LocalToWorld();
    // Applied from right to left: flip the sprite, place it in the picture, then put the picture
    // before the camera. That camera must have a PictureLens, as the pointer is used unchecked.
    return camera->GetComponent<PictureLens>()->PlaneAt(camera->far / 2) * inPicture * upright;
}

void PictureSprite::Register() { Class<PictureSprite, SpriteRenderer>("PictureSprite"); }

}
