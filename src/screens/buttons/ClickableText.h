#pragma once

#include "engine/interface/Pointer.h"
#include "engine/interface/Text.h"
#include "engine/registry/Value.h"
#include "screens/states/GameAction.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Fires an action when the player taps the part of the text beside it that stands between two marks.
class ClickableText : public Engine::Component, public Engine::TakesClick {
public:
    Engine::Ref<Engine::Text> text;
    std::string clickableTextStartString, clickableTextEndString;
    GameAction clickGameAction = GameAction::None;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Value userActionData;

    void RegisterClick(VqGameStateManager& manager, GameAction action);
    void RegisterClick(VqGameStateManager& manager, GameAction action, Engine::Value data);
    bool IsClickActionSet() const { return clickGameAction != GameAction::None; }
    bool CanTriggerPointerClick() const;
    bool FireActionClick();

    void WhenClicked(Engine::PointerEvent& event) override;

    static void Register();

private:
    int CharacterAt(const Engine::PointerEvent& event) const; // -1: none
    bool IsClickable(int character) const;
};

}
