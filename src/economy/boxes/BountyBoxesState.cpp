#include "economy/boxes/BountyBoxesState.h"

#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "economy/boxes/BountyBoxesTutorialController.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/boxes/screens/BountyBoxesUIController.h"
#include "economy/boxes/stage/BountyBoxesController.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/ShopState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "kinds/HomeStateData.h"
#include "screens/buttons/UIManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class HomeState;

using namespace Engine;

void BountyBoxesState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    now->screen = &dynamic_cast<BountyBoxesUIController&>(*uiController);
    now->stage = &dynamic_cast<BountyBoxesController&>(*sceneController);
    now->tutorial = now->screen->tutorialController;
    now->screen->onRaccoonBoxOfferShow = {this, &BountyBoxesState::OnRaccoonBoxOfferShow};
    now->screen->onFreeBoxOfferShow = {this, &BountyBoxesState::OnFreeBoxOfferShow};
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Add(this,
                                                                          &BountyBoxesState::OnVideoAvailabilityChange);
}

void BountyBoxesState::OnUnload() {
    now->isShown = false;
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Remove(
        this, &BountyBoxesState::OnVideoAvailabilityChange);
    BaseGameState::OnUnload();
}

void BountyBoxesState::OnEnter(BaseGameState*, Value data) {
    VqGameStateManager& game = *gameStateManager;
    TutorialManager& tutorials = *game.tutorialManager;
    game.uiManager->EnableUICamera();
    game.environmentShaderController->SetWorldCurvatureEnabled(false, true);
    now->collectHandShown = false;
    now->raccoonBoxSpeedUpEvent.reset();
    now->freeBoxVideoEvent = false;
    now->screen->InitCurrencyPanel();

    if (auto given = data.Record<BountyBoxesStateData>()) now->stateData = std::move(given);
    Assert::IsTrue(now->stateData != nullptr, "State should accept BoxesRewardStateData as data parameter");
    if (now->stateData->returnState || !now->stateData->returnStateData.IsNone())
        now->exitStateDataPair = {now->stateData->returnState.Get(), now->stateData->returnStateData};

    game.currencyManager->onBalanceChange.Add(this, &BountyBoxesState::OnBalanceChange);
    game.boxesManager->onFreeBoxUnlocked.Add(this, &BountyBoxesState::OnFreeBoxUnlocked);
    if (tutorials.IsTutorialDone(TutorialStage::BoxOpeningTutorial))
        tutorials.SetTutorialDone(TutorialStage::CollectTutorialBoxLoot);
    if (tutorials.IsBoxTutorialDone() && !tutorials.IsBuilderTutorialDone()) {
        game.Open<HomeState>(std::make_shared<HomeStateData>());
        return;
    }

    SetUpScene();
    ShowUi();
    now->isShown = true;
    now->tutorial->Init(tutorials, *game.bqTracker, *game.boxesManager);
    now->tutorial->TryStartTutorial();
    if (now->boxReadyToOpen) ShowCollectHand();

    const auto lacked = data.Record<NotEnoughCurrencyStateData>();
    if (lacked && lacked->scenario == NotEnoughCurrencyStateScenario::CoinsForRaccoonBox) BuyRaccoonBox();
}

void BountyBoxesState::SetUpScene() {
    using enum BountyBoxesController::Pose;
    const BoxesManager& boxes = *gameStateManager->boxesManager;
    now->boxReadyToOpen = boxes.RaccoonBoxReadyToOpen();
    auto pose = boxes.IsRaccoonBoxOpening() ? Cracking : Idle;
    if (now->boxReadyToOpen || boxes.IsRaccoonBoxReadyImmediately()) pose = Ready;
    if (gameStateManager->currencyManager->RaccoonsBoxBalance() < 1) pose = NoBox;
    now->stage->Init(pose, boxes.CheckDoubleBoxEvent());
}

void BountyBoxesState::ShowUi() {
    VqGameStateManager& game = *gameStateManager;
    const BountyBoxesUiData uiData{game.currencyManager->RaccoonsBoxBalance(), game.boxesManager->GetOpenNowPrice(),
                                   game.boxesManager->CanOfferSuperForFree()};
    now->screen->Init(uiData, !game.tutorialManager->IsBoxTutorialDone());
    if (std::exchange(now->stateData->init, false)) now->screen->ShowUi(now->stateData->fromReward);
    ShowRaccoons();
}

void BountyBoxesState::ShowRaccoons() {
    const VqGameStateManager& game = *gameStateManager;
    now->screen->UpdateBalance(game.currencyManager->RaccoonBalance(), game.boxesManager->RaccoonsPerBox());
}

/// Boxes also come from the store, the backend and the timer while the screen is open.
void BountyBoxesState::OnBalanceChange(const CurrencyBalanceChangeEvent& change) {
    if (!now->isShown) return;
    const int held = change.account.Balance();
    if (change.account.Id() == VqCurrencyManager::RaccoonCurrencyId) ShowRaccoons();
    if (change.account.Id() != VqCurrencyManager::RaccoonBoxCurrencyId || held <= change.oldBalance) return;
    now->screen->OnRaccoonBoxPurchased(held);
    if (change.oldBalance < 1)
        now->stage->OnRaccoonBoxPurchased(gameStateManager->boxesManager->IsRaccoonBoxReadyImmediately());
}

