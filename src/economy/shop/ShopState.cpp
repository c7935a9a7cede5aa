#include "economy/shop/ShopState.h"

#include "core/events/EventBus.h"
#include "core/platform/AppPlugin.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/purchases/StoreManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/ShopUIController.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/videos/VideoState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "partner/skins/DMSkinPartManager.h"
#include "screens/shell/NoConnectionData.h"
#include "screens/shell/NoConnectionState.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqGridManager.h"
#include "user/services/ZavavoManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ShopState::OnLoad(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnLoad(previousState, std::move(entryData));
    shopUIController = &dynamic_cast<ShopUIController&>(*uiController);
    shopUIController->freeBoxShowEvent = {this, &ShopState::OnFreeBoxVideoShow};
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Add(this, &ShopState::OnVideoAvailabilityChanged);
    gameStateManager->eventBus->AddListener(CommonEvent::StoreIapPacksLoaded, this, &ShopState::OnStorePacksLoaded);
}

void ShopState::OnUnload() {
    VqGameStateManager& game = *gameStateManager;
    game.videoClipManager->onVideoClipAvailabilityChange.Remove(this, &ShopState::OnVideoAvailabilityChanged);
    game.eventBus->RemoveListener(CommonEvent::StoreIapPacksLoaded, this, &ShopState::OnStorePacksLoaded);
    if (game.dmSkinPartManager->isOpenSkinPart)
        game.dmSkinPartManager->SetCurSkinPartIntoShopType(DMSkinPartIntoShopType::Accidently);
    BaseGameState::OnUnload();
}

void ShopState::OnEnter(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnEnter(previousState, entryData);
    gameStateManager->storeManager->OnAppStartOrResume();
    shopStateData = entryData.Record<ShopStateData>();
    freeBoxVideoEvent = VideoOption::None;
    ShowGoods(previousState != &*gameStateManager->noConnectionState || AppPlugin::IsNetworkAvailable());
    shopUIController->InitCurrencyPanel(true);

    if (CheckForRewards()) return;
    const auto madeUp = entryData.Record<NotEnoughCurrencyStateData>();
    if (madeUp && madeUp->scenario == NotEnoughCurrencyStateScenario::CoinsForRaccoonBox) TryToBuyRaccoonBox();
}

void ShopState::ShowGoods(bool mayShowBoxes) {
    VqGameStateManager& game = *gameStateManager;
    const ShopStateData wishes = shopStateData ? *shopStateData : ShopStateData{.showBoxesPanel = true};
    const VqShopItemManager& items = game.shopItemConfig->VqManager();
    VqSpecialOfferManager& offers = game.specialOfferConfig->VqManager();
    const bool showsOffers = wishes.showBoxesPanel && mayShowBoxes;
    if (showsOffers) offers.TryActivateNewScreenIapOffers(Tag()); // or their time would pass unseen
    auto tokenPacks = items.FindPurchaseScreenItems();
    showsTokenPacks = !tokenPacks.empty();
    shopUIController->Init({.specialOffers = offers.GetShowableScreenIapOffers(),
                            .tokenPacks = std::move(tokenPacks),
                            .gadgetItems = items.GetGadgetShopManager().FindActiveGadgets(),
                            .showBoxesPanel = showsOffers,
                            .showGadgetsPanel = game.tutorialManager->IsFirstGadgetCollectTutorialDone() &&
                                                game.gadgetsManager->HasGadgetsEnabled(),
                            .focusOnTokens = wishes.scrollToTokens,
                            .focusOnPartnerOffer = wishes.scorllToDMSpeicalOffer == "true"});
}

/// A slow store answers when the shop is open already.
void ShopState::OnStorePacksLoaded(Value) {
    if (!showsTokenPacks && gameStateManager->CurrentState() == this) ShowGoods(true);
}

void ShopState::OnExit(BaseGameState* nextState, Value exitData) {
    BaseGameState::OnExit(nextState, std::move(exitData));
    if (shopUIController) shopUIController->InitCurrencyPanel(false);
    if (nextState != &*gameStateManager->videoState)
        gameStateManager->videoClipManager->ResetCallbackAndTrySetFailCallback();
}

void ShopState::OnUpdate() {
    BaseGameState::OnUpdate();
    CheckForRewards();
}

