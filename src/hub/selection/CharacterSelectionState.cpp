#include "hub/selection/CharacterSelectionState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/offers/SpecialOfferState.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardItem.h"
#include "economy/shop/ShopState.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeState.h"
#include "hub/selection/CharacterSelectionController.h"
#include "hub/selection/CharacterSelectionUIController.h"
#include "movement/input/ScrollController.h"
#include "run/states/RescueInfoState.h"
#include "screens/buttons/UIManager.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "tutorials/CharacterTutorialController.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"
#include "user/progress/TutorialStage.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CharacterSelectionState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    screen = &dynamic_cast<CharacterSelectionUIController&>(*uiController);
}

void CharacterSelectionState::OnEnter(BaseGameState*, Value data) {
    VqGameStateManager& game = *gameStateManager;
    game.uiManager->EnableUICamera();
    CharacterSelectionUIController::onCharacterSelectionTransitionEnd.Add(this,
                                                                          &CharacterSelectionState::OnTransitionEnd);
    const auto entry = data.Record<CharacterSelectionData>();
    isTransitioning = entry != nullptr;
    if (entry) {
        scene = entry->characterSelectionController;
        transition = entry->characterScreenTransitionOrrinSequence;
        screen->PreInit(*scene);
        scene->Init(*screen, *entry, game);
        screen->Init();
        screen->tutorialController->Init(*game.tutorialManager, *game.characterManager, *game.bqTracker, *scene,
                                         *screen);
    } else {
        scene->Refresh(); // a box or an offer may have brought parts
    }
    // The interface's camera stays where it is: beside the hub's it would see the heroes too.
    screen->skinsScrollController->Init({this, &CharacterSelectionState::PreviewNextSkin},
                                        game.uiManager->mainTouchController, game.uiManager->uiCamera, nullptr);
    screen->skinsScrollController->SetTouchesEnabled(true);
    screen->OnEnter();
}

void CharacterSelectionState::OnUpdate() {
    BaseGameState::OnUpdate();
    gameStateManager->characterManager->OnUpdate(Clock::FrameStep());
    if (!scene->switchingCharacterAnimationPlaying) ShowNextReward(*this);
}

void CharacterSelectionState::OnPreExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnPreExit(nextState, std::move(data));
    if (screen) screen->tutorialController->TryStopTutorial();
}

void CharacterSelectionState::OnExit(BaseGameState*, Value) {
    isTransitioning = false;
    CharacterSelectionUIController::onCharacterSelectionTransitionEnd.Remove(this,
                                                                             &CharacterSelectionState::OnTransitionEnd);
    if (!screen) return;
    screen->skinsScrollController->SetTouchesEnabled(false);
    screen->skinsScrollController->DeInit();
    screen->DeInit();
}

void CharacterSelectionState::OnUnload() {
    BaseGameState::OnUnload();
    if (scene) scene->DestroyCharacters(true);
}

