#pragma once

#include "engine/interface/Pointer.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class UIController;

/// Turns a swipe across a wheel into an action: `Left` for one that goes to the right, and `Right` for the other way.
class RewardWheelInputController : public Engine::Component, public Engine::TakesPointerDown, public Engine::TakesDrag {
public:
    static constexpr float LeastSwipe = 60; // pixels

    void WhenPointerDown(Engine::PointerEvent& event) override { startingPoint = event.position; }
    void WhenDragged(Engine::PointerEvent&) override {}
    void WhenDragEnds(Engine::PointerEvent& event) override;

    static void Register();

private:
    Engine::Ref<UIController> screen;
    Engine::Vector2 startingPoint{0};
};

}
