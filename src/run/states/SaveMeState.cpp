#include "run/states/SaveMeState.h"

#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/purchases/StoreManager.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/ShopState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "run/record/RunnerManager.h"
#include "run/record/RunnerStateData.h"
#include "run/screens/SaveMeUIController.h"
#include "run/states/RunnerEntryData.h"
#include "run/states/RunnerState.h"
#include "run/track/LevelBlockData.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class DMSaveMeFirstSpecialOfferState;

using namespace Engine;

static constexpr int NoSavePrice = -1;

RunnerStateData& SaveMeState::Run() const { return *gameStateManager->runnerManager->runnerStateData; }

void SaveMeState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    saveMeUIController = &dynamic_cast<SaveMeUIController&>(*uiController);
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Add(this,
                                                                          &SaveMeState::OnVideoAvailabilityChanged);
    gameStateManager->eventBus->AddListener(GameEvent::PurchaseRewarded, this, &SaveMeState::OnPurchaseRewarded);
}

void SaveMeState::OnUnload() {
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Remove(this,
                                                                             &SaveMeState::OnVideoAvailabilityChanged);
    gameStateManager->eventBus->RemoveListener(GameEvent::PurchaseRewarded, this, &SaveMeState::OnPurchaseRewarded);
    BaseGameState::OnUnload();
}

void SaveMeState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, data);
    const auto purchase = data.Record<NotEnoughCurrencyStateData>();
    if (purchase && purchase->scenario == NotEnoughCurrencyStateScenario::TokensForSaveMe)
        return TryToPurchaseSaveMe(gameStateManager->Find<NotEnoughCurrencyState>()->Tag());

    if (const auto offer = data.Record<SaveMeData>()) {
        now->saveMeData = *offer;
        now->countDown = false; // until the screen has opened
        if (!now->saveMeData.isDebug) ++Run().numOfContinueRunShown;
    } else {
        now->countDown = true;
        ResetTimer();
    }
    now->previousVideoOffer.reset();
    now->canShowTokenButton = gameStateManager->tutorialManager->IsBoxTutorialDone();
    RefreshVideoOffer();
    saveMeUIController->Init(now->saveMeData.price, *gameStateManager->currencyManager, now->canShowTokenButton);
}

void SaveMeState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    saveMeVideo.OnExit(nextState);
    if (saveMeUIController) saveMeUIController->OnExit();
}

void SaveMeState::OnUpdate() {
    BaseGameState::OnUpdate();
    if (!now->countDown) return;
    if (now->timer <= 0 && !now->saveMeData.isDebug) return OnSaveMeHandled(false, NoSavePrice, false);
    saveMeUIController->UpdateProgressBar(Clamp01(now->timer / DefaultTimer));
    if (gameStateManager->storeManager->OwesAnswer()) return; // the player may have paid to go on
    const float before = std::exchange(now->timer, now->timer - Clock::FrameStep());
    if (std::floor(before) != std::floor(now->timer)) saveMeUIController->tickSound.Play();
}

void SaveMeState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        if (now->saveMeData.isDebug)
            ChangeState(nullptr);
        else
            OnSaveMeHandled(false, NoSavePrice, false);
        break;
    case GameAction::Shop:
        OpenShop();
        break;
    case GameAction::SaveMe:
        if (!now->saveMeData.isDebug) HandleSaveMeAction(data.Get<ObtainmentType>());
        break;
    case GameAction::StartCountDown:
        now->countDown = true;
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

// Going on

void SaveMeState::HandleSaveMeAction(ObtainmentType type) {
    if (type == ObtainmentType::Purchase) return TryToPurchaseSaveMe(Tag());
    if (type == ObtainmentType::Free) return OnSaveMeHandled(true, 0, false);

    if (!gameStateManager->videoClipManager->VideoReady()) return;
    ReportVideoOfferEvent(VideoEventType::POPUP_CLICK, VqVideoClipManager::EmptyRewardedAdData);
    now->previousVideoOffer = false;
    saveMeVideo.Watch({this, &SaveMeState::VideoClipCompletionCallback});
}

void SaveMeState::TryToPurchaseSaveMe(const std::string& clickState) {
    ReportNoVideoOfferEvent(VideoEventType::POPUP_CLICK, clickState);
    VqCurrencyManager& currencies = *gameStateManager->currencyManager;
    if (currencies.TokensBalance() < now->saveMeData.price) return OfferTokens();

    currencies.Take({.currency = "tokens", .amount = now->saveMeData.price});
    gameStateManager->gameAudioEventManager->PlaySpendTokens();
    OnSaveMeHandled(true, -now->saveMeData.price, false);
    ReportNoVideoOfferEvent(VideoEventType::COMPLETE, clickState);
}

