/*
 * Runs a two-step lesson as a routine that waits on flags. TryStartTutorial picks the skin and its
 * hero and starts Teach, which points at the hero's button and then at the skin's;
 * OnCharacterButtonClicked and OnSkinButtonClicked set the flags that it waits for. Init has to
 * come first, since it hands over the managers, the scene and the screen. TryStopTutorial puts the
 * row of skin buttons and the flags back, however far the lesson got.
 */
#include "hub/selection/CharacterTutorialController.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "engine/registry/Class.h"
#include "hub/selection/CharacterSelectionController.h"
#include "hub/selection/CharacterSelectionUIController.h"
#include "run/movement/input/ScrollController.h"
#include "screens/buttons/GameActionButton.h"
#include "tutorials/TutorialHelper.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CharacterTutorialController::Init(TutorialManager& tutorials, CharacterManager& characters,
                                       VqBigQueryTracker& tracker, CharacterSelectionController& sceneController,
                                       CharacterSelectionUIController& uiController) {
    ScreenTutorialController::Init(tutorials, tracker);
    characterManager = &characters;
    scene = &sceneController;
    screen = &uiController;
}

void CharacterTutorialController::TryStartTutorial(CharacterType type) {
    if (tutorialManager->IsCharacterTutorialDone() || tutorialInProgress) return;
    tutorialSkinData = characterManager->GetFirstSkinDataWithSkinPartChange();
    if (!tutorialSkinData) return;
    const CharacterSkinGroup* hero = characterManager->GetCharacterSkinGroup(tutorialSkinData->id);
    if (!hero) return;

    // A skin that can't be shown, or that is a preregistration reward, gets the dialog instead,
    // before swipes are turned off or the lesson counts as begun.
    if (!characterManager->CanShowSkin(tutorialSkinData->id) || tutorialSkinData->IsPreregistrationReward())
        return screen->OpenTryItDialog();
    screen->skinsScrollController->SetTouchesEnabled(false);
    // This and the next line have to precede OnCharacterButtonClicked, which does nothing while no
    // lesson runs and compares with this type. If the right hero is on the pedestal already, that
    // call sets didClickCharacter, and Teach skips the first hand.
    tutorialCharacterType = hero->characterType;
    tutorialInProgress = true;
    OnCharacterButtonClicked(type);
    tutorialRoutine = StartRoutine(Teach());
}

Routine CharacterTutorialController::Teach() {
    constexpr float Pause = 0.6f;
    TutorialHelper::Hide();
    co_await Seconds(Pause);
    do { // the player may go on to another hero during the pause
        if (!didClickCharacter) PointAt(FindCharacterButton(), 45, GameStates::CharacterSelection);
        co_await Until([&] { return didClickCharacter; });
        TutorialHelper::Hide();
        co_await Seconds(Pause);
    } while (!didClickCharacter);

    // A skin pressed during the pause has set the flag already, so no hand is needed.
    if (!didClickSkin) PointAtSkinButton();
    co_await Until([&] { return didClickSkin; });

    if (!tutorialManager->IsCharacterTutorialDone()) Report(ShowSkin, TutorialState::Finished);
    tutorialManager->SetTutorialDone(ShowSkin.stage);
    TryStopTutorial();
}

Transform* CharacterTutorialController::FindCharacterButton() const {
    const List<std::string>& lineUp = scene->currentPreviewedState.characterIdAtPosition;
    // Position 0 has no button, so position 1 goes with characterButtons[0] and position 3 with
    // characterButtons[2]. The two bounds keep both lists from being read past their ends.
    for (int position = 1; position < lineUp.Count() && position <= screen->characterButtons.Count(); ++position) {
        const CharacterSkinGroup* hero = characterManager->GetCharacterSkinGroup(lineUp[position]);
        if (hero && hero->characterType == tutorialCharacterType)
            return &screen->characterButtons[position - 1]->GetTransform();
    }
    return nullptr;
}

void CharacterTutorialController::HighlightSkinButton() {
    const CharacterManager::SkinList skins =
        characterManager->GetUnlockableSkinsForCharacter(tutorialCharacterType, true);
    const int index = CharacterManager::FindSkinIndexInListById(skins, tutorialSkinData->id);
    skinButton = nullptr;
    // Previewing the skin just before the wanted one, counted in a circle, makes the wanted one
    // its neighbour: of 4 skins, index 2 previews 1, and index 0 previews 3.
    if (screen->GetButtonBySkinIndex(index) < 0) // only the neighbours of the previewed skin have buttons
        scene->PreviewSkinBySkinId(skins[(index + skins.Count() - 1) % skins.Count()]->id, true);
    // Asked again because the preview changes which skins have buttons. If there is still none,
    // skinButton stays null and PointAtSkinButton does nothing.
    const int button = screen->GetButtonBySkinIndex(index);
    if (button >= 0) skinButton = screen->skinButtons[button]->GetComponent<Rectangle>();
}

void CharacterTutorialController::PointAtSkinButton() {
    if (!skinButton) return;
    // Read before the button is lifted out of its row, so that the dummy can take the same place.
    const int place = skinButton->SiblingIndex();
    TutorialHelper::AddToBackground(*skinButton, false, true);
    dummySkinButton->SetSiblingIndex(place);
    dummySkinButton->GetObject().SetActive(true);
    TutorialHelper::DimBackground(true);
    PointAt(skinButton, 45, GameStates::CharacterSelection);
    AwaitHand(ShowSkin);
}

void CharacterTutorialController::OnCharacterButtonClicked(CharacterType type) {
    if (!tutorialInProgress) return;
    // Another hero sets this back to false, which sends Teach round its loop again if it is still
    // in the pause.
    didClickCharacter = type == tutorialCharacterType;
    if (didClickCharacter) return HighlightSkinButton();
    TutorialHelper::Hide(); // the heroes have changed places
    PointAt(FindCharacterButton(), 45, GameStates::CharacterSelection);
}

void CharacterTutorialController::OnSkinButtonClicked() {
    if (!tutorialInProgress) return;
    // Any skin button ends the wait, since the call doesn't tell which one was pressed.
    didClickSkin = true;
    ReportPress(ShowSkin);
    tutorialHandShown = false;
}

void CharacterTutorialController::TryStopTutorial() {
    Stop();
    // An active dummy means that a button was lifted. The button takes over the dummy's index
    // before the dummy moves to the end of the row; the other way round, the place would be lost.
    if (dummySkinButton->GetObject().ActiveSelf()) {
        skinButton->SetSiblingIndex(dummySkinButton->SiblingIndex());
        dummySkinButton->GetObject().SetActive(false);
        dummySkinButton->SetAsLastSibling();
    }
    tutorialInProgress = false;
    didClickCharacter = false;
    didClickSkin = false;
    if (screen) screen->skinsScrollController->SetTouchesEnabled(true);
}

void CharacterTutorialController::Register() {
    Class<CharacterTutorialController, Component>("CharacterTutorialController")
        .Field("DummySkinButton", &CharacterTutorialController::dummySkinButton);
}

}
