#include "RunnerTest.h"
#include "effects/superpower/SuperpowerController.h"
#include "engine/base/Allocations.h"
#include "engine/maths/Curve.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/interludes/Interludes.h"
#include "run/movement/input/RunnerInputController.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;
using KinematicsTest = RunnerTest;

TEST_F(KinematicsTest, ALaneChangeTakesOneUnitOfTrack) {
    int lefts = 0;
    hero->onActionLeft.Add([&] { ++lefts; });
    Swipe(MoveActions::Left);
    EXPECT_NEAR(Position().x, -0.25f, 0.001f);
    Run(5);
    EXPECT_EQ(Position().x, -1.25f);
    EXPECT_FALSE(hero->changingLane);

    Swipe(MoveActions::Left);
    EXPECT_EQ(hero->currentLane, 0);
    EXPECT_EQ(lefts, 1);
}

TEST_F(KinematicsTest, TheOppositeMoveTurnsBackAndTheSameOneWaits) {
    Swipe(MoveActions::Left);
    Run(2);
    Swipe(MoveActions::Right);
    EXPECT_EQ(hero->currentLane, 1);
    EXPECT_NEAR(Position().x, -0.25f, 0.001f);
    Swipe(MoveActions::Right);
    EXPECT_EQ(hero->currentLane, 1);
    Run(8);
    EXPECT_EQ(Position().x, 1.25f);
}

TEST_F(KinematicsTest, ASideHitSendsBackAndASecondInTheWobbleIsACrash) {
    Place({{0.67f, 0, -5}, {1.83f, 2, 500}});
    auto hitWall = [&](int framesAfter) {
        Swipe(MoveActions::Right);
        Run(framesAfter);
    };
    hitWall(30);
    EXPECT_EQ(Position().x, 0);
    EXPECT_EQ(Position().y, 0);
    EXPECT_TRUE(hero->isInWobble);
    Run(65);
    EXPECT_FALSE(hero->isInWobble);

    hero->ResetToStartPosition();
    hitWall(30);
    EXPECT_EQ(Position().x, 0) << "the first change after a reset is turned back too";
    EXPECT_FALSE(hero->crashed);
    hitWall(5);
    EXPECT_TRUE(hero->crashed);
    EXPECT_EQ(hero->currentCrashMode, CrashMode::Right);

    hero->crashed = false;
    hero->DefeatCharacter(nullptr);
    EXPECT_EQ(hero->currentCrashMode, CrashMode::Normal);
}

TEST_F(KinematicsTest, AJumpIsOneAndAHalfHighAndLandsAfterEightTenths) {
    int landings = 0;
    hero->onHitGround.Add([&] { ++landings; });
    Swipe(MoveActions::Up);
    Run(11);
    EXPECT_NEAR(Position().y, 1.125f, 0.001f);
    Run(12);
    EXPECT_NEAR(Position().y, 1.5f, 0.001f);
    Run(23);
    EXPECT_EQ(landings, 0);
    Run(5);
    EXPECT_EQ(landings, 1);
    EXPECT_EQ(Position().y, 0);
}

TEST_F(KinematicsTest, UpInTheAirWaitsForTheGroundUnlessALaterMoveReplacesIt) {
    int jumps = 0;
    hero->onActionUp.Add([&] { ++jumps; });
    Swipe(MoveActions::Up);
    Run(20);
    Swipe(MoveActions::Up);
    EXPECT_EQ(jumps, 1);
    Run(40);
    EXPECT_EQ(jumps, 2);
    Swipe(MoveActions::Up);
    Swipe(MoveActions::Left);
    Run(60);
    EXPECT_EQ(jumps, 2);
}

