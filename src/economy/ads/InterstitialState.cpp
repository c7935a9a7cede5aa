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
    return game.ChangeStateDirect(this, std::make_shared<Transition>(Transition{previousStateName, current}));
}

void InterstitialState::OnEnter(BaseGameState* previous, Engine::Value data) {
    if (const auto transition = data.Record<Transition>()) advert->transition = *transition;
    NativeState::OnEnter(previous, std::move(data));
    advert->showDelay = 2;
    advert->secondsLeft = 15; // without an advert
}

void InterstitialState::OnExit(BaseGameState* next, Engine::Value data) {
    NativeState::OnExit(next, std::move(data));
    advert->showDelay = 0; // an advert that hasn't begun must not come over the next screen
    gameStateManager->vqInterstitialAdManager->HideInterstitial();
}

void InterstitialState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::Skip)
        now->triggerClose = true;
    else
        NativeState::OnAction(gameAction, std::move(data));
}

/// The game stands still beneath an advert. One that never shows, or has closed at once, must not keep the player.
void InterstitialState::GiveWay() {
    advert->secondsLeft -= Engine::Clock::FrameStep();
    if (advert->secondsLeft <= 0 || !gameStateManager->vqInterstitialAdManager->AdReady()) now->triggerClose = true;
}

void InterstitialState::OnUpdate() {
    NativeState::OnUpdate();
    if (advert->showDelay == 0) return GiveWay();
    if (--advert->showDelay > 0) return;
    const auto& [from, to] = advert->transition;
    gameStateManager->bqTracker->AddAddInterstitialScreenTransitionEvent(from, to);
    gameStateManager->vqInterstitialAdManager->ShowInterstitial(from, to);
}

}
