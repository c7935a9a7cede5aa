// What opens over home without being asked for.

#include "economy/ads/InterstitialState.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/ZavavoManager.h"
#include "engine/storage/Preferences.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/home/HomeState.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/IntroStoryController.h"
#include "news/VqMasterPopUpManager.h"
#include "screens/shell/NoConnectionData.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/RateAppState.h"
#include "settings/restore/RestoreState.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqPushManager.h"
#include "user/services/VqUpdateBannerManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;
class DMFirstSpecialOfferState;
class NewSpecialEventsState;
class ZavavoRewardState;

using namespace Engine;

bool HomeState::TryOpenOnEntry(BaseGameState* previousState, const Value& data) {
    VqGameStateManager& game = *gameStateManager;
    VqMasterPopUpManager& popUps = *game.masterPopUpManager;
    if (ShowNextReward(*this) || TryOfferRestore() || popUps.TryOpenPendingHomeEnterPopUps() ||
        TryOpenForcedEventScreen())
        return true;

    if (popUps.TryOpenInterstitialPopUp(Tag(), previousState)) {
        game.Of<InterstitialState>().SetNextState(this, data);
        return true;
    }
    entry.isIosDialogPresent = game.pushManager->TryToSubscribeToIosPushNotifications();
    if (entry.isIosDialogPresent) return true;
    const bool asksForRating = popUps.TryOpenRateAppPopUp(Tag(), previousState);
    entry.isIosDialogPresent = game.Of<RateAppState>().triggerClose;
    if (asksForRating) return true;

    if (game.zavavoManager->CanShowOnStart() && game.Open<ZavavoRewardState>()) return true;
    return TryOpenFirstSpecialOffer();
}

bool HomeState::TryOpenWhileIdle() {
    VqGameStateManager& game = *gameStateManager;
    const bool isMoving = entry.isTransitioningToBuilder || entry.isTransitioningToCharacterSelection ||
                          entry.isScrollingBetweenWorlds ||
                          now->introStoryController->ActiveIntroState() == IntroStoryState::BuilderFlyBy;
    if (!entry.isOverlayAllowed || isMoving || game.IsOverlayPresent() || now->planOffers.IsDialogOpen()) return false;
    if (TryTellUnsaved() || ShowNextReward(*this) || entry.isIosDialogPresent || TryOfferRestore() ||
        TryOpenForcedEventScreen())
        return true;
    if (game.tutorialManager->IsBuilderTutorialDone() && game.masterPopUpManager->TryOpenPendingHomePopUps())
        return true;
    SpecialEventsManager& missions = *game.specialEventsManager;
    if (missions.AreThereNewEvents()) missions.OnUpdate(true); // yesterday's may be over
    return missions.AreThereNewEvents() && game.Open<NewSpecialEventsState>();
}

bool HomeState::TryOfferRestore() {
    VqGameStateManager& game = *gameStateManager;
    return game.userStateRestoreHelper->IsRestoreReady() &&
           game.Open<RestoreState>(game.Of<RestoreState>().WaitingOffer());
}

/// When the disk is full or its folder can't be written, the player plays for nothing.
bool HomeState::TryTellUnsaved() {
    if (!Preferences::TakeProblem()) return false;
    const NoConnectionData why{NoConnectionType::NotSaved};
    return gameStateManager->Open<NoConnectionState>(std::make_shared<NoConnectionData>(why));
}

bool HomeState::TryOpenForcedEventScreen() {
    LiveOpsManager& liveOps = *gameStateManager->liveOpsManager;
    if (liveOps.GetSeasonalTokenEventManager().ForceTokenEventScreenOpen() && liveOps.IsTokenEventActive())
        return OpenTokenEvent(true);
    return liveOps.GetScoreEventManager().ForceScoreEventScreenOpen() && liveOps.IsScoreEventActive() &&
           OpenScoreEvent(true);
}

bool HomeState::OpenTokenEvent(bool autoTriggered) {
    const StateDataPair next =
        gameStateManager->liveOpsManager->GetTokenEventsActionDestinationStateFromSourceState(*this, autoTriggered);
    return next.gameState && ChangeState(next.gameState, next.gameStateData);
}

bool HomeState::OpenScoreEvent(bool autoTriggered) {
    const StateDataPair next =
        gameStateManager->liveOpsManager->GetScoreEventsActionDestinationStateFromSourceState(*this, autoTriggered);
    return next.gameState && ChangeState(next.gameState, next.gameStateData);
}

bool HomeState::TryOpenFirstSpecialOffer() {
    DMSpecialOfferManager& offers = *gameStateManager->dmSpecialOfferManager;
    if (!offers.CanPopUpFirstSpecialOffer()) return false;
    offers.InitRunerTime();
    offers.AddSpecialofferPopUp("Home", "DMFirstSpecialOffer");
    return gameStateManager->Open<DMFirstSpecialOfferState>();
}

bool HomeState::TryShowUpdateBanner() {
    VqGameStateManager& game = *gameStateManager;
    if (!now->homeUIController || now->homeUIController->IsUpdateBannerShown() || !game.updateBannerManager->CanShow())
        return false;
    now->homeUIController->ShowUpdateBanner(*game.updateBannerManager);
    game.bqTracker->AddUpdateBannerShowEvent();
    return true;
}

}
