/*
 * Drives the interface of the hero choice: portal and skin buttons, marks for what is new, the
 * buttons to select or buy, and the sequences that show and hide it. SelectSkin copies the scene's
 * selected skin into currentSkinId, and the indices, progress bars and marks are worked out from
 * that. With fewer than three skins each button has its own skin; with more the skins form a ring
 * with the current one in the middle. Clicks go to the state, and sequences call back into methods
 * named in Register.
 */
#include "hub/selection/CharacterSelectionUIController.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/localisation/L10n.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "hub/home/HeroActors.h"
#include "hub/home/HomeController.h"
#include "hub/home/Markers.h"
#include "hub/offers/CharacterSpecialOfferButtonController.h"
#include "hub/selection/CharacterSelectionController.h"
#include "hub/selection/CharacterSelectionState.h"
#include "hub/selection/CharacterTutorialController.h"
#include "hub/selection/DividersUiController.h"
#include "kinds/BuilderEvents.h"
#include "run/movement/input/ScrollController.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/fitting/ScreenOffsetAdjuster.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// "mirena", as the keys of texts have it.
static std::string HeroKey(CharacterType type) {
    std::string name(NameOf(type));
    name[0] = static_cast<char>(std::tolower(name[0]));
    return name;
}

static Piece& PieceOf(const Ref<GameActionButton>& button) { return *button->GetComponent<Piece>(); }

CharacterManager& CharacterSelectionUIController::Characters() const { return *gameStateManager->characterManager; }

// Stores the scene that nearly everything else here reads, so it has to run before Init and
// OnEnter.
void CharacterSelectionUIController::PreInit(CharacterSelectionController& sceneController) {
    VqGameStateManager& game = *gameStateManager;
    scene = &sceneController;
    closeButton->RegisterClick(game, GameAction::Close);
    // The true is what makes OnAction open the shop scrolled to the tokens.
    tokenButton->RegisterClick(game, GameAction::Shop, true);
    seasonalTokenButton->RegisterClick(game, GameAction::TokenEventsDialog, true);
    // Position 0 in the line-up is the worn hero, who has no portal, so the portals' numbers start
    // at 1.
    for (int i = 0; i < characterButtons.Count(); ++i)
        characterButtons[i]->RegisterClick(game, GameAction::Character, i + 1);
    for (int i = 0; i < skinButtons.Count(); ++i) skinButtons[i]->RegisterClick(game, GameAction::Skin, i);
    // The arrows send the numbers of the outer skin buttons and so take the same path as a tap on
    // those.
    previousSkinButton->RegisterClick(game, GameAction::Skin, 0);
    nextSkinButton->RegisterClick(game, GameAction::Skin, 2);
    selectGameActionButton->RegisterClick(game, GameAction::Equip);
    buyGameActionButton->RegisterClick(game, GameAction::Buy);
    characterBoxOpenGameActionButton->RegisterClick(game, GameAction::BountyBoxes);
    bountyBoxGameActionButton->RegisterClick(game, GameAction::BountyBoxes);
    lockGameActionButton->RegisterClick(game, GameAction::Locked);
    characterButtonSelected->RegisterClick(game, GameAction::Locked);
    specialOfferButton->Init(game);
}

void CharacterSelectionUIController::Init() {
    // Goes first because it forgets selectedSkinButton. With two skins, SelectSkin then sees a
    // change and plays the choosing sequence even if the same button is chosen again.
    RefreshSkinUI();
    SelectSkin();
    RefreshPortals();
    // The portals' buttons and locks stay as RefreshPortals set them, but the marks wait for the
    // next EnableUiForPortals(true).
    DisablePortalSkinMarkers();
}

void CharacterSelectionUIController::OnEnter() {
    VqGameStateManager& game = *gameStateManager;
    currencyUiController->Init(*game.currencyManager, *game.uiManager);
    currencyUiController->TrySetSeasonalTokenIcon(game.uiManager->GetSeasonalTokenSprite());
    scene->ToggleEquipButton();
    // Coming back from a state on top finds uiShown still true, so the balance and the buttons are
    // refreshed without playing the show again. HideCharScreenSeq sets it back to false.
    if (std::exchange(uiShown, true)) return;
    characterSelectionUIShowHide->Play("Show", false);
}

