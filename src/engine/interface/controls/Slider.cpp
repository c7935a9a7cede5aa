#include "engine/interface/controls/Slider.h"

#include "engine/interface/EventSystem.h"
#include "engine/maths/Maths.h"

namespace Engine {

void Slider::Show() {
    const float part = InverseLerp(least, most, value);
    if (fill) fill->SetAnchorMax({part, fill->AnchorMax().y});
    if (!handle) return;
    handle->SetAnchorMin({part, handle->AnchorMin().y});
    handle->SetAnchorMax({part, handle->AnchorMax().y});
}

void Slider::SetValue(float newValue) {
    newValue = Clamp(wholeNumbers ? std::nearbyint(newValue) : newValue, least, std::max(least, most));
    if (newValue == value) return;
    value = newValue;
    Show();
    if (ActiveAndEnabled()) onChanged(value);
}

void Slider::Follow(const PointerEvent& event) {
    const auto& track = static_cast<const Rectangle&>(GetTransform());
    const auto point = EventSystem::PixelToRectangle(track, event.position, event.pressCamera);
    const Rect rect = track.GetRect();
    if (point && IsInteractable())
        SetValue(LerpUnclamped(least, most, InverseLerp(rect.x, rect.x + rect.width, point->x)));
}

void Slider::WhenPointerDown(PointerEvent& event) {
    Selectable::WhenPointerDown(event);
    Follow(event);
}

void Slider::WhenDragged(PointerEvent& event) { Follow(event); }

void Slider::WhenEnabled() {
    Selectable::WhenEnabled();
    Show();
}

}
