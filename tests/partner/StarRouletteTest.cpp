#include "characters/CharacterManager.h"
#include "economy/partner/roulette/DMRouletteState.h"
#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "economy/rewards/RewardItem.h"
#include "economy/rewards/RewardPopupState.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/time/Clock.h"
#include "hub/home/HomeState.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

/// A good configuration, with some members of "gE" replaced.
Json StarConfiguration(const char* changes = "{}") {
    Json edition = Json::Parse(R"({
        "sRE": {"sT": "2000-01-01T00:00:00", "eT": "2999-01-01T00:00:00"},
        "sRRI": {"maxS": 2, "maxR": 5, "rL": [{"pT": 5, "rT": "starPoint", "rC": 1}, {"pT": 2, "rT": "coin"}],
                 "sRL": {"pT": 5, "rT": "premiumBox", "rC": 3}},
        "uSP": "Kasimo1,Osker1"})");
    const Json changed = Json::Parse(changes);
    for (const std::string& name : changed.Names()) edition.Set(name, changed[name]);
    return Json::Object({{"ext", Json::Object({{"gE", edition}})}});
}

TEST(StarRoulette, RunsOnlyWithASoundConfiguration) {
    WholeGame phone;
    phone.beforeStart = [] { Preferences::SetInt(DmStarRouletteManager::CurrectPointCountKey, 7); };
    phone.Play([](VqGameStateManager& game) {
        DmStarRouletteManager& stars = *game.dmRouletteManager;
        EXPECT_FALSE(stars.Enable());
        EXPECT_EQ(stars.GetRandomRewardType("Home"), "normal-Home");

        for (const char* mistake :
             {R"({"sRRI": {"maxS": 2, "maxR": 11}})", R"({"sRRI": {"maxS": 1, "maxR": 5}})", R"({"sRRI": {"maxS": 2}})",
              R"({"sRE": [{"sT": "2000-01-01T00:00:00", "eT": "2999-01-01T00:00:00"}, {"sT": "soon"}]})",
              R"({"uSP": ""})", R"({"uSP": "Kasimo1,Nobody"})"}) {
            stars.UpdateGridConfig(StarConfiguration());
            ASSERT_TRUE(stars.Enable());
            stars.UpdateGridConfig(StarConfiguration(mistake));
            EXPECT_FALSE(stars.Enable()) << mistake;
        }
        stars.UpdateGridConfig(StarConfiguration());
        EXPECT_EQ(stars.CurrectPointCount(), 4) << "a shorter track pulls the saved count down";
        EXPECT_FALSE(stars.GetPointReward(2)) << "it has no count";
        EXPECT_EQ(stars.GetRandomRewardType("DMRoulette"), "dm-Roulette");
        EXPECT_EQ(stars.GetRandomRewardType("Shop"), "");

        Clock::ShiftDate(DateTime(2999, 1, 1) - Clock::LocalNow());
        EXPECT_TRUE(stars.Enable()) << "the end belongs to it";
        Clock::ShiftDate(TimeSpan::FromSeconds(1));
        EXPECT_FALSE(stars.Enable());
        EXPECT_EQ(stars.GetLeftTime(), "");
    });
}

TEST(StarRoulette, FullStarsPayForWhatThePlayerHasOfTheSkin) {
    WholeGame().Play([](VqGameStateManager& game) {
        DmStarRouletteManager& stars = *game.dmRouletteManager;
        CharacterManager& heroes = *game.characterManager;
        stars.UpdateGridConfig(StarConfiguration());
        EXPECT_TRUE(stars.CanGetMaxStarReward().empty());
        stars.UpdateStar(12, true);

        const auto expectRewards = [&](int tokens, bool hasSkin) {
            const int before = game.currencyManager->TokensBalance();
            const auto rewards = stars.CanGetMaxStarReward();
            EXPECT_EQ(game.currencyManager->TokensBalance() - before, tokens);
            ASSERT_EQ(rewards.size(), size_t{tokens > 0} + hasSkin);
            if (tokens > 0) EXPECT_EQ(rewards.front().amount, tokens);
            if (hasSkin) EXPECT_EQ(rewards.back().customData, "Kasimo1") << "the other hero is locked";
        };
        for (int draw = 0; draw < 8; ++draw) expectRewards(0, true);
        heroes.UnlockSkinPart("Kasimo1", SkinPartType::UpperBody, "test");
        expectRewards(120 / heroes.NumberOfAllSkinParts("Kasimo1"), true);
        heroes.UnlockFullSkin("Kasimo1", "test");
        expectRewards(120, false);
    });
}

void SpinToTheReward(VqGameStateManager& game) {
    ASSERT_TRUE(game.Open<DMRouletteState>());
    for (const GameAction action : {GameAction::Left, GameAction::Info, GameAction::BackButton}) {
        WholeGame::Frames(3);
        game.FireAction(action);
        EXPECT_EQ(game.CurrentState(), game.Find<DMRouletteState>());
    }
    WholeGame::Until([&] { return game.IsCurrent<RewardPopupState>(); });
}

void SpinAndSeeTheReward(VqGameStateManager& game) {
    SpinToTheReward(game);
    WholeGame::Until([&] { return game.IsCurrent<DMRouletteState>(); });
}

TEST(StarRoulette, ASecondStarOfTheLastPointBeginsTheNextPedestal) {
    WholeGame().Play([](VqGameStateManager& game) {
        DmStarRouletteManager& stars = *game.dmRouletteManager;
        stars.UpdateGridConfig(StarConfiguration(R"({"sRRI": {"maxS": 2, "maxR": 2,
            "rL": {"pT": 2, "rT": "starPoint", "rC": 1}, "sRL": {"pT": 2, "rT": "starPoint", "rC": 1}}})"));
        stars.UpdatePoint(1, false);
        stars.UpdateStar(1, false);
        SpinAndSeeTheReward(game);
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1"));
        EXPECT_EQ(stars.CurrectStarCount(), 1);
    });
}

TEST(StarRoulette, WhatTheLastPointGivesIsKeptWithoutBeingShown) {
    for (const auto quitsAfter : {SpinToTheReward, SpinAndSeeTheReward}) {
        WholeGame phone;
        phone.device.Set("configuration", StarConfiguration());
        phone.beforeStart = [] {
            Preferences::SetInt(DmStarRouletteManager::CurrectPointCountKey, 4);
            Preferences::SetInt(DmStarRouletteManager::CurrectStarCountKey, 1);
        };
        phone.Play(quitsAfter);
        phone.Play([](VqGameStateManager& game) {
            EXPECT_EQ(game.dmRouletteManager->CurrectPointCount(), 0);
            EXPECT_EQ(game.dmRouletteManager->CurrectStarCount(), 0);
            EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1"));
            const VqCurrencyManager& currencies = *game.currencyManager;
            EXPECT_EQ(currencies.PremiumBoxBalance() + currencies.AllBoxComulativeDebit(), 1)
                << "home may have opened it";
        });
    }
}

}
}
