#pragma once

#include "engine/interface/Selectable.h"

namespace Engine {

/// Shows which part of something long is seen, and moves it.
class Scrollbar : public Selectable, public TakesDrag {
public:
    Ref<Rectangle> handle; // stands below it and follows by its anchors
    bool vertical = true;
    CallbackList<float> onChanged;
    float GetValue() const { return value; } // 0 left and bottom, 1 right and top
    void SetValue(float newValue);
    /// Without telling anyone: when what it shows has moved by itself.
    void Follow(float newValue, float newSize);
    void WhenPointerDown(PointerEvent& event) override;
    void WhenDragged(PointerEvent& event) override;
    void WhenEnabled() override;

private:
    float PartAt(const PointerEvent& event) const;
    void Show();
    float value = 0, size = 1, grip = 0;
};

}
