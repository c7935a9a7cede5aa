#pragma once

#include "economy/videos/tables/IncrementalRandomRewardTableParser.h"
#include "economy/videos/tables/RewardVideoConfigurationParser.h"

namespace Brenvik::Velmora {

class ABTestManager;
class TokenEvent;
class VqVideoClipManager;
struct RouletteConfiguration;

/// Draws what the wheel shows and gives.
class RewardVideoManager : public Engine::Object {
public:
    void ApplyProperties(VqVideoClipManager& videos, TokenEvent& event, ConfigDispatcher& dispatcher,
                         VqBigQueryTracker& tracker, ABTestManager&, RandomRewardVideoConfig& builtInRewards,
                         const IncrementalRandomRewardTable& builtInRaises);
    void Init();

    /// Whether a video for a spin may be offered now. A refusal is reported.
    bool CanShowVideo() const;
    /// The table that the next wheel is drawn from. One with seasonal tokens counts only during their event.
    const RandomRewardVideoConfig& GetRandomRewardVideoConfig() const;
    RouletteConfiguration GetRouletteConfiguration(int numberOfPieces);
    /// Raises the amounts of the pieces, but not of their secondary rewards.
    void ApplyRewardIncrementForWorld(Worlds world, RouletteConfiguration& configuration) const;

private:
    const RewardVideoItem& DrawWinner(const RandomRewardVideoConfig& table);

    Engine::Wired<VqVideoClipManager> videoClipManager;
    Engine::Wired<TokenEvent> seasonalTokenEventManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<RandomRewardVideoConfig> builtInRewards;
    Engine::Wired<const IncrementalRandomRewardTable> builtInRaises;

    RewardVideoConfigurationParser rewardVideoConfigurationParser;
    IncrementalRandomRewardTableParser incrementalRandomRewardTableParser;
};

}
