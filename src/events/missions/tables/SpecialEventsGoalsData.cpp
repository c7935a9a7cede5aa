/*
 * Answers questions about the goals that the game's own content describes, by goal name, goal type
 * or world. The lookups walk the lists from the front, so the first match wins, and a miss gives
 * null, `None` or a blank entry instead of an error. Register also adds a content check that goes
 * through the text keys of the goals.
 */
#include "events/missions/tables/SpecialEventsGoalsData.h"

#include "engine/content/ContentCheck.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "screens/kit/KitCheck.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The result points into this goal's own list, so it must not outlive the goal or a change of that
// list. Don't call this on the temporary that GetGoal returns.
const std::string* GoalData::GetStageDataForWorld(int worldNumber) const {
    const auto found = std::ranges::find(specialEventStages, worldNumber, &SpecialStageData::worldNumber);
    return found == specialEventStages.end() ? nullptr : &found->stage;
}

GoalType SpecialEventsGoalsData::GetGoalTypeForIndex(const std::string& name) const {
    const auto found = std::ranges::find(goalsDatas, name, &GoalData::goalName);
    return found == goalsDatas.end() ? GoalType::None : found->goalType;
}

// Returns a copy. GetGoalL10NForIndex takes a reference into it but returns a string by value, so
// the key is copied before the temporary goes.
GoalData SpecialEventsGoalsData::GetGoal(GoalType goalType) const {
    const auto found = std::ranges::find(goalsDatas, goalType, &GoalData::goalType);
    return found == goalsDatas.end() ? GoalData() : *found;
}

void SpecialEventsGoalsData::Register() {
    RecordClass<EventL10N>("EventL10N")
        .Field("L10NTitle", &EventL10N::l10NTitle)
        .Field("L10N", &EventL10N::l10N)
        .Field("L10NOneRun", &EventL10N::l10NOneRun)
        .Field("L10NReminder", &EventL10N::l10NReminder);
    RecordClass<SpecialStageData>("SpecialStageData")
        .Field("worldNumber", &SpecialStageData::worldNumber)
        .Field("stage", &SpecialStageData::stage);
    RecordClass<GoalData>("GoalData")
        .Field("GoalName", &GoalData::goalName)
        .Field("goalType", &GoalData::goalType)
        .Field("eventL10N", &GoalData::eventL10N)
        .Field("eventIcon", &GoalData::eventIcon)
        .Field("specialEventStages", &GoalData::specialEventStages);
    Class<SpecialEventsGoalsData, Asset>("SpecialEventsGoalsData")
        .Field("GoalsDatas", &SpecialEventsGoalsData::goalsDatas);
    // The check is filed under this exact type, which is what the unchecked cast below relies on.
    ContentCheck::Add(typeid(SpecialEventsGoalsData), [](Object& goals, ContentCheck& check) {
        for (const GoalData& goal : static_cast<SpecialEventsGoalsData&>(goals).goalsDatas) {
            const EventL10N& texts = goal.eventL10N;
            for (const auto& key : {texts.l10NTitle, texts.l10N, texts.l10NOneRun, texts.l10NReminder})
                CheckText(key, check);
        }
    });
}

}
