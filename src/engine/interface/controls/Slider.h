#pragma once

#include "engine/interface/Selectable.h"

namespace Engine {

/// A value that is dragged along the width of its rectangle. Fill and handle stand below it and follow by their
/// anchors.
class Slider : public Selectable, public TakesDrag {
public:
    Ref<Rectangle> fill, handle;
    float least = 0, most = 1;
    bool wholeNumbers = false;
    CallbackList<float> onChanged;
    float GetValue() const { return value; }
    void SetValue(float newValue);
    void WhenPointerDown(PointerEvent& event) override;
    void WhenDragged(PointerEvent& event) override;
    void WhenEnabled() override;

private:
    friend void RegisterControls();
    void Follow(const PointerEvent& event);
    void Show();
    float value = 0;
};

}