void CharacterSelectionUIController::OnExit() { specialOfferHolder->SetActive(false); }
void CharacterSelectionUIController::DeInit() { currencyUiController->DeInit(); }

void CharacterSelectionUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    specialOfferButton->OnUpdate();
}

void CharacterSelectionUIController::OnLateUpdate() {
    OffsetedUIController::OnLateUpdate();
    if (scene) {
        // Goes first, because it lowers the portals of the stage, and the marks are then placed by
        // where those stand in this frame.
        KeepPortalsBelowHead();
        PlacePortalMarks();
    }
    specialOfferButton->OnLateUpdate();
}

// Showing and hiding

void CharacterSelectionUIController::HideCharScreenSeq(bool instant, bool fromSelect, bool changeStateToHome) {
    // The numbers count the names in Register after "Show" and "Hide": 0 is ChangeStateToHome, 1
    // is FromSelect and 2 is OpenTryItDialog. They are set before Play so that the sequence starts
    // with them.
    characterSelectionUIShowHide->SetBoolParameter(0, changeStateToHome);
    characterSelectionUIShowHide->SetBoolParameter(1, fromSelect);
    characterSelectionUIShowHide->Play("Hide", instant);
    uiShown = false;
}

void CharacterSelectionUIController::OpenTryItDialog() { characterSelectionUIShowHide->SetBoolParameter(2, true); }

void CharacterSelectionUIController::OnShowTransitionEnd() {
    specialOfferHolder->SetActive(true);
    // The state clears isTransitioning on this event. Without it every action would go on being
    // dropped, the back key included.
    onCharacterSelectionTransitionEnd();
}

// The glide home ends here: the sequence calls this if it was hidden with changeStateToHome set.
void CharacterSelectionUIController::ChangeStateToHomeScreen() {
    gameStateManager->Of<CharacterSelectionState>().NavigateToHomeScreen();
}

void CharacterSelectionUIController::ShowBuilder() { BuilderEvents::onMakeBuilderVisible(); }

void CharacterSelectionUIController::TryStartCharacterTutorial() {
    tutorialController->TryStartTutorial(scene->GetSelectedCharacterSkinGroup()->characterType);
}

void CharacterSelectionUIController::EnableUiForPortals(bool enable) {
    for (const auto& button : characterButtons) button->SetEnabled(enable);
    for (const auto& button : skinButtons) button->SetEnabled(enable);
    // Buttons missing from this list stay enabled; their clicks are held back by the tests in the
    // state's OnAction.
    for (const auto& button :
         {previousSkinButton, nextSkinButton, selectGameActionButton, buyGameActionButton,
          characterBoxOpenGameActionButton, lockGameActionButton, characterButtonSelected, closeButton})
        button->SetEnabled(enable);
    skinsScrollController->DoIgnoreSwipe(!enable);
    if (enable) RefreshPortals();
}

void CharacterSelectionUIController::SelectCharacter(CharacterType type) { specialOfferButton->SetCharacterId(type); }

// The skins

const CharacterManager::SkinList& CharacterSelectionUIController::Skins() const {
    return Characters().GetUnlockableSkinsForCharacter(scene->GetSelectedCharacterSkinGroup()->characterType, true);
}

bool CharacterSelectionUIController::IsTwoSkinsMode() const { return Skins().Count() < 3; }

int CharacterSelectionUIController::SkinIndexOfButton(int button) const {
    if (IsTwoSkinsMode()) return button;
    const int count = Skins().Count();
    // The middle button, number 1, is the current skin, and adding count keeps the sum from going
    // negative. With 5 skins and the current index 0, button 0 gives (0 + 0 - 1 + 5) % 5 = 4 and
    // button 2 gives 1.
    return (CharacterManager::FindSkinIndexInListById(Skins(), currentSkinId) + button - 1 + count) % count;
}

std::string CharacterSelectionUIController::GetSkinIdByButtonClicked(int button) const {
    const int index = SkinIndexOfButton(button);
    return Skins()[index]->id;
}

