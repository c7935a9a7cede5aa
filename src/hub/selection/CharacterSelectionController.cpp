/*
 * Runs the stage on which the player tries heroes and skins. It works on a copy of the saved
 * line-up, and `previewInstances` holds the hero for each position of that copy, so both lists
 * must change together. `PreviewCharacter` exchanges two positions and starts a sequence, which
 * calls back to move the models. `PreviewSkinBySkinId` replaces the hero at position 0 by the same
 * hero in another skin. Nothing tried on becomes the player's choice until
 * `SaveCurrentCharacterState` copies the line-up back.
 */
#include "hub/selection/CharacterSelectionController.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/registry/Class.h"
#include "hub/home/HeroActors.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeUIController.h"
#include "hub/selection/CharacterSelectionUIController.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class HomeState;

using namespace Engine;

CharacterManager& CharacterSelectionController::Characters() const { return *gameStateManager->characterManager; }
// Needs `SpawnCharacters` to have run with a known skin at position 0, since the entry is used
// without a check.
CharacterInstance& CharacterSelectionController::MainCharacter() const { return *previewInstances[0]; }

CharacterSkinGroup* CharacterSelectionController::GetSelectedCharacterSkinGroup() const {
    return Characters().GetCharacterSkinGroup(SelectedSkinId());
}

void CharacterSelectionController::Init(CharacterSelectionUIController& screen,
                                        const CharacterSelectionState::CharacterSelectionData& entry,
                                        VqGameStateManager& states) {
    // Comes first because `Characters()` goes through it.
    gameStateManager = &states;
    characterSelectionUIController = &screen;
    characterScreenTransitionOrrinSequence = entry.characterScreenTransitionOrrinSequence;
    teleportToIndexOfTeleport = 0;
    switchingCharacterAnimationPlaying = false;
    // A copy, so that trying heroes and skins leaves the manager's state alone. `PutFirst` must
    // change it before `SpawnCharacters` loads the heroes from it.
    currentPreviewedState = Characters().state.CopyCharacterState(*Characters().characterCustomizations);
    if (entry.selectedSkinId) PutFirst(*entry.selectedSkinId);
    // It sends the player's own hero off, who may stand in a portal here.
    if (entry.selectedSkinId) characterScreenTransitionOrrinSequence->Play("ToCharacterScreen", true);
    SpawnCharacters();
    states.environmentShaderController->SetCustomShadowColor(Vector4(1));
    ToggleEquipButton();
    SetPortalMarksAnchorsPositions();
}

// Brings the hero of a skin to the pedestal. With the line-up A, B, C and a skin of C it becomes
// C, B, A, and then position 0 gets the wanted skin.
void CharacterSelectionController::PutFirst(const std::string& skinId) {
    const CharacterCustomizations& roster = *Characters().characterCustomizations;
    List<std::string>& lineUp = currentPreviewedState.characterIdAtPosition;
    // Compares heroes and not skins, since the line-up may hold the same hero in another skin.
    auto place = std::ranges::find_if(lineUp, [&](const std::string& id) {
        return roster.GetCharacterTypeBySkinId(id) == roster.GetCharacterTypeBySkinId(skinId);
    });
    if (place == lineUp.end()) { // a restored line-up may lack that hero, who gets a free place for good
        place = std::ranges::find(lineUp, "");
        // With no free place either, the line-up stays as it is.
        if (place == lineUp.end()) return;
        // This goes into the manager's own state, with the default skin, as the wanted one is only
        // being tried. The copy's place is still empty and is filled by the swap below.
        Characters().state.characterIdAtPosition[place - lineUp.begin()] =
            roster.GetSkinGroupBySkinId(skinId)->DefaultSkin().id;
    }
    std::swap(lineUp[0], *place);
    // The hero may already be there in another skin, and that instance has to go before the new
    // skin takes the position. After a swap with a free place the id is empty and there is nothing
    // to destroy.
    if (!lineUp[0].empty() && lineUp[0] != skinId)
        Characters().DestroyCharacter(Characters().GetCharacterInstance(lineUp[0]));
    SetPreviewedSkin(0, skinId);
    MarkSkinSeen();
}

