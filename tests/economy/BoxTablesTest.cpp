/*
 * Checks reward tables and box parameters on their own, without a running game. The drawing tests
 * fix the random seed and compare how often rewards come with shares worked out by hand. The
 * reading tests hand over JSON with mistakes and expect either an exact complaint or the values
 * that were there before.
 */
#include "economy/boxes/tables/BountyBoxesConfigurationParser.h"
#include "economy/boxes/tables/BoxesManagerConfig.h"
#include "engine/maths/Random.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {
namespace {

using Engine::Json;

TEST(BoxTables, ABoxDrawsTypesByWeightAndEachOnce) {
    using enum RewardType;
    RewardConfig table;
    table.items = {{Coins, 100, 60}, {Gems, 5, 30},   {Coins, 900, 20},
                   {Tokens, 2, 10},  {JetBike, 1, 5}, {LaserShip, 1, 0}};
    constexpr int Boxes = 4000;
    std::map<std::pair<RewardType, int>, int> drawn;
    Engine::Random::Seed(5);
    for (int i = 0; i < Boxes; ++i) {
        // Reset is told which types to leave out, so the weights drawn from add up to 60 + 30 + 20
        // + 10 = 120.
        table.Reset({JetBike});
        const RewardList box = table.GetBoxItems(2, true);
        ASSERT_NE(box[0]->type, box[1]->type);
        for (const auto& reward : box) ++drawn[{reward->type, reward->amount}];
    }

    // Tokens, say, come first, or behind coins, or behind gems: 10/120 + 80/120 * 10/40 + 30/120 * 10/90.
    const std::map<std::pair<RewardType, int>, double> shares{
        {{Coins, 200}, 0.712}, {{Coins, 1800}, 0.237}, {{Gems, 10}, 0.773}, {{Tokens, 4}, 0.278}};
    // Must come before the loop, where drawn[reward] would add a missing key. Four keys also mean
    // that neither the jet bike nor the weightless laser ship came up.
    EXPECT_EQ(drawn.size(), shares.size());
    for (const auto& [reward, share] : shares) EXPECT_NEAR(double(drawn[reward]) / Boxes, share, 0.025) << share;
}

TEST(BoxTables, HugeWeightsAndAmountsDoNotRunOver) {
    RewardConfig table;
    table.items = {{RewardType::Coins, INT32_MAX, INT32_MAX}, {RewardType::Gems, 1, INT32_MAX}};
    Engine::Random::Seed(5);
    int coinsFirst = 0;
    for (int i = 0; i < 200; ++i) {
        table.Reset();
        const RewardList box = table.GetBoxItems(3, true);
        // Both weights together, 4294967294, don't fit an int. Three rewards are asked for, but
        // there are two types. Coins are told from gems by their amount, which doubling must leave
        // at INT32_MAX.
        ASSERT_EQ(box.size(), 2u);
        coinsFirst += box[0]->amount == INT32_MAX;
    }
    EXPECT_NEAR(coinsFirst, 100, 25);
}

TEST(BoxTables, ATableWithAMistakeIsRefusedWhole) {
    // An empty complaint means the table is accepted, even as a lone object with its amount as
    // text. In the third case each entry is passed over until none is left.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"p": 1, "r": {"t": "CURRENCY", "v": "gems", "a": "3"}})", ""},
        {"[]", "No loot rewards in array"},
        {R"([7, {"p": 0, "r": {"t": "CURRENCY", "v": "gems", "a": 3}}, {"p": 1, "r": {"t": "CURRENCY", "v": "gems"}},
             {"p": 1e30, "r": {"t": "CURRENCY", "v": "gems", "a": 3}},
             {"p": 1, "r": {"t": "CURRENCY", "v": "raccoons-box", "a": 1}}])",
         "No box rewards defined"},
        {R"([{"p": 1, "r": {"t": "CURRENCY", "v": "coins", "a": 3}}, {"p": 1, "r": {"t": "SPECIAL", "v": "gems", "a": -3}}])",
         "Invalid amount -3"},
        {R"([{"p": 1, "r": {"t": "UNLOCK", "v": "Kasimo1-40", "a": 1}}])", "Invalid skin part Kasimo1-40"},
    };
    for (const auto& [text, expected] : cases) {
        BoxRewardConfig table;
        std::string complaint;
        try {
            BountyBoxesConfigurationParser::FromJson(Json::Parse(text), table, nullptr);
        } catch (const Engine::ArgumentError& error) {
            complaint = error.what();
        }
        EXPECT_EQ(complaint, expected) << text;
    }
}

TEST(BoxTables, AParameterThatIsMissingOrBadKeepsItsValue) {
    BoxesParametersConfig parameters{240, 10, 900, 60, 5, 80, 1, 2};
    // The text "0" is read as a number and 7 replaces 2; the negative, empty, zero and huge values
    // change nothing.
    parameters.Read(
        Json::Parse(R"({"fbT": -1, "rbOT": "0", "rbP": -1, "pbP": [], "rpB": 0, "fbC": 2000000000, "rbB": 7})"));
    const auto [freeMinutes, crackMinutes, coins, tokens, openNow, raccoons, mostFree, between] = parameters;
    EXPECT_EQ(std::tuple(freeMinutes, crackMinutes, coins, tokens, openNow, raccoons, mostFree, between),
              std::tuple(240, 0, 900, 60, 5, 80, 1, 7));
}

}
}
