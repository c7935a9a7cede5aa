/*
 * Builds the table of in-app products for the current store and finds products in it by id. An id
 * is the store's prefix plus a suffix, and a product's place in the table is its value in the Name
 * enum. All() fills the table once per prefix, and the other lookups work on spans of it.
 */
#include "economy/purchases/IapPacks.h"

#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

namespace {

// The order has to follow the Name enum, because Get uses the name as an index.
constexpr const char* IapSuffixes[] = {"tokens.pack_1",
                                       "tokens.pack_2",
                                       "tokens.pack_3",
                                       "tokens.pack_4",
                                       "tokens.pack_5",
                                       "tokens.pack_6",
                                       "starter_pack_unlock_1",
                                       "starter_pack_unlock_2",
                                       "starter_pack_unlock_3",
                                       "starter_pack_unlock_4",
                                       "dunmarpass",
                                       "pack.firstbuy_1",
                                       "pack.firstbuy_2",
                                       "pack.firstbuy_3",
                                       "pack.firstbuy_4",
                                       "pack.coins_1",
                                       "pack.gems_1"};
// Packgems1 is 16, so 17 suffixes are needed. This catches a missing or extra one, but not two
// that are swapped.
static_assert(std::size(IapSuffixes) == IapPacks::Packgems1 + 1);

std::string StorePrefix() {
    if (BuildStore::Group() == StoreGroup::Amazon) return AppPlugin::AppId() + ".amazon.";
    if (BuildStore::Group() == StoreGroup::AppStoreCN) return AppPlugin::AppId() + ".cn.";
    return AppPlugin::AppId() + ".";
}

}

std::span<const IapPack> IapPacks::All() {
    // A map keeps its elements in place when another prefix is added, so spans and pointers handed
    // out earlier stay valid.
    static std::map<std::string, std::vector<IapPack>> tables; // by prefix: tests start the game on several phones
    const std::string prefix = StorePrefix();
    std::vector<IapPack>& table = tables[prefix];
    while (table.size() < std::size(IapSuffixes)) {
        // The size is the index of the pack about to be added: 0 to 5 are token packs, and 6 is
        // StarterPack1.
        const bool isTokenPack = table.size() <= TokenPack6;
        table.push_back({.id = prefix + IapSuffixes[table.size()],
                         .currencyId = isTokenPack ? VqCurrencyManager::TokenCurrencyId : ""});
    }
    return table;
}

const IapPack* IapPacks::Find(std::span<const IapPack> packs, std::string_view iapId) {
    const auto found = std::ranges::find(packs, iapId, &IapPack::id);
    // Points into the static table, so the caller doesn't own it.
    return found == packs.end() ? nullptr : &*found;
}

}
