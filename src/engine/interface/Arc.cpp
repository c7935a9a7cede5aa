/*
 * Builds the mesh of a ring piece whose end angle follows the amount; an amount that stays equal
 * after clamping marks no vertices.
 */
#include "engine/interface/Arc.h"

#include "engine/maths/Maths.h"

namespace Engine {

void Arc::SetAmount(float value) {
    value = Clamp01(value);
    if (value == amount) return;
    amount = value;
    MarkVertices();
}

void Arc::BuildMesh(InterfaceMesh& mesh) {
    if (amount <= 0) return;
    const Rect rect = GetRectangle().GetRect();
    mesh.AddArc(rect.Centre(), (std::min(rect.width, rect.height) - thickness) / 2, thickness, from,
                Lerp(from, to, amount), OnePixel(), GetColour());
}

}
