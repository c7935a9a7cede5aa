/*
 * Fits the picture to the screen by replacing the camera's projection, and turns picture places
 * into world places with PlaneAt. Both use `length`, `centre` and `raised`, so what lies on such a
 * plane meets the picture on screen.
 */
#include "effects/scenery/PictureLens.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

Matrix PictureLens::PlaneAt(float distance) const {
    const float size = distance / length;
    Matrix plane(1.0f);
    plane[0].x = size;
    plane[1].y = -size;
    plane[3] = {-centre.x * size, (centre.y - raised) * size, distance, 1};
    return Place(GetTransform().Position(), GetTransform().WorldRotation(), One) * plane;
}

float PictureLens::WantedRise() const {
    const Vector2 size = GetComponent<Camera>()->PixelSize();
    return standsOnPaper && size.x > 0 ? PaperRise(size) : 0;
}

// Starts at the wanted height without a glide. This overwrites `raised`, so GoOnFrom has to come
// later to have an effect.
void PictureLens::WhenEnabled() {
    seenSize = {};
    raised = WantedRise();
}

void PictureLens::EachLateFrame() {
    constexpr float Glide = 100; // units a second
    const float risen = MoveTowards(raised, WantedRise(), Glide * Clock::FrameStep());
    // Forgetting the size forces a new projection while the world glides.
    if (risen != raised) seenSize = {};
    raised = risen;
    auto* camera = GetComponent<Camera>();
    const Vector2 size = camera->PixelSize();
    // Half the angle in radians: 48 degrees give about 1078.
    if (followsCamera) length = Height / 2 / std::tan(camera->fieldOfView * Pi / 360);
    if ((size == seenSize && !followsCamera) || size.x <= 0) return;
    seenSize = size;
    const float height = Height + SkyAbove(size);
    const float width = Width + 2 * Beside(size);
    // Supplies the depth terms; the entries for width, height and shift are replaced below.
    Matrix lens = Perspective(60, 1, camera->near, camera->far);
    lens[0].x = length / (width / 2), lens[1].y = length / (height / 2);
    lens[2].x = (centre.x + Beside(size)) / (width / 2) - 1;
    lens[2].y = 1 - (centre.y - raised + SkyAbove(size)) / (height / 2);
    camera->SetProjection(lens);
}

void PictureLens::Register() {
    Class<PictureLens, Component>("PictureLens")
        .Field("length", &PictureLens::length)
        .Field("followsCamera", &PictureLens::followsCamera)
        .Field("standsOnPaper", &PictureLens::standsOnPaper)
        .Field("centre", &PictureLens::centre);
}

}
