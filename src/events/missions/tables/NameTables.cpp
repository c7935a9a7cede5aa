/*
 * Turns the names in two tables into values of RewardType and EventType, by searching the entries
 * from the front.
 */
#include "events/missions/tables/NameTables.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

RewardType SpecialEventsRewardsData::GetRewardTypeForIndex(const std::string& name) const {
    // The match is exact, including capitals. If a name occurs twice, the first entry wins.
    const auto found = std::ranges::find(rewardDatas, name, &RewardData::rewardName);
    return found == rewardDatas.end() ? RewardType::None : found->rewardType;
}

void SpecialEventsRewardsData::Register() {
    // The record is registered under a name that differs from its C++ name, RewardData.
    RecordClass<RewardData>("MissionRewardData")
        .Field("RewardName", &RewardData::rewardName)
        .Field("RewardType", &RewardData::rewardType);
    Class<SpecialEventsRewardsData, Asset>("SpecialEventsRewardsData")
        .Field("RewardDatas", &SpecialEventsRewardsData::rewardDatas);
}

// Follows the same rules as GetRewardTypeForIndex; despite the name, it looks up a string and not
// a position.
EventType SpecialEventsEventData::GetEventTypeForIndex(const std::string& name) const {
    const auto found = std::ranges::find(eventDatas, name, &EventData::eventTypeName);
    return found == eventDatas.end() ? EventType::None : found->eventType;
}

void SpecialEventsEventData::Register() {
    RecordClass<EventData>("MissionEventData")
        .Field("EventTypeName", &EventData::eventTypeName)
        .Field("EventType", &EventData::eventType);
    Class<SpecialEventsEventData, Asset>("SpecialEventsEventData")
        .Field("EventDatas", &SpecialEventsEventData::eventDatas);
}

}