// The line-up and the skin index of the hero's type both record the choice, so they are changed
// together here.
void CharacterSelectionController::SetPreviewedSkin(int position, const std::string& skinId) {
    currentPreviewedState.characterIdAtPosition[position] = skinId;
    currentPreviewedState.SetSelectedSkinIndexForCharacterType(
        Characters().characterCustomizations->GetCharacterTypeBySkinId(skinId), Characters().GetSkinIndexById(skinId));
}

// Looks at position 0, so callers must have put the new skin there before.
void CharacterSelectionController::MarkSkinSeen() {
    Characters().SkinProgressionStateChangeWasSeen(Characters().GetSkinProgressionStateBySkinId(SelectedSkinId()));
}

void CharacterSelectionController::Refresh() {
    SpawnCharacters();
    // Positions without a hero hold null.
    for (CharacterInstance* instance : previewInstances)
        if (instance) instance->InitCharacterLocked(instance->skinData->id);
    ToggleEquipButton();
    characterSelectionUIController->RefreshSkinUI();
    characterSelectionUIController->SelectSkin();
}

// Placing the heroes

void CharacterSelectionController::SpawnCharacters() {
    previewInstances.clear();
    for (const std::string& skinId : currentPreviewedState.characterIdAtPosition) {
        // The count before the entry is added is the index that it will get.
        const int position = previewInstances.Count();
        const bool isKnown = Characters().characterCustomizations->GetSkinDataBySkinId(skinId) != nullptr;
        // An empty or unknown id still gets an entry, a null one. Otherwise the heroes behind it
        // would slip into the wrong portals.
        previewInstances.push_back(isKnown ? &Characters().LoadCharacter(skinId, false) : nullptr);
        if (isKnown) SetCharacter(*previewInstances[position], *portals[position]);
    }
    StartTeaseSequence(MainCharacter());
}

// Hangs the model under the given place and resets its local position, turn and scale, so that
// where it stands depends on that place alone.
void CharacterSelectionController::SetCharacter(CharacterInstance& instance, Transform& spawn) {
    VqCharacterController& model = *instance.characterController;
    model.GetTransform().SetParent(&spawn, false);
    model.characterTransform->SetLocalPosition(Zero);
    model.characterTransform->SetLocalEuler({0, 180, 0});
    model.characterTransform->SetLocalScale(One);
    model.SetCharacterActive(true);
    model.TryEnableSpecialItem(true);
    model.TryEnableShadow(false);
    instance.animationStateMachine->CustomUpdate(0.01f);
}

void CharacterSelectionController::SetMainCharacter(CharacterInstance& instance, Transform& spawn) {
    SetCharacter(instance, spawn);
    previewInstances[0] = &instance;
    StartTeaseSequence(instance);
}

void CharacterSelectionController::SetPortalMarksAnchorsPositions() {
    const List<std::string>& lineUp = currentPreviewedState.characterIdAtPosition;
    // The pedestal has no anchor, so anchor 0 belongs to position 1. The shorter of the two lists
    // ends the loop.
    for (int i = 0; i < portalMarksAnchors.Count() && i + 1 < lineUp.Count(); ++i) {
        const CharacterSkinGroup* group = Characters().GetCharacterSkinGroup(lineUp[i + 1]);
        if (!group) continue;
        // Anchors with an even index mirror the offset: an x of 0.3 becomes -0.3 for anchor 0 and
        // stays 0.3 for anchor 1.
        const Vector3 side(i % 2 == 0 ? -1 : 1, 1, 1);
        portalMarksAnchors[i]->SetLocalPosition(group->charSelectionSceneSkinMarkerOffset * side);
    }
}

void CharacterSelectionController::LowerPortals(float units) {
    constexpr float UnitsInOne = 134; // of the interface, in one of the stage
    // 67 units lower the rows by 0.5. The position is set and not added to, so repeated calls
    // don't add up.
    portalRows->SetLocalPosition({0, -units / UnitsInOne, 0});
}

void CharacterSelectionController::DestroyCharacters(bool destroyAll) {
    // Both sequences work with the heroes, so they are ended before the first hero is destroyed.
    teleportCharacters->Stop();
    StopTeaseSequence();
    // Goes from the back, so that the one that may stay is position 0.
    while (previewInstances.Count() > (destroyAll ? 0 : 1)) {
        Characters().DestroyCharacter(previewInstances.back());
        previewInstances.pop_back();
    }
}