int CharacterSelectionUIController::GetButtonBySkinIndex(int skinIndex) const {
    if (IsTwoSkinsMode()) return skinIndex;
    // The way back from an index to a button. With 5 skins and the current one at 0, index 1 gives
    // 2 and index 4 gives 0. The rest give -1, the current skin among them.
    if (skinIndex == SkinIndexOfButton(2)) return 2;
    return skinIndex == SkinIndexOfButton(0) ? 0 : -1;
}

void CharacterSelectionUIController::RefreshSkinUI() {
    const bool goesRound = !IsTwoSkinsMode();
    // Stopped first, so that no sequence left from the last hero goes on moving buttons that are
    // laid out anew below.
    skinSelectSeq->Stop();
    skinDeselectSeq->Stop();
    skinSelectThreeSkinsMode->Play("Left To Right", true); // it may have been stopped on the way
    for (int i = 0; i < skinButtons.Count(); ++i) {
        skinButtons[i]->GetObject().SetActive(i < Skins().Count());
        skinButtons[i]->GetTransform().SetLocalScale(Vector3(goesRound && i == 1 ? 1.1f : 1));
    }
    previousSkinButton->GetObject().SetActive(goesRound);
    nextSkinButton->GetObject().SetActive(goesRound);
    selectedSkinButton = nullptr;

    const CharacterType type = scene->GetSelectedCharacterSkinGroup()->characterType;
    heroName->SetText(L10n::GetText("character.name_" + HeroKey(type)));
    SelectCharacter(type);
}

void CharacterSelectionUIController::SelectSkin() {
    // Comes before the rest, since the indices, bars and marks below are reckoned from this id.
    currentSkinId = scene->SelectedSkinId();
    // In the ring the chosen skin is the middle button whatever its index. With two skins it is
    // button 0 for the first and 1 for the second.
    GameActionButton* chosen = skinButtons[IsTwoSkinsMode() && currentSkinId == Skins()[0]->id ? 0 : 1];
    for (const auto& button : skinButtons) PieceOf(button).SetTone(button.Get() == chosen ? Tone::Ink : Tone::Track);
    // The ring doesn't need these sequences, as its stamps slide instead. With two skins the test
    // keeps a second call for the same skin from playing them again.
    if (IsTwoSkinsMode() && chosen != selectedSkinButton.Get()) {
        if (selectedSkinButton) {
            skinDeselectSeq->SetActorParameter("Skin", &selectedSkinButton->GetObject());
            skinDeselectSeq->Play("Run", false);
        }
        selectedSkinButton = chosen;
        skinSelectSeq->SetActorParameter("Skin", &chosen->GetObject());
        skinSelectSeq->Play("Run", false);
    }
    RefreshProgressBars();
    RefreshMarkers();
}

void CharacterSelectionUIController::RefreshProgressBars() {
    for (int button = 0; button < std::min(Skins().Count(), skinButtons.Count()); ++button) {
        const int index = SkinIndexOfButton(button);
        ShowSkinOnButton(button, *Skins()[index]);
    }
    ShowSkinNote();
}

void CharacterSelectionUIController::ShowSkinOnButton(int button, const SkinData& skin) {
    skinButtons[button]->GetObject().SetName(skin.id);
    PieceOf(skinButtons[button]).SetIcon(skin.spriteForSkin);
    progressBars[button]->ShowParts(Characters().GetPartUnlockedCount(skin.id), skin.SkinPartCount());
}

void CharacterSelectionUIController::ShowSkinNote() {
    const int parts = Characters().NumberOfAllSkinParts(currentSkinId);
    const int owned = Characters().GetPartUnlockedCount(currentSkinId);
    const std::string outfit =
        L10n::GetText(Format("character.outfit_{0}", Characters().GetSkinIndexById(currentSkinId)));
    // The count shows only while parts are missing: with 3 of 5 owned the text takes both numbers,
    // with 5 of 5 the outfit's name stands alone.
    skinNote->SetText(owned < parts ? L10n::GetText("character.outfit_parts", outfit, owned, parts) : outfit);
}

void CharacterSelectionUIController::StartSkinSelectionSequence(bool right) {
    // The marks belong to the skins and not to the places, so they go while the stamps slide;
    // SelectSkin brings them back through RefreshMarkers.
    for (const auto& marker : skinMarkers) marker->SetActive(false);
    skinSelectThreeSkinsMode->Play(right ? "Left To Right" : "Right To Left", false);
}

