#include "OnTheTrackTest.h"

#include "effects/environment/EnvironmentShaderController.h"
#include "engine/base/Allocations.h"
#include "engine/drawing/MeshRenderer.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/collision/CollisionController.h"
#include "run/placeables/checkpoints/Checkpoint.h"
#include "run/placeables/checkpoints/TeamworkCheckpoint.h"
#include "run/placeables/enemies/RaccoonObstacle.h"
#include "run/placeables/obstacles/MovingObstacle.h"
#include "run/placeables/obstacles/TriggeredMovingObstacle.h"
#include "run/placeables/pickups/Coin.h"
#include "run/placeables/pickups/SuperJumpPickup.h"
#include "run/placeables/pickups/TokenGenerator.h"
#include "run/placeables/track/FloodingProp.h"
#include "run/placeables/track/MovingProp.h"
#include "run/placeables/track/Portal.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldState.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/track/StageData.h"
#include "run/track/WorldData.h"
#include "sequencer/OrrinSequence.h"
#include "sound/AudioEvent.h"

namespace {

TEST_F(OnTheTrackTest, TakingAndReturningAllocatesNothing) {
    Play([&](PlayedRun& game) {
        auto& rolling = Entry<MovingObstacleData>("moving_group", {0, 0, 60});
        rolling.collidablesData = {&Entry("roller", Zero)};
        auto& checkpoint = Entry<CheckpointObstacleData>("checkpoint", {0, 0, 70});
        checkpoint.collidablesData = {&Entry("coin", Zero), &Entry("dauber", Zero)};
        std::vector<PlaceableProxyData*> all{&rolling, &checkpoint, &Spring({0, 0, 50}),
                                             &Entry<TokenGeneratorData>("token", {0, 0, 50})};
        for (const char* kind :
             {"coin", "coin_box", "shield", "low_barrier", "wall", "crate", "ramp", "speed_ramp", "dauber", "portal"})
            all.push_back(&Entry(kind, {0, 0, 50}));
        for (int round = 0; round < 2; ++round)
            for (PlaceableProxyData* data : all) {
                const uint64_t before = AllocationCount();
                run->placeables->DespawnPlaceableObject(&Put(*data), true);
                EXPECT_EQ(AllocationCount() - before, 0u) << data->placeableData->Name() << ", round " << round;
                game.Frames(1);
            }

        // Copies that were never used, at the level that wears something.
        run->activeLevelBlockBehaviour->stageData->playerSpeed = 24;
        PlaceableProxyData& dauber = Entry("dauber", {0, 0, 50});
        const uint64_t before = AllocationCount();
        for (int i = 0; i < 10; ++i) Put(dauber);
        EXPECT_EQ(AllocationCount() - before, 0u);
    });
}

TEST_F(OnTheTrackTest, ACoinHighAboveTheHeroMakesWayForTheCamera) {
    Play([&](PlayedRun& game) {
        const Coin& coin = Put<Coin>(Entry("coin", {0, 3.4f, 6}));
        const Coin& onRoof = Put<Coin>(Entry("coin", {0, 8.14f, 60}));
        RunOn(game, 5);
        EXPECT_EQ(coin.mesh->LocalScale().x, 1);
        EXPECT_EQ(onRoof.mesh->LocalScale().x, 0) << "it would float before the score";
        RunOn(game, 5.5f);
        EXPECT_EQ(coin.mesh->LocalScale().x, 0);
    });
}

TEST_F(OnTheTrackTest, ABoostThatShrinksIntoTheHeroSoundsOnce) {
    Play([&](PlayedRun& game) {
        auto& boost = Put<Pickup>(Entry("double_coins", {0, 0, 3}));
        RunOn(game, 6);
        boost.HandleCollisionWithClearType(ClearType::SuperpowerHit, Zero);
        const auto events = SceneObject::Find("AudioEvents")->GetComponentsInChildren<Brenvik::AudioEvent>();
        const auto isItsSound = [&](const Brenvik::AudioEvent* event) {
            return event->IsPlaying() && event->EventData() == boost.audioEventOnTrigger.audioEventData;
        };
        EXPECT_EQ(std::ranges::count_if(events, isItsSound), 1);
    });
}

TEST_F(OnTheTrackTest, CoinsCountOnceAndTheMagnetFetchesThem) {
    Play([&](PlayedRun& game) {
        const int before = game.Record().coinsCollected;
        Put(Entry("coin", {0, 0, 5}));
        Put(Entry("coin", {1.25f, 0, 5}));
        Put(Entry("coin_box", {0, 0, 8}));
        RunOn(game, 22);
        EXPECT_EQ(game.Record().coinsCollected - before, 11);

        Put(Entry("magnet", {0, 0, 3}));
        Put(Entry("double_coins", {0, 0, 6}));
        const Coin& coin = Put<Coin>(Entry("coin", {1.25f, 1, 30}));
        RunOn(game, 15);
        EXPECT_EQ(coin.CurrentState(), Coin::State::Double);
        Put<Coin>(Entry("coin", {-1.25f, 0, 50})).PlayCoinSpawnAnimation(0);
        EXPECT_EQ(coin.coinMaterial->values.GetFloat(EnvironmentShaderController::CoinBrightnessPropertyId), 1)
            << "a coin that was just dropped leaves the others golden";
        RunOn(game, 16);
        EXPECT_EQ(game.Record().coinsCollected - before, 13);

        run->pickUpsController->OnMagnetEnd(true);
        run->pickUpsController->OnDoubleCoinsEnd(true);
        ASSERT_EQ(&Put<Coin>(Entry("coin", {0, 0, 8})), &coin);
        game.Frames(1);
        EXPECT_EQ(coin.CurrentState(), Coin::State::Single);
        EXPECT_NEAR(coin.mesh->WorldScale().x, 1, 0.01f);
        RunOn(game, 10);
        EXPECT_EQ(game.Record().coinsCollected - before, 14);
    });
}

TEST_F(OnTheTrackTest, RampsAndSpringsCarryTheHero) {
    Play([&](PlayedRun& game) {
        Put(Entry("ramp", {0, 0, 5}));
        Put(Entry("crate", {0, 0, 7.4f}));
        Put(Entry("crate", {0, 0, 10.4f}));
        EXPECT_NEAR(RunOn(game, 25), 1, 0.1f);

        Put(Entry("speed_ramp", {0, 0, 5}));
        EXPECT_GT(RunOn(game, 50), 3.5f);
        EXPECT_TRUE(game.Hero().isOnGround);
        EXPECT_FALSE(game.Hero().increasedSpeed);

        const PlaceableObject& spring = Put(Spring({0, 0, 10}));
        EXPECT_NEAR(RunOn(game, 40), 4, 0.1f);
        EXPECT_FALSE(spring.GetObject().ActiveSelf());

        Put(Entry("speed_ramp", {0, 0, 5}));
        RunOn(game, 5.5f);
        game.Hero().QueueMoveAction(MoveActions::Left, true);
        EXPECT_LT(RunOn(game, 15), 1);
        EXPECT_FALSE(game.Hero().increasedSpeed) << "a ramp that is left early leaves no speed behind";
    });
}

TEST_F(OnTheTrackTest, EachBarrierHasItsMove) {
    struct Case {
        const char* kind;
        MoveActions move;
        bool hits;
        float early = 0.38f; // seconds before the barrier
    };
    Play([&](PlayedRun& game) {
        for (const Case& test : {Case{"low_barrier", MoveActions::Up, false},
                                 {"slide_barrier", MoveActions::Down, false},
                                 {"slide_barrier", MoveActions::Up, true},
                                 {"low_barrier", MoveActions::Down, true},
                                 {"wall", MoveActions::Up, true},
                                 {"roller", MoveActions::Up, true},
                                 {"crate", MoveActions::Up, false},
                                 {"crate", MoveActions::Up, true, 0.14f}}) { // he clips its edge
            // A shield takes the hit, and the run goes on.
            run->pickUpsController->PickupBoost(BoostType::Shield);
            Put(Entry(test.kind, {0, 0, 14}));
            RunOn(game, 14 - game.Hero().currentSpeed * test.early);
            game.Hero().QueueMoveAction(test.move, true);
            RunOn(game, 30);
            EXPECT_EQ(!run->pickUpsController->shieldInProgress, test.hits) << test.kind << ' ' << test.early;
        }
    });
}

TEST_F(OnTheTrackTest, AMissionCountsWhatTheHeroJumpsOverWithoutTouchingIt) {
    Play([&](PlayedRun& game) {
        SpecialEventState mission;
        mission.eventType = EventType::Running;
        mission.goalType = GoalType::JumpObstacles;
        mission.goalObjective = 100;
        SpecialEventsManager& missions = *run->specialEventsManager;
        missions.ForceActivateEvent(std::make_shared<SpecialEventState>(mission));
        missions.isPlayerInSpecialEventRunner = true;
        game.Hero().StartRun({0, 0, HeroZ()}, false);

        const auto jump = [&](const char* kind, float before) {
            Put(Entry(kind, {0, 0, 14}));
            RunOn(game, 14 - before);
            game.Hero().QueueMoveAction(MoveActions::Up, true);
            RunOn(game, 30);
            return missions.GetCurrentRunningGoal()->progress;
        };
        EXPECT_EQ(jump("low_barrier", 5), 1);
        EXPECT_EQ(jump("low_barrier", 1.1f), 1) << "he has clipped it";
        EXPECT_EQ(jump("low_barrier", 8.4f), 1) << "he has landed on it";
        EXPECT_EQ(jump("crate", 6), 1) << "and on that";
    });
}

TEST_F(OnTheTrackTest, RaccoonsCountByLevelAndAreFreshEachTime) {
    Play([&](PlayedRun& game) {
        const int before = game.Record().raccoons;
        // Enough of them for defeats on the screen too.
        for (int i = 1; i <= 12; ++i) {
            const auto& raccoon = Put<RaccoonObstacle>(Entry("dauber", {0, 0, 6}));
            EXPECT_EQ(raccoon.GetTransform().Parent(), &pools->GetTransform());
            ASSERT_TRUE(game.Until([&] { return raccoon.cleared; }, 2));
            const float gap = raccoon.GetTransform().Position().z - game.Hero().worldSpacePosition.z;
            EXPECT_GT(gap, 0.6f) << "the hero stands in him";
            EXPECT_EQ(game.Record().raccoons - before, i);
            EXPECT_TRUE(game.Until([&] { return !raccoon.GetObject().ActiveSelf(); }, 4));
        }

        StageData& stage = *run->activeLevelBlockBehaviour->stageData;
        const int speed = std::exchange(stage.playerSpeed, 24);
        auto& rider = Put<RaccoonObstacle>(Entry("dauber", {1.25f, 1, 41}));
        stage.playerSpeed = speed;
        EXPECT_EQ(rider.CurrentLevel(), RaccoonLevel::Level2);
        PlaceableObject& other = Put(Entry("crate", {-1.25f, 0, 40}));
        PlaceableObject& below = Put(Entry("crate", {1.25f, 0, 40}));
        RunnerEvents::onFireProjectile();
        RunnerEvents::onPlaceableObjectCleared(&other, ClearType::Shield);
        EXPECT_FALSE(rider.cleared);
        RunnerEvents::onPlaceableObjectCleared(&below, ClearType::Shield);
        rider.OnRaccoonHit(ClearType::Shield);
        EXPECT_EQ(game.Record().raccoons - before, 14);
    });
}

TEST_F(OnTheTrackTest, GroupsMoveInStepWithTheHero) {
    Play([&](PlayedRun& game) {
        auto& rolling = Entry<MovingObstacleData>("moving_group", {1.25f, 0, 40});
        rolling.moveSpeed = LevelBlockBehaviour::playerSpeedOnSpawningLevelBlock / 2;
        rolling.collidablesData = {&Entry("roller", Zero)};
        const PlaceableObject& roller = *Put<ObstacleGroup>(rolling).collidableObjects[0];
        const auto ahead = [&] { return roller.GetTransform().Position().z - HeroZ(); };
        EXPECT_NEAR(ahead(), 60, 0.01f);
        EXPECT_TRUE(roller.DoesSupportLargeCrashMode(&game.Hero()));
        RunOn(game, 20);
        run->OffsetTo000();
        game.Frames(1);
        EXPECT_NEAR(ahead(), 30, 0.7f);
        RunOn(game, 19);
        EXPECT_NEAR(ahead(), 1, 0.7f);
        RunOn(game, 20);
        EXPECT_FALSE(roller.GetObject().ActiveSelf());

        auto& rising = Novel<TriggeredMovingObstacleData>(R"({"TriggeredMovingObstacle": {}})", {1.25f, 0, 50});
        rising.triggerPosition = {0, 0, 10};
        rising.startInvisible = true;
        rising.transformations.emplace_back().transformationEnd = {0, 2, 0};
        rising.collidablesData = {&Entry("wall", Zero)};
        for (int placement = 0; placement < 2; ++placement) {
            const PlaceableObject& wall = *Put<ObstacleGroup>(rising).collidableObjects[0];
            RunOn(game, 9);
            EXPECT_FALSE(wall.GetObject().ActiveInTree());
            EXPECT_EQ(wall.GetTransform().Position().y, 0);
            RunOn(game, 1 + game.Hero().currentSpeed / 2);
            EXPECT_TRUE(wall.GetObject().ActiveInTree());
            EXPECT_NEAR(wall.GetTransform().Position().y, 1, 0.15f);
            RunOn(game, 50);
        }
    });
}

TEST_F(OnTheTrackTest, ACheckpointBurstsOnceAndIsWholeAgain) {
    Play([&](PlayedRun& game) {
        int hits = 0;
        RunnerEvents::onCheckpointHit.Add({run.Get(), [&] { ++hits; }});
        auto& data = Entry<CheckpointObstacleData>("checkpoint", {0, 0, 45});
        data.collidablesData = {&Entry("coin", {0, 0, 1}), &Entry("coin", {1.25f, 0, 3}),
                                &Entry("dauber", {-1.25f, 0, 2})};
        for (int placement = 1; placement <= 2; ++placement) {
            const int coins = game.Record().coinsCollected, raccoons = game.Record().raccoons;
            auto& checkpoint = Put<Checkpoint>(data);
            EXPECT_TRUE(checkpoint.destructibleParts[0]->GetObject().ActiveSelf());
            EXPECT_NEAR(checkpoint.GetTransform().FindDeep("left")->GetForward().z, 1, 0.001f);
            EXPECT_FALSE(static_cast<Coin&>(*checkpoint.collidableObjects[0]).CanClearWithClearType(ClearType::Shield));
            RunOn(game, 35);
            EXPECT_TRUE(game.Controller().interludes->charge.IsOn());
            RunOn(game, 20);
            EXPECT_FALSE(game.Controller().interludes->charge.IsOn());
            EXPECT_EQ(hits, placement);
            EXPECT_EQ(game.Record().coinsCollected - coins, 2);
            EXPECT_GT(game.Record().raccoons, raccoons);
            EXPECT_TRUE(game.Until([&] { return !checkpoint.GetObject().ActiveSelf(); }));
        }
    });
}

TEST_F(OnTheTrackTest, AnEffectPaysForWhatItClears) {
    Play([&](PlayedRun& game) {
        const RunnerStateData& record = game.Record();
        const auto strike = [&](ClearType type) {
            bool stop = false;
            run->clearing->TryClearObstacles(8, type, stop, game.Hero().worldSpacePosition + Forward * 6.0f, false);
            game.Frames(2);
        };
        using enum ClearType;
        const std::pair<ClearType, int> coinsOfABox[]{{RaccoonPushback, 10}, {RaccoonSmash, 10}, {SaveMe, 10},
                                                      {Shield, 0},           {SuperpowerHit, 0}, {SnowballHit, 0}};
        for (const auto& [type, expected] : coinsOfABox) {
            SCOPED_TRACE(static_cast<int>(type));
            const int coins = record.coinsCollected;
            PlaceableObject& box = Put(Entry("coin_box", {0, 0, 6}));
            strike(type);
            EXPECT_EQ(record.coinsCollected - coins, expected);
            EXPECT_FALSE(box.GetObject().ActiveSelf());
        }
        run->pickUpsController->doubleCoinsOn = true;
        const Coin& coin = Put<Coin>(Entry("coin", {0, 0, 6}));
        strike(SuperpowerHit);
        EXPECT_EQ(coin.audioEventOnTrigger.audioEventData, coin.audioEventDataDoubleCoin);
        run->pickUpsController->doubleCoinsOn = false;

        const int raccoons = record.raccoons;
        auto& checkpoint = Entry<CheckpointObstacleData>("checkpoint", {0, 0, 6});
        checkpoint.collidablesData = {&Entry("dauber", {-1.25f, 0, 2})};
        Put(checkpoint);
        strike(SuperpowerHit);
        EXPECT_GT(record.raccoons, raccoons);
        RunOn(game, 60);
        for (const auto& [type, tokens] : {std::pair{SuperpowerHit, 1}, {RaccoonSmash, 0}, {SaveMe, 0}}) {
            SCOPED_TRACE(static_cast<int>(type));
            const int collected = record.seasonalTokensCollected;
            Put(Entry<TokenGeneratorData>("token", {0, 0, 6}));
            strike(type);
            RunOn(game, 9);
            EXPECT_EQ(record.seasonalTokensCollected - collected, tokens);
        }

        LevelBlockBehaviour& block = *run->activeLevelBlockBehaviour;
        block.MarkLevelBlockLaneAsCleared(block.levelBlock, {0, 0, 5}, Shield);
        EXPECT_TRUE(block.CheckIfCleared(Entry("coin", {0, 0, 100})));
        EXPECT_FALSE(block.CheckIfCleared(Entry("coin", {1.25f, 0, 100}))) << "the other lanes are laid as usual";
    });
}

TEST_F(OnTheTrackTest, APortalLeadsBackOrToAnotherOpenWorld) {
    Play([&](PlayedRun& game) {
        RunnerStateData& record = game.Record();
        WorldData frost, empty;
        frost.world = Worlds::World2;
        frost.stages = record.currentWorld->stages;
        const auto shown = [&] {
            auto& portal = Put<Portal>(Entry("portal", {0, 0, 80}));
            game.Frames(20);
            std::string views;
            for (const Transform* view : portal.gate->Children())
                if (view->GetObject().ActiveSelf()) views += view->Name();
            run->placeables->DespawnPlaceableObject(&portal, true);
            return views;
        };
        const auto unlocked = std::exchange(record.unlockedWorlds, {record.currentWorld, &empty});
        EXPECT_EQ(shown(), "saffron");
        record.unlockedWorlds.push_back(&frost);
        EXPECT_EQ(shown(), "frost");
        record.previousWorld = record.currentWorld;
        EXPECT_EQ(shown(), "saffron");
        record.unlockedWorlds = unlocked;
    });
}

TEST_F(OnTheTrackTest, PropsRiseMoveAndFlood) {
    Play([&](PlayedRun& game) {
        const PlaceableObject& tower = Put(Novel(R"({"Prop": {"obstacleSize": [4, 20, 4]}})", {9, 0.5f, 110}));
        EXPECT_NEAR(tower.GetTransform().Position().y, -2, 0.01f);
        EXPECT_NEAR(tower.GetTransform().LocalScale().y, 0.8f, 0.01f);
        auto& drifting = Novel<MovingPropData>(R"({"MovingProp": {"obstacleSize": [4, 20, 4]}})", {9, 0, 62});
        drifting.moveSpeed = 3;
        const PlaceableObject& balloon = Put(drifting);
        RunOn(game, 62);
        EXPECT_EQ(tower.GetTransform().Position().y, 0.5f);
        EXPECT_EQ(std::ranges::count(run->placeables->placeablesForUpdate, &tower, &Ref<PlaceableObject>::Get), 0);
        EXPECT_NEAR(balloon.GetTransform().Position().z, HeroZ(), 0.5f);

        PlaceableProxyData& canal = Novel(R"({
            "FloodingProp": {"state": "Dynamic", "waterRenderer": "./Water", "activeEffector": {"position": [0, 2, 0]}},
            "children": [{"name": "Water", "MeshRenderer": {"materials": "scenery/thing"}}]})",
                                          {0, 0, 50});
        game.Frames(1); // makes the pool's copy, which hears of the flood while it waits
        RunnerEvents::onSupersonicBoardWorldStateChange(SupersonicBoardWorldState::Flooded);
        const Transform& water = Put<FloodingProp>(canal).waterRenderer->GetTransform();
        EXPECT_EQ(water.Position().y, 2);
        RunnerEvents::onSupersonicBoardWorldStateChange(SupersonicBoardWorldState::Outro);
        EXPECT_EQ(water.Position().y, 0);
    });
}

