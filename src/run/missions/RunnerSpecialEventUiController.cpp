#include "run/missions/RunnerSpecialEventUiController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "core/localisation/L10n.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/cells/GoalIcon.h"
#include "run/controller/RunnerController.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerSpecialEventUiController::Init(SpecialEventsManager& missions, RunnerController& run, UIManager& uiManager) {
    specialEventsManager = &missions;
    runnerController = &run;
    ResetUi();
    goalState = missions.GetCurrentRunningGoal();
    missions.onGoalUpdated.AddOnce(this, &RunnerSpecialEventUiController::Refresh);

    const GoalType type = goalState->goalType;
    const bool isTimed = type == GoalType::RunSecondsWithoutCrashing;
    const bool isCounted = !isTimed && type != GoalType::DefeatRaccoonBoss;
    progressBarObject->SetActive(true);
    timerText->GetObject().SetActive(isTimed);
    progressBarImage->GetObject().SetActive(isCounted);
    goalLine->SetAnchoredPosition({goalLine->AnchoredPosition().x, isTimed || isCounted ? heightAboveProgress : 0});
    goalLocalization->SetText(L10n::GetText(goalState->goalL10N, goalState->goalNumber));
    for (const auto& mission : missions.GetActiveSpecialEvents())
        if (mission->goalType == type) goalIcon->SetIcon(GoalIconOf(*mission, uiManager));
    Refresh(goalState->progress, 0);
    ShowMissionGoal();
}

void RunnerSpecialEventUiController::Refresh(int progress, int) {
    if (progress >= goalState->goalNumber)
        OnEndRun();
    else
        ShowProgress(progress);
}

void RunnerSpecialEventUiController::ShowProgress(int progress) {
    timerText->SetText(std::to_string(goalState->goalNumber - progress));
    progressBarText->SetText(Format("{0:#,0}/{1:#,0}", progress, goalState->goalNumber));
    const bool isTimed = timerText->GetObject().ActiveSelf();
    numberOnSun->SetText(ToText(isTimed ? goalState->goalNumber - progress : progress, "#,0"));
    progressBarImage->SetFillAmount(goalState->Share());
}

void RunnerSpecialEventUiController::OnEndRun() {
    if (!goalState) return;
    specialEventsManager->onGoalUpdated.Remove(this, &RunnerSpecialEventUiController::Refresh);
    if (!goalState->IsGoalDone()) return;
    ShowProgress(goalState->goalNumber);
    checkmarkDisplay->SetActive(true);
}

void RunnerSpecialEventUiController::SetShown(bool shown) {
    if (!goalState || shown == isShown) return;
    isShown = shown;
    missionGoalSequence->Play(shown ? "Show" : "Hide", false);
    numberOnSun->GetObject().SetActive(shown && goalState->goalType != GoalType::DefeatRaccoonBoss);
}

void RunnerSpecialEventUiController::ResetUi() {
    checkmarkDisplay->SetActive(false);
    progressBarObject->SetActive(false);
    numberOnSun->GetObject().SetActive(false);
    isShown = false;
}

void RunnerSpecialEventUiController::PlaySpecialEventEndAnimation() {
    runnerController->characterManager->selectedCharacter->mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::OnEventEnd);
}

void RunnerSpecialEventUiController::Register() {
    using This = RunnerSpecialEventUiController;
    Class<This, Component>("RunnerSpecialEventUiController")
        .Field("GoalLocalization", &This::goalLocalization)
        .Field("GoalLine", &This::goalLine)
        .Field("HeightAboveProgress", &This::heightAboveProgress)
        .Field("GoalIcon", &This::goalIcon)
        .Field("ProgressBarText", &This::progressBarText)
        .Field("ProgressBarImage", &This::progressBarImage)
        .Field("TimerText", &This::timerText)
        .Field("NumberOnSun", &This::numberOnSun)
        .Field("CheckmarkDisplay", &This::checkmarkDisplay)
        .Field("ProgressBarObject", &This::progressBarObject)
        .Field("MissionGoalSequence", &This::missionGoalSequence)
        .Uses({"Show", "Hide"})
        .Call("ResetUi", &This::ResetUi, 9494048018978764109u)
        .Call("PlaySpecialEventEndAnimation", &This::PlaySpecialEventEndAnimation, 7897833599846066641u);
}

}
