/*
 * Guides the player on the result screen by hiding buttons and pointing a hand at the one to
 * press. Init resets it, TryShowTutorial then runs on each entry, and TryShowBoxesTutorial brings
 * the boxes button later. The lesson in progress is kept in stage, which tells the screen whether
 * the world unlock is being taught.
 */
#include "hub/game_over/GameOverTutorialController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "sequencer/OrrinSequence.h"
#include "tutorials/TutorialHelper.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GameOverTutorialController::Init(TutorialManager& tutorials, VqBigQueryTracker& tracker, bool mustUnlock) {
    ScreenTutorialController::Init(tutorials, tracker);
    mustUnlockWorld = mustUnlock;
    stage = TutorialStage::None;
    wasEntered = false;
}

void GameOverTutorialController::TryShowTutorial() {
    const bool returns = std::exchange(wasEntered, true);
    if (tutorialManager->IsBoxTutorialDone()) {
        if (mustUnlockWorld) PointAtBuilder();
        return;
    }
    // After the first run all four buttons are hidden until TryShowBoxesTutorial brings back the
    // one for the boxes. Before it, close and go remain.
    const bool hasRun = tutorialManager->IsRunningTutorialDone();
    closeButton->GetObject().SetActive(!hasRun);
    goButton->GetObject().SetActive(!hasRun);
    boxesButton->GetObject().SetActive(false);
    builderButton->GetObject().SetActive(false);
    // A pop-up has ended the count that would bring the only button.
    if (returns) TryShowBoxesTutorial();
}

void GameOverTutorialController::PointAtBuilder() {
    // Whoever has done this tutorial gets the hand at once and no stage, so nothing is tracked.
    // Otherwise the hand waits for HandDelay and the step is followed.
    const bool isKnown = tutorialManager->IsBuilderWorldUnlockTutorialDone();
    TutorialHelper::SetData(TutorialMode::Point);
    PointAt(&builderButton->GetTransform(), 135, std::nullopt, isKnown ? 0 : HandDelay);
    if (isKnown) return;
    stage = WorldUnlock.stage;
    AwaitHand(WorldUnlock);
}

void GameOverTutorialController::TryShowBoxesTutorial() {
    if (tutorialManager->IsBoxTutorialDone() || !tutorialManager->IsRunningTutorialDone()) return;
    stage = BoxIntro.stage;
    goButton->SetInteractable(false);
    boxesButton->GetObject().SetActive(true);
    boxAppearSequence->Play(true, false);
    // The background is dimmed only until the intro is done; the hand points either way.
    if (!tutorialManager->IsBoxesIntroTutorialDone()) {
        TutorialHelper::AddToBackground(*boxesButton->GetComponent<Rectangle>(), true, true);
        TutorialHelper::DimBackground(true);
    }
    TutorialHelper::SetData(TutorialMode::Point);
    PointAt(&boxesButton->GetTransform(), 45, GameStates::GameOver);
    AwaitHand(BoxIntro);
}

void GameOverTutorialController::OnStateAction() { TutorialHelper::Hide(); }

void GameOverTutorialController::OnBountyBoxesClicked() {
    // Later presses end here, so the step is completed and reported once.
    if (tutorialManager->IsBoxesIntroTutorialDone()) return;
    Stop();
    tutorialManager->SetTutorialDone(BoxIntro.stage);
    stage = TutorialStage::None;
    ReportPress(BoxIntro);
}

bool GameOverTutorialController::TryFinishTutorialDidPickupTutorialBox() {
    // The state calls this after each run, so it must do nothing before the running tutorial is
    // done or once the box is marked.
    if (tutorialManager->DidPickupTutorialBox() || !tutorialManager->IsRunningTutorialDone()) return false;
    tutorialManager->SetTutorialDone(TutorialStage::TutorialBoxPickedUp);
    return true;
}

void GameOverTutorialController::Register() {
    using This = GameOverTutorialController;
    Class<This, Component>("GameOverTutorialController")
        .Field("CloseButton", &This::closeButton)
        .Field("BuilderButton", &This::builderButton)
        .Field("BoxesButton", &This::boxesButton)
        .Field("GoButton", &This::goButton)
        .Field("BoxAppearSequence", &This::boxAppearSequence);
}

}
