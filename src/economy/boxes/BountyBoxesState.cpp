#include "economy/boxes/BountyBoxesState.h"

#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/boxes/screens/BountyBoxesUIController.h"
#include "economy/boxes/stage/BountyBoxesController.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/ShopState.h"
#include "economy/videos/VideoState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "hub/home/HomeState.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/UIManager.h"
#include "screens/states/VqGameStateManager.h"
#include "tutorials/BountyBoxesTutorialController.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BountyBoxesState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    screen = &dynamic_cast<BountyBoxesUIController&>(*uiController);
    stage = &dynamic_cast<BountyBoxesController&>(*sceneController);
    tutorial = screen->tutorialController;
    screen->onRaccoonBoxOfferShow = {this, &BountyBoxesState::OnRaccoonBoxOfferShow};
    screen->onFreeBoxOfferShow = {this, &BountyBoxesState::OnFreeBoxOfferShow};
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Add(this,
                                                                          &BountyBoxesState::OnVideoAvailabilityChange);
}

void BountyBoxesState::OnUnload() {
    isShown = false;
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Remove(
        this, &BountyBoxesState::OnVideoAvailabilityChange);
    BaseGameState::OnUnload();
}

void BountyBoxesState::OnEnter(BaseGameState*, Value data) {
    VqGameStateManager& game = *gameStateManager;
    TutorialManager& tutorials = *game.tutorialManager;
    game.uiManager->EnableUICamera();
    game.environmentShaderController->SetWorldCurvatureEnabled(false, true);
    collectHandShown = false;
    raccoonBoxSpeedUpEvent = VideoOption::None;
    freeBoxVideoEvent = VideoOption::None;
    screen->InitCurrencyPanel();

    if (auto given = data.Record<BountyBoxesStateData>()) stateData = std::move(given);
    Assert::IsTrue(stateData != nullptr, "State should accept BoxesRewardStateData as data parameter");
    if (stateData->returnState || !stateData->returnStateData.IsNone())
        exitStateDataPair = {stateData->returnState.Get(), stateData->returnStateData};

    game.boxesManager->onFreeBoxUnlocked.Add(this, &BountyBoxesState::OnFreeBoxUnlocked);
    if (tutorials.IsTutorialDone(TutorialStage::BoxOpeningTutorial))
        tutorials.SetTutorialDone(TutorialStage::CollectTutorialBoxLoot);
    if (tutorials.IsBoxTutorialDone() && !tutorials.IsBuilderTutorialDone()) {
        ChangeState(game.homeState, std::make_shared<HomeStateData>());
        return;
    }

    SetUpScene();
    ShowUi();
    isShown = true;
    tutorial->Init(tutorials, *game.bqTracker, *game.boxesManager);
    tutorial->TryStartTutorial();
    if (boxReadyToOpen) ShowCollectHand();

    const auto missing = data.Record<NotEnoughCurrencyStateData>();
    if (missing && missing->scenario == NotEnoughCurrencyStateScenario::CoinsForRaccoonBox) BuyRaccoonBox();
}

void BountyBoxesState::SetUpScene() {
    using enum BountyBoxesController::Pose;
    const BoxesManager& boxes = *gameStateManager->boxesManager;
    boxReadyToOpen = boxes.RaccoonBoxReadyToOpen();
    auto pose = boxes.IsRaccoonBoxOpening() ? Cracking : Idle;
    if (boxReadyToOpen || boxes.IsRaccoonBoxReadyImmediately()) pose = Ready;
    if (gameStateManager->currencyManager->RaccoonsBoxBalance() < 1) pose = NoBox;
    stage->Init(pose, boxes.CheckDoubleBoxEvent());
}

void BountyBoxesState::ShowUi() {
    VqGameStateManager& game = *gameStateManager;
    const BountyBoxesUiData uiData{game.currencyManager->RaccoonsBoxBalance(), game.boxesManager->GetOpenNowPrice(),
                                   game.boxesManager->CanOfferSuperForFree()};
    screen->Init(uiData, !game.tutorialManager->IsBoxTutorialDone());
    if (std::exchange(stateData->init, false)) screen->ShowUi(stateData->fromReward);
    UpdateBalance();
}

void BountyBoxesState::UpdateBalance() {
    VqGameStateManager& game = *gameStateManager;
    const VqCurrencyManager& currencies = *game.currencyManager;
    screen->UpdateBalance(currencies.RaccoonBalance(), game.boxesManager->RaccoonsPerBox());
    game.eventBus->CurrencyCoinsChange(currencies.CoinBalance());
    game.eventBus->CurrencyTokensChange(currencies.TokensBalance());
    game.eventBus->CurrencyRaccoonsChange(currencies.RaccoonBalance());
}

