#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "core/prefs/UserPrefs.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/vfx/EffectController.h"
#include "engine/base/Allocations.h"
#include "engine/interface/Button.h"
#include "engine/time/ObjectClock.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/BoostType.h"
#include "kinds/GoalState.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/hud/BossQTEUIController.h"
#include "run/hud/RunnerUIController.h"
#include "run/record/RunnerManager.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossData.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/boss/BossShipController.h"
#include "run/track/BossStageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/buttons/GameActionButton.h"
#include "support/PlayedRun.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

using FightState = BossFightController::State;
using FightStage = BossFightAnimationStage;

/// Fights in the first world, against a Rusty of 1000 who loses 50 a tap.
class Fight {
public:
    Fight(PlayedRun& run, BossData::SubType type) : run(run), usualType(Boss().type) {
        Boss().type = type;
        Boss().maxHealth = 1000;
        Boss().healthPerTap = 50;
        UserPrefs::SetBool(RunnerManager::DebugForceBossFightKey, true);
    }
    ~Fight() {
        Boss().type = usualType;
        Boss().maxHealth = usualHealth;
        Boss().healthPerTap = usualTap;
    }

    BossData& Boss() const { return *run.Controller().universeData->allWorlds[0]->bossStage->bossData; }
    BossFightController& Controller() const { return *run.Controller().bossFightController; }
    FightState State() const { return Controller().CurrentState(); }
    bool Reaches(FightState state, int seconds = 10) {
        return run.Until([&] { return State() == state; }, seconds);
    }
    /// Without the way to the trigger.
    bool Attack() {
        if (!run.Until([&] { return run.Game().bossCharacterManager->bossShipController->ActiveAndEnabled(); }))
            return false;
        Controller().StartQTE();
        return Reaches(FightState::QTEIdle);
    }
    void Tap() { run.Controller().runnerUiController->bossQTEUIController->catchAllTouchesButton->Press(); }
    /// Taps whenever it counts, until the boss is beaten. Returns after how many hits each new stage began.
    std::vector<int> TapDown() {
        std::vector<int> changes;
        FightStage stage = Controller().CurrentStage();
        EXPECT_TRUE(run.Until([&] {
            if (std::exchange(stage, Controller().CurrentStage()) != stage)
                changes.push_back(static_cast<int>(run.Record().numberOfHits));
            Tap();
            return run.Record().isBossFightWon;
        }));
        return changes;
    }
    /// Plays until the condition holds, with one tap in the first attack and as many as it takes in the second.
    bool PlayUntil(const std::function<bool()>& holds) {
        const auto step = [&] {
            if (holds()) return true;
            const bool hasHit = run.Record().numberOfHits > 0;
            if (State() == FightState::RunnerNormal &&
                run.Game().bossCharacterManager->bossShipController->ActiveAndEnabled()) {
                isSecondAttack = hasHit;
                Controller().StartQTE();
            }
            if (CanTap() && (isSecondAttack || !hasHit)) Tap();
            return false;
        };
        return run.Until(step, 60);
    }
    bool CanTap() const {
        const Engine::Button& button = *run.Controller().runnerUiController->bossQTEUIController->catchAllTouchesButton;
        return button.ActiveAndEnabled() && button.IsInteractable();
    }
    static void StoreHealth(float health) {
        BossFightPersistentState state;
        state.GetBossPersistentState("Rusty", health);
        UserPrefs::SetString(BossFightController::SaveStatePrefsKey, state.ToString());
    }
    static std::optional<float> SavedHealth() {
        const auto state =
            BossFightPersistentState::Parse(UserPrefs::GetString(BossFightController::SaveStatePrefsKey));
        if (!state || state->bosses.empty()) return std::nullopt;
        return state->bosses.front().currentHealth;
    }

private:
    PlayedRun& run;
    BossData::SubType usualType;
    bool isSecondAttack = false;
    float usualHealth = Boss().maxHealth, usualTap = Boss().healthPerTap;
};

