/*
 * Plays a game over short pieces of road and checks what rides, raccoons, trapped friends, charges
 * and scripted movements do to the hero. A test writes rows of signs, Lay empties the road and
 * puts down what Block makes of them, and the run then goes on through RunOn, Frames or Until.
 * Hero, record and level carry over from one layout to the next within a test, so coin counts are
 * compared with values taken before, and a swipe to the side is taken back before the next rows
 * need the middle lane.
 */
#include "OnTheTrackTest.h"

#include "animation/AnimationStateMachine.h"
#include "animation/GameTime.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "engine/base/Allocations.h"
#include "engine/drawing/Renderer.h"
#include "run/controller/Clearing.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/interludes/Interludes.h"
#include "run/placeables/enemies/BigRaccoonObstacle.h"
#include "run/placeables/enemies/BigTeamworkRaccoonObstacle.h"
#include "run/placeables/enemies/FallingCocoPileObstacle.h"
#include "run/placeables/enemies/FighterPilotRaccoonObstacle.h"
#include "run/placeables/enemies/RunnerRaccoonObstacle.h"
#include "run/placeables/obstacles/ExplodingObstacle.h"
#include "run/placeables/obstacles/Timeline.h"
#include "run/placeables/obstacles/TriggeredMovingObstacle.h"
#include "run/placeables/triggers/AnimationTrigger.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "run/setpieces/teamwork/TeamworkController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/track/StageData.h"
#include "run/track/notation/BlockBook.h"
#include "run/track/notation/BlockLayout.h"

