#pragma once

#include "engine/interface/Pointer.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class UIController;

/// Turns a touch of a wheel into an action: `Left` for a tap or a swipe that would turn it clockwise, and `Right` for a
/// swipe the other way.
class RewardWheelInputController : public Engine::Component,
                                   public Engine::TakesPointerDown,
                                   public Engine::TakesClick,
                                   public Engine::TakesDrag {
public:
    static constexpr float LeastSwipe = 60; // pixels

    void WhenPointerDown(Engine::PointerEvent& event) override { startingPoint = event.position; }
    void WhenClicked(Engine::PointerEvent& event) override;
    void WhenDragged(Engine::PointerEvent&) override {}
    void WhenDragEnds(Engine::PointerEvent& event) override;

    static void Register();

private:
    Engine::Ref<UIController> screen;
    Engine::Vector2 startingPoint{0};
};

}
