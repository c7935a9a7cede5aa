/*
 * Fills the list of goals from a downloaded table and draws goal types for running missions from
 * it. FromJson appends the entries, turning their goal names into types with the help of
 * SpecialEventsGoalsData; Init then condenses the running ones into a pool with one chance per
 * goal type. GetRandomRunningGoalType looks at that pool alone, so entries added later count only
 * after another Init, while GetGoal searches the full list and needs no Init.
 */
#include "events/missions/tables/SpecialEventsGoalsConfig.h"

#include "core/util/Assert.h"
#include "engine/registry/Class.h"
#include "events/missions/tables/SpecialEventsGoalsData.h"
#include "events/missions/tables/WeightedDraw.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The array follows the order of the difficulties, so 2 gives `medium`. Any number outside 0 to 3
// makes at() throw, a negative one too, as the cast turns it into a huge index.
int GoalConfig::AmountFor(int difficulty) const {
    return std::array{veryEasy, easy, medium, hard}.at(static_cast<size_t>(difficulty));
}

void SpecialEventsGoalsConfig::Init() {
    availableTypes.clear();
    for (const GoalConfig& goal : specialEventsGoalsConfigurations) {
        // A goal whose name was unknown to the parser has the type `None` and drops out here, as
        // do goals that are turned off.
        if (goal.type != EventType::Running || goal.weight < 1 || goal.goalType == GoalType::None) continue;
        // The first entry of a type sets its weight: after one with weight 5, a second with weight
        // 9 is ignored.
        if (std::ranges::count(availableTypes, goal.goalType, &Chance::goalType) == 0)
            availableTypes.push_back({goal.goalType, goal.weight});
    }
}

GoalConfig SpecialEventsGoalsConfig::GetGoal(GoalType goalType) const {
    const auto found = std::ranges::find(specialEventsGoalsConfigurations, goalType, &GoalConfig::goalType);
    return found == specialEventsGoalsConfigurations.end() ? GoalConfig() : *found;
}

GoalType SpecialEventsGoalsConfig::GetRandomRunningGoalType(GoalType avoided, GoalType alsoAvoided) const {
    // Avoided types weigh 0 in this first draw. With A at 3 and B at 1, avoiding A always gives B;
    // avoiding both gives null, and the second draw picks A three times in four.
    const Chance* drawn = DrawByWeight(availableTypes, [&](const Chance& chance) {
        return chance.goalType == avoided || chance.goalType == alsoAvoided ? 0 : chance.weight;
    });
    if (!drawn) drawn = DrawByWeight(availableTypes, &Chance::weight);
    return drawn ? drawn->goalType : GoalType::None;
}

void SpecialEventsGoalsConfig::Register() {
    RecordClass<GoalConfig>("GoalConfig")
        .Field("goalType", &GoalConfig::goalType)
        .Field("type", &GoalConfig::type)
        .Field("weight", &GoalConfig::weight)
        .Field("availableWorlds", &GoalConfig::availableWorlds)
        .Field("oneRunGoal", &GoalConfig::oneRunGoal)
        .Field("VeryEasy", &GoalConfig::veryEasy)
        .Field("Easy", &GoalConfig::easy)
        .Field("Medium", &GoalConfig::medium)
        .Field("Hard", &GoalConfig::hard);
    RecordClass<SpecialEventsGoalsConfig>("SpecialEventsGoalsConfig")
        .Field("SpecialEventsGoalsConfigurations", &SpecialEventsGoalsConfig::specialEventsGoalsConfigurations);
}

namespace {

// The names must match exactly. Another text gives `None`, which keeps the goal out of the running
// pool but not out of the list.
EventType EventTypeOfTable(const std::string& name) {
    if (name == "RUNNING") return EventType::Running;
    if (name == "NON_RUNNING") return EventType::NonRunning;
    return name == "SPECIAL" ? EventType::Special : EventType::None;
}

}

void SpecialEventsGoalsConfigParser::FromJson(const Json& document, SpecialEventsGoalsConfig& config,
                                              const SpecialEventsGoalsData& goalsData) {
    const std::vector<Json> items = document.Items();
    Assert::IsTrue(!items.empty(), "No loot Goals in array");
    for (const Json& item : items) {
        GoalConfig goal;
        goal.goalType = goalsData.GetGoalTypeForIndex(item["g"].AsText());
        goal.type = EventTypeOfTable(item["e"].AsText());
        goal.weight = item["we"].AsInt();
        for (const Json& world : item["w"].Items()) goal.availableWorlds.push_back(world.AsInt());
        goal.oneRunGoal = item["go"].AsBool();
        goal.veryEasy = item["v"].AsInt();
        goal.easy = item["ea"].AsInt();
        goal.medium = item["m"].AsInt();
        goal.hard = item["h"].AsInt();
        config.AddItem(std::move(goal));
    }
}

}
