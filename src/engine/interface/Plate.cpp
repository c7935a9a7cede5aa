/*
 * Draws and hit-tests a box whose corner radius is limited to half its shorter side.
 */
#include "engine/interface/Plate.h"

#include "engine/maths/Maths.h"

namespace Engine {

float Plate::Round() const {
    const Vector2 size = GetRectangle().Size();
    return std::min({round, size.x / 2, size.y / 2});
}

bool Plate::IsHit(Vector2 point) const {
    const Rect rect = GetRectangle().GetRect();
    const float r = Round();
    const Vector2 least(rect.x + r, rect.y + r), most(rect.x + rect.width - r, rect.y + rect.height - r);
    // A point hits when it lies within r of the box left after taking r off each side.
    return Distance(point, glm::clamp(point, least, glm::max(least, most))) <= r + 0.01f;
}

void Plate::BuildMesh(InterfaceMesh& mesh) {
    mesh.AddRoundBox(GetRectangle().GetRect(), Round(), OnePixel(), GetColour());
}

}
