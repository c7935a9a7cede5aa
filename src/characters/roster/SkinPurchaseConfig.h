#pragma once

#include <map>
#include <string>

#include "engine/objects/List.h"

namespace Brenvik::Velmora {

struct SkinPurchaseData {
    std::string skinId;
    int price = 0; // in tokens
};

/// What whole skins cost. Of two entries for one skin the later counts.
class SkinPurchaseConfig {
public:
    Engine::List<SkinPurchaseData> skinPurchaseDatas;

    void Init() { RefreshCache(); }
    /// Call it after changing the list.
    void RefreshCache();
    /// Throws ArgumentError if the skin has no price.
    const SkinPurchaseData& GetPurchaseData(const std::string& skinId) const;
    int GetInitialSkinPrice(const std::string& skinId) const { return GetPurchaseData(skinId).price; }

    static void Register();

private:
    std::map<std::string, SkinPurchaseData> cachedDatas;
};

}