TEST_F(KinematicsTest, WhatStandsAheadIsPassedOrCrashedInto) {
    enum class Move { Nothing, Jump, Duck };
    const struct {
        float bottom;
        float top;
        CollidableTypes type;
        Move move;
        std::optional<CrashMode> crash;
    } cases[] = {
        {0, 0.67f, CollidableTypes::Barrier, Move::Jump, std::nullopt},
        {0, 1, CollidableTypes::Barrier, Move::Nothing, CrashMode::Small},
        {0, 2, CollidableTypes::NonClimb, Move::Duck, CrashMode::Normal},
        {1.1f, 2.5f, CollidableTypes::Slide, Move::Duck, std::nullopt},
        {1.1f, 2.5f, CollidableTypes::Slide, Move::Nothing, CrashMode::Normal},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(&expected - cases);
        run->placeables->nearObstacles.Clear();
        hero->Reset(Zero, false, true);
        Run(1);
        Place({{-0.6f, expected.bottom, 4}, {0.6f, expected.top, 4.3f}, expected.type});
        if (expected.move == Move::Jump) Swipe(MoveActions::Up);
        if (expected.move == Move::Duck) clips->onDuckStart();
        Run(60);
        ASSERT_EQ(hero->crashed, expected.crash.has_value());
        if (!expected.crash) continue;
        EXPECT_EQ(hero->currentCrashMode, expected.crash);
        EXPECT_NEAR(Position().z, 4 - 0.3f - 0.02f - 0.1f, 0.005f);
    }
}

TEST_F(KinematicsTest, WhoStandsUpBeneathSomethingCrashes) {
    Place({{-0.6f, 1.1f, 4}, {0.6f, 2.5f, 9}, CollidableTypes::Slide});
    clips->onDuckStart();
    Run(25);
    EXPECT_FALSE(hero->crashed);
    clips->onDuckEnd();
    Run(1);
    EXPECT_TRUE(hero->crashed);
}

TEST_F(KinematicsTest, RunsUpARampAlongCratesAndDownWithoutAHitOrAnAllocation) {
    // The slope's top runs from (y 0, z 3) to (y 1, z 5.4).
    const Vector3 centre = Vector3(0, 0.5f, 4.2f) - Normalised(Vector3(0, 2.4f, -1)) * 0.05f;
    const Vector3 extents{0.56f, 0.05f, 1.3f};
    Place({centre - extents, centre + extents, CollidableTypes::Ramp, -std::atan2(1.0f, 2.4f) * ToDegrees});
    for (float z : {5.4f, 8.4f, 11.4f}) Place({{-0.58f, 0, z}, {0.58f, 1, z + 3}, CollidableTypes::Climb});

    for (int speed : {12, 20, 30}) {
        SCOPED_TRACE(speed);
        stage.playerSpeed = speed;
        hero->Reset(Zero, false, true);
        const uint64_t allocations = AllocationCount();
        Run(13 * 60 / speed);
        const Vector3 onTop = Position();
        Run(30);
        Swipe(MoveActions::Up);
        Swipe(MoveActions::Left);
        Run(60);
        EXPECT_EQ(AllocationCount(), allocations);
        EXPECT_NEAR(onTop.y, 1.02f, 0.01f);
        EXPECT_FALSE(hero->crashed || hero->isInWobble);
        EXPECT_EQ(Position().y, 0);
    }
}

TEST_F(KinematicsTest, AFastObstacleCannotPassThroughBetweenTwoFrames) {
    struct Roller : CollidableObject {
        void OnPhysicsUpdate(Vector3, float, float deltaTime) override {
            GetTransform().SetPosition(GetTransform().Position() - Forward * (300 * deltaTime));
        }
    };
    auto& beside = Place<Roller>({{0.7f, 0, 12.4f}, {1.8f, 2, 12.6f}});
    auto& ahead = Place<Roller>({{-0.5f, 0, 22.9f}, {0.5f, 2, 23.1f}});
    hero->gamePhysicsController->TrackPhysicsUpdate(&beside);
    hero->gamePhysicsController->TrackPhysicsUpdate(&ahead);
    Run(3);
    EXPECT_NEAR(beside.GetTransform().Position().z, -2.5f, 0.01f) << "it goes on as if it had never been held";
    Run(5);
    EXPECT_TRUE(hero->crashed);
    EXPECT_GT(ahead.GetTransform().Position().z, Position().z);
}

