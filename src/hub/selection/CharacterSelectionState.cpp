/*
 * Runs the choice of hero and skin, from the way in from home to the way back. OnEnter links the
 * scene, which holds the previewed heroes, with the screen, which holds the buttons, and the
 * screen's clicks come back through OnAction. A preview alters nothing that is saved;
 * EquipCharacter writes it, and Leave goes back to the saved hero. Two flags hold actions back:
 * isTransitioning on the way in or out, and the scene's switchingCharacterAnimationPlaying during
 * a teleport or a purchase.
 */
#include "hub/selection/CharacterSelectionState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardItem.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/ShopState.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeState.h"
#include "hub/selection/CharacterSelectionController.h"
#include "hub/selection/CharacterSelectionUIController.h"
#include "hub/selection/CharacterTutorialController.h"
#include "run/movement/input/ScrollController.h"
#include "screens/buttons/UIManager.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"
#include "user/progress/TutorialStage.h"

namespace Brenvik::Velmora {

class RescueInfoState;
class SpecialOfferState;

using namespace Engine;

void CharacterSelectionState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    now->screen = &dynamic_cast<CharacterSelectionUIController&>(*uiController);
}

void CharacterSelectionState::OnEnter(BaseGameState*, Value data) {
    VqGameStateManager& game = *gameStateManager;
    game.uiManager->EnableUICamera();
    // Added before the screen's OnEnter below, which starts the show whose end fires this event.
    // OnExit takes it off again, so that the next entry can add it anew.
    CharacterSelectionUIController::onCharacterSelectionTransitionEnd.Add(this,
                                                                          &CharacterSelectionState::OnTransitionEnd);
    const auto entry = data.Record<CharacterSelectionData>();
    // Without a record the player comes back from a state that lay on top. The screen then plays
    // no show, so no event would follow to clear the flag, and it has to be false from the start.
    now->isTransitioning = entry != nullptr;
    if (entry) {
        now->scene = entry->characterSelectionController;
        now->transition = entry->characterScreenTransitionOrrinSequence;
        // The order matters: PreInit gives the screen its scene, the scene's Init gets the screen,
        // and only then can the screen's Init ask the scene for the selected skin.
        now->screen->PreInit(*now->scene);
        now->scene->Init(*now->screen, *entry, game);
        now->screen->Init();
        now->screen->tutorialController->Init(*game.tutorialManager, *game.characterManager, *game.bqTracker,
                                              *now->scene, *now->screen);
    } else {
        now->scene->Refresh(); // a box or an offer may have brought parts
    }
    // The interface's camera stays where it is: beside the hub's it would see the heroes too.
    now->screen->skinsScrollController->Init({this, &CharacterSelectionState::PreviewNextSkin},
                                             game.uiManager->mainTouchController, game.uiManager->uiCamera, nullptr);
    now->screen->skinsScrollController->SetTouchesEnabled(true);
    now->screen->OnEnter();
}

void CharacterSelectionState::OnUpdate() {
    BaseGameState::OnUpdate();
    gameStateManager->characterManager->OnUpdate(Clock::FrameStep());
    if (now->scene->switchingCharacterAnimationPlaying || ShowNextReward(*this)) return;
    now->secondsToPriceCheck -= Clock::FrameStep();
    if (now->secondsToPriceCheck > 0) return;
    now->secondsToPriceCheck = 1;
    if (now->scene->PriceNow() != now->scene->PriceShown()) now->scene->ToggleEquipButton();
}

void CharacterSelectionState::OnPreExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnPreExit(nextState, std::move(data));
    if (now->screen) now->screen->tutorialController->TryStopTutorial();
}

// Takes back what OnEnter set up, so that a later OnEnter can do it again. Nothing here touches
// the screen's uiShown, which is why a return plays no second show.
void CharacterSelectionState::OnExit(BaseGameState*, Value) {
    CharacterSelectionUIController::onCharacterSelectionTransitionEnd.Remove(this,
                                                                             &CharacterSelectionState::OnTransitionEnd);
    if (!now->screen) return;
    now->screen->skinsScrollController->SetTouchesEnabled(false);
    now->screen->skinsScrollController->DeInit();
    now->screen->DeInit();
}

void CharacterSelectionState::OnUnload() {
    BaseGameState::OnUnload();
    if (now->scene) now->scene->DestroyCharacters(true);
}

