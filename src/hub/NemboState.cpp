/*
 * Opens the wall of other games on entry and leads to HomeState when it closes. The wall's own
 * event and the cancelling of a native dialog both end in OnClose, which fires Close; OnAction
 * treats that like the back button. OnExit undoes what OnEnter began: the hush and both
 * subscriptions.
 */
#include "hub/NemboState.h"

#include "core/platform/AppPlugin.h"
#include "economy/ads/VqAdManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/services/VqGameWallManager.h"

namespace Brenvik::Velmora {

class HomeState;

void NemboState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    now->hush.Begin(*game.gameAudioEventManager);
    AppPlugin::onNativeDialogCancel.Add(this, &NemboState::OnClose);
    game.adManager->ApplyBannerState();
    // Subscribed before Open, so that a close during that call is not missed.
    game.gameWallManager->closed.Add(this, &NemboState::OnClose);
    game.gameWallManager->Open(!game.gameAudioEventManager->MuteSfx());
}

void NemboState::OnClose() { gameStateManager->FireAction(GameAction::Close); }

void NemboState::OnAction(GameAction gameAction, Engine::Value data) {
    // These two actions stop here; the base class gets the others.
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close)
        gameStateManager->Open<HomeState>();
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

void NemboState::OnExit(BaseGameState*, Engine::Value) {
    now->hush.End(*gameStateManager->gameAudioEventManager);
    AppPlugin::onNativeDialogCancel.Remove(this, &NemboState::OnClose);
    gameStateManager->gameWallManager->closed.Remove(this, &NemboState::OnClose);
}

}
