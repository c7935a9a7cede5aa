#include "economy/ads/InterstitialState.h"

#include "economy/ads/VqInterstitialAdManager.h"
#include "engine/time/Clock.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

bool InterstitialState::TryOpen(const std::string& currentStateName, const std::string& previousStateName) {
    VqGameStateManager& game = *gameStateManager;
    if (!game.tutorialManager->IsBuilderTutorialDone()) return false;
    const std::string current = currentStateName.empty() ? "none" : currentStateName;
    if (!game.vqInterstitialAdManager->CanShowTimeoutedInterstitialAd(current, previousStateName)) return false;
    currentState = current;
    previousState = previousStateName;
    return game.ChangeStateDirect(this);
}

void InterstitialState::OnEnter(BaseGameState* previous, Engine::Value data) {
    NativeState::OnEnter(previous, std::move(data));
    interstitialShowDelay = 2;
    secondsLeft = 15;
}

void InterstitialState::OnExit(BaseGameState* next, Engine::Value data) {
    NativeState::OnExit(next, std::move(data));
    interstitialShowDelay = 0; // an advert that hasn't begun must not come over the next screen
    gameStateManager->vqInterstitialAdManager->HideInterstitial();
}

void InterstitialState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::Skip)
        triggerClose = true;
    else
        NativeState::OnAction(gameAction, std::move(data));
}

/// The game stands still beneath an advert. One that never shows, or has closed at once, must not keep the player.
void InterstitialState::GiveWay() {
    secondsLeft -= Engine::Clock::FrameStep();
    if (secondsLeft <= 0 || !gameStateManager->vqInterstitialAdManager->AdReady()) triggerClose = true;
}

void InterstitialState::OnUpdate() {
    NativeState::OnUpdate();
    if (interstitialShowDelay == 0) return GiveWay();
    if (--interstitialShowDelay > 0) return;
    gameStateManager->bqTracker->AddAddInterstitialScreenTransitionEvent(previousState, currentState);
    gameStateManager->vqInterstitialAdManager->ShowInterstitial(previousState, currentState);
}

}
