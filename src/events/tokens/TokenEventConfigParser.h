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
        std::shared_ptr<const SeasonalTokenEvent::Config> configuration; // null if none runs, or it has failed
        Engine::List<SeasonalTokenEvent::CachedTokenEventStartNotification> startNotifications;
        bool hasFailed = false;
    };

    void Init(VqRewardingHelper& rewarding, VqBigQueryTracker& tracker);
    /// Takes a list of events or a single one. A mistake is logged and reported to analytics; only an empty list
    /// throws, a FormatError.
    Result TryParseCurrentTokenEvent(const Engine::Json& eventData) const;

private:
    void ParseMandatoryValues(const Engine::Json& event, SeasonalTokenEvent::Config& config) const;
    void ParseDeals(const Engine::Json& deals, SeasonalTokenEvent::Config& config) const;
    /// Null without a valid price.
    std::shared_ptr<SeasonalTokenEvent::Deal> ParseDeal(const Engine::Json& node) const;

    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<VqBigQueryTracker> bqTracker;
};

}
