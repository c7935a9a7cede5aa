#include "engine/interface/controls/Scrollbar.h"

#include "engine/interface/EventSystem.h"
#include "engine/maths/Maths.h"

namespace Engine {

void Scrollbar::Show() {
    if (!handle) return;
    const int axis = vertical ? 1 : 0;
    const float from = value * (1 - size);
    Vector2 least = handle->AnchorMin(), most = handle->AnchorMax();
    least[axis] = from;
    most[axis] = from + size;
    handle->SetAnchorMin(least);
    handle->SetAnchorMax(most);
}

void Scrollbar::Follow(float newValue, float newSize) {
    newValue = Clamp01(newValue);
    newSize = Clamp01(newSize);
    if (newValue == value && newSize == size) return;
    value = newValue;
    size = newSize;
    Show();
}

void Scrollbar::SetValue(float newValue) {
    if (Clamp01(newValue) == value) return;
    Follow(newValue, size);
    onChanged(value);
}

float Scrollbar::PartAt(const PointerEvent& event) const {
    const auto& track = static_cast<const Rectangle&>(GetTransform());
    const auto point = EventSystem::PixelToRectangle(track, event.position, event.pressCamera);
    const Rect rect = track.GetRect();
    if (!point) return value * (1 - size) + size / 2;
    return vertical ? InverseLerp(rect.y, rect.y + rect.height, point->y)
                    : InverseLerp(rect.x, rect.x + rect.width, point->x);
}

void Scrollbar::WhenPointerDown(PointerEvent& event) {
    Selectable::WhenPointerDown(event);
    // The handle is held where it was taken; a touch beside it brings its middle there.
    const float at = PartAt(event), from = value * (1 - size);
    grip = at >= from && at <= from + size ? at - from : size / 2;
    WhenDragged(event);
}

void Scrollbar::WhenDragged(PointerEvent& event) {
    if (IsInteractable() && size < 1) SetValue((PartAt(event) - grip) / (1 - size));
}

void Scrollbar::WhenEnabled() {
    Selectable::WhenEnabled();
    Show();
}

}
