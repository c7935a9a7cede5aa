/*
 * Draws new missions and puts them into the waiting list. TryToGenerateNewEvents compares the
 * times stored in eventsGenerationData with now; for what is due, a method picks the goal type and
 * the time window, and Generate fills the mission or drops it. The stored times and counts move on
 * before Generate runs, so a dropped mission isn't tried again at the next refresh.
 * InitSpecialEventsGenerator must have supplied both tables first.
 */
#include "events/missions/SpecialEventsStateController.h"

#include "core/platform/BuildStore.h"
#include "engine/base/Log.h"
#include "engine/registry/Class.h"
#include "events/missions/MissionTime.h"
#include "events/missions/tables/SpecialEventsRewardsConfig.h"
#include "events/missions/tables/WeightedDraw.h"

namespace Brenvik::Velmora {

using namespace Engine;

using MissionTime::MillisForOneDay;

namespace {

int GetRandomDifficulty() {
    // The weights add up to 1000, so difficulties 0 to 3 come up in 15, 35, 35 and 15 percent of
    // draws. The position of the drawn weight is the difficulty.
    static constexpr std::array weights{150, 350, 350, 150};
    return static_cast<int>(DrawByWeight(weights, std::identity()) - weights.data());
}

/// Seen from a Sunday, that of the week after.
int64_t NextMonday(int64_t now) {
    // On a Wednesday, day 3, this is the start of Thursday plus 4 days.
    return MissionTime::Tomorrow(now) + (7 - MissionTime::DayOfWeek(now)) * MillisForOneDay;
}

/// Puts a running mission into one of its goal's worlds. Returns why it can't, or nothing.
std::string ChooseStage(SpecialEventState& mission) {
    const List<int>& worlds = mission.goalConfig.availableWorlds;
    if (worlds.empty()) return Format("No available Worlds for goal type {0}", NameOf(mission.goalType));
    const int index = Random::Range(0, worlds.Count());
    const std::string* stage = mission.goalData.GetStageDataForWorld(worlds[index]);
    if (!stage) return Format("Stage Data for Goal {0} World{1} is null", NameOf(mission.goalType), index);
    // Reached only once a stage is found, so the world and the stage name are set together or not
    // at all.
    mission.world = WorldIdsHelper::WorldNumberToWorldId(worlds[index]);
    mission.stageName = *stage;
    return {};
}

}

void SpecialEventsStateController::InitSpecialEventsGenerator(std::shared_ptr<const SpecialEventsGoalsConfig> goals,
                                                              std::shared_ptr<const SpecialEventsRewardsConfig> rewards,
                                                              int freeCount, int watchAdCount) {
    const StoreGroup store = BuildStore::Group();
    const bool hasNoVideos =
        store == StoreGroup::Zavavo || store == StoreGroup::Dodirire || store == StoreGroup::GlobalHuawei;
    specialEventsGoalsConfig = std::move(goals);
    specialEventsRewardsConfig = std::move(rewards);
    numberOfDailyFreeEvents = freeCount;
    // The 0 also replaces a count of -1, which RunningKindDue takes as no limit.
    numberOfDailyWatchAdEvents = hasNoVideos ? 0 : watchAdCount;
}

bool SpecialEventsStateController::TryToGenerateNewEvents(int64_t now) {
    EventsGenerationData& data = eventsGenerationData;
    const int waiting = cachedSpecialEvents.Count();
    if (data.timeToClearEventsCount < now) {
        // Counting starts at 1, so a limit of 3 free missions leaves room for 2 extra ones on that
        // day.
        data.numberOfFreeEvents = 1; // the daily one
        data.numberOfWatchAdEvents = 0;
        data.timeToClearEventsCount = MissionTime::Tomorrow(now);
    }
    // A daily mission sets timeToNextFreeEvent to midnight, which is less than a day away, so the
    // next line draws tomorrow's mission in the same call and moves the time a day further. The
    // order of the two lines matters for that.
    if (const auto kind = RunningKindDue(now)) GenerateRandomRunningEvent(now, *kind);
    if (data.timeToNextFreeEvent < now + MillisForOneDay) GenerateRandomRunningEvent(now, RunningKind::Tomorrow);
    if (data.timeToNextNonRunningEvent < now + MillisForOneDay) GenerateNonRunningEvent(now);
    if (data.timeToNextRareEvent < now) GenerateRareEvents(now);
    // Compares list sizes, so a mission that Generate dropped doesn't count as a change.
    return cachedSpecialEvents.Count() > waiting;
}

std::optional<SpecialEventsStateController::RunningKind>
SpecialEventsStateController::RunningKindDue(int64_t now) const {
    const EventsGenerationData& data = eventsGenerationData;
    // The time lies in the past only if no mission was prepared for today, as after a pause of
    // some days.
    if (data.timeToNextFreeEvent < now) return RunningKind::Daily;
    const bool isLate = now >= MissionTime::Tomorrow(now) - MissionTime::MillisToMidnightForExtraEvents;
    // Extra missions fill gaps only: none while a running mission is active, and none so close to
    // midnight, when they would end soon after they began.
    if (isLate || IsEventTypeActive(EventType::Running)) return {};
    if (data.numberOfFreeEvents < numberOfDailyFreeEvents) return RunningKind::ExtraFree;
    if (data.numberOfWatchAdEvents < numberOfDailyWatchAdEvents || numberOfDailyWatchAdEvents == -1)
        return RunningKind::ExtraWatchAd;
    return {};
}

void SpecialEventsStateController::GenerateRandomRunningEvent(int64_t now, RunningKind kind) {
    EventsGenerationData& data = eventsGenerationData;
    const int64_t tomorrow = MissionTime::Tomorrow(now);
    const GoalType goalType =
        specialEventsGoalsConfig->GetRandomRunningGoalType(data.lastRunningEvent, data.nextRunningEvent);
    if (kind == RunningKind::Tomorrow) {
        // Neither the last type nor the daily count changes here, because this mission belongs to
        // the next day, whose count already starts at 1.
        data.nextRunningEvent = goalType;
        data.timeToNextFreeEvent = tomorrow + MillisForOneDay;
        Generate(goalType, tomorrow, tomorrow + MillisForOneDay, false);
        return;
    }
    data.lastRunningEvent = goalType;
    if (kind == RunningKind::Daily) data.timeToNextFreeEvent = tomorrow;
    if (kind == RunningKind::ExtraFree) ++data.numberOfFreeEvents;
    if (kind == RunningKind::ExtraWatchAd) ++data.numberOfWatchAdEvents;
    // Today's missions end at midnight however late they begin. Only the kind that asks for a
    // video starts locked.
    Generate(goalType, now, tomorrow, kind == RunningKind::ExtraWatchAd);
}

void SpecialEventsStateController::GenerateNonRunningEvent(int64_t now) {
    EventsGenerationData& data = eventsGenerationData;
    const GoalType goalType =
        data.lastNonRunningEvent == GoalType::UpgradeAttractions ? GoalType::OpenChests : GoalType::UpgradeAttractions;
    // Both values are set before the weight is checked, so a goal that is switched off uses up its
    // week and the other type has its turn next.
    data.lastNonRunningEvent = goalType;
    data.timeToNextNonRunningEvent = NextMonday(now);

    constexpr int Tuesday = 2;
    constexpr int DaysOpen = 4;
    const int weight = specialEventsGoalsConfig->GetGoal(goalType).weight;
    if (weight <= 0) return;
    // Here the weight serves as the weekday of the start, and 7 or more means Tuesday.
    const int daysAhead = (weight >= 7 ? Tuesday : weight) - MissionTime::DayOfWeek(now);
    const int64_t tomorrow = MissionTime::Tomorrow(now);
    // The day has passed, so the mission opens at once and is shortened by the days missed. On a
    // Thursday with a Tuesday start, daysAhead is 2 - 4 = -2, and it ends at the start of Friday
    // plus 2 days, on Sunday. The minimum of 1 keeps a late one open through tomorrow.
    if (daysAhead < 0)
        Generate(goalType, now, tomorrow + std::max(DaysOpen + daysAhead, 1) * MillisForOneDay, false);
    else
        Generate(goalType, tomorrow + (daysAhead - 1) * MillisForOneDay, tomorrow + DaysOpen * MillisForOneDay, false);
}

void SpecialEventsStateController::GenerateRareEvents(int64_t now) {
    // Moved on before the loop, so these goals are looked at once a week. One whose weekday is
    // already over gets no mission until then.
    eventsGenerationData.timeToNextRareEvent = NextMonday(now);
    const int64_t tomorrow = MissionTime::Tomorrow(now);
    for (const GoalType goalType : {GoalType::BoostRaccoonBoxes, GoalType::ConvertCoinToGem}) {
        const int64_t days = int64_t(specialEventsGoalsConfig->GetGoal(goalType).weight) - MissionTime::DayOfWeek(now);
        if (days == 0) Generate(goalType, now, tomorrow, false);
        if (days > 0)
            Generate(goalType, tomorrow + days * MillisForOneDay, tomorrow + (days + 1) * MillisForOneDay, false);
    }
}

void SpecialEventsStateController::Generate(GoalType goalType, int64_t start, int64_t end, bool locked) {
    auto mission = std::make_shared<SpecialEventState>();
    mission->goalConfig = specialEventsGoalsConfig->GetGoal(goalType);
    // Refers into the mission's own copy, so the mission must not be given away before the last
    // use of config.
    const GoalConfig& config = mission->goalConfig;
    if (goalType == GoalType::None || config.weight <= 0 || config.type == EventType::None) return;
    mission->goalType = goalType;
    mission->goalData = specialEventsGoalsData->GetGoal(goalType);
    mission->eventType = config.type;
    mission->eventStart = start;
    mission->eventEnd = end;
    mission->locked = locked;
    mission->goalOneRun = config.oneRunGoal;
    mission->difficulty = GetRandomDifficulty();
    mission->goalObjective = config.AmountFor(mission->difficulty);

    // An exchange of coins has a fixed reward, not a drawn one. The item stands outside the choice
    // below because reward points to it.
    const RewardItem gems(RewardType::Gems, ConvertCoinsToGemsRewardInGems, 1);
    const RewardItem* reward = goalType == GoalType::ConvertCoinToGem
                                   ? &gems
                                   : specialEventsRewardsConfig->GetRandomReward(mission->difficulty);
    if (!reward) return Log::Warning(Format("No mission reward of difficulty {0}", mission->difficulty));
    mission->rewardType = reward->type;
    mission->rewardsAmount = reward->amount;

    // Other missions have no run of their own to place, so they keep Worlds::None and an empty
    // stage name.
    if (config.type == EventType::Running) {
        const std::string obstacle = ChooseStage(*mission);
        if (!obstacle.empty()) return Log::Warning(obstacle);
    }
    AddCachedEvent(std::move(mission));
}

}
