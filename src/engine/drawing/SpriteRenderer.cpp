#include "engine/drawing/SpriteRenderer.h"

#include "engine/drawing/DrawList.h"

namespace Engine {

Rect SpriteRenderer::LocalRect() const {
    if (!sprite) return {};
    const Rect pixels = sprite->PixelRect();
    const float unit = sprite->pixelsPerUnit > 0 ? sprite->pixelsPerUnit : 100;
    const Vector2 size{pixels.width / unit, pixels.height / unit};
    return {-size.x * sprite->pivot.x, -size.y * sprite->pivot.y, size.x, size.y};
}

Bounds SpriteRenderer::WorldBounds() const {
    const Rect rect = LocalRect();
    return Bounds{Vector3(rect.Centre(), 0), {rect.width / 2, rect.height / 2, 0}}.Transformed(
        GetTransform().LocalToWorld());
}

void SpriteRenderer::Draw(DrawList& list) {
    static Material& usual = *Material::Make("sprite").release();
    if (!sprite || !sprite->texture) return;
    const Rect rect = LocalRect();
    Rect uv = sprite->Uv();
    if (flipX) {
        uv.x += uv.width;
        uv.width = -uv.width;
    }
    if (flipY) {
        uv.y += uv.height;
        uv.height = -uv.height;
    }
    const Colour32 tint = ToColour32(colour);
    const Vertex corners[]{
        {{rect.x, rect.y + rect.height, 0}, tint, {uv.x, uv.y + uv.height}, {}},
        {{rect.x + rect.width, rect.y + rect.height, 0}, tint, {uv.x + uv.width, uv.y + uv.height}, {}},
        {{rect.x + rect.width, rect.y, 0}, tint, {uv.x + uv.width, uv.y}, {}},
        {{rect.x, rect.y, 0}, tint, {uv.x, uv.y}, {}}};
    const Material* material = SharedMaterial();
    list.Add({.vertices = corners,
              .material = material ? material : &usual,
              .values = &values,
              .texture = sprite->texture,
              .place = PlaceFor(list.GetCamera()),
              .sortingOrder = sortingOrder});
}

}