/// The stamp that leaves on one side comes in on the other, with the skin that is next there.
void CharacterSelectionUIController::PrepareSkinButtonForSequence(bool leftToRight) {
    // Taken from the scene already here, so that the ring is counted around the new skin. If the
    // choice goes from index 2 to 1 among 5 skins, left to right, button 0 comes to mean index 0.
    // The stamp leaving on the right, button 2, therefore gets skin 0 and comes in on the left.
    currentSkinId = scene->SelectedSkinId();
    const int index = SkinIndexOfButton(leftToRight ? 0 : 2);
    ShowSkinOnButton(leftToRight ? 2 : 0, *Skins()[index]);
}

// Marks for what is new

void CharacterSelectionUIController::RefreshMarkers() {
    previousButtonMarker->SetActive(false);
    nextButtonMarker->SetActive(false);
    if (!gameStateManager->tutorialManager->IsCharacterTutorialDone()) return;
    const CharacterManager::SkinList skins = Skins();
    const bool goesRound = !IsTwoSkinsMode();
    const auto isMarked = [&](int index) {
        const std::string& id = skins[index]->id;
        // In the ring a new skin counts as well as a change in progress; with two skins only the
        // change does.
        return Characters().DoesSkinProgressionStateHaveChange(id) || (goesRound && Characters().IsSkinNew(id));
    };
    for (int button = 0; button < std::min(skins.Count(), skinMarkers.Count()); ++button)
        skinMarkers[button]->SetActive(isMarked(SkinIndexOfButton(button)));
    if (!goesRound) return;

    const int previous = SkinIndexOfButton(0);
    const int next = SkinIndexOfButton(2);
    // The three visible skins have marks of their own, so only the hidden ones are passed on to an
    // arrow.
    for (int index = 0; index < skins.Count(); ++index) {
        if (index == previous || index == SkinIndexOfButton(1) || index == next || !isMarked(index)) continue;
        const int back = std::abs(previous - index);
        const bool liesBehind = back < std::abs(next - index) || back > (skins.Count() + 1) / 2;
        (liesBehind ? previousButtonMarker : nextButtonMarker)->SetActive(true);
    }
}

void CharacterSelectionUIController::RefreshPortals() {
    CharacterManager& characters = Characters();
    const List<std::string>& lineUp = scene->currentPreviewedState.characterIdAtPosition;
    const bool marksShow = gameStateManager->tutorialManager->IsCharacterTutorialDone();
    scene->SetPortalMarksAnchorsPositions();
    for (int i = 0; i < characterButtons.Count(); ++i) {
        // Portal i belongs to place i + 1, and the test keeps a short line-up from being read past
        // its end.
        const std::string skinId = i + 1 < lineUp.Count() ? lineUp[i + 1] : "";
        const bool isTaken = characters.GetCharacterSkinGroup(skinId) != nullptr;
        characterButtons[i]->GetObject().SetActive(isTaken);
        portalLocks[i]->SetActive(isTaken && characters.IsCharacterLocked(skinId));
        portalSkinMarkers[i]->SetActive(
            isTaken && marksShow &&
            (characters.IsAnySkinOfThisCharacterNew(skinId) || characters.DoesAnySkinOfCharacterHaveChange(skinId)));
    }
}

/// In every frame, since banners and folded phones move the portals on the display.
void CharacterSelectionUIController::PlacePortalMarks() {
    const CharacterCustomizations& roster = *Characters().characterCustomizations;
    for (int i = 0; i < portalSkinMarkersAnchors.Count(); ++i) {
        // The position goes to the anchor and the bobbing to the marker, so placing the one in
        // every frame doesn't wipe out the other.
        portalSkinMarkersAnchors[i]->SetLocalPosition(Markers::OnScreen(scene->portalMarksAnchors[i]->Position(),
                                                                        *scene->homeController->homeCamera,
                                                                        *gameStateManager->uiManager));
        Markers::Bob(*portalSkinMarkers[i], roster.skinMarkerOscillationSpeed, roster.skinMarkerOscillationAmplitude);
    }
}

