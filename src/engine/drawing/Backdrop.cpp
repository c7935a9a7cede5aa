#include "engine/drawing/Backdrop.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Window.h"

namespace Engine {

Bounds Backdrop::WorldBounds() const { return {Vector3(0), Vector3(1e6f)}; }

void Backdrop::EachLateFrame() {
    if (!painter || !Window::IsOpen()) return;
    if (painted && painted->Width() == Window::Width() && painted->Height() == Window::Height()) return;
    painted = Texture::Target(Window::Width(), Window::Height(), 4);
    painted->filter = Texture::Filter::Point;
    const Ref<Texture> before = painter->target;
    painter->target = painted.get();
    painter->Render();
    painter->target = before;
}

void Backdrop::Draw(DrawList& list) {
    static Material& usual = *Material::Make("backdrop").release();
    if (Texture* texture = painted ? painted.get() : picture.Get())
        list.AddBackdrop(SharedMaterial() ? *SharedMaterial() : usual, &values, *texture);
}

}