// Another hero

std::string CharacterSelectionController::PreviewCharacter(int position, bool instant) {
    // A copy, because `SelectedSkinId` answers a reference into the line-up, which would show the
    // new skin after the swap.
    const std::string previousSkinId = SelectedSkinId();
    // Checked before anything is changed, so a failed call leaves both lists as they were.
    if (!previewInstances[position]) throw ArgumentError("Nobody stands in that portal");
    // Position 2 turns A, B, C into C, B, A, in both lists. From here on the lists tell how things
    // will stand, while the models keep their places until the sequence calls
    // `SwitchPositionsOfCharacters`.
    std::swap(currentPreviewedState.characterIdAtPosition[0], currentPreviewedState.characterIdAtPosition[position]);
    std::swap(previewInstances[0], previewInstances[position]);
    // Set before the sequence plays, as the methods that it calls find the leaving hero by this
    // index.
    teleportToIndexOfTeleport = position;
    switchingCharacterAnimationPlaying = true;
    teleportCharacters->Play("Teleport", instant);

    // `ReportSelection` reads this index, so it has to be up to date before that call.
    previewSelectedCharacterIndex = Characters().characterCustomizations->GetSkinGroupIndexBySkinId(SelectedSkinId());
    MarkSkinSeen();
    characterSelectionUIController->RefreshSkinUI();
    characterSelectionUIController->SelectSkin();
    ToggleEquipButton();
    ReportSelection(previousSkinId);
    return SelectedSkinId();
}

void CharacterSelectionController::ReportSelection(const std::string& previousSkinId) {
    VqBigQueryTracker& tracker = *gameStateManager->bqTracker;
    tracker.AddCharacterSelect(previousSkinId, SelectedSkinId(), tracker.GetWorldId(previewSelectedCharacterIndex));
}

// The lists are already exchanged when the sequence calls this. So the hero leaving the pedestal
// is found at the portal's position, and the one coming from the portal at 0.
void CharacterSelectionController::PlayTeleport(int position, bool into) {
    CharacterInstance& instance = *previewInstances[position];
    if (into) instance.mainCharacterAnimationController->SetAnimationRandomTeleportInAnimation();
    // A hero who has changed places was switched off by `SwitchPositionsOfCharacters` and has to
    // be seen again for this.
    instance.characterController->SetCharacterActive(true);
    instance.mainCharacterAnimationController->SetAnimationAction(into ? Action::TeleportIn : Action::TeleportOut);
}

// Moves the models to where the lists already have them: the newcomer onto the pedestal, the other
// into the portal, hidden until `PlayTeleport` shows it.
void CharacterSelectionController::SwitchPositionsOfCharacters() {
    SetMainCharacter(MainCharacter(), *portals[0]);
    // Must come before the next line, since it may destroy that instance and put another in its
    // place.
    ReturnToPreviouslySelectedCharacter();
    CharacterInstance& leaving = *previewInstances[teleportToIndexOfTeleport];
    SetCharacter(leaving, *portals[teleportToIndexOfTeleport]);
    leaving.characterController->SetCharacterActive(false);
}

/// A skin that was only tried on doesn't go along into the portal.
void CharacterSelectionController::ReturnToPreviouslySelectedCharacter() {
    // A reference to the entry itself, so that the assignment below also changes the list.
    Ref<CharacterInstance>& leaving = previewInstances[teleportToIndexOfTeleport];
    if (Characters().IsThisCharacterPreviewedInState(leaving->skinData->id)) return;
    // Read before the instance is destroyed, as its type is needed for it.
    const std::string savedSkinId = Characters().GetStateCharacterIdForType(leaving->characterType);
    Characters().DestroyCharacter(leaving);
    leaving = &Characters().LoadCharacter(savedSkinId, false);
    // Keeps the line-up in step with the instance that now stands for it.
    SetPreviewedSkin(teleportToIndexOfTeleport, savedSkinId);
}

void CharacterSelectionController::PlayHighlightAnimationOfSwitchedCharacter() {
    MainCharacter().mainCharacterAnimationController->SetAnimationAction(Action::HighLight);
}

