#pragma once

#include <map>

#include "engine/values/Json.h"
#include "events/score/ScoreEventConfigurationData.h"

namespace Brenvik::Velmora {

class VqRewardingHelper;

/// The reminder of an event that has not begun.
struct CachedScoreEventNotification {
    std::string message;
    Engine::DateTime startDate, endDate;
};

/// Reads "ext"."scEs" of the remote configuration, and starts the downloads of the event that runs.
class ScoreEventConfigParser {
public:
    struct Result {
        std::shared_ptr<ScoreEventConfigurationData> configuration;    // none when no event runs
        Engine::List<CachedScoreEventNotification> startNotifications; // of those that are listed before it
    };

    explicit ScoreEventConfigParser(const VqRewardingHelper& rewardingHelper) : rewardingHelper(rewardingHelper) {}

    /// Takes the first event that runs now and has all its art and milestones. Throws FormatError for an empty list or
    /// a bad time, and ArgumentError for a bad price, an unknown kind of reward or numbers that repeat or have gaps.
    Result TryParseCurrentScoreEvent(const Engine::Json& events) const;

private:
    struct RewardReference {
        RewardPack pack; // without its amount
        std::shared_ptr<CachedImage> icon;
        std::optional<std::string> title;
    };
    using RewardReferences = std::map<int, RewardReference>;

    std::shared_ptr<ScoreEventConfigurationData> ParseEvent(const Engine::Json& event,
                                                            const EventOperationConfiguration& operation) const;
    static RewardReferences ParseRewardReferences(const Engine::Json& references);
    EventContentConfiguration ParseContent(const Engine::Json& milestones, const Engine::Json& references) const;
    std::shared_ptr<MilestoneReward> ParseMilestoneReward(const Engine::Json& milestone, MilestoneRewardType type,
                                                          const RewardReferences& references) const;

    const VqRewardingHelper& rewardingHelper;
};

}
