#include "economy/shop/ShopState.h"

#include "core/events/EventBus.h"
#include "core/platform/AppPlugin.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/purchases/StoreManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/ZavavoManager.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/ShopUIController.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/videos/VqVideoClipManager.h"
#include "monetisation/offers/IapSpecialOfferHandler.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;

using namespace Engine;

void ShopState::OnLoad(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnLoad(previousState, std::move(entryData));
    now->shopUIController = &dynamic_cast<ShopUIController&>(*uiController);
    now->shopUIController->freeBoxShowEvent = {this, &ShopState::OnFreeBoxVideoShow};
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
    gameStateManager->storeManager->StartLoadingStoreData(false);
    now->freeBoxVideoEvent.reset();
    now->shopStateData = entryData.Record<ShopStateData>();
    const ShopStateData wishes = now->shopStateData ? *now->shopStateData : ShopStateData();
    now->showsBoxes = wishes.showBoxesPanel && !gameStateManager->inRunner &&
                      (!Is<NoConnectionState>(previousState) || AppPlugin::IsNetworkAvailable());
    now->shopUIController->reportedOffers.clear();
    ShowGoods();
    now->shopUIController->ScrollTo(wishes.scrollToTokens, wishes.scorllToDMSpeicalOffer == "true");
    now->shopUIController->InitCurrencyPanel(true);

    if (CheckForRewards()) return;
    const auto lacked = entryData.Record<NotEnoughCurrencyStateData>();
    if (lacked && lacked->scenario == NotEnoughCurrencyStateScenario::CoinsForRaccoonBox) TryToBuyRaccoonBox();
}

void ShopState::ShowGoods() {
    now->isOutdated = false;
    now->isOffline = !AppPlugin::IsNetworkAvailable();
    VqGameStateManager& game = *gameStateManager;
    const VqShopItemManager& items = game.shopItemConfig->VqManager();
    VqSpecialOfferManager& offers = game.specialOfferConfig->VqManager();
    offers.TryActivateNewScreenIapOffers(Tag());
    auto tokenPacks = items.FindPurchaseScreenItems();
    now->showsTokenPacks = !tokenPacks.empty();
    now->shopUIController->Init({.specialOffers = offers.GetShowableScreenIapOffers(),
                                 .tokenPacks = std::move(tokenPacks),
                                 .gadgetItems = items.GetGadgetShopManager().FindActiveGadgets(),
                                 .showBoxesPanel = now->showsBoxes,
                                 .showGadgetsPanel = game.tutorialManager->IsFirstGadgetCollectTutorialDone() &&
                                                     game.gadgetsManager->HasGadgetsEnabled()});
}

/// A slow store answers when the shop is open already.
void ShopState::OnStorePacksLoaded(Value) { now->isOutdated = now->isOutdated || !now->showsTokenPacks; }

void ShopState::OnExit(BaseGameState* nextState, Value exitData) {
    BaseGameState::OnExit(nextState, std::move(exitData));
    if (now->shopUIController) now->shopUIController->InitCurrencyPanel(false);
    freeBoxVideo.OnExit(nextState);
}

void ShopState::OnUpdate() {
    BaseGameState::OnUpdate();
    if (CheckForRewards()) return;
    if (now->isOutdated || (now->isOffline && AppPlugin::IsNetworkAvailable())) ShowGoods();
}

bool ShopState::CheckForRewards() {
    const Ref<ShopUIController> screen = now->shopUIController;
    if (!ShowNextReward(*this, now->shopStateData)) return false;
    if (screen) screen->EnableRewardsTransition(true);
    return true;
}

void ShopState::OnAction(GameAction gameAction, Value actionData) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        now->shopUIController->PlayExitSequence();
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
        ProbabilityInfoState::OpenFor(*gameStateManager, ProbabilityInfoType::Boxes);
        break;
    case GameAction::Claim:
        gameStateManager->zavavoManager->GiveRewards();
        now->shopUIController->TryRefreshZavavoUI();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(actionData));
    }
}

// The free box

void ShopState::TryToOpenFreeBox() {
    VqGameStateManager& game = *gameStateManager;
    if (!game.boxesManager->HasFreeBoxes()) return;
    if (game.boxesManager->CanOpenFreeBoxWithoutVideo()) return OpenBox(BoxType::Free, "zavavo");

    if (!freeBoxVideo.IsStillAvailable()) return freeBoxVideo.ExplainRefusal();
    PrepareToWatchVideo();
}

void ShopState::PrepareToWatchVideo() {
    ReportFreeBoxVideo(VideoEventType::CLICK, VqVideoClipManager::EmptyRewardedAdData);
    freeBoxVideo.Watch({this, &ShopState::FreeBoxVideoClipCompletionCallback});
}

void ShopState::FreeBoxVideoClipCompletionCallback(const RewardedAdData& adData) {
    freeBoxVideo.Leave();
    ReportFreeBoxVideo(adData.IsCompleted() ? VideoEventType::COMPLETE : VideoEventType::FAIL, adData);
    if (adData.IsCompleted()) OpenBox(BoxType::Free, "video");
}

void ShopState::OnVideoAvailabilityChanged(bool) { now->shopUIController->UpdateFreeBoxVideoAvailability(); }

void ShopState::OnFreeBoxVideoShow(bool isAvailable) {
    if (std::exchange(now->freeBoxVideoEvent, isAvailable) == isAvailable) return;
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
    gameStateManager->Open<BoxesRewardState>(opening);
}

}
