#include "engine/content/Content.h"
#include "support/PlayedRun.h"

#include "animation/AnimationStateMachine.h"
#include "animation/GameTime.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/purchases/PurchaseHelper.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/vfx/EffectController.h"
#include "engine/base/Allocations.h"
#include "engine/interface/FadeGroup.h"
#include "engine/time/Clock.h"
#include "kinds/BoostType.h"
#include "run/controller/PickUpsController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/placeables/obstacles/PhasicObstacle.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/JetpackBossController.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/gadgets/stages/BaseGadgetController.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldState.h"
#include "run/setpieces/gadgets/vehicles/GadgetController.h"
#include "run/track/WorldData.h"
#include "screens/buttons/GameActionButton.h"
#include "user/VqCurrencyManager.h"
#include "user/experiments/ABTestManager.h"
#include "user/progress/TutorialManager.h"

using namespace Brenvik::Velmora;

namespace {

RunnerGadgetsController& GadgetsOf(PlayedRun& run) { return *run.Controller().runnerGadgetsController; }

[[nodiscard]] bool EnterStage(PlayedRun& run, GadgetType gadget) {
    run.Game().purchaseHelper->GiveGadgets(gadget, 1, "test", "test");
    run.Controller().OnGadgetObtained(gadget, gadget, {});
    return run.Until([&] { return run.Controller().inGadgetStage; });
}

void ExpectTheHeroOnFoot(PlayedRun& run, GadgetType gadget) {
    const CharacterInstance& hero = *run.Game().characterManager->selectedCharacter;
    const GadgetController& vehicle = GadgetsOf(run).GetGadgetControllerByType(gadget)->GetController();
    EXPECT_FALSE(GadgetsOf(run).GetActiveGadget());
    EXPECT_TRUE(hero.animationStateMachine->Enabled());
    EXPECT_TRUE(hero.characterController->IsRenderersEnabled());
    EXPECT_FALSE(vehicle.GetObject().ActiveInTree());
    EXPECT_FALSE(vehicle.GetTransform().IsChildOf(hero.characterController->GetTransform()));
    EXPECT_EQ(run.Hero().currentRunnerState, Runner::RunnerState::Running);
    EXPECT_NEAR(run.Hero().worldSpacePosition.y, 0, 0.1f);
    EXPECT_TRUE(run.Controller().runnerInputController->InputEnabled());
}

/// A stage begins at the origin and is far shorter than 4000, so the shift is made to come early: twice while the
/// thief leads, once in the final chase, and once while the box lies on the road.
void TheChaseLeadsToTheBoxAcrossShifts(PlayedRun& run, GadgetType gadget) {
    RunnerController& controller = run.Controller();
    const JetpackBossController& thief = *GadgetsOf(run).jetpackBossController;
    const Engine::Transform& box = thief.gadgetBox->GetTransform();
    const int boxes = run.Record().gadgetBoxesReceived;
    const int owned = run.Game().gadgetsManager->GetGadgetBalance(gadget); // an earlier box may have held one
    ASSERT_TRUE(EnterStage(run, gadget));
    EXPECT_EQ(run.Game().gadgetsManager->GetGadgetBalance(gadget), owned);

    const float usualLimit = std::exchange(controller.maxPlayerPositionBeforeOffset, 270);
    float wasAhead = GadgetsOf(run).DistanceToPlayer();
    int frames = 0;
    int allocatingFrames = 0;
    uint64_t allocations = Engine::AllocationCount();
    ASSERT_TRUE(run.Until(
        [&] {
            ++frames;
            allocatingFrames += std::exchange(allocations, Engine::AllocationCount()) != Engine::AllocationCount();
            const float ahead = GadgetsOf(run).DistanceToPlayer();
            if (ahead < 0 || ahead > 60) ADD_FAILURE() << "the thief is " << ahead << " ahead in frame " << frames;
            if (ahead - wasAhead > 2) ADD_FAILURE() << "he leaps to " << ahead << " in frame " << frames;
            wasAhead = ahead;
            return !box.IsChildOf(thief.GetTransform()) || testing::Test::HasFailure();
        },
        60));
    EXPECT_LT(allocatingFrames, frames / 25); // pools of sounds and effects still grow in a first stage
    controller.maxPlayerPositionBeforeOffset = usualLimit;

    const float toBox = box.Position().z - run.Hero().worldSpacePosition.z;
    EXPECT_GT(toBox, 5);
    controller.OffsetTo000();
    EXPECT_NEAR(box.Position().z, toBox, 0.01f);
    ASSERT_TRUE(run.Until([&] { return run.Record().gadgetBoxesReceived > boxes; }, 3));
    EXPECT_TRUE(controller.inGadgetStage);

    ASSERT_TRUE(run.Until([&] { return !GadgetsOf(run).GetActiveGadget(); }));
    run.Frames(20);
    EXPECT_EQ(run.Record().gadgetBoxesReceived, boxes + 1);
    EXPECT_EQ(run.Record().currentWorld, controller.startWorld);
    ExpectTheHeroOnFoot(run, gadget);
}

void ARunThatEndsInAStageLeavesNothingBehind(PlayedRun& run, GadgetType gadget) {
    ASSERT_TRUE(EnterStage(run, gadget));
    const auto& music = run.Game().gameAudioEventManager->gadgetMusic;
    EXPECT_TRUE(music && music == run.Record().currentWorld->music.runnerAudio);
    run.Frames(90);
    ASSERT_TRUE(run.Restart());
    ExpectTheHeroOnFoot(run, gadget);
}

void ACrashJustBeforeTheFloodEndsToo(PlayedRun& run) {
    ASSERT_TRUE(EnterStage(run, GadgetType::SupersonicBoard));
    run.Frames(120);
    run.Hero().godMode = false;
    run.Hero().OnCrashStart();
    run.Frames(10);
    RunnerEvents::onSupersonicBoardWorldStateChange(SupersonicBoardWorldState::Flooded);
    EXPECT_TRUE(run.UntilState("SaveMe", 3)) << "the board's next clip has cut the crash short";
}

void WhoIsSavedInTheChaseGathersSpeedAnew(PlayedRun& run) {
    constexpr float FastSpeed = 40;
    ASSERT_TRUE(EnterStage(run, GadgetType::JetBike));
    ASSERT_TRUE(run.Until([&] { return run.Hero().currentSpeed > FastSpeed; }, 60));
    run.Hero().godMode = false;
    run.Hero().OnCrashStart();
    run.Hero().godMode = true;
    ASSERT_TRUE(run.UntilState("SaveMe", 3));
    run.Game().Open<RunnerState>(std::make_shared<RunnerEntryData>(RunnerEntryData{.afterCrash = true}));
    run.Frames(10);
    EXPECT_LT(run.Hero().currentSpeed, FastSpeed - 10);
    ASSERT_TRUE(run.Restart());
}

[[nodiscard]] bool OpenSelection(PlayedRun& run) {
    RunnerEvents::onDropPodImminent(run.Hero().currentLane);
    if (!run.UntilState("GadgetSelection")) return false;
    run.Frames(40);
    return true;
}

void Press(PlayedRun& run, GameAction action) {
    ASSERT_TRUE(run.Game().FireAction(action));
    run.Frames(1);
}

}