void CharacterSelectionState::OnAction(GameAction gameAction, Value data) {
    // A screen that covered this one would stop a teleport or a purchase's show, whose end wakes the buttons.
    if (now->isTransitioning || now->scene->switchingCharacterAnimationPlaying) return;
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
        game.Open<RescueInfoState>(
            game.characterManager->characterCustomizations->GetCharacterTypeBySkinId(now->scene->SelectedSkinId()));
        break;
    case GameAction::Shop:
        game.Open<ShopState>(data.IsNone() ? Value()
                                           : std::make_shared<ShopStateData>(ShopStateData{.scrollToTokens = true}));
        break;
    case GameAction::BountyBoxes:
        game.Open<BountyBoxesState>(BountyBoxesStateData::Entrance(this));
        break;
    case GameAction::SpecialOffer:
        game.Open<SpecialOfferState>(std::move(data));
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
    const std::string skinId = now->scene->PreviewCharacter(position, false);
    now->screen->DisableSkinMarker(position);
    // The buttons stay off until EnableUiForPortals(true), which also refreshes the portals and so
    // brings back the mark and the lock hidden a line earlier, where they still apply.
    now->screen->EnableUiForPortals(false);
    const CharacterType type =
        gameStateManager->characterManager->characterCustomizations->GetCharacterTypeBySkinId(skinId);
    now->screen->SelectCharacter(type);
    now->screen->tutorialController->OnCharacterButtonClicked(type);
}

void CharacterSelectionState::OnSkinButton(int button) {
    now->screen->tutorialController->OnSkinButtonClicked();
    // With two skins the button's number is the skin's index. With more, number 1 is the skin
    // already on show and does nothing, while 0 means right and 2 means left.
    if (now->screen->IsTwoSkinsMode())
        now->scene->PreviewSkinByButtonClicked(button, false);
    else if (button != 1)
        PreviewNextSkin(button == 0);
}

void CharacterSelectionState::PreviewNextSkin(bool right) {
    // Swipes arrive here straight from the scroll controller and not through OnAction, so the flag
    // is tested again. Switching a hero or buying needs no test, because EnableUiForPortals(false)
    // makes the controller ignore swipes.
    if (now->isTransitioning || now->screen->IsTwoSkinsMode()) return;
    // The scene goes first, since PrepareSkinButtonForSequence reads the selected skin from it to
    // fill the stamp that comes in.
    now->scene->PreviewSkinByButtonClicked(right ? 0 : 2, false);
    now->screen->StartSkinSelectionSequence(right);
}

// Going home

bool CharacterSelectionState::IsEquippedSkinPreviewed() const {
    return now->scene->SelectedSkinId() == gameStateManager->characterManager->state.characterIdAtPosition[0];
}

void CharacterSelectionState::SelectEquippedSkin() {
    CharacterManager& characters = *gameStateManager->characterManager;
    const std::string skinId = characters.state.characterIdAtPosition[0];
    const CharacterInstance* present = characters.GetCharacterInstance(skinId);
    // Who stands there already goes on with what he does.
    if (!present || !characters.IsCharacterActive(*present)) characters.LoadCharacter(skinId, false);
    characters.SetCharacterSelected(skinId);
}

void CharacterSelectionState::Leave() {
    now->screen->tutorialController->TryStopTutorial();
    now->screen->OnExit();
    now->screen->DisablePortalSkinMarkers();
    now->isTransitioning = true;
    // If the worn skin is on show, the same figure can glide home. Otherwise the stage is cleared,
    // the saved hero is loaded and the picture jumps there at once.
    const bool glides = IsEquippedSkinPreviewed();
    if (!glides) now->scene->DestroyCharacters(true);
    SelectEquippedSkin();
    now->scene->homeController->SetCharacterController(*gameStateManager->characterManager->selectedCharacter);
    if (glides) {
        now->transition->SetBoolParameter("IsNewCharacter", false);
        now->scene->PlayTransitionSequenceToHub();
        // The last argument lets the sequence open home itself, through ChangeStateToHomeScreen.
        // In the instant branch it is false and NavigateToHomeScreen is called here, so home is
        // opened once on either way.
        now->screen->HideCharScreenSeq(false, false, true);
    } else {
        now->transition->Play("ToHubInstant", true);
        now->screen->HideCharScreenSeq(true, false, false);
        NavigateToHomeScreen();
    }
}