namespace {

/// What single worlds add to the road, laid out from the signs that their blocks use.
class WorldKindsTest : public OnTheTrackTest {
protected:
    // Writes the rows to a content file of its own, reads them back as a block book and lays out
    // the only pattern at the speed of the active block. Three empty rows stand on both sides,
    // because the notation refuses a danger in the first or last three rows; so the caller's rows
    // may begin or end with one.
    const LevelBlockData& Block(const std::string& rows) {
        const std::string path = "tried/" + std::to_string(++blocks);
        Content::AddFile(path + ".blocks", "tried own road=none\n... 3\n" + rows + "\n... 3\n");
        const int speed = run->activeLevelBlockBehaviour->levelBlock->playerSpeed;
        LevelBlockData& block =
            BlockLayout::Prepare(Content::Load<BlockBook>(path)->patterns[0],
                                 *Content::Load<TrackPlan>("worlds/common/track"), speed, false, made);
        block.LayOut();
        return block;
    }
    /// Empties the road, and lays the rows three rows ahead of the hero. As in a block, the last comes first.
    void Lay(PlayedRun& game, const std::string& rows) {
        run->clearing->ClearAllNearAndFarObstacles(false, false, false, false);
        game.Frames(1);
        for (PlaceableProxyData* entry : Block(rows).placeables) Put(*entry);
    }
    // Searches the near list before the far one and matches derived classes too, so
    // RaccoonObstacle finds the special raccoons as well. The vector is a copy, so a caller may
    // despawn what it finds while going through it.
    template <class T> std::vector<T*> All() const {
        std::vector<T*> found;
        for (const PlaceableList* list : {&run->placeables->nearObstacles, &run->placeables->farObstacles})
            for (PlaceableObject* placeable : *list)
                if (auto* one = dynamic_cast<T*>(placeable)) found.push_back(one);
        return found;
    }
    // Takes the first match in the order of All. If there is none, at(0) throws instead of giving
    // a wild reference.
    template <class T> T& First() const { return *All<T>().at(0); }
    /// Raccoons draw their level from this.
    void SetLevel(RaccoonLevel level) const {
        // Only the stage's speed changes here, while Block reads the speed of the active level
        // block, so rows keep their length. Set it before putting a raccoon on the road.
        run->activeLevelBlockBehaviour->stageData->playerSpeed = level == RaccoonLevel::Level1 ? 12 : 24;
    }
    static void Swipe(PlayedRun& game, MoveActions move) { game.Hero().QueueMoveAction(move, true); }
    // Tells that a ride or jump is wholly over: touching the ground is not enough while another
    // runner state or the crane jump still goes on.
    static bool OnFoot(const CharacterPathKinematics& hero) {
        return hero.isOnGround && hero.currentRunnerState == Runner::RunnerState::Running && !hero.animateCraneJump;
    }
    /// Takes the hero to the next run, on an empty road.
    void StartOver(PlayedRun& game) {
        // A failed assertion returns only from StartOver, and the caller goes on.
        ASSERT_TRUE(game.Restart());
        run->dontSpawnCollidables = true;
        game.Hero().godMode = false;
    }

private:
    int blocks = 0;
    LaidBlocks made;
};

TEST(TransformTransformationTest, EachLoopTypeTreatsTheEndsInItsWay) {
    // The movement adds 2 to a start of 1 and is stepped by 0.25, so four steps reach the end.
    // Loop spends its fifth step on jumping back to 0 and rises again with the sixth. PingPong
    // turns at once at the top, but stays at 0 for two more steps before it rises.
    const std::pair<LoopType, std::vector<float>> cases[]{
        {LoopType::None, {0.5f, 1, 1.5f, 2, 2, 2}},
        {LoopType::Loop, {0.5f, 1, 1.5f, 2, 0, 0.5f}},
        {LoopType::PingPong, {0.5f, 1, 1.5f, 2, 1.5f, 1, 0.5f, 0, 0, 0, 0.5f}}};
    SceneObject& object = SceneObject::Create("Part");
    for (const auto& [loopType, heights] : cases) {
        object.GetTransform().SetLocalPosition({0, 1, 0});
        TransformTransformation play;
        play.transform = &object.GetTransform();
        play.loopType = loopType;
        play.transformations.emplace_back().transformationEnd = {0, 2, 0};
        // The start must be taken after the position has gone back to 1, for the expected heights
        // count from there in every round.
        play.SetStartValues();
        play.Reset();
        for (float height : heights) {
            play.UpdateTransform(0.25f);
            EXPECT_FLOAT_EQ(object.GetTransform().LocalPosition().y, 1 + height);
        }
        EXPECT_EQ(play.IsFinished(), loopType == LoopType::None);
    }
    DestroyNow(&object);
}

TEST_F(WorldKindsTest, RidesCarryTheHeroAndSetThemDownAgain) {
    Play([&](PlayedRun& game) {
        CharacterPathKinematics& hero = game.Hero();
        // Waits for the ride to begin and then for the hero to be back on foot, and returns the
        // coins gained up to the end of the 12 run after it. With a ride already under way, only
        // coins from the call onward count.
        const auto coinsOf = [&](const std::function<bool()>& riding) {
            const int before = game.Record().coinsCollected;
            EXPECT_TRUE(game.Until(riding));
            EXPECT_TRUE(game.Until([&] { return !riding() && OnFoot(hero); }));
            RunOn(game, 12);
            return game.Record().coinsCollected - before;
        };

        Lay(game, "www 3\nw^w 2\n.^.\n.S.\n... 4");
        ASSERT_TRUE(game.Until([&] { return hero.isSwinging; }));
        GameTime::Pause();
        game.Frames(90);
        GameTime::Resume(1, 0, 1);
        EXPECT_GE(coinsOf([&] { return hero.isSwinging; }), 4) << "the swing waits during a pause";

        Lay(game, ".).\n.-. 5\n.(.\n./.\n... 3");
        EXPECT_GE(coinsOf([&] { return run->interludes->rope.IsOn(); }), 8);
        Lay(game, ".).\n.-. 9\n.(.\n./.");
        ASSERT_TRUE(game.Until([&] { return run->interludes->rope.IsOn(); }));
        Swipe(game, MoveActions::Left);
        RunOn(game, 14);
        EXPECT_FALSE(run->interludes->rope.IsOn()) << "beside the cable";
        RunOn(game, 30);
        Swipe(game, MoveActions::Right);

        Lay(game, ".).\n.-. 5\n.(.\n./.\n... 3");
        const float start = hero.worldSpacePosition.z;
        hero.StartSnowball(3);
        // A ball that never started would end this wait at once; the distance of 25 in the next
        // check rules that out.
        ASSERT_TRUE(game.Until([&] { return !run->interludes->snowball.IsOn(); }));
        EXPECT_GT(hero.worldSpacePosition.z, start + 25) << "the ball has rolled up the ramp and along the cable";
        RunOn(game, 30);

        Lay(game, ".*. 9\n... 3\n.#.\n... 2\n.k.\n... 3");
        EXPECT_GE(coinsOf([&] { return hero.isKiting; }), 14);

        Lay(game, ".#.\n... 3\n.c. 2\n... 3\n.O.\n... 9");
        ASSERT_TRUE(game.Until([&] { return run->interludes->charge.IsOn(); }));
        // Used for its waits alone: the ball has to start, end and leave the hero on foot. By then
        // the charge that came before it must be off as well.
        coinsOf([&] { return run->interludes->snowball.IsOn(); });
        EXPECT_FALSE(run->interludes->charge.IsOn());
        EXPECT_FALSE(hero.crashed);
    });
}

TEST_F(WorldKindsTest, ThingsOnTheRoadDoWhatTheyPromise) {
    Play([&](PlayedRun& game) {
        CharacterPathKinematics& hero = game.Hero();
        Lay(game, ".A.\n... 4");
        RunOn(game, 19);
        Swipe(game, MoveActions::Down);
        EXPECT_TRUE(game.Until([] { return GameTime::TimeScaling() < 0.9f; }, 1));
        RunOn(game, 20);

        // The ramp of a bell that nobody rings stays flat, also after it has been used.
        for (const char* rows : {".G.\n.i.\n... 3", "G.."}) {
            // The first character tells the layouts apart: .G. has the bell in the hero's lane,
            // G.. has it to the left. In the second round the hero runs 16 in the middle, changes
            // to the left and runs 26 more, where RunOn should return about 0 and no coin should
            // come.
            const bool rung = rows[0] == '.';
            const int before = game.Record().coinsCollected;
            Lay(game, rows);
            if (!rung) RunOn(game, 16);
            if (!rung) Swipe(game, MoveActions::Left);
            EXPECT_NEAR(RunOn(game, rung ? 58 : 26), rung ? 1.9f : 0, 0.15f);
            EXPECT_EQ(game.Record().coinsCollected - before, rung ? 14 : 0);
        }
        Swipe(game, MoveActions::Right);

        Lay(game, ".H.\n... 3\n.#.\nE..\n.E.\n... 4");
        ASSERT_TRUE(game.Until([&] { return hero.isInWobble; }));
        // The hero touches only the nearer of the two barrels, yet both must have left the lists
        // after these frames.
        game.Frames(20);
        EXPECT_EQ(All<ExplodingObstacle>().size(), 0u) << "one sets off the next";
        RunOn(game, 20);

        Lay(game, "E..\n... 9");
        ExplodingObstacle& barrel = First<ExplodingObstacle>();
        barrel.HandleCollisionWithClearType(ClearType::LaserShipLaser, Zero);
        // The laser starts a countdown rather than an instant blast: it still runs after 15 frames
        // and is over after 15 + 25 = 40.
        game.Frames(15);
        EXPECT_EQ(barrel.CurrentState(), ExplodingObstacle::State::CountingDown);
        game.Frames(25);
        EXPECT_EQ(barrel.CurrentState(), ExplodingObstacle::State::Exploded);

        Lay(game, "E..\n... 9");
        ExplodingObstacle& swollen = First<ExplodingObstacle>();
        swollen.HandleCollisionWithClearType(ClearType::LaserShipLaser, Zero);
        game.Frames(5);
        // A second hit, 5 frames in, breaks into the countdown. The barrel laid next must have
        // scale 1, also if it is the same object taken back into use.
        swollen.HandleCollisionWithClearType(ClearType::ExplosionBlast, Zero);
        game.Frames(20);
        Lay(game, "E..\n... 9");
        EXPECT_EQ(First<ExplodingObstacle>().explodingObject->GetTransform().LocalScale(), Vector3(1));

        Lay(game, ".J.\n... 4\n.I.\n... 11");
        RunOn(game, 39);
        Swipe(game, MoveActions::Up);
        RunOn(game, 12);
        EXPECT_TRUE(game.Until([&] { return hero.crashed; }, 1)) << "the second chimney lies in the way";
        StartOver(game);

        Lay(game, ".~. 2\n... 14");
        // The same sign is met twice, first with superpower on and then, once that has ended,
        // without it. Only the second meeting has to end in a crash, which the record calls a
        // fall.
        run->interludes->superpower.Begin();
        RunOn(game, 62);
        ASSERT_TRUE(game.Until([&] { return !run->interludes->superpower.IsOn(); }));
        RunOn(game, 30);
        Lay(game, ".~. 2\n... 3");
        ASSERT_TRUE(game.Until([&] { return hero.crashed; }));
        EXPECT_TRUE(game.UntilState("SaveMe"));
        EXPECT_EQ(game.Record().finishType, "fall");
    });
}

TEST_F(WorldKindsTest, EachRaccoonFightsInItsWay) {
    Play([&](PlayedRun& game) {
        const auto beaten = [&](RaccoonType type) { return game.Record().raccoonTypesHitCount[type]; };
        Lay(game, ".#.\n... 9\n.#.\n... 2\n.B.\n... 3");
        const RaccoonObstacle& bruiser = First<BigRaccoonObstacle>();
        const float start = bruiser.GetTransform().Position().z;
        RunOn(game, 28);
        // While the hero runs 28, the raccoon has to move 14 down the road and stay unbeaten.
        EXPECT_NEAR(bruiser.GetTransform().Position().z - start, 14, 0.01f);
        EXPECT_EQ(beaten(RaccoonType::Big), 0);
        RunOn(game, 40); // through where the walls stood
        EXPECT_EQ(beaten(RaccoonType::Big), 1);

        const int coins = game.Record().coinsCollected;
        Lay(game, ".p.\n... 4");
        const auto& pickpocket = First<RunnerRaccoonObstacle>();
        using Escape = RunnerRaccoonObstacle::RunnerRaccoonState;
        ASSERT_TRUE(game.Until([&] { return pickpocket.CurrentState() == Escape::ChangingLane; }));
        ASSERT_TRUE(game.Until([&] { return pickpocket.CurrentState() == Escape::Idling; }));
        // Lane 1 is the middle, where .p. has put him, so this shows that his change of lane has
        // really taken him elsewhere.
        EXPECT_NE(pickpocket.GetObstacleLane(), 1);
        RunOn(game, 16);
        EXPECT_GE(game.Record().coinsCollected - coins, 10);

        Lay(game, ".g.\n... 4\n.g.\n... 2");
        RunOn(game, 27);
        EXPECT_EQ(beaten(RaccoonType::Flyer), 0) << "it hangs above a runner";
        Swipe(game, MoveActions::Up);
        RunOn(game, 14);
        EXPECT_EQ(beaten(RaccoonType::Flyer), 1);

        // The pot of a Mixer who is beaten in time stands in nobody's way.
        Lay(game, ".m.\n... 9");
        First<RaccoonObstacle>().OnRaccoonHit(ClearType::Shockwave);
        RunOn(game, 42);

        // Level2 goes first, so that the Level1 layout is the one left on the road for the steps
        // after the loop.
        for (RaccoonLevel level : {RaccoonLevel::Level2, RaccoonLevel::Level1}) {
            // Piles of the round before are taken away one by one, so that the size below counts a
            // single layout.
            for (auto* pile : All<FallingCocoPileObstacle>()) run->placeables->DespawnPlaceableObject(pile, true);
            SetLevel(level);
            Lay(game, "x..\n.Q.\n...\n..y\nx..\n... 9");
            EXPECT_EQ(All<FallingCocoPileObstacle>().size(), level == RaccoonLevel::Level1 ? 2u : 3u);
        }
        RunOn(game, 42);
        First<BigRaccoonObstacle>().OnRaccoonHit(ClearType::Shield);
        game.Frames(1);
        for (const auto* pile : All<FallingCocoPileObstacle>())
            EXPECT_FALSE(pile->GetObject().ActiveSelf()) << "only the one beyond him is left, and nobody claimed it";
        RunOn(game, 30);

        SetLevel(RaccoonLevel::Level2);
        // Both pilots are put down at Level2, and the level goes back before the bather follows.
        // The one at 1.25 stands beside the hero's lane and takes two laser hits to clear; the one
        // at 0 is in the hero's way.
        auto& pilot = Put<RaccoonObstacle>(Entry<FighterPilotRaccoonObstacleData>("pilot", {0, 0, 20}));
        auto& shot = Put<RaccoonObstacle>(Entry<FighterPilotRaccoonObstacleData>("pilot", {1.25f, 0, 20}));
        SetLevel(RaccoonLevel::Level1);
        Put(Entry("bather", {0, 0, 26}));
        shot.OnRaccoonHit(ClearType::LaserShipLaser);
        EXPECT_FALSE(shot.cleared);
        shot.OnRaccoonHit(ClearType::LaserShipLaser);
        EXPECT_TRUE(shot.cleared);
        RunOn(game, 21);
        EXPECT_TRUE(pilot.cleared) << "a touch is enough";
        RunOn(game, 8);
        EXPECT_EQ(beaten(RaccoonType::Floatie), 1);

        Lay(game, ".m.\n... 15");
        // Taken before the run goes on. A pot that stayed with the thrower would make the hero
        // crash close to this place, so a crash more than 8 short of it means that the pot has
        // moved.
        const float thrower = First<RaccoonObstacle>().GetTransform().Position().z;
        ASSERT_TRUE(game.Until([&] { return game.Hero().crashed; }));
        EXPECT_LT(HeroZ(), thrower - 8) << "the pot has come to meet the hero";
    });
}

TEST_F(WorldKindsTest, AFriendIsFreedOrLeftBehind) {
    Play([&](PlayedRun& game) {
        using State = TeamworkController::State;
        TeamworkController& teamwork = *run->teamworkController;
        const auto isOver = [&] {
            return teamwork.CurrentState() == State::Idle && !teamwork.TrappedCharacter() &&
                   All<BigTeamworkRaccoonObstacle>().empty() && !game.Controller().interludes->charge.IsOn();
        };
        Lay(game, ".T.");
        RunOn(game, 16);
        EXPECT_TRUE(isOver()) << "there is no other hero yet";

        run->characterManager->UnlockCharacter(CharacterType::Mirena);
        // The second round repeats the whole rescue, so what the first one used must be fit for
        // use again.
        for (int round = 0; round < 2; ++round) {
            Lay(game, ".#.\n... 6\n.c.\n... 3\n.T.\n... 10");
            ASSERT_TRUE(teamwork.TrappedCharacter());
            EXPECT_EQ(teamwork.TrappedCharacter()->characterType, CharacterType::Mirena);
            ASSERT_TRUE(game.Until([&] { return teamwork.CurrentState() == State::Freeing; }));
            EXPECT_TRUE(game.Until([] { return GameTime::TimeScaling() < 0.2f; }, 2));
            EXPECT_TRUE(game.Until(isOver));
            RunOn(game, 10); // crate and wall are gone
        }

        Lay(game, ".T.\n... 3");
        Swipe(game, MoveActions::Left);
        // The next check follows with no frame in between, so raccoon and friend have to be gone
        // by the time the state is seen to be idle.
        ASSERT_TRUE(game.Until([&] { return teamwork.CurrentState() == State::Idle; }));
        EXPECT_TRUE(isOver()) << "both are gone at once";
        game.Frames(2);
        EXPECT_EQ(game.Hero().mainCharacterAnimationController->animationStateMachine->layers[0].currentState->name,
                  "LookBackRight");
        Swipe(game, MoveActions::Right);

        Lay(game, ".T.\n... 16");
        run->clearing->ClearAllNearAndFarObstacles(false, false, false, true); // as a teleport does
        game.Frames(2);
        EXPECT_TRUE(isOver());

        Lay(game, ".T.");
        ASSERT_TRUE(game.Until([&] { return teamwork.CurrentState() == State::Freeing; }));
        game.Frames(20);
        StartOver(game);
        EXPECT_TRUE(isOver());
    });
}

TEST_F(WorldKindsTest, AChargeEndsWithWhatItAimedAt) {
    Play([&](PlayedRun& game) {
        CharacterPathKinematics& hero = game.Hero();
        run->characterManager->UnlockCharacter(CharacterType::Mirena);
        // Lays one sign, waits for the charge and clears its target by other means, with the reach
        // of 4 centred on the target itself. Charge and higher speed must be gone two frames
        // later.
        const auto clearEarly = [&](const std::string& sign, ClearType type) {
            SCOPED_TRACE(sign);
            Lay(game, sign + "\n... 9");
            ASSERT_TRUE(game.Until([&] { return run->interludes->charge.IsOn(); }));
            const Ref<CollidableObject> target = &First<CollidableObject>();
            bool stop = false;
            run->clearing->TryClearObstacles(4, type, stop, target->GetTransform().Position(), false);
            game.Frames(2);
            EXPECT_FALSE(run->interludes->charge.IsOn());
            EXPECT_FALSE(hero.increasedSpeed);
            RunOn(game, 60);
        };
        clearEarly(".K.", ClearType::RaccoonSmash);
        clearEarly(".T.", ClearType::SuperjumpSmash);
        Lay(game, ".O.\n... 9");
        ASSERT_TRUE(game.Until([&] { return run->interludes->charge.IsOn(); }));
        run->clearing->ClearAllNearAndFarObstacles(false, false, false, true); // as a teleport does
        game.Frames(2);
        EXPECT_FALSE(run->interludes->charge.IsOn());

        // The end of a run takes everything away, wherever the hero is.
        const auto isCharging = [&] { return run->interludes->charge.IsOn(); };
        // Pairs rows with the condition that shows their ride or charge is under way. It picks the
        // moment for the restart, and afterwards proves that nothing has been carried into the new
        // run.
        const std::pair<const char*, std::function<bool()>> interrupted[]{{".K.\n... 6", isCharging},
                                                                          {".T.\n... 6", isCharging},
                                                                          {".O.\n... 6", isCharging},
                                                                          {".S.", [&] { return hero.isSwinging; }},
                                                                          {".k.", [&] { return hero.isKiting; }}};
        for (const auto& [rows, underWay] : interrupted) {
            SCOPED_TRACE(rows);
            Lay(game, rows);
            ASSERT_TRUE(game.Until(underWay));
            game.Frames(10);
            StartOver(game);
            run->clearing->ClearAllNearAndFarObstacles(false, false, false, true);
            EXPECT_LT(RunOn(game, 10), 0.1f);
            EXPECT_FALSE(underWay());
            EXPECT_FALSE(hero.increasedSpeed);
        }
    });
}

TEST_F(WorldKindsTest, TheShiftToTheOriginChangesNoOutcome) {
    Play([&](PlayedRun& game) {
        run->characterManager->UnlockCharacter(CharacterType::Mirena);
        // Plays the rows for 540 frames with the given limit for the shift and returns the coins
        // gained. Whatever the limit, the hero must end on foot, not crashed and at normal speed.
        const auto coinsOf = [&](const char* rows, float shiftBeyond) {
            const int before = game.Record().coinsCollected;
            run->clearing->ClearAllNearAndFarObstacles(false, false, false, true);
            Lay(game, rows);
            run->maxPlayerPositionBeforeOffset = shiftBeyond;
            game.Frames(9 * 60);
            EXPECT_FALSE(game.Hero().crashed);
            EXPECT_TRUE(OnFoot(game.Hero()));
            EXPECT_FALSE(game.Hero().increasedSpeed);
            return game.Record().coinsCollected - before;
        };
        for (const char* rows : {"www 3\nw^w 2\n.^.\n.S.", ".*. 9\n... 3\n.#.\n... 2\n.k.", ".G.", ".p.\n... 4",
                                 ".#.\n... 3\n.#.\n... 2\n.B.", ".c.\n... 3\n.T.\n... 6"}) {
            SCOPED_TRACE(rows);
            SetLevel(RaccoonLevel::Level1);
            // The limit of 4000 gives the count to compare with, and the limit of 5 makes the
            // shift come early. One coin more or less is allowed.
            const int plain = coinsOf(rows, 4000);
            EXPECT_NEAR(coinsOf(rows, 5), plain, 1);
        }
    });
}

TEST_F(WorldKindsTest, ScriptedThingsCopeWithOddData) {
    Play([&](PlayedRun& game) {
        // A movement that takes no time.
        auto& jump = Entry<TriggeredMovingObstacleData>("triggered_group", {1.25f, 0, 30});
        // With no time to spend, the group must be at its end height of 2 as soon as it is put
        // down, before a frame has run, and must stay there afterwards. A progress worked out as
        // elapsed time over this value would divide by zero.
        jump.time = 0;
        jump.triggerPosition = {0, 0, 2};
        jump.transformations.emplace_back().transformationEnd = {0, 2, 0};
        jump.collidablesData = {&Entry<FighterPilotRaccoonObstacleData>("pilot", Zero)};
        const PlaceableObject& pilot = *Put<ObstacleGroup>(jump).collidableObjects[0];
        EXPECT_EQ(pilot.GetTransform().Position().y, 2);
        RunOn(game, 4);
        EXPECT_EQ(pilot.GetTransform().Position().y, 2);

        // Actions for gadgets that nobody rides.
        using enum AnimationTrigger::ActionType;
        auto& cue = Novel<AnimationTriggerData>(R"({"AnimationTrigger": {}})", {0, 0, 40});
        // Each action is written into the same data before Put uses it, and the trigger is then
        // fired by hand without a collider. There is no value to compare: the calls and five
        // frames just have to pass without failing.
        for (AnimationTrigger::ActionType type : {JetBike, LaserShip, SupersonicBoard, JetpackBoss, Normal}) {
            cue.typeAction = {1, type};
            PlaceableObject& trigger = Put(cue);
            trigger.OnCustomTriggerEnter(nullptr);
            game.Frames(5);
            run->placeables->DespawnPlaceableObject(&trigger, true);
        }

        SetLevel(RaccoonLevel::Level2);
        Lay(game, ".p.\n... 4");
        using Escape = RunnerRaccoonObstacle::RunnerRaccoonState;
        const auto& pickpocket = First<RunnerRaccoonObstacle>();
        // At Level2 he changes lane twice before he stops. Each wait begins where the one before
        // ended, so the states have to come in this order.
        for (Escape next :
             {Escape::Running, Escape::ChangingLane, Escape::Running, Escape::ChangingLane, Escape::Idling})
            EXPECT_TRUE(game.Until([&] { return pickpocket.CurrentState() == next; }));
    });
}

TEST_F(WorldKindsTest, TakingAndReturningAllocatesNothing) {
    Play([&](PlayedRun& game) {
        const LevelBlockData& block = Block("QBp\ngm.\nx.y\nAEG\n.I.\n.H.\n~Sk\n(-)\n.O.\n.i.\n... 20");
        for (RaccoonLevel level : {RaccoonLevel::Level1, RaccoonLevel::Level2})
            for (PlaceableProxyData* entry : block.placeables) {
                SetLevel(level);
                const uint64_t before = AllocationCount();
                // Taking and returning both happen between the two counts, with no round to warm
                // up, so all that a placeable needs must exist before its first use here. The
                // frame below runs after the check and is not counted.
                run->placeables->DespawnPlaceableObject(&Put(*entry), true);
                EXPECT_EQ(AllocationCount() - before, 0u) << entry->placeableData->Name();
                game.Frames(1);
            }

        RaccoonObstacle& dauber = Put<RaccoonObstacle>(Entry("dauber", {0, 0, 50}));
        RaccoonCharacterController& model = *dauber.GetRaccoonCharacterController();
        const uint64_t before = AllocationCount();
        model.PlayDefeat(5);
        // The defeat adds a second material and Reset takes it off again. Both checks lie inside
        // the counted span, so reading the material list must not allocate either.
        EXPECT_EQ(model.bodyRenderers[0]->SharedMaterials().Count(), 2);
        model.Reset();
        EXPECT_EQ(model.bodyRenderers[0]->SharedMaterials().Count(), 1);
        EXPECT_EQ(AllocationCount() - before, 0u) << "into the screen and back";
    });
}

}