void BountyBoxesState::OnUpdate() {
    BaseGameState::OnUpdate();
    if (!now->isShown) return;
    const BoxesManager& boxes = *gameStateManager->boxesManager;
    if (boxes.IsRaccoonBoxOpening()) now->screen->UpdateOpenNowPrice(boxes.GetOpenNowPrice());
    if (boxes.RaccoonBoxReadyToOpen() && !now->boxReadyToOpen) OnRaccoonBoxReady();
    now->screen->UpdateTimers(boxes.TimeUntilNextFreeBoxUnlock(), boxes.GetRaccoonBoxTimeLeft());
}

void BountyBoxesState::OnRaccoonBoxReady() {
    now->boxReadyToOpen = true;
    now->stage->BoxReadyToOpen();
    now->screen->OnRaccoonBoxReadyToOpen();
    ShowCollectHand();
    ReportBoxAvailable("raccoons-box", "timeout");
}

void BountyBoxesState::ShowCollectHand() {
    if (!std::exchange(now->collectHandShown, true)) now->tutorial->ShowCollectHandWithDelay();
}

void BountyBoxesState::OnExit(BaseGameState* nextState, Value) {
    VqGameStateManager& game = *gameStateManager;
    game.currencyManager->onBalanceChange.Remove(this, &BountyBoxesState::OnBalanceChange);
    game.boxesManager->onFreeBoxUnlocked.Remove(this, &BountyBoxesState::OnFreeBoxUnlocked);
    now->collectHandShown = false;
    now->stage->OnExit();
    if (sceneController && !isVisible) now->stage->Show(false);
    now->screen->DeInitCurrencyPanel();
    now->tutorial->TryStopTutorial();
    freeBoxVideo.OnExit(nextState);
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
    now->tutorial->TryStopTutorial();
    const StateDataPair exit = std::exchange(now->exitStateDataPair, {});
    if (exit.gameState || game.IsOverlayPresent())
        game.CloseAndChangeState(exit.gameState ? &*exit.gameState : game.GetParentState(), exit.gameStateData);
    else
        game.Open<HomeState>(std::make_shared<HomeStateData>());
}

void BountyBoxesState::GoToShop(bool scrollToTokens) {
    gameStateManager->Open<ShopState>(std::make_shared<ShopStateData>(ShopStateData{.scrollToTokens = scrollToTokens}));
}

void BountyBoxesState::ShowChances() {
    if (gameStateManager->tutorialManager->IsBoxTutorialDone())
        ProbabilityInfoState::OpenFor(*gameStateManager, ProbabilityInfoType::Boxes);
}

// Buying and opening. What is paid and what it buys reach the disk in one save.

void BountyBoxesState::BuyRaccoonBox() {
    VqGameStateManager& game = *gameStateManager;
    BoxesManager& boxes = *game.boxesManager;
    if (now->tutorial->TutorialInProgress() || !boxes.CanBuyRaccoonBox()) return;
    const int price = boxes.RaccoonBoxPrice();
    if (HandleNotEnoughCurrency(game,
                                {"coins", price, "raccoons-box", NotEnoughCurrencyStateScenario::CoinsForRaccoonBox}))
        return;

    const UserPrefs::OneSave oneSave;
    game.currencyManager->Take({.currency = "coins", .amount = price, .writes = false});
    game.bqTracker->AddGCBoxOpen("coins", "raccoons-box", price);
    boxes.GiveRaccoonBoxes(1, "buy");
    UserPrefs::Save();
    game.gameAudioEventManager->PlaySpendCoins();
}

void BountyBoxesState::OpenPremiumBox() {
    VqGameStateManager& game = *gameStateManager;
    const int price = game.boxesManager->PremiumBoxPrice();
    if (HandleNotEnoughCurrency(game, {"tokens", price})) return;

    const UserPrefs::OneSave oneSave;
    game.currencyManager->Take({.currency = "tokens", .amount = price, .writes = false});
    game.bqTracker->AddGCBoxOpen("tokens", "premium-box", price);
    game.purchaseHelper->GiveBoxes("premium-box", 1, "buy", Tag(), "", true);
    game.gameAudioEventManager->PlaySpendTokens();
    OpenBox(BoxType::Premium, "buy");
}

void BountyBoxesState::OnOpenPressed() {
    VqGameStateManager& game = *gameStateManager;
    BoxesManager& boxes = *game.boxesManager;
    if (game.currencyManager->RaccoonsBoxBalance() < 1) return;
    const bool isTutorial = !game.tutorialManager->IsBoxTutorialDone();

    if (!boxes.IsRaccoonBoxOpening()) {
        now->stage->BoxStartOpening();
        boxes.StartOpeningRaccoonBox(isTutorial);
        now->tutorial->OnOpenButtonClicked(false);
        now->screen->OnStartOpeningRaccoonBox(boxes.GetOpenNowPrice());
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
    if (HandleNotEnoughCurrency(game, {"tokens", price})) return;

    const UserPrefs::OneSave oneSave;
    game.currencyManager->Take({.currency = "tokens", .amount = price, .reason = "box-blast"});
    ReportOpenedWithoutVideo("blast");
    game.gameAudioEventManager->PlaySpendTokens();
    OpenBox(BoxType::Raccoon, "blast");
}

void BountyBoxesState::OpenCrackedBox() {
    const UserPrefs::OneSave oneSave;
    now->tutorial->OnOpenButtonClicked(true);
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

    now->screen->DisableTouches();
    now->screen->HideUi(true);
    now->stage->SetActiveBox(type);
    now->stage->OpenBox();
    now->stateData->init = true; // the screen slides in again afterwards
    game.Open<BoxesRewardState>(box);
}

}
