#include "economy/ads/VqInterstitialAdManager.h"

#include "economy/boxes/BountyBoxesState.h"
#include "economy/shop/ShopState.h"
#include "events/missions/EventsState.h"
#include "hub/NemboState.h"
#include "hub/builder/BuilderState.h"
#include "hub/game_over/GameOverState.h"
#include "hub/home/HomeState.h"
#include "hub/selection/CharacterSelectionState.h"
#include "screens/shell/VideoGalleryState.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/SettingsState.h"

namespace Brenvik::Velmora {

void VqInterstitialAdManager::ShowInterstitial(const std::string& previousStateName,
                                               const std::string& currentStateName) {
    if (ignoreAdReady)
        ShowAd();
    else
        InterstitialAdManager::ShowInterstitial(previousStateName, currentStateName);
}

std::optional<InterstitialAdManager::Transitions>
VqInterstitialAdManager::PrepareDefaultInterstitialTransitions() const {
    const auto& states = *gameStateManager;
    const BaseGameState* from[] = {states.gameOverState,
                                   states.builderState,
                                   states.nemboState,
                                   states.eventsState,
                                   states.characterSelectionState,
                                   states.bountyBoxesState,
                                   states.settingsState,
                                   states.videoGalleryState,
                                   states.shopState};
    Transitions transitions;
    for (auto* state : from) transitions.emplace_back(state->Tag(), states.homeState->Tag());
    transitions.emplace_back("*", states.gameOverState->Tag());
    return transitions;
}

}
