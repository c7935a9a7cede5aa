/*
 * Keeps the builder's price table, starting from the built-in prices and replacing them when a
 * downloaded table passes the checks. FromJSON turns each entry into indexes that count from 0,
 * has it checked and throws at the first mistake. UpdateItemConfig then fills the gaps from the
 * built-in table, or logs the mistake and keeps the prices it had.
 */
#include "hub/builder/prices/BuilderUpgradesConfigurationParser.h"

#include <limits>

#include "core/config/ConfigDispatcher.h"
#include "core/config/ItemConfig.h"
#include "core/logging/KvLog.h"
#include "economy/items/DownloadedTable.h"
#include "hub/builder/BuilderData.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// The table counts from 1.
static int IndexOfNumber(const Json& number) { return std::max(number.AsInt(), -std::numeric_limits<int>::max()) - 1; }

/// Empty when there is none.
static std::string MistakeOfPrice(const BuilderData& data, const BuilderUpgradeData& upgrade) {
    const auto outside = [](int index, int count) { return index < 0 || index >= count; };
    const int worlds = data.WorldsCountMetaData();
    if (outside(upgrade.worldIndex, worlds))
        return Format("World index is out of bounds. worldIndex={0} worldsCount={1}", upgrade.worldIndex, worlds);
    const int attractions = data.GetAttractionsCountFromMetaData(upgrade.worldIndex);
    if (outside(upgrade.attractionIndex, attractions))
        return Format("Attraction index is out of bounds. attractionIndex={0} attractionsCount={1}",
                      upgrade.attractionIndex, attractions);
    const int levels = data.GetAttractionData(upgrade.worldIndex, upgrade.attractionIndex).levelsCount;
    if (outside(upgrade.levelIndex, levels))
        return Format("Level index is out of bounds. levelIndex={0} levelsCount={1}", upgrade.levelIndex, levels);
    if (upgrade.upgradePrice < 1 || upgrade.upgradePrice > 999999)
        return Format("Price must be a positive value below 1.000.000. Value={0}", upgrade.upgradePrice);
    if (upgrade.currencyId != VqCurrencyManager::GoldCoinCurrencyId &&
        upgrade.currencyId != VqCurrencyManager::GemCurrencyId)
        return "Currency ID is not supported by Builder. Value=" + upgrade.currencyId;
    return "";
}

bool BuilderUpgradesConfigurationParser::IsValid(const BuilderData& data, const BuilderUpgradeData& upgrade,
                                                 std::string& message) {
    message = MistakeOfPrice(data, upgrade);
    return message.empty();
}

BuilderUpgradeConfig BuilderUpgradesConfigurationParser::FromJSON(const Json& json, const BuilderData& data) {
    if (!json.IsArray()) throw FormatError("The table is no list");
    BuilderUpgradeConfig config;
    int highestWorld = 0;
    for (const Json& entry : json.Items()) {
        const BuilderUpgradeData upgrade{.worldIndex = IndexOfNumber(entry["wN"]),
                                         .attractionIndex = IndexOfNumber(entry["aN"]),
                                         .levelIndex = IndexOfNumber(entry["uN"]),
                                         .upgradePrice = entry["uP"].AsInt(),
                                         .currencyId = entry["cId"].AsText(),
                                         .videoRewardEnabled = entry["vRE"].AsBool(),
                                         .rewardedVideoPriority = entry["rVP"].AsInt()};
        if (std::string message; !IsValid(data, upgrade, message)) throw FormatError(message);
        highestWorld = std::max(highestWorld, upgrade.worldIndex);
        config.builderUpgradeDatas.push_back(upgrade);
    }
    // No index can be above the last world here, so a difference means that the table ends too
    // early: with 5 worlds, one that stops at index 3 is refused. Gaps before the last world pass.
    const int lastWorld = data.WorldsCountMetaData() - 1;
    if (highestWorld != lastWorld)
        throw FormatError(Format("Data mismatch, was {0}, should be {1}", highestWorld, lastWorld));
    // AddMissing relies on this map. Without it every built-in price would seem to be missing, be
    // added behind the downloaded one and, as the later entry, win over it.
    config.Init();
    return config;
}

// UpdateItemConfig uses all three pointers, so they are set before the dispatcher gets to know
// this listener. The defaults come first too, so a refused table still leaves prices to use.
void BuilderUpgradesConfigurationParser::Init(const BuilderData& data, const BuilderUpgradeConfig& builtIn,
                                              ConfigDispatcher& configDispatcher, VqBigQueryTracker& tracker) {
    builderData = &data;
    builtInPrices = &builtIn;
    bqTracker = &tracker;
    LoadDefaultConfiguration();
    configDispatcher.AddItemConfigListenerAndUpdate(this, "BUILDER_UPGRADE_PRICES");
}

void BuilderUpgradesConfigurationParser::UpdateItemConfig(const ItemConfig& itemConfig) {
    const auto mistake = TryReadTable(itemConfig, *bqTracker, [&] {
        // The assignment happens only after FromJSON has returned, so a mistake leaves the former
        // table untouched.
        builderUpgradeConfig = FromJSON(itemConfig.data, *builderData);
        builderUpgradeConfig.AddMissing(*builtInPrices);
    });
    if (mistake)
        KvLog::ErrorT("BuilderUpgradesConfigurationParser",
                      "UpdateItemConfig() Error occured when parsing CDN Builder data: {0}", *mistake);
}

void BuilderUpgradesConfigurationParser::LoadDefaultConfiguration() {
    builderUpgradeConfig = *builtInPrices;
    builderUpgradeConfig.Init();
}

}
