#pragma once

#include "engine/objects/Object.h"
#include "events/tokens/TokenEventConfig.h"

namespace Brenvik::Velmora {

class VqBigQueryTracker;
class VqRewardingHelper;

/// Picks the event that runs now out of "ext"."tEs", reads it and starts its downloads.
class TokenEventConfigParser {
public:
    struct Result {
        std::shared_ptr<const SeasonalTokenEvent::Config> configuration; // null if none runs, or it can't be read
        Engine::List<SeasonalTokenEvent::CachedTokenEventStartNotification> startNotifications;
    };

    void Init(VqRewardingHelper& rewarding, VqBigQueryTracker& tracker);
    /// Takes a list of events, of which the first that runs now counts, or a single one. What can't be read is logged
    /// and reported to analytics; only an empty list throws, a FormatError.
    Result TryParseCurrentTokenEvent(const Engine::Json& eventData) const;

private:
    void Report(const std::string& reason) const;
    std::shared_ptr<const SeasonalTokenEvent::Config> ParseEvent(const Engine::Json& event) const;
    void ParseMandatoryValues(const Engine::Json& event, SeasonalTokenEvent::Config& config) const;
    void ParseDeals(const Engine::Json& deals, SeasonalTokenEvent::Config& config) const;
    std::shared_ptr<SeasonalTokenEvent::Deal> ParseDeal(const Engine::Json& node) const;

    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<VqBigQueryTracker> bqTracker;
};

}
