#pragma once

#include "core/config/ConfigListeners.h"
#include "engine/objects/Ref.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class BuilderData;
class VqBigQueryTracker;

/// The builder's prices: those of the downloaded table, and the built-in ones for what it doesn't name, since an
/// upgrade without a price would close the way to the boss. A table with a mistake is refused whole.
class BuilderUpgradesConfigurationParser : public UpdateItemConfigurationListener {
public:
    BuilderUpgradeConfig builderUpgradeConfig;

    void Init(const BuilderData& data, const BuilderUpgradeConfig& builtIn, ConfigDispatcher& configDispatcher,
              VqBigQueryTracker& tracker);
    void UpdateItemConfig(const ItemConfig& itemConfig) override;
    void UpdateItemConfigToDefault(const std::string&) override { LoadDefaultConfiguration(); }
    void LoadDefaultConfiguration();

    /// Throws FormatError at the first mistake.
    static BuilderUpgradeConfig FromJSON(const Engine::Json& json, const BuilderData& data);
    /// When it isn't, the message says why.
    static bool IsValid(const BuilderData& data, const BuilderUpgradeData& upgrade, std::string& message);

private:
    Engine::Wired<const BuilderData> builderData;
    Engine::Wired<const BuilderUpgradeConfig> builtInPrices;
    Engine::Wired<VqBigQueryTracker> bqTracker;
};

}