TEST(BossFight, FourStagesEndWithTheFreedFriendInTheNextWorld) {
    PlayedRun::Play([](PlayedRun& run) {
        Fight fight(run, BossData::SubType::Normal);
        ASSERT_TRUE(run.Restart() && fight.Attack());
        run.Controller().pickUpsController->PickupBoost(BoostType::DoubleCoins);
        EXPECT_EQ(fight.TapDown(), (std::vector{5, 10, 15}));
        EXPECT_EQ(run.Record().numberOfHits, 20);
        EXPECT_EQ(fight.State(), FightState::QTEBossDeath);
        EXPECT_FALSE(Fight::SavedHealth());
        run.Game().FireAction(GameAction::BackButton);
        run.Frames(5);
        EXPECT_EQ(run.State(), "Runner") << "the win can't be paused";

        ASSERT_TRUE(fight.Reaches(FightState::RunnerBossCrash));
        EXPECT_EQ(run.Record().currentSegmentType, LevelBlockType::Portal) << "nothing to dodge without steering";
        EXPECT_EQ(run.Record().activeCharacter->characterType, CharacterType::Mirena);
        EXPECT_TRUE(run.Record().activeCharacter->characterController->IsRenderersEnabled());
        EXPECT_TRUE(run.Controller().characterController->doubleCoin->objects[0]->ActiveSelf()) << "the boost goes on";
        ASSERT_TRUE(fight.Reaches(FightState::Outro, 15));
        EXPECT_EQ(run.Record().currentWorld->Name(), "World2");
        EXPECT_EQ(run.Game().bossCharacterManager->cagedCharacterType, CharacterType::Dorvo);
        ASSERT_TRUE(fight.Reaches(FightState::End));
        EXPECT_TRUE(run.Hero().TryPauseInput()) << "the hero can be steered again";
        run.Hero().TryResumeInput();
        run.Game().FireAction(GameAction::Pause);
        run.Frames(1);
        EXPECT_EQ(Engine::ObjectClock::PaceOf(*run.Controller().characterController), 0);
    });
}

TEST(BossFight, ThreeStagesEndWithoutAFriend) {
    PlayedRun::Play([](PlayedRun& run) {
        for (const auto type : {BossData::SubType::SpecialEvent, BossData::SubType::BountyBox}) {
            Fight fight(run, type);
            ASSERT_TRUE(run.Restart() && fight.Attack());
            const int boxes = run.Game().currencyManager->GetBalanceForCurrency("premium-box");
            EXPECT_EQ(fight.TapDown(), (std::vector{7, 14}));
            EXPECT_EQ(run.Game().currencyManager->GetBalanceForCurrency("premium-box") - boxes,
                      type == BossData::SubType::BountyBox)
                << "the player may never reach the box on the road";
            EXPECT_TRUE(run.Controller().isBossFightEndTransition);
            EXPECT_EQ(Fight::SavedHealth() == 0, type == BossData::SubType::SpecialEvent) << "until its goal counts";
            ASSERT_TRUE(run.Until([&] { return !run.Controller().isBossFightEndTransition; }));
            EXPECT_FALSE(Fight::SavedHealth());
            EXPECT_EQ(fight.Controller().IsQTEInProgress(), type == BossData::SubType::SpecialEvent);
            ASSERT_TRUE(fight.Reaches(FightState::End, 15));
            EXPECT_EQ(run.Record().currentWorld->Name(), type == BossData::SubType::BountyBox ? "World2" : "World1");
            EXPECT_EQ(run.Record().activeCharacter->characterType, CharacterType::Kasimo);
        }
    });
}

