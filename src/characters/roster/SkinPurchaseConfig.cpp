/*
 * Looks up skin prices in a map that is built from the configured list. Lookups read only the map,
 * so Init must run after the list is filled.
 */
#include "characters/roster/SkinPurchaseConfig.h"

#include "engine/base/Error.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SkinPurchaseConfig::RefreshCache() {
    cachedDatas.clear();
    // Assignment overwrites, so with prices 100 and then 80 for one skin, 80 stays.
    for (const SkinPurchaseData& data : skinPurchaseDatas) cachedDatas[data.skinId] = data;
}

const SkinPurchaseData& SkinPurchaseConfig::GetPurchaseData(const std::string& skinId) const {
    const auto found = cachedDatas.find(skinId);
    if (found == cachedDatas.end()) throw ArgumentError("Error: no skin data with skin id = " + skinId);
    // The reference points into the map and dangles after the next RefreshCache.
    return found->second;
}

void SkinPurchaseConfig::Register() {
    RecordClass<SkinPurchaseData>("SkinPurchaseData")
        .Field("skinId", &SkinPurchaseData::skinId)
        .Field("price", &SkinPurchaseData::price);
    RecordClass<SkinPurchaseConfig>("SkinPurchaseConfig")
        .Field("skinPurchaseDatas", &SkinPurchaseConfig::skinPurchaseDatas);
}

}