/// An advert's banner pushes the row with the chips down. On displays that aren't tall, the portals give way.
void CharacterSelectionUIController::KeepPortalsBelowHead() {
    constexpr float HeadHeight = 86;
    const Rectangle& highest = *characterButtons[0]->GetComponent<Rectangle>();
    // The upper edge of the first portal button, as if the group weren't moved. Leaving out the
    // group's own offset keeps the last frame's shift from feeding into this one.
    const float top = portalButtons->Size().y + highest.AnchoredPosition().y + highest.Size().y / 2;
    const float head = GetComponent<Rectangle>()->Size().y + screenOffsetAdjuster->contentsRect[0]->OffsetMax().y;
    // The shift goes down or is nothing. With a head of 900 and a top of 850 it is 900 - 86 - 850
    // = -36; with a top of 700 the sum is 114, and the portals stay at 0.
    const Vector2 place(0, std::min(head - HeadHeight - top, 0.0f));
    if (place != portalButtons->AnchoredPosition()) portalButtons->SetAnchoredPosition(place);
    scene->LowerPortals(-place.y); // the stage outlives the screen, and may still have the last visit's place
}

void CharacterSelectionUIController::DisablePortalSkinMarkers() {
    for (const auto& marker : portalSkinMarkers) marker->SetActive(false);
}

void CharacterSelectionUIController::DisableSkinMarker(int position) {
    // Position 0 has no portal, and the others lie one lower in these lists.
    if (position < 1) return;
    portalSkinMarkers[position - 1]->SetActive(false);
    portalLocks[position - 1]->SetActive(false);
}

// What can be done

void CharacterSelectionUIController::ShowOnly(std::initializer_list<const GameActionButton*> buttons) {
    // Each of the six is switched one way or the other, so the callers needn't know what was shown
    // before.
    for (const auto& button : {selectGameActionButton, buyGameActionButton, lockGameActionButton,
                               characterButtonSelected, characterBoxOpenGameActionButton, bountyBoxGameActionButton})
        button->GetObject().SetActive(std::ranges::count(buttons, button.Get()) > 0);
}

void CharacterSelectionUIController::ShowCurrency(bool seasonal) {
    currencyUiController->TryEnableSeasonalTokensPanel(seasonal);
    currencyUiController->TryEnableTokensPanel(!seasonal);
}

void CharacterSelectionUIController::ToggleEquipButton(EquipButtonState state, CharacterType type) {
    ShowCurrency(false);
    if (state == EquipButtonState::Select) return ShowOnly({selectGameActionButton});
    ShowOnly({lockGameActionButton, characterButtonSelected});
    if (type != CharacterType::Kasimo)
        PieceOf(lockGameActionButton).SetText(L10n::GetText("character.rescue_" + HeroKey(type)));
}

void CharacterSelectionUIController::ToggleBuyButton(int price, const std::string& currencyId) {
    ShowOnly({buyGameActionButton});
    ShowCurrency(currencyId == VqCurrencyManager::SeasonalTokensCurrencyId);
    Piece& button = PieceOf(buyGameActionButton);
    button.SetPrice(*gameStateManager->currencyManager, currencyId, price);
    button.SetIcon(gameStateManager->uiManager->GetSpriteForRewardType(RewardsManager::CurrencyIdToType(currencyId)));
}

void CharacterSelectionUIController::ToggleBoxOpenButton(bool hasBoxes) {
    ShowOnly({characterBoxOpenGameActionButton, bountyBoxGameActionButton});
    // Both buttons send the same action; only the words differ, for a box that can be opened or
    // one still to be bought.
    PieceOf(bountyBoxGameActionButton)
        .SetText(L10n::GetText(hasBoxes ? "character.locked_open_btn" : "not_enough.buy_chest"));
}

void CharacterSelectionUIController::PlayCharacterBuySeq(VqCharacterController& model) {
    Pentaro::Orrin::ActorList actors;
    AddCharacterRenderers(model, actors);
    characterBuySeq->SetActorListParameter(0, actors);
    characterBuySeq->Play(true, false);
    scene->switchingCharacterAnimationPlaying = true; // the back key waits too
    EnableUiForPortals(false);                        // "Select" stands where the price was, which may be tapped twice
}