TEST_F(OnTheTrackTest, PiecesOfLaterWorldsActOnTheirBoxes) {
    // Two trigger boxes, 6 apart.
    const auto piece = [](const std::string& component) {
        return "{" + component + R"(, "children": [
            {"name": "A", "KvBoxCollider": {"IsTrigger": true, "Center": [0, 1, 1], "Size": [4, 2, 2]}},
            {"name": "B", "KvBoxCollider": {"IsTrigger": true, "Center": [0, 1, 7], "Size": [4, 2, 2]}}]})";
    };
    Play([&](PlayedRun& game) {
        CharacterPathKinematics& hero = game.Hero();
        const auto enter = [&](PlaceableProxyData& data) {
            run->collisionController->RefreshStaticColliderField();
            Put(data);
            RunOn(game, data.position.z + 1);
        };
        hero.QueueMoveAction(MoveActions::Left, true);
        enter(Novel(piece(R"("SewerGrindRampObstacle": {"obstacleSize": [4, 2, 8], "allowEnterTrigger": true,
                             "mainBoxes": {"boxes": "./A"}, "sideBoxes": {"boxes": "./B"}})"),
                    {0, 0, 8}));
        EXPECT_EQ(hero.currentInputFilter, MoveActions::Right);
        RunOn(game, 10);
        EXPECT_EQ(hero.currentInputFilter, MoveActions::All);

        enter(Novel(piece(R"("LoopingPipeObstacle": {"obstacleSize": [4, 2, 8],
                             "tunnelEnterBoxes": {"boxes": "./A"}, "tunnelExitBoxes": {"boxes": "./B"}})"),
                    {0, 0, 5}));
        EXPECT_TRUE(hero.isInsideLoopingTunnel && hero.isLoopingAllowed);
        RunOn(game, 6);
        EXPECT_TRUE(hero.isInsideLoopingTunnel && !hero.isLoopingAllowed);
        RunOn(game, 4);
        EXPECT_FALSE(hero.isInsideLoopingTunnel);

        int outros = 0;
        RunnerEvents::onSupersonicBoardWorldStateChange.Add(
            {run.Get(), [&](SupersonicBoardWorldState state) { outros += state == SupersonicBoardWorldState::Outro; }});
        enter(Novel(piece(R"("SewersFloodFinalRamp": {"obstacleSize": [4, 2, 8],
                             "enterBoxes": {"boxes": "./A"}, "exitBoxes": {"boxes": "./B"}})"),
                    {0, 0, 5}));
        EXPECT_EQ(outros, 0);
        RunOn(game, 10);
        EXPECT_EQ(outros, 1);

        enter(Novel(R"({"BountyBox": {"boost": "BountyBox", "dropAnimation": "./Drop"}, "KvBoxCollider": {"Size": 4},
                        "children": [{"name": "Drop", "ClipPlayer": {}}]})",
                    {0, 0, 8}));
        EXPECT_TRUE(game.Controller().runnerUiController->premiumBoxRewardSequence->Playing());

        // Its raccoon is missing, which is an error in the log and no more.
        enter(Novel<TeamworkCheckpointData>(piece(R"("TeamworkCheckpoint": {"obstacleSize": 8, "chargingFOV": 56})"),
                                            {0, 0, 20}));
        EXPECT_EQ(Log::ErrorsSoFar().count, 1);
        Log::ForgetErrors();
        EXPECT_TRUE(hero.runnerController->interludes->charge.IsOn());
        RunOn(game, 12);
        EXPECT_FALSE(hero.runnerController->interludes->charge.IsOn());
    });
}

TEST_F(OnTheTrackTest, ARunMayEndInsideATrigger) {
    Play([&](PlayedRun& game) {
        auto& checkpoint = Novel<TeamworkCheckpointData>(
            R"({"TeamworkCheckpoint": {"obstacleSize": 8, "chargingFOV": 56}, "KvBoxCollider": {"IsTrigger": true, "Size": 8}})",
            {0, 0, 12});
        run->collisionController->RefreshStaticColliderField();
        Put(checkpoint);
        Log::ForgetErrors(); // its raccoon is missing
        RunOn(game, 10);
        ASSERT_TRUE(game.Controller().interludes->charge.IsOn());
        EXPECT_NO_THROW(game.Game().Of<RunnerState>().TryToEndRun());
        EXPECT_FALSE(game.Controller().interludes->charge.IsOn());
    });
}

}
