/*
 * Checks that a bad entry in a downloaded list doesn't keep a good one beside it from reaching the
 * game. HostileNeighbours makes the bad entries, many of them out of the good one with the help of
 * Filled. Each round writes one neighbour and the good entry into three lists of a copy of the
 * configuration, hands it to the running game and looks for all three good entries.
 */
#include "characters/CharacterManager.h"
#include "economy/ShopTest.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/shop/VqShopItemManager.h"
#include "monetisation/shop/ShopItemHandler.h"
#include "screens/shell/ExitState.h"
#include "user/services/VqUpdateBannerManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

/// The record with `value` in the place of each scalar; its id stays another than that of the original.
Json Filled(const Json& record, const Json& value) {
    // Names and nesting stay as they were: with 0, {"a": 1, "b": [2, 3]} becomes {"a": 0, "b": [0,
    // 0]}.
    if (!record.IsObject() && !record.IsArray()) return value;
    Json filled = record.IsArray() ? Json::Array() : Json::Object();
    for (int i = 0; i < record.Count(); ++i)
        if (record.IsArray())
            filled.Add(Filled(record[i], value));
        else
            filled.Set(record.NameAt(i), Filled(record[i], value));
    return filled;
}

/// What may stand in a list beside an entry that is right.
std::vector<Json> HostileNeighbours(const Json& entry) {
    std::vector<Json> neighbours{nullptr,       7, "text", true, Json::Array(), Json::Array({Json::Array({entry})}),
                                 Json::Object()};
    // These keep the shape of the entry but spoil its values: empty, out of range, very long or of
    // another kind.
    for (const Json& value : {Json(nullptr), Json(""), Json(0), Json(-1), Json(INT64_MAX), Json(1e300), Json("NaN"),
                              Json(std::string(5000, '{')), Json::Array({1}), Json::Object({{"a", 1}})})
        neighbours.push_back(Filled(entry, value));
    for (const std::string& member : entry.Names()) {
        // Some lists go by id and others by adId, so both are set, and a half entry can't pass for
        // the good one. Then one member is taken away, which may be the id itself.
        Json half = entry.Copy().Set("id", "half").Set("adId", "half");
        half.Remove(member);
        // 17 neighbours are there before this loop, so at most 13 halves join them.
        if (neighbours.size() < 30) neighbours.push_back(half);
    }
    return neighbours;
}

TEST(HostileLists, ABadEntryHidesNoOther) {
    WholeGame phone;
    ShopTest::Prepare(phone);
    const Json configuration = phone.device["answers"]["loadGridData"];
    phone.Play([&](VqGameStateManager& game) {
        game.Open<ExitState>(); // no pop-up or event screen opens there
        ShopTest::WaitForStore(game);
        const Json ext = configuration["ext"];
        const Json banner = Json::Parse(R"({"adId": "good", "actionUrl": "store://a", "impCount": 2,
            "expirationTime": 86400, "previewUrl": "https://velmora.invalid/pictures/update_banner.png"})");

        struct List {
            const char* name;
            Json good;
            std::function<bool()> isThere;
        };
        const VqShopItemManager& items = game.shopItemConfig->VqManager();
        const List lists[] = {
            {"sIts", ext["sIts"][0].Copy().Set("id", "good"),
             [&] {
                 return std::ranges::any_of(items.AvailableItems(),
                                            [](const auto& item) { return item->shopItem->id == "good"; });
             }},
            {"sOV2", ShopTest::Offer("IN_APP_PURCHASE", "good", R"({"vqPA": 10})"),
             [&] { return game.specialOfferConfig->Manager().AvailableOffers().FindById("good") != nullptr; }},
            {"updateBanner", banner, [&] { return game.updateBannerManager->VqCampaign() != nullptr; }},
        };
        // The first list sets the number of rounds, and a list with fewer neighbours starts over
        // through the remainder below.
        const size_t rounds = HostileNeighbours(lists[0].good).size();
        for (size_t round = 0; round < rounds; ++round) {
            Json document = configuration.Copy();
            for (const List& list : lists) {
                const std::vector<Json> neighbours = HostileNeighbours(list.good);
                // The bad entry comes first, so a reader that gives up on it would miss the good
                // one.
                const Json entries = Json::Array({neighbours[round % neighbours.size()], list.good});
                const bool isAdvert = std::string_view(list.name) == "updateBanner";
                document[isAdvert ? "ad" : "ext"].Set(list.name, entries);
            }
            game.gridManager->OnFreshDataDownload(document.ToText());
            WholeGame::Frames(5);
            for (const List& list : lists) EXPECT_TRUE(list.isThere()) << list.name << " in round " << round;
        }
    });
}

}
}