void CharacterSelectionState::EquipCharacter(bool withoutSelectAnimation) {
    // Noted before the save: afterwards the preview equals the line-up, and neither the report nor
    // the animation would learn that the skin is new.
    const bool isNew = !IsEquippedSkinPreviewed();
    if (isNew) now->scene->SaveCurrentCharacterState();
    SelectEquippedSkin();
    if (isNew) gameStateManager->bqTracker->AddEquipOutfit(now->scene->SelectedSkinId());
    // A purchase stops here: the skin is worn, but the player stays on this screen to see it
    // unlocked.
    if (withoutSelectAnimation) return;
    now->transition->SetBoolParameter("IsNewCharacter", isNew);
    now->transition->Play("SelectToHub", false);
    now->isTransitioning = true;
    now->screen->DisablePortalSkinMarkers();
    now->screen->HideCharScreenSeq(false, true, true);
}

void CharacterSelectionState::NavigateToHomeScreen() {
    gameStateManager->Open<HomeState>(std::make_shared<HomeStateData>());
}

// Buying

void CharacterSelectionState::Buy() {
    const SkinPrice price = now->scene->PriceNow();
    // OnUpdate compares the prices just once a second, so a tap may come before the button has
    // caught up. Such a tap only refreshes the button and takes nothing.
    if (price != now->scene->PriceShown()) return now->scene->ToggleEquipButton(); // nobody has agreed to this one
    if (price.amount > 0) TryToBuySkin(price);
    // Has to follow the purchase: TryCompleteTutorialStages sends its steps only while the
    // tutorial isn't done yet.
    gameStateManager->tutorialManager->SetTutorialDone(TutorialStage::CharacterTutorial);
}

void CharacterSelectionState::TryToBuySkin(const SkinPrice& price) {
    VqGameStateManager& game = *gameStateManager;
    VqCurrencyManager& currencies = *game.currencyManager;
    CharacterManager& characters = *game.characterManager;
    const bool inLeaves = price.currencyId == VqCurrencyManager::SeasonalTokensCurrencyId;
    // A shortage of the seasonal currency leads to its event, any other to
    // HandleNotEnoughCurrency. With a balance of 40 and a price of 50 the method returns here,
    // before anything is taken.
    if (inLeaves && currencies.SeasonalTokensBalance() < price.amount) return OpenTokenEvent(true);
    if (HandleNotEnoughCurrency(game, {price.currencyId, price.amount, "special-character"})) return;

    {
        const UserPrefs::OneSave oneSave; // the price and the skin reach the disk together
        currencies.Take({.currency = price.currencyId, .amount = price.amount});
        // Comes before the unlocking because the report counts the parts still missing. Of 5 parts
        // with 2 owned it gives 3; after UnlockFullSkin it would give 0.
        ReportPurchase(price.skinId, price.amount);
        characters.UnlockFullSkin(price.skinId, price.currencyId);
        // Marked as seen, so that the player's own purchase doesn't light a marker for something
        // new.
        characters.SkinProgressionStateChangeWasSeen(characters.GetSkinProgressionStateBySkinId(price.skinId));
        EquipCharacter(true);
        UserPrefs::Save();
    }
    game.gameAudioEventManager->PlaySpendTokens();
    now->scene->ToggleEquipButton();
    now->scene->SetPendingCharacterToBeUnLocked(price.skinId);
    now->screen->RefreshProgressBars();
    CharacterInstance& hero = now->scene->MainCharacter();
    now->screen->PlayCharacterBuySeq(*hero.characterController);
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
    // There may be no event to name; the key is then written as null, so the record keeps the same
    // keys.
    details.Set("eventId", eventId ? Json(*eventId) : Json(nullptr));
    game.currencyManager->CreateVqCurrencyBuilderCustom("special-character", skinId, VqCurrencyManager::TokenCurrencyId,
                                                        -price, game.currencyManager->TokensBalance(),
                                                        details.ToText());
}

void CharacterSelectionState::OpenTokenEvent(bool autoTriggered) {
    const StateDataPair next =
        gameStateManager->liveOpsManager->GetTokenEventsActionDestinationStateFromSourceState(*this, autoTriggered);
    if (next.gameState) ChangeState(next.gameState, next.gameStateData);
}

void CharacterSelectionState::TryCompleteTutorialStages() {
    TutorialManager& tutorials = *gameStateManager->tutorialManager;
    // Later purchases end here, so the steps are reported once.
    if (tutorials.IsCharacterTutorialDone()) return;
    for (TutorialState step : {TutorialState::Precomplete, TutorialState::Finished})
        gameStateManager->bqTracker->AddBQEventTutorialStep(TutorialStage::CharacterTutorial, step, 2,
                                                            "character-skin-show");
    tutorials.SetTutorialDone(TutorialStage::HUBToCharacterSelection);
    tutorials.SetTutorialDone(TutorialStage::CharacterTutorial);
}

}
