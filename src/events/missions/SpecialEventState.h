#pragma once

#include "characters/CharacterType.h"
#include "events/missions/tables/SpecialEventsGoalsConfig.h"
#include "events/missions/tables/SpecialEventsGoalsData.h"

namespace Brenvik::Velmora {

/// One mission, waiting or active.
struct SpecialEventState {
    EventType eventType = EventType::None;
    GoalType goalType = GoalType::None;
    bool goalOneRun = false;
    int goalObjective = 0; // the amount to reach; of an exchange its price in coins
    Worlds world = Worlds::None;
    std::string stageName;
    RewardType rewardType = RewardType::None;
    int rewardsAmount = 0;
    CharacterType entryCondition = CharacterType::Kasimo;
    int64_t eventStart = 0, eventEnd = 0; // see MissionTime
    bool wasSeen = false;
    bool locked = false; // until the player has watched a video
    GoalData goalData;
    GoalConfig goalConfig;
    int difficulty = 0; // 0 to 3
    int progress = 0;   // at its end; while it is active its goal counts

    /// Its goal, with that progress.
    std::shared_ptr<GoalState> MakeGoal() const;

    static void Register();
};

using SpecialEventList = Engine::List<std::shared_ptr<SpecialEventState>>;

/// Flags that are stored with each active mission. All have the first and no other.
enum class SpecialEventProgression : int64_t {
    Goal1 = 1,
    Goal2 = 2,
    Goal3 = 4,
    Goal4 = 8,
    Goal5 = 16,
    Goal6 = 32,
    Goal7 = 64,
    Goal8 = 128
};

}
