#include "support/PlayedRun.h"

#include "economy/gadgets/GadgetsManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/drawing/Camera.h"
#include "events/missions/SpecialEventsManager.h"
#include "movement/input/RunnerInputController.h"
#include "placeables/pickups/BoostType.h"
#include "run/PickUpsController.h"
#include "run/RunnerManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/screens/RunnerUIController.h"
#include "run/states/BenchmarkRunnerState.h"
#include "user/VqCurrencyManager.h"

using namespace Brenvik::Velmora;

namespace {

/// Something that takes the run out of the player's hands for a while.
struct Interlude {
    const char* name;
    void (*begin)(PlayedRun&);
};

void EnterAPortal(PlayedRun& run) {
    const auto& worlds = run.Record().unlockedWorlds;
    run.Controller().TriggerPortal(worlds[worlds[0] == run.Record().currentWorld ? 1 : 0]);
}

const Interlude Interludes[] = {
    {"portal", EnterAPortal},
    {"portal in a superpower",
     [](PlayedRun& run) {
         run.Controller().pickUpsController->PickupBoost(BoostType::Power);
         run.Frames(170);
         EnterAPortal(run);
     }},
    {"superpower", [](PlayedRun& run) { run.Controller().pickUpsController->PickupBoost(BoostType::Power); }},
    {"head start", [](PlayedRun& run) { run.Controller().TriggerHeadStart(); }},
    {"head start in a superpower",
     [](PlayedRun& run) {
         run.Controller().pickUpsController->PickupBoost(BoostType::Power);
         run.Frames(30);
         run.Controller().TriggerHeadStart();
     }},
};

void LeaveTheApp(PlayedRun& run) {
    Engine::Frame::PauseApp(true);
    Engine::Frame::PauseApp(false);
    run.Frames(2);
}

void ExpectToBeSteerable(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    const auto isOrdinary = [&] {
        return controller.runnerInputController->InputEnabled() && !run.Hero().inputPaused && run.Hero().canMove &&
               !controller.IsTeleporting() && !controller.inSuperpower && !controller.pickUpsController->boostsPaused &&
               controller.cameraFollowPlayer->CurrentFollowMode() == CameraFollowPlayer::CameraFollowMode::Normal;
    };
    ASSERT_TRUE(run.Until(isOrdinary));
    const int64_t score = run.Record().score;
    EXPECT_TRUE(run.Until([&] { return run.Record().score > score + 1; }, 2));
}

void InterludesBearAPauseAndAGiveUp(PlayedRun& run) {
    Engine::Preferences::SetInt(RunnerManager::DebugWorldOverrideKey, 1);
    for (const Interlude& interlude : Interludes)
        for (const int frames : {40, 70}) { // in a teleport: without a track, and in the white
            SCOPED_TRACE(std::string(interlude.name) + " after " + std::to_string(frames));
            ASSERT_TRUE(run.Restart());
            interlude.begin(run);
            run.Frames(frames);
            LeaveTheApp(run);
            run.Frames(60);
            ASSERT_TRUE(run.Game().FireAction(GameAction::Go));
            ExpectToBeSteerable(run);

            ASSERT_TRUE(run.Restart());
            interlude.begin(run);
            run.Frames(frames);
            LeaveTheApp(run);
            ASSERT_TRUE(run.Restart());
            ExpectToBeSteerable(run);
        }
}

void GadgetsBearAPauseAndAGiveUp(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    const std::function<bool()> moments[] = {[&] { return controller.currentGadget != GadgetType::None; },
                                             [&] { return controller.teleportingToGadgetStage; },
                                             [&] { return controller.inGadgetStage; },
                                             [&] {
                                                 if (controller.inGadgetStage)
                                                     controller.TriggerPortal(run.Record().previousWorld);
                                                 return controller.teleportingToPreviousWorld;
                                             }};
    for (const GadgetType gadget : {GadgetType::JetBike, GadgetType::LaserShip, GadgetType::SupersonicBoard})
        for (size_t last = 0; last < std::size(moments); ++last) {
            SCOPED_TRACE(Engine::Format("gadget {0} given up at moment {1}", static_cast<int>(gadget), last));
            run.Game().currencyManager->GotFreeCurrency(GadgetsManager::GetGadgetCurrencyId(gadget), 1, "", "", false,
                                                        false);
            controller.OnGadgetObtained(gadget, gadget, {});
            for (size_t moment = 0; moment <= last; ++moment) {
                ASSERT_TRUE(run.Until(moments[moment]));
                run.Frames(20);
                LeaveTheApp(run);
                if (moment < last) run.Game().FireAction(GameAction::Go);
            }
            ASSERT_TRUE(run.Restart());
            ExpectToBeSteerable(run);
            EXPECT_EQ(run.Hero().currentRunnerState, Runner::RunnerState::Running);
            EXPECT_FALSE(run.Hero().isLaserShiping || run.Hero().isLevelFlooded);
            EXPECT_LT(run.Hero().worldSpacePosition.y, 0.1f);
        }
}

void AnActionOfTheRunSurvivesABusyFrame(PlayedRun& run) {
    LeaveTheApp(run);
    ASSERT_TRUE(run.Game().FireAction(GameAction::Go));
    run.Controller().FinishRun();
    EXPECT_TRUE(run.UntilState("GameOver", 1));
}

void AGiveUpAtAGadgetPodLeavesNothingBehind(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    const float near = controller.cameraFollowPlayer->camera->near;
    controller.TryTriggerGadgetSelection(run.Hero().currentLane);
    controller.PrepareGadgetSelection();
    run.Frames(2);
    LeaveTheApp(run);
    ASSERT_TRUE(run.Restart());
    EXPECT_FALSE(controller.isTransitioningToGadgetSelection);
    EXPECT_EQ(controller.cameraFollowPlayer->camera->near, near);
    ExpectToBeSteerable(run);
}

void ACrashAtAGadgetPodLeavesNothingBehind(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    const float near = controller.cameraFollowPlayer->camera->near;
    controller.TryTriggerGadgetSelection(run.Hero().currentLane);
    run.Frames(5);
    controller.PrepareGadgetSelection();
    run.Hero().godMode = false;
    run.Hero().OnCrashStart();
    ASSERT_TRUE(run.UntilState("SaveMe"));
    EXPECT_EQ(controller.runnerUiController->CurrentState(), RunnerUIController::State::Runner);
    ASSERT_TRUE(run.Game().ChangeState(run.Game().runnerState,
                                       std::make_shared<RunnerEntryData>(RunnerEntryData{.afterCrash = true})));
    run.Hero().godMode = true;
    EXPECT_FALSE(controller.isTransitioningToGadgetSelection);
    EXPECT_EQ(controller.cameraFollowPlayer->camera->near, near);
    ExpectToBeSteerable(run);
}

void AHeroWhoMountsAGadgetCannotCrash(PlayedRun& run) {
    run.Game().currencyManager->GotFreeCurrency(GadgetsManager::GetGadgetCurrencyId(GadgetType::JetBike), 1, "", "",
                                                false, false);
    run.Controller().OnGadgetObtained(GadgetType::JetBike, GadgetType::JetBike, {});
    run.Frames(20);
    run.Hero().godMode = false;
    run.Hero().OnCrashStart();
    run.Hero().godMode = true;
    EXPECT_TRUE(run.Until([&] { return run.Controller().inGadgetStage; }));
}

void AGadgetPodEndsWhatTheHeroIsDoing(PlayedRun& run) {
    for (const auto begin : {+[](PlayedRun& run) { run.Controller().pickUpsController->PickupBoost(BoostType::Power); },
                             +[](PlayedRun& run) { run.Hero().StartSnowball(5); }}) {
        begin(run);
        run.Frames(60);
        run.Controller().TryTriggerGadgetSelection(run.Hero().currentLane);
        ASSERT_TRUE(run.UntilState("GadgetSelection"));
        run.Frames(60);
        ASSERT_TRUE(run.Game().FireAction(GameAction::Close));
        ASSERT_TRUE(run.UntilState("Runner"));
        ExpectToBeSteerable(run);
        EXPECT_FALSE(run.Hero().inSnowball);
    }
}

void AFailingEndStillPaysAndLeadsOn(PlayedRun& run) {
    const int owned = run.Game().currencyManager->CoinBalance();
    run.Record().coinsCollected = 7;
    run.Controller().onCleanUp.Add([failed = std::make_shared<bool>()] {
        if (!std::exchange(*failed, true)) throw std::runtime_error("listener");
    });
    EXPECT_ANY_THROW(run.Game().runnerState->TryToEndRun());
    EXPECT_EQ(run.State(), "GameOver");
    EXPECT_EQ(run.Game().currencyManager->CoinBalance(), owned + 7);
}

void ThePerformanceTestPlaysItsFramesAndGoesHome(PlayedRun& run) {
    GameAudioEventManager& audio = *run.Game().gameAudioEventManager;
    audio.SetMuteMusic(true); // as the player has it
    run.Game().runnerState->TryToEndRun();
    run.Frames(2);
    const BenchmarkRunnerStateData test{.mode = BenchmarkMode::PerformanceTest, .frameCount = 200};
    ASSERT_TRUE(
        run.Game().ChangeState(run.Game().benchmarkRunnerState, std::make_shared<BenchmarkRunnerStateData>(test)));
    run.Frames(190);
    EXPECT_EQ(run.State(), "BenchmarkRunnerState");
    ASSERT_TRUE(run.UntilState("Home", 1)) << run.State();
    EXPECT_TRUE(audio.MuteMusic());
    EXPECT_FALSE(audio.MuteSfx());
    ASSERT_TRUE(run.Start());
    ExpectToBeSteerable(run);
}

TEST(InterruptedRun, TheGameGoesOn) {
    PlayedRun::Play([](PlayedRun& run) {
        for (const auto test :
             {InterludesBearAPauseAndAGiveUp, GadgetsBearAPauseAndAGiveUp, AnActionOfTheRunSurvivesABusyFrame,
              AGiveUpAtAGadgetPodLeavesNothingBehind, ACrashAtAGadgetPodLeavesNothingBehind,
              AHeroWhoMountsAGadgetCannotCrash, AGadgetPodEndsWhatTheHeroIsDoing, AFailingEndStillPaysAndLeadsOn,
              ThePerformanceTestPlaysItsFramesAndGoesHome}) {
            test(run);
            ASSERT_TRUE(run.Restart());
        }
    });
}

}
