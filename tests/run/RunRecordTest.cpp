/*
 * Checks the bookkeeping of a run without playing one: the score's limit, what a reset clears, the
 * price ladder for continues, the remote settings that may replace that ladder, and the name of
 * the run's type. RunnerStateData and RunnerManager are built directly, and only the last test
 * registers the engine and the game first.
 */
#include <gtest/gtest.h>

#include "app/Register.h"
#include "engine/Register.h"
#include "engine/values/Json.h"
#include "kinds/GoalType.h"
#include "run/record/RunnerManager.h"

using namespace Brenvik::Velmora;

namespace {

TEST(RunRecord, TheScoreStopsAtItsLimit) {
    constexpr int64_t Largest = std::numeric_limits<int64_t>::max();
    RunnerStateData record;
    record.multiplier = 2;
    record.score = Largest - 7;
    // Points are multiplied before they are added: 3 * 2 = 6 takes Largest - 7 to Largest - 1. The
    // next 1 * 2 would overflow by one, so the score stops at Largest and stays there.
    record.AddScore(3);
    EXPECT_EQ(record.score, Largest - 1);
    record.AddScore(1);
    record.AddScore(1000);
    EXPECT_EQ(record.score, Largest);
}

TEST(RunRecord, ANewRunKeepsOnlyWhatOutlastsTheLastOne) {
    RunnerStateData record;
    // Fields are filled in pairs with one value, and the reset must tell them apart: coins go
    // while skin parts stay, and hits go while the boss's health stays.
    record.coinsCollected = record.skinPartsCollected = 12;
    record.usedGadgets[GadgetType::JetBike] = 1;
    record.numberOfHits = record.remainingBossHealth = 300;
    record.Reset(3, 5000, true, 7);
    EXPECT_EQ(record.multiplier, 3);
    EXPECT_EQ(record.highScore, 5000);
    EXPECT_EQ(record.coinsCollected, 0);
    EXPECT_EQ(record.usedGadgets.Count(), 0);
    EXPECT_EQ(record.numberOfHits, 0);
    EXPECT_EQ(record.skinPartsCollected, 12) << "not credited yet";
    EXPECT_EQ(record.remainingBossHealth, 300);
}

TEST(RunRecord, ContinuesClimbTheLadderAndStayAtItsTop) {
    RunnerStateData record;
    record.saveMeConfiguration = RunnerManager().saveMeConfiguration;
    // The prices fit a doubling from 5: the ninth run costs 5 * 256 = 1280, and the thirtieth
    // costs no more.
    for (const auto& [run, price] : {std::pair(1, 5), {2, 10}, {9, 1280}, {30, 1280}}) {
        record.numberOfRunsInRunSession = run;
        EXPECT_EQ(record.GetSaveMeConfig().priceInTokens, price);
    }
}

TEST(RunRecord, OnlyASoundRemoteLadderReplacesTheOneInForce) {
    RunnerManager manager;
    // Wraps a fragment of settings in the two outer objects that the manager expects. An empty
    // fragment gives an empty inner object.
    const auto receive = [&](const std::string& settings) {
        manager.UpdateGridConfig(Engine::Json::Parse(R"({"ext": {"gE": {)" + settings + "}}}"));
    };
    receive(R"("sC": [{"p": 3, "wV": false}], "rBRC": "halloween")");
    EXPECT_EQ(manager.seasonalConfigType, SeasonalConfigType::Halloween);
    // The list is missing, empty, not a list at all, or left without a usable step. In each case
    // the ladder received first stays in force.
    for (const char* refused : {"", R"("sC": [])", R"("sC": {"p": 1})", R"("sC": [{"p": -1}])"}) {
        receive(refused);
        ASSERT_EQ(manager.saveMeConfiguration.Count(), 1) << refused;
        EXPECT_EQ(manager.saveMeConfiguration[0].priceInTokens, 3);
        EXPECT_FALSE(manager.saveMeConfiguration[0].canShowVideo);
    }
    // The season isn't kept like the ladder: settings without "rBRC" set it back to the default.
    EXPECT_EQ(manager.seasonalConfigType, SeasonalConfigType::Default);
    // A price written as text is read as 4, the negative one drops its step, and a step without a
    // price costs 0, so two of the three remain.
    receive(R"("sC": [{"p": "4"}, {"p": -1}, {"wV": true}])");
    ASSERT_EQ(manager.saveMeConfiguration.Count(), 2) << "a bad price costs only its step";
    EXPECT_EQ(manager.saveMeConfiguration[0].priceInTokens, 4);
    EXPECT_EQ(manager.saveMeConfiguration[1].priceInTokens, 0);
}

TEST(RunRecord, TheRunTypePrefersTutorialsThenMissions) {
    Engine::RegisterEngine();
    RegisterGame();
    RunnerStateData record;
    EXPECT_EQ(record.GetRunType(), "basic");
    // Nothing is cleared between the checks, so each new answer shows that the later value
    // outranks those set before it.
    record.isAnalyticsBossFightActive = true;
    EXPECT_EQ(record.GetRunType(), "boss-fight");
    record.specialEventGoal = GoalType::CollectCoins;
    EXPECT_EQ(record.GetRunType(), "CollectCoins");
    record.didTutorialHappenDuringRun = true;
    EXPECT_EQ(record.GetRunType(), "tutorial");
}

}
