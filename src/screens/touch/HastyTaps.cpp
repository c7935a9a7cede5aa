#include "screens/touch/HastyTaps.h"

#include <algorithm>
#include <vector>

#include "engine/drawing/Window.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr float PlaceSize = 0.2f; // of the display's width

struct LastTap {
    Vector2 pixel{0};
    float age = 0;
};

std::vector<LastTap> lastTaps; // younger than that, of all fingers

}

void HastyTaps::OnUpdate() {
    for (LastTap& tap : lastTaps) tap.age += Clock::FrameStep();
    std::erase_if(lastTaps, [](const LastTap& tap) { return tap.age > SecondsToRest; });
    if (Input::MousePressed(0)) lastTaps.push_back({.pixel = Input::MousePosition()});
    for (const Touch& touch : Input::Touches())
        if (touch.phase == Touch::Phase::Began) lastTaps.push_back({.pixel = touch.position});
}

bool HastyTaps::Include(Vector2 pixel) {
    const float reach = PlaceSize * static_cast<float>(Window::Width());
    return std::ranges::any_of(lastTaps, [&](const LastTap& last) { return glm::distance(pixel, last.pixel) < reach; });
}

}
