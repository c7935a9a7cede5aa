#include <gtest/gtest.h>

#include "economy/videos/tables/IncrementalRandomRewardTableParser.h"
#include "economy/videos/tables/RewardVideoConfigurationParser.h"
#include "economy/videos/wheel/RewardWheelScreen.h"
#include "engine/maths/Random.h"
#include "engine/values/Format.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

std::string WheelItem(const char* rarity, const char* weight, const char* currency = "coins", int amount = 10,
                      const char* kind = "CURRENCY") {
    return Format(R"({{"r": "{0}", "p": {1}, "pRs": [{{"t": "{2}", "v": "{3}", "a": {4} }}]}})", rarity, weight, kind,
                  currency, amount);
}

RandomRewardVideoConfig WheelTable(const std::vector<std::string>& items) {
    Json table = Json::Array();
    for (const std::string& item : items) table.Add(Json::Parse(item));
    return RewardVideoConfigurationParser::FromJSON(table);
}

TEST(WheelTables, ThoseThatCannotBeUsedAreRefused) {
    const std::string good = WheelItem("normal", "5");
    const std::vector<std::string> tables[] = {
        {},
        {WheelItem("jackpot", "5")},
        {WheelItem("jackpot", "5"), WheelItem("normal", "0")},
        {WheelItem("jackpot", "5"), WheelItem("normal", "5", "jet-bike")},
        {good, WheelItem("Normal", "5")},
        {good, WheelItem("normal", "-1")},
        {good, WheelItem("normal", "10001")},
        {good, WheelItem("normal", "1e300")},
        {good, WheelItem("normal", "5", "coins", 0)},
        {good, WheelItem("normal", "5", "pebbles")},
        {good, R"({"r": "normal", "p": 5, "pRs": {"t": "CURRENCY", "v": "coins", "a": 1}})"},
    };
    for (const auto& table : tables) EXPECT_THROW(WheelTable(table), ArgumentError) << "table " << &table - tables;
    EXPECT_THROW(RewardVideoConfigurationParser::FromJSON(Json::Parse(good)), ArgumentError);
}

TEST(WheelTables, GadgetsAndWhatCannotBeCreditedAreLeftOut) {
    const auto table = WheelTable({WheelItem("normal", "2.9"), WheelItem("normal", "5", "laser-ship"),
                                   WheelItem("normal", "5", "Kasimo1-3", 1, "UNLOCK"),
                                   WheelItem("normal", "10000", "free-box", 1, "SPECIAL")});
    ASSERT_EQ(table.items.size(), 2u);
    EXPECT_EQ(table.items[0].weight, 2);
    EXPECT_EQ(table.items[1].rewards[0].type, RewardType::FreeBox);
}

TEST(WheelTables, DrawsFollowTheWeights) {
    const auto table = WheelTable(
        {WheelItem("normal", "5"), WheelItem("normal", "0"), WheelItem("jackpot", "3"), WheelItem("normal", "2")});
    Random::Seed(1);
    std::map<const RewardVideoItem*, int> drawn;
    for (int i = 0; i < 10000; ++i) ++drawn[&table.GetReward()];
    for (const auto& item : table.items) EXPECT_NEAR(drawn[&item], item.weight * 1000, item.weight * 60);
}

TEST(WheelTables, AWheelHoldsTheWinnerAndNoOtherJackpot) {
    Random::Seed(2);
    for (const size_t size : {2u, 16u, 30u}) {
        std::vector<std::string> items(size, WheelItem("normal", "1"));
        items[1] = WheelItem("jackpot", "50");
        const auto table = WheelTable(items);
        for (const auto& winner : table.items) {
            const auto shown = table.GetDisplayRewards(16, winner);
            EXPECT_EQ(shown.size(), 16u);
            EXPECT_GE(std::ranges::count(shown, &winner), 1);
            EXPECT_EQ(std::ranges::count(shown, &table.items[1]), winner.isJackpotItem ? 1 : 0);
        }
    }
}

TEST(WheelTables, LaterWorldsRaiseAmounts) {
    const auto table = IncrementalRandomRewardTableParser::FromJSON(Json::Parse(
        R"([{"w": 3, "cId": "coins", "m": 2}, {"w": 3, "cId": "coins", "m": 1.25}, {"w": 6, "cId": "gems", "m": 1e30}])"));
    EXPECT_EQ(table.Raise(Worlds::World3, RewardType::Coins, 10), 13);
    EXPECT_EQ(table.Raise(Worlds::World3, RewardType::Gems, 10), 10);
    EXPECT_EQ(table.Raise(Worlds::World2, RewardType::Coins, 10), 10);
    EXPECT_EQ(table.Raise(Worlds::World6, RewardType::Gems, 10), std::numeric_limits<int>::max());
    EXPECT_THROW(IncrementalRandomRewardTableParser::FromJSON(Json::Parse(R"([{"w": 3, "cId": "coins", "m": -1}])")),
                 ArgumentError);
}

TEST(WheelTables, NeighboursNeverShareAColour) {
    Random::Seed(3);
    std::vector<RewardType> types(16, RewardType::Tokens);
    std::fill_n(types.begin(), 8, RewardType::Gems);
    for (int wheel = 0; wheel < 100; ++wheel) {
        const auto pairs = RewardWheelScreen::SelectColors(types, 5);
        EXPECT_NE(pairs[0], 0);
        for (size_t i = 0; i < pairs.size(); ++i) {
            EXPECT_NE(pairs[i], pairs[(i + 1) % pairs.size()]);
            EXPECT_NE(pairs[i], types[i] == RewardType::Gems ? 3 : 4);
        }
    }
}

}

}
