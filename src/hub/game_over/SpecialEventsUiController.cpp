/*
 * Shows one goal after a run, either as still in progress or as completed with its reward. Init
 * derives everything from the GoalState and keeps none of it, so ReplaceReward has to be given the
 * progress and the goal again. Both write the reward through ShowReward.
 */
#include "hub/game_over/SpecialEventsUiController.h"

#include "core/localisation/L10n.h"
#include "core/localisation/Localizer.h"
#include "engine/registry/Class.h"
#include "kinds/GoalState.h"
#include "kinds/GoalType.h"
#include "ui_toolkit/RichText.h"
#include "ui_toolkit/StringFormatHelper.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialEventsUiController::Init(const GoalState& goal, Sprite* rewardSprite, Sprite* tokenIcon,
                                     bool activatePanel) {
    // Reaching the number exactly completes the goal: 5 of 5 is no longer in progress.
    const bool inProgress = goal.progress < goal.goalNumber;
    objectiveInProgress->SetActive(inProgress);
    objectiveInProgressOffset->SetActive(inProgress);
    objectiveCompleted->SetActive(!inProgress);
    objectiveCompletedOffset->SetActive(!inProgress);
    // Without an icon, both texts keep the image they already have in slot 0.
    if (tokenIcon) {
        objectiveRichText->SetImage(0, tokenIcon);
        inProgressRichText->SetImage(0, tokenIcon);
    }
    objectiveText->Localize(goal.goalL10N, goal.goalNumber);
    objectiveTextInProgress->Localize(goal.goalL10N, goal.goalNumber);

    // The casts keep the fraction: 3 of 4 fills 0.75, where whole numbers would give 0. A
    // completed goal takes the fixed 1, so progress past the goal can't overfill the bar and 0 of
    // 0 isn't divided.
    progressBarImage->SetFillAmount(inProgress ? static_cast<float>(goal.progress) / static_cast<float>(goal.goalNumber)
                                               : 1);
    // Not capped as the bar is: 1200 of 1000 reads "1,200/1,000".
    progressBarText->SetText(Format("{0:#,0}/{1:#,0}", goal.progress, goal.goalNumber));
    if (!inProgress)
        ShowReward(rewardSprite, "<0> + " + StringFormatHelper::FormatCurrencyAmountLong(goal.rewardAmount));

    const bool isTimed = goal.goalType == GoalType::RunSecondsWithoutCrashing;
    timerObject->SetActive(isTimed);
    timerText->SetText(L10n::GetText("events.your_time", goal.highScore));
    // A timed goal shows the timer in place of the bar, and DefeatRaccoonBoss shows neither.
    progressBarObject->SetActive(!isTimed && goal.goalType != GoalType::DefeatRaccoonBoss);
    EnablePanelContentSE(activatePanel);
}

void SpecialEventsUiController::ReplaceReward(int progress, int goalNumber, Sprite* sprite, int amount) {
    // The amount stands before the picture here, as in "+ 50 <0>", while Init puts the picture
    // first.
    if (progress >= goalNumber)
        ShowReward(sprite, "+ " + StringFormatHelper::FormatCurrencyAmountLong(amount) + " <0>");
}

void SpecialEventsUiController::ShowReward(Sprite* sprite, std::string text) {
    // The sprite goes to two places: the separate image, and slot 0 of the text, which "<0>"
    // refers to.
    rewardImage->SetSprite(sprite);
    rewardAmount->SetImage(0, sprite);
    rewardAmount->SetText(std::move(text));
}

void SpecialEventsUiController::Register() {
    using This = SpecialEventsUiController;
    Class<This, Component>("SpecialEventsUiController")
        .Field("PanelContentSE", &This::panelContentSE)
        .Field("TimerObject", &This::timerObject)
        .Field("ProgressBarObject", &This::progressBarObject)
        .Field("ObjectiveInProgress", &This::objectiveInProgress)
        .Field("ObjectiveInProgressOffset", &This::objectiveInProgressOffset)
        .Field("ObjectiveCompleted", &This::objectiveCompleted)
        .Field("ObjectiveCompletedOffset", &This::objectiveCompletedOffset)
        .Field("ObjectiveText", &This::objectiveText)
        .Field("ObjectiveTextInProgress", &This::objectiveTextInProgress)
        .Field("ObjectiveRichText", &This::objectiveRichText)
        .Field("InProgressRichText", &This::inProgressRichText)
        .Field("RewardAmount", &This::rewardAmount)
        .Field("RewardImage", &This::rewardImage)
        .Field("ProgressBarImage", &This::progressBarImage)
        .Field("ProgressBarText", &This::progressBarText)
        .Field("TimerText", &This::timerText);
}

}
