#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// What the app itself knows of one in-app product.
struct IapPack {
    std::string id; // the store's
    bool isForMoney = true;
    bool isConsumable = false; // only decides about a completion for which no purchase was saved
    std::string currencyId;    // the account that it fills; empty for none
    int discountPercentage = 0;

    bool IsForCurrency() const { return !currencyId.empty(); }
    std::string ToString() const;
};

/// What the store says about a product.
struct StoreIapPack {
    Engine::Json rawData;
    std::string id;
    std::string formattedPrice; // screens show it unchanged
    bool isSubscribed = false;

    /// Throws ArgumentError if the id or the price is missing.
    explicit StoreIapPack(const Engine::Json& data);
    std::string ToString() const;
};

struct GridIapPackItem {
    Engine::Json rawData;
    std::string name;
    int amount = 0;

    /// Throws ArgumentError if the name is missing.
    explicit GridIapPackItem(const Engine::Json& data);
    std::string ToString() const;
};

/// A pack as the remote configuration describes it.
struct GridIapPack {
    Engine::Json rawData;
    std::string id;
    int position = 0; // among the packs that could be read
    std::string clickUrl;
    std::map<std::string, GridIapPackItem, std::less<>> itemMap; // by name

    /// Throws ArgumentError if the id is missing. Items without a name, or with that of an earlier one, are left out.
    GridIapPack(const Engine::Json& data, int position);
    std::string ToString() const;
};

}