void CharacterSelectionController::EnableCharacterScreenUi(bool enable) {
    // `PreviewCharacter` sets this flag, and it is cleared here when the interface comes back.
    switchingCharacterAnimationPlaying = !enable;
    if (characterSelectionUIController) characterSelectionUIController->EnableUiForPortals(enable);
}

// Another skin

void CharacterSelectionController::PreviewSkinByButtonClicked(int button, bool force) {
    PreviewSkinBySkinId(characterSelectionUIController->GetSkinIdByButtonClicked(button), force);
}

void CharacterSelectionController::PreviewSkinBySkinId(const std::string& skinId, bool force) {
    // Choosing the same skin again does nothing unless it is forced, which then loads the hero
    // anew.
    if (skinId == SelectedSkinId() && !force) return;
    gameStateManager->sceneControllerManager->DissolvePicture();
    const std::string previousSkinId = SelectedSkinId();
    // The tease sequence holds the renderers of the hero who is destroyed next.
    StopTeaseSequence();
    // From here until `SetMainCharacter` the entry still points to the destroyed hero, so
    // `MainCharacter` must not be used in between.
    Characters().DestroyCharacter(previewInstances[0]);
    SetPreviewedSkin(0, skinId);
    MarkSkinSeen();

    CharacterInstance& instance = Characters().LoadCharacter(skinId, false);
    instance.mainCharacterAnimationController->SetAnimationAction(Action::OutfitSwitch);
    SetMainCharacter(instance, *portals[0]);
    ToggleEquipButton();
    ReportSelection(previousSkinId);
    // With three skins the sequence that turns the stamps does this.
    if (force || characterSelectionUIController->IsTwoSkinsMode()) characterSelectionUIController->SelectSkin();
}

void CharacterSelectionController::StartTeaseSequence(const CharacterInstance& instance) {
    StopTeaseSequence();
    // Only a locked skin is teased. The old sequence has been stopped by then, so changing to an
    // unlocked one ends it.
    if (!Characters().IsSkinLocked(instance.skinData->id)) return;
    // Collected anew each time, since a change of hero or skin brings other renderers.
    Pentaro::Orrin::ActorList actors;
    AddCharacterRenderers(*instance.characterController, actors);
    teaseCharacter->SetActorListParameter("CharacterAllRenderers", actors);
    teaseCharacter->Play("Start", false);
}

void CharacterSelectionController::StopTeaseSequence() {
    if (teaseCharacter->Playing()) teaseCharacter->Play("End", true);
}

SkinPrice CharacterSelectionController::PriceNow() const {
    SkinPrice price;
    price.skinId = SelectedSkinId();
    // A skin that the player has in full keeps the amount 0 and an empty currency.
    if (Characters().CharacterHasAllParts(price.skinId)) return price;
    const float progress = Characters().GetCharacterSkinUnlockProgress(price.skinId);
    // A negative price becomes 0, which `ToggleEquipButton` treats as not for sale.
    price.amount = std::max(Characters().GetSkinPrice(price.skinId, progress, price.currencyId), 0);
    return price;
}

void CharacterSelectionController::ToggleEquipButton() {
    CharacterSelectionUIController& screen = *characterSelectionUIController;
    const CharacterManager& characters = Characters();
    const std::string& skinId = SelectedSkinId();
    const CharacterType type = characters.characterCustomizations->GetCharacterTypeBySkinId(skinId);
    // Kept in every case, also when no price appears, so that `PriceShown` can be compared with a
    // later `PriceNow`.
    priceShown = PriceNow();
    // Worn means first in the manager's state, not in the line-up being tried.
    const bool isWorn = skinId == characters.state.characterIdAtPosition[0];
    // The order of the cases matters: a locked hero comes before the question of parts and price,
    // so no skin is offered for a hero who can't be used yet.
    if (!isWorn && characters.IsCharacterLocked(type)) return screen.ToggleEquipButton(EquipButtonState::Locked, type);
    if (isWorn || characters.CharacterHasAllParts(skinId))
        return screen.ToggleEquipButton(EquipButtonState::Select, type);
    // An amount of 300 shows the buy button. With 0 the boxes are offered instead, and the screen
    // is told whether the player has one.
    if (priceShown.amount > 0)
        screen.ToggleBuyButton(priceShown.amount, priceShown.currencyId);
    else
        screen.ToggleBoxOpenButton(gameStateManager->currencyManager->AllBoxCount() > 0);
}

