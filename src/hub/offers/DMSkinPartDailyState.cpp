/*
 * Handles the daily hint's two ways onward, to a run or to the events, both of which pass through
 * home. Closing just leaves the state.
 */
#include "hub/offers/DMSkinPartDailyState.h"

#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/partner/skins/DMSkinPartScreens.h"
#include "hub/home/HomeState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class EventsState;

using namespace Engine;

void DMSkinPartDailyState::OnEnter(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnEnter(previousState, std::move(entryData));
    DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    // The cast is to a reference, so a controller of another type throws instead of giving null.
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
        if (GoHome()) game.Of<HomeState>().PlayStartGame();
        break;
    case GameAction::Open:
        // Opening home may end with something else in front. Then neither a run nor the events
        // screen is started over it.
        if (!GoHome()) break;
        game.Of<HomeState>().HideTokenEventButtonVisibility();
        game.Open<EventsState>();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(actionData));
    }
}

bool DMSkinPartDailyState::GoHome() {
    // Whether home was reached is read from the current state after opening.
    gameStateManager->Open<HomeState>();
    return gameStateManager->IsCurrent<HomeState>();
}

}
