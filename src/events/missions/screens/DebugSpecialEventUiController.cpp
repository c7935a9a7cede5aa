/*
 * Writes one mission into a row of labels, one value to a label. The texts are made once in Init
 * and do not follow the mission afterwards, so a later change shows after another call. Values of
 * enums go through NameOf, so the row prints names and not numbers.
 */
#include "events/missions/screens/DebugSpecialEventUiController.h"

#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "engine/values/DateTime.h"
#include "events/missions/SpecialEventState.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The progress is passed in by the caller, while the other values are read from the mission
// itself.
void DebugSpecialEventUiController::Init(const SpecialEventState& mission, int goalProgress) {
    // The times of missions are local already.
    const auto dateOf = [](int64_t time) { return DateTime::FromUnixMilliseconds(time).Date(); };
    // Prints the key of the title and not its translation, so the row reads the same in each
    // language.
    nameLocalizer->SetText("l10nkey: " + mission.goalData.eventL10N.l10NTitle);
    // Cut down to the day: a start at 18:30 prints like one at midnight of the same date.
    eventStart->SetText(Format("eventStart: {0}", dateOf(mission.eventStart)));
    eventEnd->SetText(Format("eventEnd: {0}", dateOf(mission.eventEnd)));
    specialEventProgression->SetText("specialEventProgression: Goal1");
    rewardAmount->SetText(Format("rewardAmount: {0}, ", mission.rewardsAmount));
    rewardType->SetText(Format("rewardType: {0}, ", NameOf(mission.rewardType)));
    goalNumber->SetText(Format("goalNumber: {0}, ", mission.goalObjective));
    goalType->SetText(Format("GoalTypes: {0}, ", NameOf(mission.goalType)));
    progress->SetText(Format("progress: {0}", goalProgress));
    entryCondition->SetText(Format("EntryCondition{0}", NameOf(mission.entryCondition)));
    oneRuns->SetText(Format("OneRuns: {0}, ", mission.goalOneRun));
}

void DebugSpecialEventUiController::Register() {
    using This = DebugSpecialEventUiController;
    Class<This, Component>("DebugSpecialEventUiController")
        .Field("NameLocalizer", &This::nameLocalizer)
        .Field("EventStart", &This::eventStart)
        .Field("EventEnd", &This::eventEnd)
        .Field("RewardAmount", &This::rewardAmount)
        .Field("GoalNumber", &This::goalNumber)
        .Field("GoalType", &This::goalType)
        .Field("Progress", &This::progress)
        .Field("RewardType", &This::rewardType)
        .Field("SpecialEventProgression", &This::specialEventProgression)
        .Field("EntryCondition", &This::entryCondition)
        .Field("OneRuns", &This::oneRuns);
}

}
