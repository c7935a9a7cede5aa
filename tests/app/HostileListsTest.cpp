#include "characters/CharacterManager.h"
#include "economy/ShopTest.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/shop/VqShopItemManager.h"
#include "events/LiveOpsManager.h"
#include "monetisation/shop/ShopItemHandler.h"
#include "screens/shell/ExitState.h"
#include "user/services/VqUpdateBannerManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

/// The record with `value` in the place of each scalar; its id stays another than that of the original.
Json Filled(const Json& record, const Json& value) {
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
    for (const Json& value : {Json(nullptr), Json(""), Json(0), Json(-1), Json(INT64_MAX), Json(1e300), Json("NaN"),
                              Json(std::string(5000, '{')), Json::Array({1}), Json::Object({{"a", 1}})})
        neighbours.push_back(Filled(entry, value));
    for (const std::string& member : entry.Names()) {
        Json half = entry.Copy().Set("id", "half").Set("adId", "half"); // events keep their id: a half one may do
        half.Remove(member);
        if (member != "eId" && neighbours.size() < 30) neighbours.push_back(half);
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
        const auto now = [](double hours) {
            return Clock::LocalNow().AddHours(hours).WithKind(DateTime::Kind::Utc).UnixMilliseconds();
        };
        const auto running = [&](const Json& event) {
            Json entry = event.Copy().Set("sT", now(-1)).Set("eT", now(48));
            entry.Remove("everyWeek");
            return entry;
        };
        std::string eventId; // another in each round, for the last good event stays in force
        const Json ext = configuration["ext"];
        const Json banner = Json::Parse(R"({"adId": "good", "actionUrl": "store://a", "impCount": 2,
            "expirationTime": 86400, "previewUrl": "https://velmora.invalid/pictures/update_banner.png"})");

        struct List {
            const char* name;
            Json good;
            std::function<bool()> isThere;
        };
        const VqShopItemManager& items = game.shopItemConfig->VqManager();
        LiveOpsManager& events = *game.liveOpsManager;
        const List lists[] = {
            {"sIts", ext["sIts"][0].Copy().Set("id", "good"),
             [&] {
                 return std::ranges::any_of(items.AvailableItems(),
                                            [](const auto& item) { return item->shopItem->id == "good"; });
             }},
            {"sOV2", ShopTest::Offer("IN_APP_PURCHASE", "good", R"({"vqPA": 10})"),
             [&] { return game.specialOfferConfig->Manager().AvailableOffers().FindById("good") != nullptr; }},
            {"scEs", running(ext["scEs"][0]),
             [&] { return events.GetScoreEventManager().ConfigurationId() == eventId; }},
            {"tEs", running(ext["tEs"][0]),
             [&] { return events.GetSeasonalTokenEventManager().ConfigurationId() == eventId; }},
            {"updateBanner", banner, [&] { return game.updateBannerManager->VqCampaign() != nullptr; }},
        };
        const size_t rounds = HostileNeighbours(lists[3].good).size();
        for (size_t round = 0; round < rounds; ++round) {
            Json document = configuration.Copy();
            eventId = "event" + std::to_string(round);
            for (const List& list : lists) {
                const Json good = list.good.Copy().Set("eId", eventId);
                const std::vector<Json> neighbours = HostileNeighbours(good);
                const Json entries = Json::Array({neighbours[round % neighbours.size()], good});
                const bool isAdvert = std::string_view(list.name) == "updateBanner";
                document[isAdvert ? "ad" : "ext"].Set(list.name, entries);
            }
            game.gridManager->OnFreshDataDownload(document.ToText());
            WholeGame::Frames(5);
            events.UpdateGridConfig(document); // that state takes none for them
            for (const List& list : lists) EXPECT_TRUE(list.isThere()) << list.name << " in round " << round;
        }
    });
}

}
}