TEST_F(KinematicsTest, ASlowPhoneMissesNeitherCoinsNorTheWallBeside) {
    struct Coin : CollidableObject {
        int touches = 0;
        ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
        void OnCustomTriggerEnter(CollidableObject*) override { ++touches; }
    };
    constexpr float LongStep = 1.0f / 20; // in which the hero gets further than a change of lane takes
    stage.playerSpeed = 28;
    hero->Reset(Zero, false, true);
    std::vector<const Coin*> coins;
    for (float z = 1; z < 19; ++z) coins.push_back(&Place<Coin>({{-0.1f, 0.6f, z}, {0.1f, 0.8f, z + 0.1f}}));
    Place({{-1.8f, 0, 10}, {-0.7f, 2, 50}});

    Run(14, LongStep);
    EXPECT_EQ(std::ranges::count(coins, 1, &Coin::touches), std::ssize(coins));
    hero->QueueMoveAction(MoveActions::Left, true);
    Run(2, LongStep);
    EXPECT_TRUE(hero->isInWobble);
    EXPECT_EQ(Position().x, 0);
    EXPECT_NEAR(Position().z, 16 * 1.4f, 0.01f);
}

TEST_F(KinematicsTest, PausedInputDropsMovesAndKeepsItsFilter) {
    hero->SetAllowedInputFilter(MoveActions::Left);
    EXPECT_TRUE(hero->TryPauseInput());
    EXPECT_FALSE(hero->TryPauseInput());
    hero->QueueMoveAction(MoveActions::Left, true);
    EXPECT_TRUE(hero->TryResumeInput());
    Run(1);
    Swipe(MoveActions::Right);
    EXPECT_EQ(hero->currentLane, 1);
    Swipe(MoveActions::Left);
    EXPECT_EQ(hero->currentLane, 0);
}

TEST_F(KinematicsTest, TheShiftToTheOriginTakesTriggersAlongAndGoesUnnoticed) {
    using Type = DynamicTrigger::DynamicTriggerTypes;
    hero->Reset({0, 0, 4000}, false, true);
    Run(1);
    hero->EnqueueDynamicTrigger({Type::IncomingTransitionDown, {0, 0, 4003.2f}});
    hero->OffsetTo000({0, 0, -4000.2f});
    EXPECT_NEAR(hero->DistanceToDynamicTrigger(Type::IncomingTransitionDown), 3, 0.01f);
    Run(14);
    EXPECT_NEAR(Position().z, 2.8f, 0.01f);
    EXPECT_TRUE(hero->canJump);
    Run(4);
    EXPECT_FALSE(hero->canJump);
}

TEST_F(KinematicsTest, ASuperJumpFollowsItsCurveAndDropsItsSpeedOnLanding) {
    hero->IncreaseSpeed(3, 0, false);
    Run(1);
    const auto arc = std::make_shared<Curve>(std::vector<Curve::Key>{{0, 0}, {0.5f, 4}, {1, 0}});
    hero->SuperJump(Position(), arc, 30, false, true, true);
    Run(60);
    EXPECT_EQ(hero->runningSpeed, 15);
    EXPECT_NEAR(Position().y, 4, 0.01f);
    Run(65);
    EXPECT_FALSE(hero->IsInTheAir());
    EXPECT_EQ(hero->runningSpeed, 12);
    EXPECT_EQ(hero->cameraFollowPlayer->CurrentFollowMode(), CameraFollowPlayer::CameraFollowMode::Normal);
}

TEST_F(KinematicsTest, ASuperJumpInASuperpowerSmashesThroughAWall) {
    Place({{-0.6f, 0, 4}, {0.6f, 20, 4.3f}, CollidableTypes::NonClimb});
    const auto arc = std::make_shared<Curve>(std::vector<Curve::Key>{{0, 0}, {0.5f, 4}, {1, 0}});
    run->runnerInputController = &Make<RunnerInputController>();
    run->superpowerController = &Make<SuperpowerController>();
    hero->pickUpsController->boostsPaused = true;
    run->interludes->superpower.Begin();
    hero->SuperJump(Position(), arc, 30, false, true, true);
    Run(60);
    EXPECT_FALSE(hero->crashed || hero->fallenDown);
}

