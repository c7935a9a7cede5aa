#pragma once

#include "engine/interface/Pointer.h"
#include "screens/states/GameAction.h"

namespace Engine {
class Rectangle;
}

namespace Brenvik::Velmora {

class VqGameStateManager;

/// An area of the screen that fires actions for swipes to the side and for taps. Its owner calls `Init` and `OnUpdate`.
class ScreenSwipeController : public Engine::Component,
                              public Engine::TakesPointerDown,
                              public Engine::TakesDrag,
                              public Engine::TakesClick {
public:
    static constexpr float ClickDragThreshold = 60; // pixels

    GameAction pressAction = GameAction::None;
    bool isSwipeInteractable = true, areButtonsInteractable = true, isSwipeLeftEnabled = true,
         isSwipeRightEnabled = true;
    Engine::Wired<VqGameStateManager> gameStateManager;

    void Init(VqGameStateManager& manager) { gameStateManager = &manager; }
    void OnUpdate();
    virtual void DidPressButton();
    static bool IsRectPressed(Engine::Vector2 position, const Engine::Rectangle& rectangle,
                              const Engine::Camera& uiCamera);

    void WhenPointerDown(Engine::PointerEvent&) override {} // or a parent would take the press, and the tap with it
    void WhenDragBegins(Engine::PointerEvent&) override { timer = 2; }
    void WhenDragged(Engine::PointerEvent&) override {}
    void WhenDragEnds(Engine::PointerEvent& event) override;
    void WhenClicked(Engine::PointerEvent& event) override;

    static void Register();

private:
    float timer = 0; // seconds in which a drag may still become a swipe
};

}