void CharacterSelectionUIController::UnlockCharacterAfterSkinPurchase() {
    // Undoes what PlayCharacterBuySeq set. If the sequence didn't get here, OnAction would go on
    // refusing every action, which is why the call is marked MustBeCalled in Register.
    scene->switchingCharacterAnimationPlaying = false;
    EnableUiForPortals(true);
    RefreshMarkers();
    scene->UnlockCharacterAfterSkinPurchase();
}

void CharacterSelectionUIController::Register() {
    using This = CharacterSelectionUIController;
    // The names in each Uses list have to agree with the strings passed to Play and to the Set
    // calls above, and the order of the parameters with their numbers. A parameter put in between
    // would shift the numbers that HideCharScreenSeq and OpenTryItDialog use.
    Class<This, OffsetedUIController>("CharacterSelectionUIController")
        .Field("CharacterButtons", &This::characterButtons)
        .Field("SkinButtons", &This::skinButtons)
        .Field("PortalButtons", &This::portalButtons)
        .Field("CharacterButtonSelected", &This::characterButtonSelected)
        .Field("CloseButton", &This::closeButton)
        .Field("TokenButton", &This::tokenButton)
        .Field("SeasonalTokenButton", &This::seasonalTokenButton)
        .Field("PreviousSkinButton", &This::previousSkinButton)
        .Field("NextSkinButton", &This::nextSkinButton)
        .Field("SelectGameActionButton", &This::selectGameActionButton)
        .Field("BuyGameActionButton", &This::buyGameActionButton)
        .Field("LockGameActionButton", &This::lockGameActionButton)
        .Field("CharacterBoxOpenGameActionButton", &This::characterBoxOpenGameActionButton)
        .Field("BountyBoxGameActionButton", &This::bountyBoxGameActionButton)
        .Field("SpecialOfferButton", &This::specialOfferButton)
        .Field("SpecialOfferHolder", &This::specialOfferHolder)
        .Field("SkinMarkers", &This::skinMarkers)
        .Field("PortalSkinMarkers", &This::portalSkinMarkers)
        .Field("PortalLocks", &This::portalLocks)
        .Field("PreviousButtonMarker", &This::previousButtonMarker)
        .Field("NextButtonMarker", &This::nextButtonMarker)
        .Field("PortalSkinMarkersAnchors", &This::portalSkinMarkersAnchors)
        .Field("ProgressBars", &This::progressBars)
        .Field("HeroName", &This::heroName)
        .Field("SkinNote", &This::skinNote)
        .Field("TutorialController", &This::tutorialController)
        .Field("SkinsScrollController", &This::skinsScrollController)
        .Field("CurrencyUiController", &This::currencyUiController)
        .Field("SkinSelectSeq", &This::skinSelectSeq)
        .Uses({"Run", "Skin"})
        .Field("SkinDeselectSeq", &This::skinDeselectSeq)
        .Uses({"Run", "Skin"})
        .Field("SkinSelectThreeSkinsMode", &This::skinSelectThreeSkinsMode)
        .Uses({"Left To Right", "Right To Left"})
        .Field("CharacterSelectionUIShowHide", &This::characterSelectionUIShowHide)
        .Uses({"Show", "Hide", "ChangeStateToHome", "FromSelect", "OpenTryItDialog"})
        .Field("CharacterBuySeq", &This::characterBuySeq)
        .Uses({"CharacterRenderers"})
        .Call("PrepareSkinButtonForSequence", &This::PrepareSkinButtonForSequence, 9796781268004103744u)
        .Call("EnableUiForPortals", &This::EnableUiForPortals, 10422108286439090076u)
        .Call("TryStartCharacterTutorial", &This::TryStartCharacterTutorial, 8748118080617681103u)
        .Call("ShowBuilder", &This::ShowBuilder, 6452056908069107856u)
        .Call("SelectSkin", &This::SelectSkin, 499832095645597132u)
        .MustBeCalled()
        .Call("ChangeStateToHomeScreen", &This::ChangeStateToHomeScreen, 16533312480726160746u)
        .MustBeCalled()
        .Call("OnShowTransitionEnd", &This::OnShowTransitionEnd, 8223618158828142595u)
        .MustBeCalled()
        .Call("UnlockCharacterAfterSkinPurchase", &This::UnlockCharacterAfterSkinPurchase,
              {2158221500884129543u, 18260588760221478342u})
        .MustBeCalled();
}

}