void CharacterSelectionController::SaveCurrentCharacterState() {
    CharacterManager& characters = Characters();
    // Has to come before `SaveToPrefs`, which would otherwise store the old line-up. Another copy
    // is made, so later trials again leave the saved state alone.
    characters.state = currentPreviewedState.CopyCharacterState(*characters.characterCustomizations);
    characters.SaveToPrefs();
    UserPrefs::SaveDelayed();
    characters.SetCharacterSelected(SelectedSkinId());
}

void CharacterSelectionController::UnlockCharacterAfterSkinPurchase() {
    // Uses the skin id that `SetPendingCharacterToBeUnLocked` left, so that must have been called
    // before.
    MainCharacter().InitCharacterLocked(pendingCharacterToBeUnLocked);
}

// From the hub and back

void CharacterSelectionController::MoveMainCharacterToMainPortalPosition() {
    homeController->homeUIController->ChangeStateToCharacterScreen();
    // Before `SpawnCharacters` has filled the list there is nobody to animate, but the interface
    // still has to change.
    if (!previewInstances.empty())
        MainCharacter().mainCharacterAnimationController->SetAnimationAction(Action::HomeToCharacterScreen);
}

void CharacterSelectionController::MoveMainCharacterToHubPortalPosition() {
    // Goes through the home controller, since this class's own `gameStateManager` is only set by
    // `Init`.
    VqGameStateManager& game = *homeController->gameStateManager;
    if (!game.IsCurrent<HomeState>()) return;
    CharacterManager& characters = *game.characterManager;
    // Takes the hero from the manager's state, so a skin that was only tried on doesn't appear in
    // the hub.
    CharacterInstance& hero = characters.LoadCharacter(characters.state.characterIdAtPosition[0], false);
    hero.mainCharacterAnimationController->SetAnimationAction(Action::TeleportOut);
    SetCharacter(hero, *hubPortalPosition);
}

void CharacterSelectionController::PlayTransitionSequenceToHub() {
    // Set before `Play`, so that the sequence starts with it.
    characterScreenTransitionOrrinSequence->SetBoolParameter("FromCharacterSelection", true);
    characterScreenTransitionOrrinSequence->Play("ToHub", false);
}

void CharacterSelectionController::Register() {
    using This = CharacterSelectionController;
    // Sequences call the methods named here, private ones among them, so a method without a caller
    // in C++ may still be needed.
    Class<This, SceneController>("CharacterSelectionController")
        .Field("HubPortalPosition", &This::hubPortalPosition)
        .Field("Portals", &This::portals)
        .Field("PortalRows", &This::portalRows)
        .Field("PortalMarksAnchors", &This::portalMarksAnchors)
        .Field("HomeController", &This::homeController)
        .Field("TeleportCharacters", &This::teleportCharacters)
        .Uses({"Teleport"})
        .Field("TeaseCharacter", &This::teaseCharacter)
        .Uses({"Start", "End", "CharacterAllRenderers"})
        .Call("MoveMainCharacterToHubPortalPosition", &This::MoveMainCharacterToHubPortalPosition,
              12327957115571278358u)
        .Call("DestroyCharacters", &This::DestroyCharacters, 8960938798791421646u)
        .Call("PlayTeleportOfMainCharacter", &This::PlayTeleportOfMainCharacter, 11718537471749668144u)
        .Call("PlayTeleportOfSideCharacter", &This::PlayTeleportOfSideCharacter, 6699973681666703662u)
        .Call("PlayHighlightAnimationOfSwitchedCharacter", &This::PlayHighlightAnimationOfSwitchedCharacter,
              2353345584707584871u)
        .Call("MoveMainCharacterToMainPortalPosition", &This::MoveMainCharacterToMainPortalPosition,
              2363318806361508363u)
        .MustBeCalled()
        .Call("SwitchPositionsOfCharacters", &This::SwitchPositionsOfCharacters, 13168399989300803606u)
        .MustBeCalled()
        .Call("EnableCharacterScreenUi", &This::EnableCharacterScreenUi, 6521939727883413237u)
        .MustBeCalled();
}

}
