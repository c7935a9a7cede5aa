#include "economy/items/SkinPurhcaseConfigurationParser.h"

#include "core/config/ConfigDispatcher.h"
#include "core/config/ItemConfig.h"
#include "core/util/Assert.h"
#include "economy/items/ItemConfigTypes.h"
#include "engine/base/Log.h"
#include "user/DefaultGridConfiguration.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

static SkinPurchaseConfig ReadSkinPrices(const Json& table) {
    Assert::IsTrue(table.IsArray(), "The table is no list");
    SkinPurchaseConfig config;
    for (const Json& entry : table.Items()) {
        const int price = entry["p"].AsInt();
        Assert::IsTrue(price > 0, "Price must be a positive value, not  {0}", price);
        config.skinPurchaseDatas.push_back({.skinId = entry["cId"].AsText(), .price = price});
    }
    config.RefreshCache();
    return config;
}

void SkinPurhcaseConfigurationParser::Init(DefaultGridConfiguration& defaults, ConfigDispatcher& configDispatcher,
                                           VqBigQueryTracker& tracker) {
    defaultGridConfiguration = &defaults;
    bqTracker = &tracker;
    LoadDefaultConfiguration();
    configDispatcher.AddItemConfigListenerAndUpdate(this, ItemConfigTypes::SkinPurchases);
}

void SkinPurhcaseConfigurationParser::UpdateItemConfig(const ItemConfig& gridData) {
    try {
        skinPurchaseConfig = ReadSkinPrices(gridData.data);
    } catch (const Error& error) {
        bqTracker->AddCdnErrorEvent(gridData.type, gridData.url, "Failed parsing item config", gridData.downloadTimeMs);
        Log::Error(
            Format("{0}: UpdateItemConfig() Error occured when parsing CDN Builder data: {1}", Tag, error.what()));
        return;
    }
    bqTracker->AddCdnSuccessEvent(gridData.type, gridData.url, gridData.hash, gridData.downloadTimeMs);
}

void SkinPurhcaseConfigurationParser::LoadDefaultConfiguration() {
    skinPurchaseConfig = defaultGridConfiguration->skinPurchaseConfig;
    skinPurchaseConfig.RefreshCache();
}

}
