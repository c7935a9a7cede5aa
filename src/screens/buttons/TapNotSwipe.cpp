#include "screens/buttons/TapNotSwipe.h"

#include "engine/device/Device.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/AbstractActionButton.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TapNotSwipe::WhenDragged(PointerEvent& event) {
    constexpr float ShortestSwipe = 0.11f; // inches, as in a run
    const float dpi = std::max(50.0f, DeviceFacts::Get().dotsPerInch);
    if (!event.canClick || glm::length(event.position - event.pressPosition) < ShortestSwipe * dpi) return;
    event.canClick = false;
    if (auto* button = GetComponent<AbstractActionButton>()) button->WhenPointerLeaves(event);
}

void TapNotSwipe::Register() { Class<TapNotSwipe, Component>("TapNotSwipe"); }

}
