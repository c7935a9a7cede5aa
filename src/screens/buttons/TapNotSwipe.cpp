#include "screens/buttons/TapNotSwipe.h"

#include "engine/device/Device.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TapNotSwipe::WhenDragged(PointerEvent& event) {
    constexpr float ShortestSwipe = 0.11f; // inches, as in a run
    const float dpi = std::max(50.0f, DeviceFacts::Get().dotsPerInch);
    if (glm::length(event.position - event.pressPosition) >= ShortestSwipe * dpi) event.canClick = false;
}

void TapNotSwipe::Register() { Class<TapNotSwipe, Component>("TapNotSwipe"); }

}
