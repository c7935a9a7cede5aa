#pragma once

#include "engine/objects/Asset.h"
#include "kinds/GoalState.h"

namespace Brenvik::Velmora {

/// The names by which designers' tables call the rewards of missions.
class SpecialEventsRewardsData : public Engine::Asset {
public:
    struct RewardData {
        std::string rewardName;
        RewardType rewardType = RewardType::None;
    };
    Engine::List<RewardData> rewardDatas;

    /// Returns `None` for an unknown name.
    RewardType GetRewardTypeForIndex(const std::string& name) const;

    static void Register();
};

/// The names by which designers' tables call the kinds of missions.
class SpecialEventsEventData : public Engine::Asset {
public:
    struct EventData {
        std::string eventTypeName;
        EventType eventType = EventType::None;
    };
    Engine::List<EventData> eventDatas;

    /// Returns `None` for an unknown name.
    EventType GetEventTypeForIndex(const std::string& name) const;

    static void Register();
};

}
