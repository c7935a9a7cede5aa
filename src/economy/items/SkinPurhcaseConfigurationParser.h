#pragma once

#include "characters/roster/SkinPurchaseConfig.h"
#include "core/config/ConfigListeners.h"
#include "engine/objects/Ref.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class VqBigQueryTracker;

/// Holds the prices of skins: the downloaded table, or else the built-in one. A table with a mistake is refused whole.
class SkinPurhcaseConfigurationParser : public UpdateItemConfigurationListener {
public:
    static constexpr const char* Tag = "SkinPurhcaseConfigurationParser";

    SkinPurchaseConfig skinPurchaseConfig;

    void Init(const SkinPurchaseConfig& builtIn, ConfigDispatcher& configDispatcher, VqBigQueryTracker& tracker);
    void UpdateItemConfig(const ItemConfig& gridData) override;
    void UpdateItemConfigToDefault(const std::string&) override { LoadDefaultConfiguration(); }
    void LoadDefaultConfiguration();

private:
    Engine::Wired<const SkinPurchaseConfig> builtInPrices;
    Engine::Wired<VqBigQueryTracker> bqTracker;
};

}
