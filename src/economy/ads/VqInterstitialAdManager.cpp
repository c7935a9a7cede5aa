#include "economy/ads/VqInterstitialAdManager.h"

#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class SettingsState;
class VideoGalleryState;
class GameOverState;
class CharacterSelectionState;
class HomeState;
class BuilderState;
class NemboState;
class EventsState;
class ShopState;
class BountyBoxesState;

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
    const BaseGameState* from[] = {states.Find<GameOverState>(),
                                   states.Find<BuilderState>(),
                                   states.Find<NemboState>(),
                                   states.Find<EventsState>(),
                                   states.Find<CharacterSelectionState>(),
                                   states.Find<BountyBoxesState>(),
                                   states.Find<SettingsState>(),
                                   states.Find<VideoGalleryState>(),
                                   states.Find<ShopState>()};
    Transitions transitions;
    for (auto* state : from) transitions.emplace_back(state->Tag(), states.Find<HomeState>()->Tag());
    transitions.emplace_back("*", states.Find<GameOverState>()->Tag());
    return transitions;
}

}