bool ShopState::CheckForRewards() {
    if (!gameStateManager->rewardsManager->PeekNextReward()) return false;
    shopUIController->EnableRewardsTransition(true);
    return ShowNextReward(*this, shopStateData);
}

void ShopState::OnAction(GameAction gameAction, Value actionData) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        shopUIController->PlayExitSequence();
        break;
    case GameAction::ExitGame:
        ChangeState(nullptr);
        break;
    case GameAction::Buy:
        Buy(actionData);
        break;
    case GameAction::Box:
        if (actionData == BoxType::Free) TryToOpenFreeBox();
        if (actionData == BoxType::Raccoon) TryToBuyRaccoonBox();
        if (actionData == BoxType::Premium) TryToOpenPremiumBox();
        break;
    case GameAction::Info:
        ShowProbabilities();
        break;
    case GameAction::Claim:
        gameStateManager->zavavoManager->GiveRewards();
        shopUIController->TryRefreshZavavoUI();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(actionData));
    }
}

void ShopState::ShowProbabilities() {
    const auto page = std::make_shared<ProbabilityInfoData>();
    page->type = ProbabilityInfoType::Boxes;
    page->url = gameStateManager->gridManager->GetLootboxProbabilitiesUrl();
    ChangeState(gameStateManager->probabilityInfoState, page);
}

// The free box

void ShopState::TryToOpenFreeBox() {
    VqGameStateManager& game = *gameStateManager;
    if (!game.boxesManager->HasFreeBoxes()) return;
    if (game.boxesManager->CanOpenFreeBoxWithoutVideo()) return OpenBox(BoxType::Free, "zavavo");

    const bool isOnline = AppPlugin::IsNetworkAvailable();
    if (isOnline && game.videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::FreeBox, false))
        return PrepareToWatchVideo();
    const NoConnectionData why{isOnline ? NoConnectionType::NoAdAvailable : NoConnectionType::WatchVideo};
    ChangeState(game.noConnectionState, std::make_shared<NoConnectionData>(why));
}

void ShopState::PrepareToWatchVideo() {
    gameStateManager->videoClipManager->SetVideoCompletionCallback(
        VideoFlow::FreeBox, Tag(), {this, &ShopState::FreeBoxVideoClipCompletionCallback});
    ReportFreeBoxVideo(VideoEventType::CLICK, VqVideoClipManager::EmptyRewardedAdData);
    ChangeState(gameStateManager->videoState);
}

void ShopState::FreeBoxVideoClipCompletionCallback(const RewardedAdData& adData) {
    const bool isRewarded = gameStateManager->videoClipManager->SettleVideo(adData, std::nullopt);
    if (gameStateManager->CurrentState() == &*gameStateManager->videoState) ChangeState(nullptr);

    ReportFreeBoxVideo(isRewarded ? VideoEventType::COMPLETE : VideoEventType::FAIL, adData);
    if (isRewarded) OpenBox(BoxType::Free, "video");
}

void ShopState::OnVideoAvailabilityChanged(bool) { shopUIController->UpdateFreeBoxVideoAvailability(); }

void ShopState::OnFreeBoxVideoShow(bool isAvailable) {
    const VideoOption option = isAvailable ? VideoOption::Video : VideoOption::NoVideo;
    if (std::exchange(freeBoxVideoEvent, option) == option) return;
    if (isAvailable)
        ReportFreeBoxVideo(VideoEventType::SHOW, VqVideoClipManager::EmptyRewardedAdData);
    else
        gameStateManager->bqTracker->AddNoVideoOffersEvent(VideoEventType::SHOW, VideoFlow::FreeBox, Tag());
}

void ShopState::ReportFreeBoxVideo(VideoEventType type, const RewardedAdData& adData) {
    gameStateManager->bqTracker->ReportVideoOfferEvent(VideoFlow::FreeBox, type, adData, 0, Tag());
}

void ShopState::OpenBox(BoxType type, const std::string& source) {
    const auto opening = std::make_shared<BoxesRewardStateData>();
    opening->boxType = type;
    opening->rewards = gameStateManager->boxesManager->GetBoxRewards(type);
    opening->source = source;
    ChangeState(gameStateManager->boxesRewardState, opening);
}

}
