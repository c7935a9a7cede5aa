/*
 * Interrupts runs at awkward moments, by leaving the app, giving up, crashing or throwing in a
 * listener, and checks that the game goes on. All checks share one PlayedRun, and each ends in a
 * state from which it can be restarted for the next. ExpectToBeSteerable is their common measure
 * of an ordinary run. Other checks look at the screen the game arrives at, or at what was paid.
 */
#include "support/PlayedRun.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "economy/gadgets/GadgetsManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/states/BenchmarkRunnerState.h"
#include "run/states/RunnerState.h"
#include "run/track/UniverseData.h"
#include "sound/AudioEventManager.h"
#include "user/VqCurrencyManager.h"

using namespace Brenvik::Velmora;

namespace {

void LeaveTheApp(PlayedRun& run) {
    Engine::Frame::PauseApp(true);
    Engine::Frame::PauseApp(false);
    // The change of screen takes effect in the frames that follow, not in the call itself.
    run.Frames(2);
}

// Waits until input, camera, boosts and movement are all back at once, since each may return at a
// different time. Then the score must rise by at least 2, which shows that the run really moves.
void ExpectToBeSteerable(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    const auto isOrdinary = [&] {
        return controller.runnerInputController->InputEnabled() && !run.Hero().inputPaused && run.Hero().canMove &&
               !controller.IsTeleporting() && !controller.interludes->superpower.IsOn() &&
               !controller.pickUpsController->boostsPaused &&
               controller.cameraFollowPlayer->CurrentFollowMode() == CameraFollowPlayer::CameraFollowMode::Normal;
    };
    ASSERT_TRUE(run.Until(isOrdinary));
    const int64_t score = run.Record().score;
    EXPECT_TRUE(run.Until([&] { return run.Record().score > score + 1; }, 2));
}

void GadgetsBearAPauseAndAGiveUp(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    // The stations of a gadget's way, in the order in which they are reached: obtained, in the
    // portal there, in its stage, in the portal back. The last one doesn't come by itself, so its
    // condition triggers the portal as soon as the stage is on and is asked again until the way
    // back has begun.
    const std::function<bool()> moments[] = {[&] { return controller.currentGadget != GadgetType::None; },
                                             [&] { return controller.interludes->gadgetPortal.IsOn(); },
                                             [&] { return controller.inGadgetStage; },
                                             [&] {
                                                 if (controller.inGadgetStage)
                                                     controller.TriggerPortal(run.Record().previousWorld);
                                                 return controller.interludes->wayBack.IsOn();
                                             }};
    for (const GadgetType gadget : {GadgetType::JetBike, GadgetType::LaserShip, GadgetType::SupersonicBoard})
        for (size_t last = 0; last < std::size(moments); ++last) {
            SCOPED_TRACE(Engine::Format("gadget {0} given up at moment {1}", static_cast<int>(gadget), last));
            run.Game().currencyManager->GotFreeCurrency(GadgetsManager::GetGadgetCurrencyId(gadget), 1, "", "", false,
                                                        false);
            // The gadget was granted just before, so each round owns one to mount.
            controller.OnGadgetObtained(gadget, gadget, {});
            for (size_t moment = 0; moment <= last; ++moment) {
                ASSERT_TRUE(run.Until(moments[moment]));
                run.Frames(20);
                LeaveTheApp(run);
                if (moment < last) run.Game().FireAction(GameAction::Go);
            }
            ASSERT_TRUE(run.Restart());
            ExpectToBeSteerable(run);
            // Nothing of the gadget may reach the new run: no ride, no flooded level and no height
            // above the ground.
            EXPECT_EQ(run.Hero().currentRunnerState, Runner::RunnerState::Running);
            EXPECT_FALSE(run.Hero().isLaserShiping || run.Hero().isLevelFlooded);
            EXPECT_LT(run.Hero().worldSpacePosition.y, 0.1f);
        }
}

/// He may enter it at the side, and the new place begins in the middle.
void NobodyLeapsAsideInAPortal(PlayedRun& run) {
    // The side lane is what makes the check count, since a hero in the middle would have nowhere
    // to leap from.
    run.Hero().PositionCharacterOnLane(0);
    const auto& worlds = run.Controller().universeData->allWorlds;
    run.Controller().TriggerPortal(worlds[worlds[0] == run.Record().currentWorld ? 1 : 0]);
    while (run.Controller().IsTeleporting()) {
        const float x = run.Hero().worldSpacePosition.x;
        run.Frames(1);
        // Compared from frame to frame, so a slow drift to the middle is allowed but a jump is
        // not.
        EXPECT_NEAR(run.Hero().worldSpacePosition.x, x, 0.1f);
    }
}

void TheClipsOfInterludesHaveTheirNames(PlayedRun& run) {
    const AnimationStateMachine& machine = *run.Game().characterManager->selectedCharacter->animationStateMachine;
    for (const Interlude* interlude : run.Controller().interludes->All())
        for (const std::string_view state : interlude->States())
            EXPECT_GE(machine.FindLayerStateIndex(0, state), 0) << state;
}

void WhatCannotRestYetEndsInThePauseIfItWasLeft(PlayedRun& run) {
    // The pause has to wait while this transition runs. Leaving the app must not be forgotten
    // meanwhile, so the pause screen follows as soon as the flag is down.
    run.Controller().isBossFightEndTransition = true;
    LeaveTheApp(run);
    EXPECT_EQ(run.State(), "Runner");
    run.Controller().isBossFightEndTransition = false;
    EXPECT_TRUE(run.UntilState("GiveUp"));

    run.Game().Of<RunnerState>().TryToEndRun();
    run.Frames(10);
    // The same again for the intro of a new run, which ends by itself and needs no flag to be
    // reset.
    run.Game().Open<RunnerState>(std::make_shared<RunnerEntryData>(RunnerEntryData{.restart = true}));
    ASSERT_TRUE(run.UntilState("Runner") && run.Controller().isIntroTransition);
    LeaveTheApp(run);
    EXPECT_EQ(run.State(), "Runner");
    EXPECT_TRUE(run.UntilState("GiveUp"));
}

void AnActionOfTheRunSurvivesABusyFrame(PlayedRun& run) {
    LeaveTheApp(run);
    ASSERT_TRUE(run.Game().FireAction(GameAction::Go));
    // Finishing comes in the same frame as the way out of the pause, with no frame between them.
    // Neither may swallow the other, so the end has to come right after.
    run.Controller().FinishRun();
    EXPECT_TRUE(run.UntilState("GameOver", 1));
}

void AHeroWhoMountsAGadgetCannotCrash(PlayedRun& run) {
    run.Game().currencyManager->GotFreeCurrency(GadgetsManager::GetGadgetCurrencyId(GadgetType::JetBike), 1, "", "",
                                                false, false);
    run.Controller().OnGadgetObtained(GadgetType::JetBike, GadgetType::JetBike, {});
    run.Frames(20);
    // The crash is tried without invulnerability while the hero is mounting. It must have no
    // effect, and the ride goes on into its stage.
    run.Hero().godMode = false;
    run.Hero().OnCrashStart();
    run.Hero().godMode = true;
    EXPECT_TRUE(run.Until([&] { return run.Controller().inGadgetStage; }));
}

void AFailingEndStillPaysAndLeadsOn(PlayedRun& run) {
    const int owned = run.Game().currencyManager->CoinBalance();
    run.Record().coinsCollected = 7;
    // The listener stays attached for later runs, so it throws only the first time. The flag is
    // shared because copies of the callback must agree on it.
    run.Controller().onCleanUp.Add([failed = std::make_shared<bool>()] {
        if (!std::exchange(*failed, true)) throw std::runtime_error("listener");
    });
    // The exception still reaches the caller, but the coins are paid and the next screen is open
    // by then.
    EXPECT_ANY_THROW(run.Game().Of<RunnerState>().TryToEndRun());
    EXPECT_EQ(run.State(), "GameOver");
    EXPECT_EQ(run.Game().currencyManager->CoinBalance(), owned + 7);
}

void ThePerformanceTestPlaysItsFramesAndGoesHome(PlayedRun& run) {
    GameAudioEventManager& audio = *run.Game().gameAudioEventManager;
    audio.SetMuteMusic(true); // as the player has it
    run.Game().Of<RunnerState>().TryToEndRun();
    run.Frames(2);
    const BenchmarkRunnerStateData test{.mode = BenchmarkMode::PerformanceTest, .frameCount = 200};
    ASSERT_TRUE(run.Game().Open<BenchmarkRunnerState>(std::make_shared<BenchmarkRunnerStateData>(test)));
    // 190 of the 200 frames, so the test must still be running; the remaining ones fit into the
    // wait for the home screen.
    run.Frames(190);
    EXPECT_EQ(run.State(), "BenchmarkRunnerState");
    ASSERT_TRUE(run.UntilState("Home", 1)) << run.State();
    // The performance test must leave the sound as it found it: music muted, effects audible.
    EXPECT_TRUE(audio.MuteMusic());
    EXPECT_FALSE(audio.MuteSfx());
    EXPECT_GT(Brenvik::AudioEventManager::UsedCount(), 0) << "the harbour is heard from the beginning";
    // There is no run to restart on the home screen, so a new one is started, which the restart
    // after this check also relies on.
    ASSERT_TRUE(run.Start());
    ExpectToBeSteerable(run);
}

TEST(InterruptedRun, TheGameGoesOn) {
    PlayedRun::Play([](PlayedRun& run) {
        // An ASSERT inside a check ends only that check. The restart that follows gives the next
        // one a fresh run, and if it fails the rest is not played.
        for (const auto test : {GadgetsBearAPauseAndAGiveUp, NobodyLeapsAsideInAPortal,
                                TheClipsOfInterludesHaveTheirNames, WhatCannotRestYetEndsInThePauseIfItWasLeft,
                                AnActionOfTheRunSurvivesABusyFrame, AHeroWhoMountsAGadgetCannotCrash,
                                AFailingEndStillPaysAndLeadsOn, ThePerformanceTestPlaysItsFramesAndGoesHome}) {
            test(run);
            ASSERT_TRUE(run.Restart());
        }
    });
}

}