void SaveMeState::OfferTokens() {
    VqGameStateManager& game = *gameStateManager;
    if (game.dmSpecialOfferManager->CanShowFirstSpeOfferButton()) {
        game.Open<DMSaveMeFirstSpecialOfferState>();
        return;
    }
    const Price price{"tokens", now->saveMeData.price, "saveMe", NotEnoughCurrencyStateScenario::TokensForSaveMe};
    const BaseGameState* offer = HandleNotEnoughCurrency(game, price);
    if (Is<NotEnoughCurrencyState>(offer)) ReportNoVideoOfferEvent(VideoEventType::POPUP_SHOW, offer->Tag());
}

void SaveMeState::OpenShop() {
    gameStateManager->Open<ShopState>(std::make_shared<ShopStateData>(ShopStateData{.scrollToTokens = true}));
}

void SaveMeState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    if (adData.IsCompleted()) {
        OnSaveMeHandled(true, NoSavePrice, true);
        ReportVideoOfferEvent(VideoEventType::COMPLETE, adData);
    } else {
        ReportVideoOfferEvent(VideoEventType::FAIL, adData);
        OnSaveMeHandled(false, NoSavePrice, true);
    }
}

void SaveMeState::OnSaveMeHandled(bool saved, int price, bool afterVideo) {
    if (!saved) return gameStateManager->Of<RunnerState>().TryToEndRun();
    gameStateManager->dmSpecialOfferManager->OnSaveMeSuccess();
    const RunnerEntryData entry{.afterCrash = true, .savePrice = price, .afterVideo = afterVideo};
    gameStateManager->Open<RunnerState>(std::make_shared<RunnerEntryData>(entry));
}

// What is offered, and what analytics hear of it

void SaveMeState::OnVideoAvailabilityChanged(bool) { RefreshVideoOffer(); }

void SaveMeState::RefreshVideoOffer() {
    if (!gameStateManager->tutorialManager->IsRunningTutorialDone()) return;
    const bool hasVideo = now->saveMeData.showWatchVideo && saveMeVideo.IsAvailable();
    saveMeUIController->ChangeVideoButtonVisibility(hasVideo);
    if (now->saveMeData.isDebug || (!hasVideo && !now->canShowTokenButton)) return;

    if (std::exchange(now->previousVideoOffer, hasVideo) == hasVideo) return;
    if (hasVideo)
        ReportVideoOfferEvent(VideoEventType::POPUP_SHOW, VqVideoClipManager::EmptyRewardedAdData);
    else
        ReportNoVideoOfferEvent(VideoEventType::POPUP_SHOW, Tag());
}

Json SaveMeState::GetOfferEventData() const {
    const RunnerStateData& run = Run();
    return Json::Object({{"CrashedSegmentId", NameOf(run.currentSegmentType)},
                         {"CrashedObstacleId", run.crashedObstacleId},
                         {"SpeedAtCrash", run.speedAtCrash},
                         {"RunType", run.GetRunType()}});
}

void SaveMeState::ReportVideoOfferEvent(VideoEventType type, const RewardedAdData& adData) {
    using enum VideoEventType;
    VqBigQueryTracker& tracker = *gameStateManager->bqTracker;
    const bool hasFailed = type == FAIL || type == CALLBACK_FAIL;
    const bool isResult = hasFailed || type == COMPLETE;
    Json details = GetOfferEventData();
    if (isResult) details.Set("ProviderId", adData.provider);
    if (hasFailed) details.Set("FailReason", tracker.GetFailReason(adData));
    details.Set("WorldId", Run().analyticsLastWorldName);

    const bool offersBoth = (type == POPUP_SHOW || type == POPUP_CLICK) && now->canShowTokenButton;
    tracker.AddVideoOfferEvent(type, VideoFlow::ContinueRun, Run().runDurationMs, offersBoth ? "both" : "",
                               Run().numOfContinueRunShown, std::nullopt, Tag(), details, isResult);
}

void SaveMeState::ReportNoVideoOfferEvent(VideoEventType type, const std::string& screen) {
    gameStateManager->bqTracker->AddNoVideoOffersEvent(type, VideoFlow::ContinueRun, Run().runDurationMs,
                                                       Run().numOfContinueRunShown, GetOfferEventData(), "tokens",
                                                       screen);
}

}
