/*
 * Runs the dialog of the daily skin parts: on entry it sets which buttons show, and afterwards it
 * turns button actions into changes of state. The two actions that lead onwards go through the
 * home state first and carry on only if the game has really arrived there.
 */
#include "partner/skins/DMSkinPartDailyState.h"

#include "events/missions/EventsState.h"
#include "hub/home/HomeState.h"
#include "partner/skins/DMSkinPartManager.h"
#include "partner/skins/DMSkinPartScreens.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMSkinPartDailyState::OnEnter(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnEnter(previousState, std::move(entryData));
    DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    // The cast is to a reference, so a controller of another type throws std::bad_cast instead of
    // giving null.
    auto& screen = dynamic_cast<DMSkinPartDailyController&>(*uiController);
    screen.SetBtnsShow(skinParts.IsCanShowEvent(), skinParts.IsCanShowGo());
}

void DMSkinPartDailyState::OnAction(GameAction gameAction, Value actionData) {
    VqGameStateManager& game = *gameStateManager;
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        ChangeState(nullptr);
        break;
    case GameAction::Go:
        if (GoHome()) game.homeState->PlayStartGame();
        break;
    case GameAction::Open:
        if (!GoHome()) break;
        game.homeState->HideTokenEventButtonVisibility();
        game.ChangeState(game.eventsState);
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(actionData));
    }
}

// The change of state may not end at home, so the result is read back from the current state.
bool DMSkinPartDailyState::GoHome() {
    ChangeState(gameStateManager->homeState);
    return gameStateManager->CurrentState() == &*gameStateManager->homeState;
}

}