TEST(BossFight, DamageOutlastsAnAttackARunAndAPlainRun) {
    PlayedRun::Play([](PlayedRun& run) {
        Fight fight(run, BossData::SubType::Normal);
        ASSERT_TRUE(run.Restart() && fight.Attack());
        run.Game().FireAction(GameAction::Pause);
        run.Frames(10);
        ASSERT_TRUE(run.Game().FireAction(GameAction::Go));
        run.Frames(400);
        EXPECT_EQ(EnvironmentShaderController::currentCurvatureDistance, 0) << "the road of the tap scene is straight";
        ASSERT_EQ(fight.State(), FightState::QTEIdle) << "the countdown waits for the first tap";
        for (int tap = 0; tap < 7; ++tap) fight.Tap();
        EXPECT_EQ(fight.State(), FightState::QTEWaitForTransition);
        EXPECT_EQ(run.Record().remainingBossHealth, 750) << "taps behind the end of a stage don't count";
        ASSERT_TRUE(fight.Reaches(FightState::QTEExpired) && fight.Reaches(FightState::RunnerNormal));
        EXPECT_FALSE(Fight::SavedHealth());
        Engine::Frame::PauseApp(true);
        EXPECT_EQ(Fight::SavedHealth(), 750);
        Engine::Frame::PauseApp(false);

        ASSERT_TRUE(run.Restart() && fight.Attack());
        EXPECT_EQ(fight.Controller().CurrentStage(), FightStage::Engine2);
        fight.Tap();

        // Given up inside the tap scene.
        UserPrefs::SetBool(RunnerManager::DebugForceBossFightKey, false);
        ASSERT_TRUE(run.Restart());
        EXPECT_EQ(fight.State(), FightState::Flyby);
        ASSERT_TRUE(fight.Reaches(FightState::None));
        EXPECT_FALSE(run.Game().bossCharacterManager->bossShipController);
        EXPECT_GT(run.Record().score, 20);
        EXPECT_LT(std::abs(run.Game().cameraFollowPlayer->GetTransform().Position().x), 2);
        EXPECT_TRUE(run.Game().cameraFollowPlayer->Enabled());
        run.Game().Of<RunnerState>().TryToEndRun();
        EXPECT_EQ(Fight::SavedHealth(), 700);
    });
}

TEST(BossFight, AMissionsBossIsOnlyWeakerForAWinThatHasNotCounted) {
    PlayedRun::Play([](PlayedRun& run) {
        const Fight fight(run, BossData::SubType::Normal);
        ASSERT_TRUE(run.Restart());
        for (const auto& [saved, expected] : {std::pair(400, 1000), std::pair(0, 0)}) {
            Fight::StoreHealth(static_cast<float>(saved));
            fight.Controller().StartRun(true);
            EXPECT_EQ(run.Record().remainingBossHealth, expected);
        }
    });
}

void ExpectPlainRunning(PlayedRun& run);

TEST(BossFight, AMissionForTwoBossesBringsTheSecondOne) {
    PlayedRun::Play([](PlayedRun& run) {
        SpecialEventsManager& missions = *run.Game().specialEventsManager;
        run.Game().Of<RunnerState>().TryToEndRun();
        missions.UpdateGridConfig(Engine::Json::Parse(R"({"ext": {"gE": {"sETC": true, "rNFSE": 0}}})"));
        missions.OnUpdate(true);
        const auto goal = missions.GetCurrentRunningGoal();
        ASSERT_TRUE(goal);
        goal->goalType = GoalType::DefeatRaccoonBoss;
        goal->goalNumber = 2;
        goal->oneRun = true;
        goal->world = Worlds::World1;
        goal->stageName = "MissionBoss";
        missions.isPlayerInSpecialEventRunner = true;
        Fight fight(run, BossData::SubType::SpecialEvent);
        ASSERT_TRUE(run.Restart());
        for (const int beaten : {1, 2}) {
            ASSERT_TRUE(fight.Attack());
            run.Record().isBossFightWon = false;
            fight.TapDown();
            ASSERT_TRUE(run.Until([&] { return goal->progress == beaten; }));
            if (beaten == 1) {
                ASSERT_TRUE(fight.Reaches(FightState::RunnerNormal));
                EXPECT_EQ(run.Record().remainingBossHealth, run.Record().totalBossHealth);
                ExpectPlainRunning(run);
            }
        }
        EXPECT_TRUE(run.UntilState("GameOver", 15));
    });
}

