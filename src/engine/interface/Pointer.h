#pragma once

#include "engine/drawing/Camera.h"
#include "engine/objects/SceneObject.h"

namespace Engine {

struct PointerEvent {
    static constexpr int Mouse = -1;
    int pointer = 0;                                 // a finger, or the mouse
    Vector2 position{0}, pressPosition{0}, delta{0}; // pixels from the bottom left
    Ref<SceneObject> pressed, dragged;               // who took the press and would take a drag
    Ref<SceneObject> under;                          // what lies under the pointer
    Ref<Camera> pressCamera;
    Vector2 wheel{0};
    bool dragging = false, canClick = true, useThreshold = true;
    double pressTime = 0; // real time since start
    int clicks = 0;       // in quick succession
    bool used = false;    // whoever handles it may mark it
};

// Components take the events whose interfaces they have; an event goes to the nearest object upwards that takes it.
struct TakesPointerDown {
    virtual ~TakesPointerDown() = default;
    virtual void WhenPointerDown(PointerEvent& event) = 0;
};
struct TakesPointerUp {
    virtual ~TakesPointerUp() = default;
    virtual void WhenPointerUp(PointerEvent& event) = 0;
};
struct TakesPointerEnter {
    virtual ~TakesPointerEnter() = default;
    virtual void WhenPointerEnters(PointerEvent& event) = 0;
};
struct TakesPointerExit {
    virtual ~TakesPointerExit() = default;
    virtual void WhenPointerLeaves(PointerEvent& event) = 0;
};
struct TakesClick {
    virtual ~TakesClick() = default;
    virtual void WhenClicked(PointerEvent& event) = 0;
};
struct TakesDrag {
    virtual ~TakesDrag() = default;
    virtual void WhenDragMayBegin(PointerEvent& event) { (void)event; }
    virtual void WhenDragBegins(PointerEvent& event) { (void)event; }
    virtual void WhenDragged(PointerEvent& event) = 0;
    virtual void WhenDragEnds(PointerEvent& event) { (void)event; }
};
struct TakesWheel {
    virtual ~TakesWheel() = default;
    virtual void WhenWheelTurns(PointerEvent& event) = 0;
};
struct TakesSelection {
    virtual ~TakesSelection() = default;
    virtual void WhenSelected() {}
    virtual void WhenDeselected() {}
};

}
