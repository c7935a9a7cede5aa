#pragma once

#include "engine/interface/Pointer.h"
#include "engine/interface/controls/Scrollbar.h"

namespace Engine {

/// Moves its content by drag, wheel and bars. Drag handlers may be overridden.
class ScrollRectangle : public Component, public TakesDrag, public TakesWheel {
public:
    enum class Movement : int { Free, Elastic, Clamped };

    Ref<Rectangle> content, viewport; // without a viewport the own rectangle is it
    Ref<Scrollbar> horizontalBar, verticalBar;
    bool horizontal = true, vertical = true, inertia = true;
    Movement movement = Movement::Elastic;
    float elasticity = 0.1f;     // seconds to come back
    float deceleration = 0.135f; // part of the speed that is left after a second
    float wheelFactor = 1;
    CallbackList<Vector2> onChanged; // the content lies elsewhere, or it or the view has another size

    /// 0 left and bottom, 1 right and top; beyond that while it is pulled over its end.
    Vector2 Position() const;
    void SetPosition(Vector2 value);
    float HorizontalPosition() const { return Position().x; }
    float VerticalPosition() const { return Position().y; }
    void SetHorizontalPosition(float value) { SetPositionAlong(0, value); }
    void SetVerticalPosition(float value) { SetPositionAlong(1, value); }
    Vector2 Velocity() const { return velocity; } // units a second
    void SetVelocity(Vector2 value) { velocity = value; }
    virtual void StopMovement() { velocity = Vector2(0); }
    Rectangle& GetViewport() const;
    bool IsDragging() const { return dragging; }
    /// Moves the content without a jump for the finger that drags it.
    void ShiftContent(Vector2 by);

    void WhenDragMayBegin(PointerEvent& event) override;
    void WhenDragBegins(PointerEvent& event) override;
    void WhenDragged(PointerEvent& event) override;
    void WhenDragEnds(PointerEvent& event) override;
    void WhenWheelTurns(PointerEvent& event) override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachLateFrame() override;

protected:
    virtual void SetContentPosition(Vector2 position);
    /// How far the content would have to move back, were it moved by this much.
    Vector2 Overshoot(Vector2 delta = Vector2(0)) const;

private:
    struct Extent {
        Vector2 viewLeast, viewMost, least, most;
        bool operator==(const Extent&) const = default;
    }; // in the viewport's space
    Extent GetExtent() const;
    static Vector2 PositionIn(const Extent& extent);
    void SetPositionAlong(int axis, float value);
    bool Moves(int axis) const { return axis == 0 ? horizontal : vertical; }
    void Glide(float step);
    void Notify();
    void MoveByBar(int axis, float value);
    void MoveAcross(float value) { MoveByBar(0, value); }
    void MoveUp(float value) { MoveByBar(1, value); }

    Vector2 velocity{0}, dragStart{0}, contentStart{0}, lastContent{0};
    Extent lastExtent{};
    bool dragging = false;
};

}