void ExpectPlainRunning(PlayedRun& run) {
    EXPECT_EQ(run.Hero().currentInputFilter, MoveActions::All);
    EXPECT_TRUE(run.Record().activeCharacter->characterController->IsRenderersEnabled());
    EXPECT_TRUE(run.Game().cameraFollowPlayer->Enabled());
    EXPECT_LT(std::abs(run.Game().cameraFollowPlayer->GetTransform().Position().x), 3);
    const RunnerUIController& hud = *run.Controller().runnerUiController;
    EXPECT_TRUE(hud.pauseButton->ActiveAndEnabled() &&
                hud.pauseButton->GetComponent<Engine::Button>()->IsInteractable());
    EXPECT_FALSE(hud.bossQTEUIController->panelObject->ActiveSelf());
}

TEST(BossFight, GoesOnAfterAPauseInEachState) {
    PlayedRun::Play([](PlayedRun& run) {
        Fight fight(run, BossData::SubType::Normal);
        Fight::StoreHealth(1e9f);
        ASSERT_TRUE(run.Restart());
        EXPECT_EQ(run.Record().remainingBossHealth, 1000);
        using enum BossFightController::State;
        for (const FightState state : {RunnerStartQTE, QTEIntroTransition, QTEHit, QTEExpired, QTEWaitForTransition,
                                       QTEPartTransition, RunnerBossCrash, Outro}) {
            SCOPED_TRACE(static_cast<int>(state));
            ASSERT_TRUE(fight.PlayUntil([&] { return fight.State() == state; }));
            run.Game().FireAction(GameAction::Pause);
            run.Frames(240);
            EXPECT_EQ(run.State(), "GiveUp");
            EXPECT_EQ(fight.State(), state);
            run.Game().FireAction(GameAction::Go);
            ASSERT_TRUE(run.UntilState("Runner"));
        }
        ASSERT_TRUE(fight.Reaches(FightState::End));
        EXPECT_EQ(run.Record().numberOfHits, 20);
        ExpectPlainRunning(run);
    });
}

TEST(BossFight, GivingUpLeavesNothingBehind) {
    PlayedRun::Play([](PlayedRun& run) {
        Fight fight(run, BossData::SubType::Normal);
        const auto in = [&](FightState state) { return [&fight, state] { return fight.State() == state; }; };
        const struct {
            const char* name;
            float health;
            std::function<bool()> hasCome;
        } moments[] = {{"the charge", 900, in(FightState::RunnerStartQTE)},
                       {"the escape", 900, in(FightState::QTEExpired)},
                       {"the crash", 50, in(FightState::RunnerBossCrash)},
                       {"the portal", 50, [&] { return run.Controller().IsTeleporting(); }}};

        for (const auto& moment : moments) {
            SCOPED_TRACE(moment.name);
            Fight::StoreHealth(moment.health);
            UserPrefs::SetBool(RunnerManager::DebugForceBossFightKey, true);
            ASSERT_TRUE(run.Restart() && fight.PlayUntil(moment.hasCome));
            const float health = run.Record().remainingBossHealth;
            run.Game().FireAction(GameAction::Pause);
            run.Frames(5);
            run.Game().FireAction(GameAction::Ok);
            ASSERT_TRUE(run.UntilState("GameOver"));
            EXPECT_EQ(Fight::SavedHealth().value_or(0), health);

            UserPrefs::SetBool(RunnerManager::DebugForceBossFightKey, false);
            ASSERT_TRUE(run.Restart());
            run.Frames(120);
            ExpectPlainRunning(run);
        }
    });
}

TEST(BossFight, SteadyTappingTakesNoMemory) {
    PlayedRun::Play([](PlayedRun& run) {
        Fight fight(run, BossData::SubType::Normal);
        fight.Boss().healthPerTap = 1;
        ASSERT_TRUE(run.Restart() && fight.Attack());
        const auto tapAway = [&] {
            for (int frames : {12, 6, 6, 20, 12, 12}) {
                fight.Tap();
                run.Frames(frames);
            }
        };
        for (int i = 0; i < 3; ++i) tapAway(); // by then each of the pool's sounds has been played
        const uint64_t before = Engine::AllocationCount();
        tapAway();
        EXPECT_EQ(Engine::AllocationCount() - before, 0u);
    });
}