void CharacterSelectionState::OnAction(GameAction gameAction, Value data) {
    // A screen that covered this one would stop a teleport or a purchase's show, whose end wakes the buttons.
    if (isTransitioning || scene->switchingCharacterAnimationPlaying) return;
    VqGameStateManager& game = *gameStateManager;
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        Leave();
        break;
    case GameAction::Character:
        SwitchCharacter(data.Get<int>());
        break;
    case GameAction::Skin:
        OnSkinButton(data.Get<int>());
        break;
    case GameAction::Equip:
        EquipCharacter(false);
        break;
    case GameAction::Buy:
        Buy();
        break;
    case GameAction::Locked:
        ChangeState(game.rescueInfoState,
                    game.characterManager->characterCustomizations->GetCharacterTypeBySkinId(scene->SelectedSkinId()));
        break;
    case GameAction::Shop:
        ChangeState(game.shopState,
                    data.IsNone() ? Value() : std::make_shared<ShopStateData>(ShopStateData{true, true}));
        break;
    case GameAction::BountyBoxes:
        ChangeState(game.bountyBoxesState, BountyBoxesStateData::Entrance(this));
        break;
    case GameAction::SpecialOffer:
        ChangeState(game.specialOfferState, std::move(data));
        break;
    case GameAction::TokenEventsDialog:
        OpenTokenEvent(false);
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

// Looking round

void CharacterSelectionState::SwitchCharacter(int position) {
    const std::string skinId = scene->PreviewCharacter(position, false);
    screen->DisableSkinMarker(position);
    screen->EnableUiForPortals(false);
    const CharacterType type =
        gameStateManager->characterManager->characterCustomizations->GetCharacterTypeBySkinId(skinId);
    screen->SelectCharacter(type);
    screen->tutorialController->OnCharacterButtonClicked(type);
}

void CharacterSelectionState::OnSkinButton(int button) {
    screen->tutorialController->OnSkinButtonClicked();
    if (screen->IsTwoSkinsMode())
        scene->PreviewSkinByButtonClicked(button, false);
    else if (button != 1)
        PreviewNextSkin(button == 0);
}

void CharacterSelectionState::PreviewNextSkin(bool right) {
    if (isTransitioning || screen->IsTwoSkinsMode()) return;
    scene->PreviewSkinByButtonClicked(right ? 0 : 2, false);
    screen->StartSkinSelectionSequence(right);
}

// Going home

bool CharacterSelectionState::IsEquippedSkinPreviewed() const {
    return scene->SelectedSkinId() == gameStateManager->characterManager->state.characterIdAtPosition[0];
}

void CharacterSelectionState::SelectEquippedSkin() {
    CharacterManager& characters = *gameStateManager->characterManager;
    const std::string skinId = characters.state.characterIdAtPosition[0];
    characters.LoadCharacter(skinId, false);
    characters.SetCharacterSelected(skinId);
}

void CharacterSelectionState::Leave() {
    screen->tutorialController->TryStopTutorial();
    screen->OnExit();
    screen->DisablePortalSkinMarkers();
    isTransitioning = true;
    const bool glides = IsEquippedSkinPreviewed();
    if (!glides) scene->DestroyCharacters(true);
    SelectEquippedSkin();
    scene->homeController->SetCharacterController(*gameStateManager->characterManager->selectedCharacter);
    if (glides) {
        transition->SetBoolParameter("IsNewCharacter", false);
        scene->PlayTransitionSequenceToHub();
        screen->HideCharScreenSeq(false, false, true);
    } else {
        transition->Play("ToHubInstant", true);
        screen->HideCharScreenSeq(true, false, false);
        NavigateToHomeScreen();
    }
}

void CharacterSelectionState::EquipCharacter(bool withoutSelectAnimation) {
    const bool isNew = !IsEquippedSkinPreviewed();
    if (isNew) scene->SaveCurrentCharacterState();
    SelectEquippedSkin();
    gameStateManager->bqTracker->AddEquipOutfit(scene->SelectedSkinId());
    if (withoutSelectAnimation) return;
    transition->SetBoolParameter("IsNewCharacter", isNew);
    transition->Play("SelectToHub", false);
    isTransitioning = true;
    screen->DisablePortalSkinMarkers();
    screen->HideCharScreenSeq(false, true, true);
}

void CharacterSelectionState::NavigateToHomeScreen() {
    ChangeState(gameStateManager->homeState, std::make_shared<HomeStateData>());
}

// Buying

void CharacterSelectionState::Buy() {
    const CharacterManager& characters = *gameStateManager->characterManager;
    const std::string skinId = scene->SelectedSkinId();
    std::string currencyId;
    const int price = characters.GetSkinPrice(skinId, characters.GetCharacterSkinUnlockProgress(skinId), currencyId);
    if (price >= 1 && !characters.CharacterHasAllParts(skinId)) TryToBuySkin(skinId, price, currencyId);
    gameStateManager->tutorialManager->SetTutorialDone(TutorialStage::CharacterTutorial);
}

void CharacterSelectionState::TryToBuySkin(const std::string& skinId, int price, const std::string& currencyId) {
    VqGameStateManager& game = *gameStateManager;
    VqCurrencyManager& currencies = *game.currencyManager;
    CharacterManager& characters = *game.characterManager;
    if (currencies.GetBalanceForCurrency(currencyId) < price) return HandleNotEnoughCurrency(currencyId);

    {
        const UserPrefs::OneSave oneSave; // the price and the skin reach the disk together
        currencies.TakeCurrency(currencyId, price, "", "", "", true, false);
        ReportPurchase(skinId, price);
        characters.UnlockFullSkin(skinId, currencyId);
        characters.SkinProgressionStateChangeWasSeen(characters.GetSkinProgressionStateBySkinId(skinId));
        EquipCharacter(true);
        UserPrefs::Save();
    }
    game.gameAudioEventManager->PlaySpendTokens();
    screen->ShowBalances();
    scene->ToggleEquipButton();
    scene->SetPendingCharacterToBeUnLocked(skinId);
    screen->RefreshProgressBars();
    CharacterInstance& hero = scene->MainCharacter();
    screen->PlayCharacterBuySeq(*hero.characterController);
    hero.mainCharacterAnimationController->SetAnimationAction(MainCharacterAnimationController::Action::UnlockSkin);
    TryCompleteTutorialStages();
}

void CharacterSelectionState::ReportPurchase(const std::string& skinId, int price) {
    VqGameStateManager& game = *gameStateManager;
    const int parts = game.characterManager->characterCustomizations->GetSkinDataBySkinId(skinId)->SkinPartCount();
    const auto eventId = game.liveOpsManager->GetSeasonalTokenEventManager().ConfigurationId();
    Json details = Json::Object();
    details.Set("totalParts", parts);
    details.Set("boughtParts", parts - game.characterManager->GetPartUnlockedCount(skinId));
    details.Set("eventId", eventId ? Json(*eventId) : Json(nullptr));
    game.currencyManager->CreateVqCurrencyBuilderCustom("special-character", skinId, VqCurrencyManager::TokenCurrencyId,
                                                        -price, game.currencyManager->TokensBalance(),
                                                        details.ToText());
}

void CharacterSelectionState::HandleNotEnoughCurrency(const std::string& currencyId) {
    if (currencyId == VqCurrencyManager::TokenCurrencyId)
        ChangeState(gameStateManager->shopState, std::make_shared<ShopStateData>(ShopStateData{true, true}));
    else if (currencyId == VqCurrencyManager::SeasonalTokensCurrencyId)
        OpenTokenEvent(true);
    else
        throw ArgumentError(Format("Unhandled NotEnoughCurrency for skin purchase with currency:{0}", currencyId));
}

void CharacterSelectionState::OpenTokenEvent(bool autoTriggered) {
    const StateDataPair next =
        gameStateManager->liveOpsManager->GetTokenEventsActionDestinationStateFromSourceState(*this, autoTriggered);
    if (next.gameState) ChangeState(next.gameState, next.gameStateData);
}

void CharacterSelectionState::TryCompleteTutorialStages() {
    TutorialManager& tutorials = *gameStateManager->tutorialManager;
    if (tutorials.IsCharacterTutorialDone()) return;
    for (TutorialState step : {TutorialState::Precomplete, TutorialState::Finished})
        gameStateManager->bqTracker->AddBQEventTutorialStep(TutorialStage::CharacterTutorial, step, 2,
                                                            "character-skin-show");
    tutorials.SetTutorialDone(TutorialStage::HUBToCharacterSelection);
    tutorials.SetTutorialDone(TutorialStage::CharacterTutorial);
}

}
