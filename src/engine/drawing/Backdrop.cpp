/*
 * Draws a picture behind the scene, painting it first with its own camera if it has one.
 */
#include "engine/drawing/Backdrop.h"

#include "engine/drawing/Drawing.h"
#include "engine/drawing/Window.h"

namespace Engine {

Bounds Backdrop::WorldBounds() const { return {Vector3(0), Vector3(1e6f)}; }

void Backdrop::EachLateFrame() {
    if (!painter || !Window::IsOpen()) return;
    // Paints again only when the window's size has changed.
    if (painted && painted->Width() == Window::Width() && painted->Height() == Window::Height()) return;
    Drawing::TakePicture(*painter, painted);
    painted->filter = Texture::Filter::Point;
}

void Backdrop::Draw(DrawList& list) {
    // Made at the first draw and released from its owner, so it lasts until the program ends.
    static Material& usual = *Material::Make("backdrop").release();
    if (Texture* texture = painted ? painted.get() : picture.Get())
        list.AddBackdrop(SharedMaterial() ? *SharedMaterial() : usual, &values, *texture, sortingOrder);
}

}