TEST(BossFight, ADipWaitsForAPauseAndDiesWithItsRun) {
    PlayedRun::Play([](PlayedRun& run) {
        constexpr int FramesIntoTheDip = 195;
        Fight fight(run, BossData::SubType::Normal);
        for (const bool endsRun : {true, false}) {
            ASSERT_TRUE(run.Restart());
            run.Frames(130);
            fight.Controller().StartQTE();
            run.Frames(FramesIntoTheDip);
            if (endsRun)
                run.Game().Of<RunnerState>().TryToEndRun();
            else
                run.Controller().Pause();
            run.Frames(60);
            EXPECT_FALSE(fight.Controller().IsQTEInProgress());
        }
        run.Controller().Resume(1);
        EXPECT_TRUE(fight.Reaches(FightState::QTEIdle));
    });
}

TEST(BossFight, TheHubsClipsEachCallBackOnce) {
    PlayedRun::Play([](PlayedRun& run) {
        using enum BossFightAnimationAction;
        const Engine::Ref<BossData> madder = run.Controller().universeData->allWorlds[1]->bossStage->bossData;
        run.Game().Of<RunnerState>().TryToEndRun();
        BossCharacterManager& boss = *run.Game().bossCharacterManager;
        boss.SpawnBoss(*madder, false, false);
        boss.SpawnCagedNextWorldCharacter(1);
        boss.SetCagedCharacterAttachmentMode(BossCharacterManager::AttachnmentMode::Visibility);
        boss.TryToggleBuilderMaterials(true);
        boss.SetRaccoonAttachmentMode(BossCharacterManager::AttachnmentMode::Visibility);
        Engine::SceneObject& anchor = Engine::SceneObject::Create("Anchor");
        anchor.GetTransform().SetPosition({40, 2, 7});
        anchor.GetTransform().SetLocalScale(Engine::Vector3(0.5f));
        boss.SetParent(&anchor.GetTransform());
        boss.SetBossVisible(true);

        for (const auto action :
             {BuilderWelcome, BuilderFar, BuilderCloseIntro, BuilderCloseLoop, BuilderCloseLoop, BuilderCloseOutro}) {
            int calls = 0;
            boss.SetBossAnimation(action);
            boss.SetBuilderSwitchCallback(BossCharacterManager::AnimationCallbackTarget::Ship, [&] { ++calls; });
            for (int step = 0; step < 70; ++step) boss.OnUpdate(0.1f);
            EXPECT_EQ(calls, 1) << static_cast<int>(action);
        }
        run.Frames(1);
        const Engine::Transform& captive = boss.cagedCharacter->characterController->GetTransform();
        EXPECT_LT(Engine::Distance(captive.Position(), boss.bossShipController->perch->Position()), 0.01f);
        EXPECT_NEAR(captive.WorldScale().y, boss.bossShipController->perch->WorldScale().y, 0.01f);
        boss.DespawnBossWithCagedCharacter();
    });
}

TEST(BossFight, SavedTextIsReadWithCare) {
    EXPECT_FALSE(BossFightPersistentState::Parse("{\"Bosses\": ["));
    auto state = BossFightPersistentState::Parse(R"({"Bosses": [{"BossName": "A", "CurrentHealth": "NaN"},
        {"BossName": "A", "CurrentHealth": 1e300}, {"BossName": "B", "CurrentHealth": 5}, {"BossName": "B", "CurrentHealth": 6}]})");
    ASSERT_TRUE(state);
    EXPECT_EQ(state->GetBossPersistentState("A", 100).currentHealth, 100);
    EXPECT_EQ(state->GetBossPersistentState("B", 100).currentHealth, 5);
    state->DeleteBossState("B");
    EXPECT_EQ(BossFightPersistentState::Parse(state->ToString())->GetBossPersistentState("B", 100).currentHealth, 6);
}

}
}
