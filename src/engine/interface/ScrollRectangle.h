/*
 * Declares a scroll view and the bar that goes with it. The view keeps its content's velocity and,
 * for a drag, where pointer and content began; the bar keeps a value and a size. Each has its own
 * callback list, the bar's passing a float and the view's a Vector2. Values with setters are read
 * through getters, while the tuning fields are public and plain to write.
 */
#pragma once

#include "engine/interface/Controls.h"

namespace Engine {

// Pointer release, enter and leave are not overridden here, so they run the code of Selectable.
class Scrollbar : public Selectable, public TakesDrag {
public:
    Ref<Rectangle> handle;
    bool vertical = true;
    CallbackList<float> onChanged;
    float Value() const { return value; }
    void SetValue(float value);
    float Size() const { return size; }
    void SetSize(float value);
    void WhenPointerDown(PointerEvent& event) override;
    void WhenDragged(PointerEvent& event) override;

private:
    friend void RegisterInterface();
    void Show();
    float value = 0, size = 1;
};

/// Moves its content by drag, wheel and bars. Drag handlers may be overridden.
class ScrollRectangle : public Component, public TakesDrag, public TakesWheel {
public:
    enum class Movement : int { Free, Elastic, Clamped };

    Ref<Rectangle> content, viewport;
    Ref<Scrollbar> horizontalBar, verticalBar;
    bool horizontal = true, vertical = true, inertia = true;
    Movement movement = Movement::Elastic;
    float elasticity = 0.1f, deceleration = 0.135f, wheelFactor = 1;
    CallbackList<Vector2> onChanged;

    /// 0 left and bottom, 1 right and top.
    Vector2 Position() const;
    void SetPosition(Vector2 value);
    // This and the next getter each work out Position() anew; call Position() once where both axes
    // are needed.
    float HorizontalPosition() const { return Position().x; }
    float VerticalPosition() const { return Position().y; }
    void SetHorizontalPosition(float value);
    void SetVerticalPosition(float value);
    Vector2 Velocity() const { return velocity; }
    void SetVelocity(Vector2 value) { velocity = value; }
    // Clears the velocity alone: `dragging` and the content's place stay as they are.
    virtual void StopMovement() { velocity = Vector2(0); }
    Rectangle& GetViewport() const;

    void WhenDragMayBegin(PointerEvent& event) override;
    void WhenDragBegins(PointerEvent& event) override;
    void WhenDragged(PointerEvent& event) override;
    void WhenDragEnds(PointerEvent& event) override;
    void WhenWheelTurns(PointerEvent& event) override;
    void EachLateFrame() override;
    void WhenDisabled() override;

protected:
    friend void RegisterInterface();
    virtual void SetContentPosition(Vector2 position);
    Vector2 Overshoot(Vector2 delta) const;
    Vector2 velocity{0}, dragStart{0}, contentStart{0}, lastPosition{0};
    bool dragging = false;
};

}
