#pragma once

#include "core/config/ConfigListeners.h"
#include "economy/videos/tables/RandomRewardVideoConfig.h"
#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class VqBigQueryTracker;

/// Holds the wheel's table: the downloaded one, or else the built-in one. A table with a mistake is refused whole.
class RewardVideoConfigurationParser : public UpdateItemConfigurationListener {
public:
    static constexpr const char* Tag = "RewardVideoConfigurationParser";

    RandomRewardVideoConfig randomRewardVideoConfig;

    void Init(RandomRewardVideoConfig& builtIn, ConfigDispatcher& configDispatcher, VqBigQueryTracker& tracker);
    void UpdateItemConfig(const ItemConfig& config) override;
    void UpdateItemConfigToDefault(const std::string& itemId) override;

    /// Leaves out gadgets, and rewards that no account counts. Throws ArgumentError for a table that can't be used.
    static RandomRewardVideoConfig FromJSON(const Engine::Json& table);

private:
    static void RemoveGadgetsFromVideoRewardRoulete(RandomRewardVideoConfig& config);

    Engine::Wired<const RandomRewardVideoConfig> builtInTable;
    Engine::Wired<VqBigQueryTracker> bqTracker;
};

}
