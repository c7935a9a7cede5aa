#include "economy/boxes/BountyBoxesTutorialController.h"

#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesManager.h"
#include "engine/registry/Class.h"
#include "tutorials/TutorialHelper.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BountyBoxesTutorialController::Init(TutorialManager& tutorials, VqBigQueryTracker& tracker, BoxesManager& boxes) {
    ScreenTutorialController::Init(tutorials, tracker);
    boxesManager = &boxes;
}

void BountyBoxesTutorialController::TryStartTutorial() {
    if (tutorialManager->IsBoxTutorialDone()) return;
    // Without a box, as a restored game may be, there would be nothing to press behind the dim.
    const bool hasBox = boxButton->GetObject().ActiveSelf();
    if (!hasBox || boxesManager->WasBoxOpenedButPrizeNotClaimed()) {
        MarkTutorialDone();
        return TryStopTutorial();
    }
    isReadyToOpen = tutorialManager->IsTutorialDone(TutorialStage::BoxOpeningTutorial);
    didStartOpening = boxesManager->IsRaccoonBoxOpening() && !isReadyToOpen;
    tutorialRoutine.Stop();
    tutorialRoutine = StartRoutine(Teach());
}

Routine BountyBoxesTutorialController::Teach() {
    tutorialInProgress = true;
    TutorialHelper::Hide();
    TutorialHelper::ChangeDimParent(false);
    co_await Seconds(0.6f);

    TutorialHelper::AddToBackground(*buttonsParent, false, false);
    TutorialHelper::AddToBackground(*boxButton, false, false);
    if (!didStartOpening) PointAtOpenButton(Crack);
    co_await Until([&] { return didStartOpening || isReadyToOpen; });

    StopAwaitingHand();
    TutorialHelper::Hide();
    if (!isReadyToOpen) PointAtOpenButton(Open);
    co_await Until([&] { return isReadyToOpen || boxesManager->RaccoonBoxReadyToOpen(); });

    StopAwaitingHand();
    if (!isReadyToOpen) { // the player has waited the cracking out
        TutorialHelper::Hide();
        TutorialHelper::DimBackground(false, false);
        TutorialHelper::SetData(TutorialMode::Click);
        PointAt(boxButton, 315, GameStates::BountyBoxes);
        co_await Until([&] { return isReadyToOpen; });
    }
    tutorialManager->SetTutorialDone(TutorialStage::BoxOpeningTutorial);
    MarkTutorialDone();
    TryStopTutorial();
}

void BountyBoxesTutorialController::PointAtOpenButton(const Step& step) {
    TutorialHelper::DimBackground(true);
    PointAt(openButton, 315, GameStates::BountyBoxes);
    AwaitHand(step);
}

void BountyBoxesTutorialController::OnOpenButtonClicked(bool readyToOpen) {
    if (tutorialManager->IsBoxTutorialDone()) return;
    if (readyToOpen)
        isReadyToOpen = true;
    else
        didStartOpening = true;
    ReportPress(readyToOpen ? Open : Crack);
    if (readyToOpen) MarkTutorialDone();
    tutorialHandShown = false;
}

void BountyBoxesTutorialController::MarkTutorialDone() {
    if (tutorialManager->IsBoxTutorialDone()) return;
    Report(Collect, TutorialState::Precomplete);
    Report(Collect, TutorialState::Finished);
    // A player who came from home has not had the step of game over, and the next start would miss it.
    const UserPrefs::OneSave oneSave;
    tutorialManager->SetTutorialDone(TutorialStage::BoxesIntroTutorial);
    tutorialManager->SetTutorialDone(Collect.stage);
}

void BountyBoxesTutorialController::TryStopTutorial() {
    Stop();
    TutorialHelper::ChangeDimParent(true);
    tutorialInProgress = false;
}

void BountyBoxesTutorialController::ShowCollectHandWithDelay() {
    TutorialHelper::SetData(TutorialMode::Click);
    PointAt(boxButton, 315, std::nullopt);
}

void BountyBoxesTutorialController::Register() {
    using This = BountyBoxesTutorialController;
    Class<This, Component>("BountyBoxesTutorialController")
        .Field("ButtonsParent", &This::buttonsParent)
        .Field("OpenButton", &This::openButton)
        .Field("BoxButton", &This::boxButton);
}

}
