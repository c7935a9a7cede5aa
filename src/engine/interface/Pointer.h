#pragma once

#include "engine/drawing/Camera.h"
#include "engine/objects/SceneObject.h"

namespace Engine {

struct PointerEvent {
    int pointer = 0;             // finger; -1 to -3 the mouse's buttons
    Vector2 position{0}, pressPosition{0}, delta{0}; // pixels from the bottom left
    Ref<SceneObject> pressed, entered, dragged, under;
    Ref<Camera> pressCamera;
    Vector2 wheel{0};
    bool dragging = false, canClick = true, useThreshold = true;
    double pressTime = 0;        // real time since start
    int clicks = 0;
    bool used = false;           // whoever handles it may mark it
};

// Components take the events whose interfaces they have; an event goes to the nearest object upwards that takes it.
struct TakesPointerDown { virtual ~TakesPointerDown() = default; virtual void WhenPointerDown(PointerEvent& event) = 0; };
struct TakesPointerUp { virtual ~TakesPointerUp() = default; virtual void WhenPointerUp(PointerEvent& event) = 0; };
struct TakesPointerEnter { virtual ~TakesPointerEnter() = default; virtual void WhenPointerEnters(PointerEvent& event) = 0; };
struct TakesPointerExit { virtual ~TakesPointerExit() = default; virtual void WhenPointerLeaves(PointerEvent& event) = 0; };
struct TakesClick { virtual ~TakesClick() = default; virtual void WhenClicked(PointerEvent& event) = 0; };
struct TakesDrag {
    virtual ~TakesDrag() = default;
    virtual void WhenDragMayBegin(PointerEvent& event) { (void)event; }
    virtual void WhenDragBegins(PointerEvent& event) { (void)event; }
    virtual void WhenDragged(PointerEvent& event) = 0;
    virtual void WhenDragEnds(PointerEvent& event) { (void)event; }
};
struct TakesWheel { virtual ~TakesWheel() = default; virtual void WhenWheelTurns(PointerEvent& event) = 0; };
struct TakesSelection { virtual ~TakesSelection() = default; virtual void WhenSelected() {} virtual void WhenDeselected() {} };

/// Turns touches and the mouse into pointer events. Switching it off drops every pointer.
class EventSystem : public Component {
public:
    static EventSystem* Current();

    int dragThreshold = 10; // pixels
    bool IsOverObject(int pointer) const;
    SceneObject* Selected() const { return selected; }
    void Select(SceneObject* object);
    /// What a pointer at this pixel would meet, nearest first.
    std::vector<SceneObject*> ObjectsAt(Vector2 pixel) const;
    /// Ends a drag and begins it again with the same event, at another object.
    void RestartDrag(PointerEvent& event, SceneObject& target);
    static bool RectangleContains(const class Rectangle& rectangle, Vector2 pixel, const Camera* camera);
    /// A pixel in the space of a rectangle.
    static std::optional<Vector2> PixelToRectangle(const class Rectangle& rectangle, Vector2 pixel, const Camera* camera);

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    friend void RegisterInterface();
    void Process(); // step 1 of the frame
    Ref<SceneObject> selected;
    std::vector<PointerEvent> pointers;
};

}