TEST_F(KinematicsTest, TheLaserShipComesBackToItsHeightFromEveryMove) {
    using State = CharacterPathKinematics::LaserShipState;
    hero->StartLaserShip();
    Run(30);
    for (auto [first, second] : {std::pair{MoveActions::Up, MoveActions::Up},
                                 {MoveActions::Down, MoveActions::Down},
                                 {MoveActions::Up, MoveActions::Down},
                                 {MoveActions::Down, MoveActions::Up}}) {
        Swipe(first);
        Run(32);
        EXPECT_NEAR(Position().y, first == MoveActions::Up ? 21.5f : 18.5f, 0.11f);
        Swipe(second);
        Run(40);
        EXPECT_EQ(hero->currentLaserShipState, State::Flying);
        EXPECT_EQ(Position().y, 20);
    }
}

TEST_F(KinematicsTest, AFingerThatSwipesOnWithoutLiftingIsHeardOnlyWhereItsMoveFits) {
    const auto laneAfter = [&](MoveActions first, int frames, MoveActions second) {
        hero->Reset(Zero, false, true);
        Run(1);
        Swipe(first);
        Run(frames);
        hero->QueueMoveAction(second, false);
        Run(70);
        return hero->currentLane;
    };
    EXPECT_EQ(laneAfter(MoveActions::Down, 10, MoveActions::Left), 1) << "in the slide";
    EXPECT_EQ(laneAfter(MoveActions::Down, 20, MoveActions::Left), 0);
    EXPECT_EQ(laneAfter(MoveActions::Right, 2, MoveActions::Left), 2) << "in the change of lane";
    EXPECT_EQ(laneAfter(MoveActions::Up, 10, MoveActions::Left), 0) << "in the air";
    hero->QueueMoveAction(MoveActions::Right, true);
    Run(10);
    Swipe(MoveActions::Up);
    hero->QueueMoveAction(MoveActions::Up, false);
    Run(60);
    EXPECT_FALSE(hero->IsInTheAir());
}

TEST_F(KinematicsTest, TheKiteRisesByTenAndEndsWithItsClip) {
    hero->kiteAscendingCurve = Curve::Line(0, 0, 1, 1);
    hero->kiteHeightChangeSpeed = 0.1f;
    hero->StartKiting(0, 0);
    Run(55);
    EXPECT_EQ(Position().y, 10);
    hero->StopKiting();
    Run(70);
    EXPECT_TRUE(hero->isOnGround);
    clips->onKiteEnd();
    Swipe(MoveActions::Up);
    EXPECT_TRUE(hero->animateJump);
}

TEST_F(KinematicsTest, TheKiteStartsWhereTheCharacterIsAndNotWhereItLastJumped) {
    hero->kiteAscendingCurve = Curve::Line(0, 0, 1, 1);
    hero->kiteHeightChangeSpeed = 0.1f;
    Place({{-0.6f, 0, -1}, {0.6f, 5, 15}});
    hero->Reset({0, 5.02f, 0}, false, true);
    Run(2);
    Swipe(MoveActions::Up);
    Run(150);
    ASSERT_EQ(Position().y, 0);
    hero->StartKiting(0, 0);
    Run(55);
    EXPECT_NEAR(Position().y, 10, 0.01f);
}

TEST_F(KinematicsTest, ARideThatStartsInTheFrameOfALandingGoesOn) {
    struct Starter : CollidableObject {
        std::function<void()> start;
        ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
        void OnCustomTriggerEnter(CollidableObject*) override { start(); }
    };
    hero->kiteAscendingCurve = Curve::Line(0, 0, 1, 1);
    hero->kiteHeightChangeSpeed = 0.1f;
    Transform& joint = SceneObject::Create("Joint").GetTransform();
    joint.SetPosition({0, 3, 0});

    // The jump lands near z 9.8, and each frame runs 0.2.
    for (bool kite : {false, true}) {
        for (float z = 9; z < 10.5f; z += 0.2f) {
            run->placeables->nearObstacles.Clear();
            hero->Reset(Zero, true, true);
            hero->OnIntroEnd();
            Run(1);
            Place<Starter>({{-1, 0, z}, {1, 3, z + 1}}).start = [&] {
                if (kite)
                    hero->StartKiting(0, 0);
                else
                    hero->StartSwing(&joint);
            };
            Swipe(MoveActions::Up);
            Run(80);
            EXPECT_GE(Position().y, 3) << (kite ? "kite at " : "swing at ") << z;
        }
    }
}

