#pragma once

#include "core/config/ConfigListeners.h"
#include "economy/videos/tables/IncrementalRandomRewardTable.h"
#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class VqBigQueryTracker;

/// Holds the wheel's multipliers: the delivered table, or else the built-in one.
class IncrementalRandomRewardTableParser : public UpdateItemConfigurationListener {
public:
    static constexpr const char* Tag = "IncrementalRandomRewardTableParser";
    static constexpr const char* WorldIdKey = "w";
    static constexpr const char* CurrnecyIdKey = "cId";
    static constexpr const char* MultiplierKey = "m";

    IncrementalRandomRewardTable incrementalRandomRewardTable;

    void Init(const IncrementalRandomRewardTable& builtIn, ConfigDispatcher& configDispatcher,
              VqBigQueryTracker& tracker);
    void UpdateItemConfig(const ItemConfig& config) override;
    void UpdateItemConfigToDefault(const std::string& itemId) override;

    /// What is no list gives an empty table. Throws ArgumentError for a multiplier that isn't above 0.
    static IncrementalRandomRewardTable FromJSON(const Engine::Json& lines);

private:
    Engine::Wired<const IncrementalRandomRewardTable> builtInTable;
    Engine::Wired<VqBigQueryTracker> bqTracker;
};

}
