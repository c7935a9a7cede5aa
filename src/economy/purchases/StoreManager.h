#pragma once

#include "economy/purchases/IapPacks.h"
#include "monetisation/purchases/AbstractStoreManager.h"

namespace Brenvik::Velmora {

/// Asks the store about the game's products.
class StoreManager : public AbstractStoreManager {
public:
    std::vector<std::string> StoreIapIds() const override {
        std::vector<std::string> ids;
        for (const IapPack& pack : IapPacks::All()) ids.push_back(pack.id);
        return ids;
    }
};

}