TEST(GadgetStagesTest, EachChaseEndsWithTheBoxAndTheWayBack) {
    PlayedRun::Play([](PlayedRun& run) {
        WhoIsSavedInTheChaseGathersSpeedAnew(run);
        for (GadgetType gadget : GadgetsManager::ExistingGadgets) {
            SCOPED_TRACE(GadgetsManager::GetGadgetCurrencyId(gadget));
            ARunThatEndsInAStageLeavesNothingBehind(run, gadget);
            TheChaseLeadsToTheBoxAcrossShifts(run, gadget);
            if (HasFailure()) return;
        }
        ACrashJustBeforeTheFloodEndsToo(run);
        run.Game().tutorialManager->SetTutorialDone(TutorialStage::BuilderTutorial);
        run.Game().Of<RunnerState>().TryToEndRun();
        ASSERT_TRUE(run.UntilState("BoxesReward")) << "game over opens the last box, but it is " << run.State();
        ASSERT_TRUE(run.Until([&] { return run.Game().currencyManager->GadgetBoxBalance() == 0; }));
    });
}

TEST(GadgetStagesTest, TheBoxStaysInTheStageInLongFrames) {
    PlayedRun::Play([](PlayedRun& run) {
        Engine::Clock::UseFixedSteps(GameTime::LongestStep, Engine::Clock::UtcNow());
        ASSERT_TRUE(EnterStage(run, GadgetType::LaserShip));
        ASSERT_TRUE(run.Until([&] { return !GadgetsOf(run).GetActiveGadget(); }));
        EXPECT_EQ(run.Record().gadgetBoxesReceived, 1);
    });
}

