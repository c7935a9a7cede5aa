#include "economy/ads/VqAdManager.h"

#include "core/config/ConfigDispatcher.h"
#include "engine/values/Json.h"
#include "screens/states/VqGameStateManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class VideoGalleryState;
class GameOverState;
class CharacterSelectionState;
class HomeState;
class BuilderState;
class EventsState;
class BountyBoxesState;

void VqAdManager::Init() {
    AdManager::Init();
    auto& states = *gameStateManager;
    statesWithBannersAllowed = {states.Find<HomeState>()->Tag(),
                                states.Find<BuilderState>()->Tag(),
                                states.Find<CharacterSelectionState>()->Tag(),
                                states.Find<GameOverState>()->Tag(),
                                states.Find<BountyBoxesState>()->Tag(),
                                states.Find<EventsState>()->Tag()};
    statesWithParentBannersAllowed = {states.Find<VideoGalleryState>()->Tag()};
    configDispatcher->AddGridListenerAndUpdate(this);
}

void VqAdManager::UpdateGridConfig(const Engine::Json& gridData) {
    const Engine::Json names = gridData["ad"]["aC"]["b"]["sOSs"];
    if (!names.IsArray()) return;
    statesWithBannersAllowed.clear();
    for (auto& name : names.Items()) statesWithBannersAllowed.push_back(name.AsText());
}

void VqAdManager::ApplyBannerState() {
    BaseGameState* current = gameStateManager->CurrentState();
    if (current && current != previousState) {
        SetBannerEnabled(IsBannerAllowedInState(current->Tag()) &&
                         gameStateManager->tutorialManager->IsBuilderTutorialDone());
        isBannerHeightSet = false;
        previousState = current;
    } else if (BannerEnabled() && !isBannerHeightSet) {
        isBannerHeightSet = BannerHeightInPx() >= 1;
        if (!isBannerHeightSet) SetBannerEnabled(true);
    }
}

bool VqAdManager::IsBannerAllowedInState(std::string_view stateName) const {
    if (debugDisableBanners) return false;
    if (std::ranges::find(statesWithParentBannersAllowed, stateName) != statesWithParentBannersAllowed.end()) {
        const BaseGameState* below = gameStateManager->GetParentState();
        if (!below) return false;
        stateName = below->Tag();
    }
    return std::ranges::any_of(statesWithBannersAllowed,
                               [&](const std::string& allowed) { return allowed == "*" || allowed == stateName; });
}

}
