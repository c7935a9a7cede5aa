/*
 * Draws a row of small discs along the middle of a rectangle, and a larger one centred on each
 * end, so that half of it reaches past the edge.
 */
#include "screens/kit/Perforation.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Perforation::BuildMesh(InterfaceMesh& mesh) {
    constexpr float Notch = 18, Dot = 4, Spacing = 11, Free = 19; // free of dots at each end
    const Rect rect = GetRectangle().GetRect();
    const Vector2 along = rect.width > rect.height ? Vector2(1, 0) : Vector2(0, 1);
    const float half = std::max(rect.width, rect.height) / 2;
    auto addDisc = [&](float at, float size) {
        const Vector2 corner = rect.Centre() + along * at - size / 2;
        mesh.AddRoundBox({corner.x, corner.y, size, size}, size, OnePixel(), GetColour());
    };
    addDisc(-half, Notch);
    addDisc(half, Notch);
    // A length of 150 leaves 112 between the outer dots, which makes 10 gaps of 11.2: the spacing
    // gives way so that the outer dots stay 19 from the ends. A rectangle too short for one gap
    // gets no dots, which also avoids dividing by zero.
    const int gaps = RoundToInt(2 * (half - Free) / Spacing);
    for (int i = 0; gaps > 0 && i <= gaps; ++i)
        addDisc(Lerp(Free - half, half - Free, static_cast<float>(i) / static_cast<float>(gaps)), Dot);
}

void Perforation::Register() { Class<Perforation, Graphic>("Perforation"); }

}