TEST(GadgetStagesTest, TheSelectionGoesRoundPutsEverythingBackAndSells) {
    PlayedRun::Play([](PlayedRun& run) {
        VqGameStateManager& game = run.Game();
        GadgetsManager& gadgets = *game.gadgetsManager;
        game.tutorialManager->SetTutorialDone(TutorialStage::FirstGadgetPickedUpTutorial);

        // A pod that outlasts the last gadget opens nothing.
        const auto disableAll = [&](bool off) {
            const auto flags = Engine::Json::Object({{"aBTGDjB", off}, {"aBTGDlS", off}, {"aBTGDsB", off}});
            game.abTestManager->UpdateGridConfig(
                Engine::Json::Object({{"ext", Engine::Json::Object({{"gE", flags}})}}));
        };
        disableAll(true);
        ASSERT_FALSE(gadgets.HasGadgetsEnabled());
        RunnerEvents::onDropPodImminent(run.Hero().currentLane);
        EXPECT_FALSE(run.UntilState("GadgetSelection", 2));
        disableAll(false);

        gadgets.OnGadgetObtained(GadgetType::JetBike);
        run.Controller().pickUpsController->PickupBoost(BoostType::DoubleCoins);
        const Engine::SceneObject& circlingCoins = *run.Controller().characterController->doubleCoin->objects[0];
        RunnerEvents::onDropPodImminent(run.Hero().currentLane);
        run.Frames(10);
        game.FireAction(GameAction::Pause);
        run.Frames(10);
        ASSERT_EQ(run.State(), "GiveUp");
        game.FireAction(GameAction::Go);
        ASSERT_TRUE(run.UntilState("GadgetSelection"));
        run.Frames(40);
        const auto& pause = run.Controller().runnerUiController->pauseButton->GetObject();
        EXPECT_FALSE(Engine::FadeGroup::AllTakeTouches(pause)) << "the score would cover the gadget's name";
        EXPECT_FALSE(circlingCoins.ActiveSelf()) << "they would cover the gadget";
        const float z = run.Hero().worldSpacePosition.z;
        Press(run, GameAction::Left);
        EXPECT_EQ(gadgets.GetCurrentlySelectedGadgetType(), GadgetType::SupersonicBoard);
        Press(run, GameAction::Claim); // none in stock, and no video
        Press(run, GameAction::Right);
        EXPECT_EQ(gadgets.GetCurrentlySelectedGadgetType(), GadgetType::JetBike);
        Press(run, GameAction::Close);
        ASSERT_TRUE(run.UntilState("Runner"));
        EXPECT_TRUE(circlingCoins.ActiveSelf());
        EXPECT_NEAR(run.Hero().worldSpacePosition.x, 0, 0.01f);
        EXPECT_NEAR(run.Hero().worldSpacePosition.z, z, 1);
        run.Frames(30);
        EXPECT_GT(run.Hero().worldSpacePosition.z, z + 3);

        // The second and third prices are refused.
        gadgets.UpdateGridConfig(Engine::Json::Parse(R"({"ext": {"gE": {"gPC": [{"t": "laser-ship", "gP": 31, "gA": 2},
            {"t": "laser-ship", "gP": 5, "gA": 0}, {"t": "laser-ship", "gP": -1, "gA": 1}, {"t": "Jet-Bike", "gP": 1, "gA": 1}]}}})"));
        game.currencyManager->GotFreeCurrency("tokens", 15, "", "", false, false);
        const int tokens = game.currencyManager->TokensBalance();
        gadgets.OnGadgetObtained(GadgetType::LaserShip);
        ASSERT_TRUE(OpenSelection(run));
        Press(run, GameAction::Buy);
        ASSERT_TRUE(run.Until([&] { return run.Hero().isLaserShiping; }));
        EXPECT_EQ(game.currencyManager->TokensBalance(), tokens - 15);
        EXPECT_EQ(gadgets.GetGadgetBalance(GadgetType::LaserShip), 0);

        gadgets.TryGiveFreeGadgets("test");
        gadgets.TryGiveFreeGadgets("test");
        for (GadgetType gadget : GadgetsManager::ExistingGadgets) EXPECT_EQ(gadgets.GetGadgetBalance(gadget), 1);
    });
}

TEST(GadgetStagesTest, BuntingBreaksLaneByLane) {
    PlayedRun::Play([](PlayedRun&) {
        auto& bunting = Engine::Instantiate(*Engine::Content::Load<PhasicObstacle>("placeables/gadgets/bunting"));
        for (auto& lane : bunting.laneControllers) lane.Init(5, 3);
        const Engine::Vector3 left(-1.25f, 0, 0);
        const auto phase = [&](int lane) { return bunting.laneControllers[lane].CurrentPhase(); };
        using enum PhasicObstacleLaneController::Phases;
        for (auto expected : {Full, Half, Half, Half, Destroyed}) {
            EXPECT_TRUE(bunting.HandleCollisionWithClearType(ClearType::LaserShipLaser, left));
            EXPECT_EQ(phase(0), expected);
        }
        EXPECT_FALSE(bunting.HandleCollisionWithClearType(ClearType::LaserShipLaser, left));
        EXPECT_FALSE(bunting.CheckForCollision(left));
        EXPECT_TRUE(bunting.CheckForCollision(Engine::Zero));
        EXPECT_TRUE(bunting.HandleCollisionWithClearType(ClearType::Shield, left));
        EXPECT_EQ(phase(2), Half);
        bunting.laneControllers[0].Init(1, 1);
        EXPECT_EQ(phase(0), Full);
        Engine::Destroy(&bunting.GetObject());
    });
}
