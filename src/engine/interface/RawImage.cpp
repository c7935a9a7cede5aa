#include "engine/interface/RawImage.h"

namespace Engine {

void RawImage::SetNativeSize() {
    if (texture) GetRectangle().SetSize(Vector2(texture->Width(), texture->Height()) * Vector2(uv.width, uv.height));
}

void RawImage::BuildMesh(InterfaceMesh& mesh) { mesh.AddQuad(GetRectangle().GetRect(), uv, GetColour()); }

}
