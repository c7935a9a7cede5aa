#include "screens/numbers/SkewedRectangle.h"

#include "engine/interface/Mask.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SkewedRectangle::SetFillAmount(float fraction) {
    fillAmount = fraction;
    MarkVertices();
}

void SkewedRectangle::SetEnabled(bool enable) {
    Graphic::SetEnabled(enable);
    if (mask) mask->SetEnabled(enable);
}

void SkewedRectangle::BuildMesh(InterfaceMesh& mesh) {
    const Rect rect = GetRectangle().GetRect();
    const Vector2 slant = Turn(Vector2(0, rect.height / 2), -skewAngle), middle = rect.Centre();
    const float left = middle.x - rect.width / 2, right = Engine::Lerp(left, left + rect.width, fillAmount);
    const Colour32 colour = ToColour32(GetColour());
    auto corner = [&](float x, float side, Vector2 uv) {
        return Vertex{{x + slant.x * side, middle.y + slant.y * side, 0}, colour, uv, {0, 0}};
    };
    mesh.AddQuad(
        {corner(left, 1, {0, 1}), corner(right, 1, {1, 1}), corner(right, -1, {1, 0}), corner(left, -1, {0, 0})});
}

void SkewedRectangle::Register() {
    Class<SkewedRectangle, Graphic>("SkewedRectangle")
        .Field("SkewAngle", &SkewedRectangle::skewAngle)
        .Field("FillAmount", &SkewedRectangle::fillAmount, 16773702191110362117u)
        .Field("Mask", &SkewedRectangle::mask)
        .Call("SetFillAmount", &SkewedRectangle::SetFillAmount, 16100603131299875816u);
}

}
