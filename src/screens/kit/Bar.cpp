/*
 * Draws a bar as one or more rounded pieces and glides its fill to a new amount. `BuildMesh` reads
 * the image's fill amount, and `FillTo` changes it, either at once or over several frames through
 * `Glide`. `gliding` holds the glide that runs, so that the next one can replace it.
 */
#include "screens/kit/Bar.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Bar::BuildMesh(InterfaceMesh& mesh) {
    constexpr float Gap = 3;
    const Rect whole = GetRectangle().GetRect();
    const auto count = static_cast<float>(std::max(steps, 1));
    const float width = (whole.width - Gap * (count - 1)) / count;
    const float round = whole.height / (steps > 1 ? 3 : 2);
    const Colour filling = goldWhenFull && GetFillAmount() >= 1 ? Palette::Gold : GetColour();
    for (float step = 0; step < count; ++step) {
        Rect place{whole.x + step * (width + Gap), whole.y, width, whole.height};
        // How much of this piece is full: with 4 steps an amount of 0.625 makes 2.5, so two full
        // pieces, a half one and an empty one.
        const float part = Clamp01(GetFillAmount() * count - step);
        if (part < 1) mesh.AddRoundBox(place, round, OnePixel(), track);
        if (part < 0.001f) continue;
        place.width = Lerp(std::min(2 * round, width), width, part); // the least of it is a dot
        mesh.AddRoundBox(place, round, OnePixel(), filling);
    }
}

void Bar::FillTo(float amount) {
    // Two glides at once would both set the amount in each frame. The new one starts from wherever
    // the old one got to.
    gliding.Stop();
    if (ActiveAndEnabled())
        gliding = StartRoutine(Glide(GetFillAmount(), amount));
    else
        SetFillAmount(amount);
}

Routine Bar::Glide(float from, float to) {
    constexpr float FillSeconds = 0.5f;
    for (float passed = 0; passed < FillSeconds; passed += Clock::FrameStep()) {
        // Squaring what is left makes the glide quick at first and slow at the end: after 0.25 s a
        // quarter of the way remains.
        const float left = 1 - passed / FillSeconds;
        SetFillAmount(Lerp(to, from, left * left));
        co_await NextFrame();
    }
    SetFillAmount(to);
}

void Bar::Register() {
    Class<Bar, Image>("Bar")
        .Field("track", &Bar::track)
        .Field("goldWhenFull", &Bar::goldWhenFull)
        .Field("steps", &Bar::steps)
        .Call("FillTo", &Bar::FillTo);
}

}
