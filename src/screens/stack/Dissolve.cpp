/*
 * Lays a copy of the last picture over the new one and fades it out. Start takes the copy and
 * hooks AddTo into the collecting of draw lists; AddTo then lowers the copy's share with each list
 * that has no camera, draws it above the rest, and unhooks itself at the end.
 */
#include "screens/stack/Dissolve.h"

#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/Window.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

Dissolve::Dissolve() = default;
Dissolve::~Dissolve() = default;

void Dissolve::Start() {
    // A second call in the same frame changes nothing; one in a later frame starts again with a
    // new copy.
    if (std::exchange(startFrame, Clock::FrameCount()) == Clock::FrameCount()) return;
    oldShare = 1;
    old = Drawing::TakeLastPicture();
    DrawList::OnCollect().AddOnce(this, &Dissolve::AddTo);
}

void Dissolve::AddTo(DrawList& list) {
    constexpr float Seconds = 0.18f;
    constexpr float LongestStep = 1 / 30.0f; // a new screen's first frames may take long
    if (list.GetCamera()) return;
    // A frame of 1/60 s takes about 0.09 off, so the fade lasts some 11 frames. One of half a
    // second counts as 1/30 s.
    oldShare -= std::min(Clock::FrameStep(), LongestStep) / Seconds;
    if (!old || oldShare <= 0 || !Window::LastPicture()) { // the display has shown something else since
        old.reset();
        return DrawList::OnCollect().Remove(this, &Dissolve::AddTo);
    }

    if (!material) material = Material::Make("interface");
    const Colour32 fainter{255, 255, 255, static_cast<uint8_t>(255 * oldShare)};
    const auto width = static_cast<float>(old->Width()), height = static_cast<float>(old->Height());
    const Vertex corners[]{{{0, 0, 0}, fainter, {0, 0}, {}},
                           {{0, height, 0}, fainter, {0, 1}, {}},
                           {{width, height, 0}, fainter, {1, 1}, {}},
                           {{width, 0, 0}, fainter, {1, 0}, {}}};
    list.Add({.vertices = corners,
              .material = material.get(),
              .texture = old.get(),
              .sortingOrder = std::numeric_limits<int>::max()});
}

}
