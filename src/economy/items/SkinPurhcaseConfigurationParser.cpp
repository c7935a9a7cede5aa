#include "economy/items/SkinPurhcaseConfigurationParser.h"

#include "core/config/ConfigDispatcher.h"
#include "core/config/ItemConfig.h"
#include "core/util/Assert.h"
#include "economy/items/DownloadedTable.h"
#include "economy/items/ItemConfigTypes.h"
#include "engine/base/Log.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// A skin that the table leaves out keeps its price of `config`: the heroes' screen needs one for each.
static SkinPurchaseConfig ReadSkinPrices(const Json& table, SkinPurchaseConfig config) {
    Assert::IsTrue(table.IsArray(), "The table is no list");
    for (const Json& entry : table.Items()) {
        const int price = entry["p"].AsInt();
        Assert::IsTrue(price > 0, "Price must be a positive value, not  {0}", price);
        config.skinPurchaseDatas.push_back({.skinId = entry["cId"].AsText(), .price = price});
    }
    config.RefreshCache();
    return config;
}

void SkinPurhcaseConfigurationParser::Init(const SkinPurchaseConfig& builtIn, ConfigDispatcher& configDispatcher,
                                           VqBigQueryTracker& tracker) {
    builtInPrices = &builtIn;
    bqTracker = &tracker;
    LoadDefaultConfiguration();
    configDispatcher.AddItemConfigListenerAndUpdate(this, ItemConfigTypes::SkinPurchases);
}

void SkinPurhcaseConfigurationParser::UpdateItemConfig(const ItemConfig& gridData) {
    const auto mistake =
        TryReadTable(gridData, *bqTracker, [&] { skinPurchaseConfig = ReadSkinPrices(gridData.data, *builtInPrices); });
    if (mistake)
        Log::Error(Format("{0}: UpdateItemConfig() Error occured when parsing CDN Builder data: {1}", Tag, *mistake));
}

void SkinPurhcaseConfigurationParser::LoadDefaultConfiguration() {
    skinPurchaseConfig = *builtInPrices;
    skinPurchaseConfig.RefreshCache();
}

}