void BountyBoxesState::OnUpdate() {
    BaseGameState::OnUpdate();
    if (!isShown) return;
    const BoxesManager& boxes = *gameStateManager->boxesManager;
    if (boxes.IsRaccoonBoxOpening()) screen->UpdateOpenNowPrice(boxes.GetOpenNowPrice());
    if (boxes.RaccoonBoxReadyToOpen() && !boxReadyToOpen) OnRaccoonBoxReady();
    screen->UpdateTimers(boxes.TimeUntilNextFreeBoxUnlock(), boxes.GetRaccoonBoxTimeLeft());
}

void BountyBoxesState::OnRaccoonBoxReady() {
    boxReadyToOpen = true;
    stage->BoxReadyToOpen();
    screen->OnRaccoonBoxReadyToOpen();
    ShowCollectHand();
    ReportBoxAvailable("raccoons-box", "timeout");
}

void BountyBoxesState::ShowCollectHand() {
    if (!std::exchange(collectHandShown, true)) tutorial->ShowCollectHandWithDelay();
}

void BountyBoxesState::OnExit(BaseGameState* nextState, Value) {
    VqGameStateManager& game = *gameStateManager;
    game.boxesManager->onFreeBoxUnlocked.Remove(this, &BountyBoxesState::OnFreeBoxUnlocked);
    collectHandShown = false;
    stage->OnExit();
    if (sceneController && !isVisible) stage->Show(false);
    screen->DeInitCurrencyPanel();
    tutorial->TryStopTutorial();
    if (nextState != &*game.videoState) game.videoClipManager->ResetCallbackAndTrySetFailCallback();
    game.environmentShaderController->SetWorldCurvatureEnabled(true, true);
}

// Actions

