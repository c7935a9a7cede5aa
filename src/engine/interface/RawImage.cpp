/*
 * Shows the part of a texture picked by `uv` as one quad.
 */
#include "engine/interface/RawImage.h"

namespace Engine {

Texture* RawImage::GetTexture() const {
    if (!texture) return nullptr;
    // Pixels the entire texture would cover: 100 shown with a `uv.width` of 0.5 make 200.
    const Vector2 whole = GetRectangle().Size() / OnePixel() / Vector2(uv.width, uv.height);
    const float aspect = static_cast<float>(texture->Width()) / static_cast<float>(texture->Height());
    // The height is turned into a width, so the larger demand decides.
    return &texture->SharpAt(std::max(whole.x, whole.y * aspect));
}

void RawImage::SetNativeSize() {
    if (texture) GetRectangle().SetSize(Vector2(texture->Width(), texture->Height()) * Vector2(uv.width, uv.height));
}

void RawImage::BuildMesh(InterfaceMesh& mesh) { mesh.AddQuad(GetRectangle().GetRect(), uv, GetColour()); }

}
