/*
 * Supplies the game's own pairs of screens for adverts and a debug path that shows one directly.
 */
#include "app/managers/VqInterstitialAdManager.h"

#include "app/home/HomeState.h"
#include "app/shell/VideoGalleryState.h"
#include "app/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void VqInterstitialAdManager::ShowInterstitial(const std::string& previousStateName, const std::string& currentStateName) {
    // The flag skips the base method, so the two state names play no part.
    if (ignoreAdReady) ShowAd();
    else InterstitialAdManager::ShowInterstitial(previousStateName, currentStateName);
}

InterstitialAdManager::Transitions VqInterstitialAdManager::PrepareDefaultInterstitialTransitions() const {
    const auto& states = *gameStateManager;
    const BaseGameState* from[] = {states.gameOverState, states.builderState, states.nemboState, states.eventsState,
                                   states.characterSelectionState, states.bountyBoxesState, states.settingsState,
                                   states.videoGalleryState, states.shopState};
    Transitions transitions;
    for (auto* state : from) transitions.emplace_back(state->Tag(), states.homeState->Tag());
    // DoStateNamesMatch takes "*" as any state, so this tenth pair covers each way into game over;
    // the nine before it lead home.
    transitions.emplace_back("*", states.gameOverState->Tag());
    return transitions;
}

}