void BountyBoxesState::OnAction(GameAction gameAction, Value data) {
    const BoxesManager& boxes = *gameStateManager->boxesManager;
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        return Close();
    case GameAction::Shop:
        return GoToShop(!data.IsNone());
    case GameAction::Info:
        return ShowChances();
    case GameAction::WatchVideo:
        if (boxes.IsRaccoonBoxOpening()) WatchRaccoonBoxVideo();
        return;
    case GameAction::Box:
        if (data == Value(BoxType::Free)) WatchFreeBoxVideo();
        if (data == Value(BoxType::Raccoon)) BuyRaccoonBox();
        if (data == Value(BoxType::Premium)) OpenPremiumBox();
        return;
    case GameAction::Open:
        return OnOpenPressed();
    case GameAction::OpenRaccoonBox:
        if (boxes.RaccoonBoxReadyToOpen()) OpenCrackedBox();
        return;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void BountyBoxesState::Close() {
    VqGameStateManager& game = *gameStateManager;
    tutorial->TryStopTutorial();
    const StateDataPair exit = std::exchange(exitStateDataPair, {});
    if (exit.gameState || game.IsOverlayPresent())
        game.CloseAndChangeState(exit.gameState ? &*exit.gameState : game.GetParentState(), exit.gameStateData);
    else
        ChangeState(game.homeState, std::make_shared<HomeStateData>());
}

void BountyBoxesState::GoToShop(bool scrollToTokens) {
    auto shop = std::make_shared<ShopStateData>();
    shop->scrollToTokens = scrollToTokens;
    shop->showBoxesPanel = true;
    ChangeState(gameStateManager->shopState, shop);
}

void BountyBoxesState::ShowChances() {
    VqGameStateManager& game = *gameStateManager;
    if (!game.tutorialManager->IsBoxTutorialDone()) return;
    auto info = std::make_shared<ProbabilityInfoData>();
    info->url = game.gridManager->GetLootboxProbabilitiesUrl();
    ChangeState(game.probabilityInfoState, info);
}

// Buying and opening. What is paid and what it buys reach the disk in one save.

void BountyBoxesState::BuyRaccoonBox() {
    VqGameStateManager& game = *gameStateManager;
    BoxesManager& boxes = *game.boxesManager;
    if (tutorial->TutorialInProgress() || !boxes.CanBuyRaccoonBox()) return;
    const int price = boxes.RaccoonBoxPrice();
    if (game.currencyManager->CoinBalance() < price) {
        auto missing = std::make_shared<NotEnoughCurrencyStateData>();
        missing->currencyType = CurrencyType::Coins;
        missing->diff = price - game.currencyManager->CoinBalance();
        missing->eventId = "raccoons-box";
        missing->scenario = NotEnoughCurrencyStateScenario::CoinsForRaccoonBox;
        ChangeState(game.notEnoughCurrencyState, missing);
        return;
    }

    const UserPrefs::OneSave oneSave;
    game.currencyManager->TakeCurrency("coins", price, "", "open-box", "raccoons-box", false, false);
    game.bqTracker->AddGCBoxOpen("coins", "raccoons-box", price);
    boxes.GiveRaccoonBoxes(1, "buy");
    UserPrefs::Save();
    UpdateBalance();
    game.gameAudioEventManager->PlaySpendCoins();
    const int held = game.currencyManager->RaccoonsBoxBalance();
    screen->OnRaccoonBoxPurchased(held);
    if (held == 1) stage->OnRaccoonBoxPurchased(boxes.IsRaccoonBoxReadyImmediately());
}

void BountyBoxesState::OpenPremiumBox() {
    VqGameStateManager& game = *gameStateManager;
    const int price = game.boxesManager->PremiumBoxPrice();
    if (game.currencyManager->TokensBalance() < price) return GoToShop(true);

    const UserPrefs::OneSave oneSave;
    game.currencyManager->TakeCurrency("tokens", price, "", "open-box", "premium-box", false, false);
    game.bqTracker->AddGCBoxOpen("tokens", "premium-box", price);
    game.purchaseHelper->GiveBoxes("premium-box", 1, "buy", Tag(), "", true);
    UpdateBalance();
    game.gameAudioEventManager->PlaySpendTokens();
    OpenBox(BoxType::Premium, "buy");
}

void BountyBoxesState::OnOpenPressed() {
    VqGameStateManager& game = *gameStateManager;
    BoxesManager& boxes = *game.boxesManager;
    if (game.currencyManager->RaccoonsBoxBalance() < 1) return;
    const bool isTutorial = !game.tutorialManager->IsBoxTutorialDone();

    if (!boxes.IsRaccoonBoxOpening()) {
        stage->BoxStartOpening();
        boxes.StartOpeningRaccoonBox(isTutorial);
        tutorial->OnOpenButtonClicked(false);
        screen->OnStartOpeningRaccoonBox(boxes.GetOpenNowPrice());
        if (boxes.IsRaccoonBoxReadyImmediately()) OpenBox(BoxType::Raccoon, "timeout");
    } else if (isTutorial) {
        OpenCrackedBox();
    } else if (boxes.CanOfferSuperForFree()) {
        OpenBox(BoxType::Raccoon, "free");
    } else if (boxes.IsRaccoonBoxReadyImmediately() || boxes.RaccoonBoxReadyToOpen()) {
        OpenBox(BoxType::Raccoon, "timeout");
    } else {
        OpenRaccoonBoxForTokens();
    }
}

void BountyBoxesState::OpenRaccoonBoxForTokens() {
    VqGameStateManager& game = *gameStateManager;
    const int price = game.boxesManager->GetOpenNowPrice();
    if (game.currencyManager->TokensBalance() < price) return GoToShop(true);

    const UserPrefs::OneSave oneSave;
    game.currencyManager->TakeCurrency("tokens", price, "", "box-blast", "", true, true);
    ReportOpenedWithoutVideo("blast");
    UpdateBalance();
    game.gameAudioEventManager->PlaySpendTokens();
    OpenBox(BoxType::Raccoon, "blast");
}

void BountyBoxesState::OpenCrackedBox() {
    const UserPrefs::OneSave oneSave;
    tutorial->OnOpenButtonClicked(true);
    OpenBox(BoxType::Raccoon, "timeout");
}

void BountyBoxesState::OpenBox(BoxType type, const std::string& source) {
    VqGameStateManager& game = *gameStateManager;
    if (game.currencyManager->GetBalanceForCurrency(BoxesManager::GetBoxIDFromBoxType(type)) < 1) return;
    auto box = std::make_shared<BoxesRewardStateData>();
    box->boxType = type;
    box->rewards = game.boxesManager->GetBoxRewards(type);
    box->exitState = this;
    box->source = source;

    screen->DisableTouches();
    screen->HideUi(true);
    stage->SetActiveBox(type);
    stage->OpenBox();
    stateData->init = true; // the screen slides in again afterwards
    ChangeState(game.boxesRewardState, box);
}

}