TEST_F(KinematicsTest, ASwingTakesNoMovesAndEndsInAJump) {
    Transform& joint = SceneObject::Create("Joint").GetTransform();
    joint.SetPosition({0, 3, 0});
    hero->StartSwing(&joint);
    Swipe(MoveActions::Left);
    EXPECT_EQ(hero->currentLane, 1);
    Run(1);
    EXPECT_EQ(Position().y, 0) << "he rises with his clip, and is flung nowhere";
    Run(7);
    EXPECT_EQ(Position().y, 3);
    hero->EndSwing();
    hero->ReleaseSwing();
    Swipe(MoveActions::Down);
    Run(31);
    EXPECT_NEAR(Position().y, 3 + 10 * 10 / (2 * 18.75f), 0.01f) << "it can't be slammed";
    Run(60);
    EXPECT_FALSE(hero->IsInTheAir());
}

TEST_F(KinematicsTest, FloodedGroundCarriesTheCharacterAndEndsItsJump) {
    hero->EnableSupersonicBoardFloodedState(true);
    Run(2);
    Swipe(MoveActions::Up);
    Run(23);
    EXPECT_NEAR(Position().y, 2.5f, 0.01f);
    Run(30);
    EXPECT_FALSE(hero->IsInTheAir());
    EXPECT_EQ(Position().y, 1);
    hero->EnableSupersonicBoardFloodedState(false);
    Run(30);
    EXPECT_EQ(Position().y, 0);
}

TEST_F(KinematicsTest, ThePullToTheMiddleEndsThereWhateverChangeRuns) {
    const struct {
        float x;
        MoveActions move;
    } cases[] = {
        {-1.25f, MoveActions::None}, {-1.25f, MoveActions::Right}, {1.25f, MoveActions::Left}, {0, MoveActions::Left}};
    for (const auto& start : cases) {
        hero->Reset({start.x, 0, 0}, false, true);
        Run(1);
        Swipe(start.move);
        hero->AnimateCharacterToMiddleLane();
        Run(20);
        EXPECT_EQ(Position().x, 0) << "case " << &start - cases;
    }
}

TEST_F(KinematicsTest, RooftopTransitionsMakeUpWhatTheirClipsDontCarry) {
    Swipe(MoveActions::Left);
    hero->AddRooftopTransition(true, {0, 16.4375f, 40});
    Run(81);
    EXPECT_EQ(Position().x, 0);
    EXPECT_NEAR(Position().y, 8.0f / 3, 0.01f);
    Run(10);
    EXPECT_FLOAT_EQ(Position().y, 8);

    hero->Reset({0, 16, 0}, false, true);
    hero->AddRooftopTransition(false, Zero);
    Run(66);
    EXPECT_NEAR(Position().y, 12.07f, 0.01f);
}

TEST_F(KinematicsTest, AClimbBegunAsideOrInAJumpDrawsTheHeroToTheMiddleOfTheRoad) {
    Swipe(MoveActions::Left);
    Run(5);
    Swipe(MoveActions::Up);
    Run(15);
    Vector3 last = Position();
    hero->AddRooftopTransition(true, {0, 16.4375f, 40});
    for (int frame = 0; frame < 20; ++frame) {
        Run(1);
        EXPECT_LT(std::abs(Position().x - last.x), 0.15f) << "frame " << frame;
        EXPECT_LT(std::abs(Position().y - last.y), 0.15f) << "frame " << frame;
        last = Position();
    }
    EXPECT_EQ(last.x, 0);
    EXPECT_EQ(last.y, 0);
}

TEST_F(KinematicsTest, ListensToACharacterOnceAndLetsGoOfIt) {
    hero->SetCharacter(character);
    hero->StartCheckpointCharge(60, 5);
    hero->StartCheckpointCharge(60, 5);
    for (auto* event : {&clips->onIntroEnd, &clips->onCrashEnd, &clips->onCheckpointChargeBroken})
        EXPECT_EQ(event->Count(), 1);
    hero->SetCharacter(nullptr);
    for (auto* event : {&clips->onIntroEnd, &clips->onCrashEnd, &clips->onCheckpointChargeBroken})
        EXPECT_EQ(event->Count(), 0);
}

}
}
