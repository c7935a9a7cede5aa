#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Json.h"
#include "kinds/GoalState.h"

namespace Brenvik::Velmora {

class SpecialEventsGoalsData;

/// How missions of one goal are made.
struct GoalConfig {
    GoalType goalType = GoalType::None;
    EventType type = EventType::None;
    /// A running goal's weight in the draw; the others' day of the week, from Monday 1. 0 turns it off.
    int weight = 0;
    Engine::List<int> availableWorlds; // by number
    bool oneRunGoal = false;
    int veryEasy = 0, easy = 0, medium = 0, hard = 0; // the amount to reach

    /// The difficulty runs from 0 to 3.
    int AmountFor(int difficulty) const;
};

/// The goals that missions are drawn from.
class SpecialEventsGoalsConfig {
public:
    Engine::List<GoalConfig> specialEventsGoalsConfigurations;

    void AddItem(GoalConfig item) { specialEventsGoalsConfigurations.push_back(std::move(item)); }
    /// Builds the pool of running goals. Call it once the entries are there.
    void Init();
    /// The first entry of that type, or a blank one.
    GoalConfig GetGoal(GoalType goalType) const;
    /// Avoids the two given types unless the pool holds no other. An empty pool gives `None`.
    GoalType GetRandomRunningGoalType(GoalType avoided, GoalType alsoAvoided) const;

    static void Register();

private:
    struct Chance {
        GoalType goalType;
        int weight;
    };
    Engine::List<Chance> availableTypes;
};

namespace SpecialEventsGoalsConfigParser {
/// Adds the entries of a downloaded table. Throws ArgumentError if it has none.
void FromJson(const Engine::Json& document, SpecialEventsGoalsConfig& config, const SpecialEventsGoalsData& goalsData);
}

}
