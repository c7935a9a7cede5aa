/*
 * Puts one started game through eight scenarios: the shift of the track to the origin, pausing and
 * settling, window focus, boosts, a continue after a crash, the superpower and head start, a late
 * camera and speed lines. Each scenario takes the running PlayedRun, changes records or
 * controllers directly, and then steps frames or waits for a condition. They share the process and
 * its currency balance, so balances are compared with a value read at the start, and the run is
 * restarted after each one.
 */
#include "support/PlayedRun.h"

#include <SDL2/SDL.h>

#include "effects/audio/MusicState.h"
#include "effects/environment/DipToWhiteController.h"
#include "effects/tunnels/TunnelController.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/particles/Particles.h"
#include "kinds/BoostType.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/interludes/Interludes.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/placeables/pickups/Pickup.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerManager.h"
#include "run/states/RunnerEntryData.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "screens/performance/PerformanceManager.h"
#include "sound/AudioEvent.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"

using namespace Brenvik::Velmora;

namespace {

// A failed assertion leaves only this function, and the scenario that called it goes on. The entry
// is copied into a shared pointer, so callers can pass a temporary with just one field set.
void Enter(PlayedRun& run, const RunnerEntryData& entry) {
    ASSERT_TRUE(run.Game().Open<RunnerState>(std::make_shared<RunnerEntryData>(entry)));
}

void TheShiftToTheOriginChangesNeitherScoreNorDistances(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    run.Frames(60);
    const Engine::Transform& thing =
        controller.placeables->farObstacles[controller.placeables->farObstacles.Count() - 1]->GetTransform();
    // Packs three separate distances along the track into one vector: x for the last far obstacle,
    // y for the end of the active block and z for the camera, each measured from the hero.
    const auto distances = [&] {
        const float z = run.Hero().worldSpacePosition.z;
        return Engine::Vector3(thing.Position().z, controller.activeLevelBlockBehaviour->endPosition.z,
                               controller.cameraFollowPlayer->GetTransform().Position().z) -
               z;
    };
    const Engine::Vector3 before = distances();
    const int64_t score = run.Record().score;
    EXPECT_NEAR(static_cast<float>(score), run.Hero().worldSpacePosition.z, 1.1f);

    // After sixty frames the hero is past 5, so the lowered limit forces the shift in the very
    // next frame. The old limit is put back at once, or the following frames would go on shifting.
    const float usualLimit = std::exchange(controller.maxPlayerPositionBeforeOffset, 5);
    run.Frames(1);
    controller.maxPlayerPositionBeforeOffset = usualLimit;
    // Once the track has moved back, the hero's z is only what he ran in that one frame, for
    // example 18 / 60 = 0.3 at speed 18.
    const float step = run.Hero().worldSpacePosition.z;
    EXPECT_NEAR(step, run.Hero().currentSpeed / 60, 0.02f);
    // The obstacle and the block's end stand still, so both come nearer by exactly that step. The
    // camera travels with the hero, so its distance stays the same within a looser tolerance.
    EXPECT_NEAR(distances().x, before.x - step, 0.001f);
    EXPECT_NEAR(distances().y, before.y - step, 0.001f);
    EXPECT_NEAR(distances().z, before.z, 0.05f);
    EXPECT_LE(run.Record().score, score + 1);
}

void APausedAndEndedRunIsSettledOnce(PlayedRun& run) {
    RunnerStateData& record = run.Record();
    run.Frames(30);
    // The balance carries over between scenarios, so only the difference from this value can be
    // checked.
    const int owned = run.Game().currencyManager->CoinBalance();
    record.coinsCollected = 50;
    // Leaving and returning happen before any frame runs, and the pause must still be there
    // afterwards.
    Engine::Frame::PauseApp(true);
    Engine::Frame::PauseApp(false);
    run.Frames(2);
    EXPECT_EQ(run.State(), "GiveUp");
    // The pause already pays out the 50 coins. Ending the run may then add only the remaining 70:
    // 50 + 70 = 120, where paying the full count again would give 170.
    EXPECT_EQ(record.coinsAlreadyCredited, 50);
    const float z = run.Hero().worldSpacePosition.z;
    run.Frames(30);
    EXPECT_EQ(run.Hero().worldSpacePosition.z, z);

    Enter(run, {.resume = true});
    run.Controller().AddToCoinBalanceAndUpdateUI(70);
    run.Game().Of<RunnerState>().TryToEndRun();
    // The second call is deliberate: ending an ended run must not credit the coins again.
    run.Game().Of<RunnerState>().TryToEndRun();
    EXPECT_EQ(run.State(), "GameOver");
    EXPECT_EQ(record.coinsAlreadyCredited, 120);
    EXPECT_EQ(run.Game().currencyManager->CoinBalance(), owned + 120);
    EXPECT_GE(run.Game().userManager->GetLocalUser().highScore, record.score);
    EXPECT_TRUE(run.Controller().placeables->farObstacles.empty() &&
                run.Controller().placeables->placeablesForUpdate.empty());
}

// SDL copies the event into its queue, so the local variable may go. The game hears of it only
// when a later frame reads the queue, which is why callers run frames before they look at the
// state.
void TellWindow(SDL_WindowEventID what) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = static_cast<Uint8>(what);
    SDL_PushEvent(&event);
}

void AnotherWindowPausesOnceAndAlsoWhileTheHeroLands(PlayedRun& run) {
    run.Game().Of<RunnerState>().TryToEndRun();
    run.Frames(10);
    Enter(run, {.restart = true});
    // Sent straight after the restart with no frame in between, so the loss of focus meets the run
    // at its very beginning.
    TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_TRUE(run.UntilState("GiveUp"));

    Enter(run, {.resume = true});
    // The focus has not come back yet. These frames show that the one loss doesn't pause the run a
    // second time after the player resumes.
    run.Frames(5);
    EXPECT_EQ(run.State(), "Runner") << "the player has gone on";
    TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    run.Frames(2);
    TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    run.Frames(2);
    EXPECT_EQ(run.State(), "GiveUp");
    // Leaves the game with its focus restored, since the next scenario plays in the same process.
    TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
}

void BoostsCountWaitAndEnd(PlayedRun& run) {
    PickUpsController& pickUps = *run.Controller().pickUpsController;
    const int coins = run.Record().coinsCollected;
    // The order matters: the first coin comes before the doubling and counts 1, the second comes
    // after it and counts 2, and the box adds 10. The doubling itself adds no coins.
    for (const BoostType boost : {BoostType::Coin, BoostType::DoubleCoins, BoostType::Coin, BoostType::CoinBox})
        pickUps.PickupBoost(boost);
    EXPECT_EQ(run.Record().coinsCollected, coins + 1 + 2 + 10);

    pickUps.PickupBoost(BoostType::Shield);
    pickUps.PickupBoost(BoostType::Magnet);
    pickUps.PauseShield(true);
    // The shield and the boosts are paused separately, and the calls interleave on purpose.
    // Releasing the shield and pausing it again while the boosts wait must still leave it unable
    // to absorb a crash.
    pickUps.PauseBoosts(true, false);
    pickUps.PauseShield(false);
    pickUps.PauseShield(true);
    EXPECT_FALSE(pickUps.CheckShieldCrash()) << "a long jump spares it on a vehicle too";
    pickUps.PauseShield(false);
    // This stretch is far longer than a magnet lasts, but it falls within the boosts' pause and
    // must not count. After 8 more the magnet is still on and fading, and after 8 + 5 = 13 it is
    // over.
    pickUps.OnUpdate(100);
    pickUps.PauseBoosts(false, true);
    pickUps.OnUpdate(8);
    EXPECT_TRUE(pickUps.magnetInProgress && pickUps.magnetFadeTriggered);
    // One shield absorbs one crash: the first check uses it up, so the second finds none.
    EXPECT_TRUE(pickUps.CheckShieldCrash());
    EXPECT_FALSE(pickUps.CheckShieldCrash());
    pickUps.OnUpdate(5);
    pickUps.OnUpdate(0);
    EXPECT_FALSE(pickUps.magnetInProgress || pickUps.doubleCoinsOn);
}

void AfterACrashTheHeroGoesOnInTheMiddleLane(PlayedRun& run) {
    run.Controller().SetMusicState(MusicState::Rooftop); // what the way down from a roof leaves behind
    run.Hero().godMode = false;
    // Takes the hero out of the middle lane, so an x of 0 at the end shows that he was put back
    // there. With godMode off, what he hits can bring up the SaveMe state.
    run.Hero().HandleLeftAction();
    ASSERT_TRUE(run.UntilState("SaveMe", 60));
    const float z = run.Hero().worldSpacePosition.z;
    Enter(run, {.afterCrash = true});
    run.Frames(2);
    for (const auto& thing : run.Controller().placeables->nearObstacles)
        EXPECT_FALSE(dynamic_cast<Pickup*>(thing.Get()) &&
                     thing->GetTransform().Position().z < run.Hero().worldSpacePosition.z - 1)
            << "a coin between him and the camera";
    for (const auto* sound : Engine::SceneObject::Find("AudioEvents")->GetComponentsInChildren<Brenvik::AudioEvent>())
        EXPECT_FALSE(sound->EventData() && sound->EventData()->Name() == "wind") << "a roof's, on the street";
    // One continue has been used, so the next stands on the second step of the price ladder.
    EXPECT_EQ(run.Record().GetSaveMeConfig().priceInTokens, 10);
    ASSERT_TRUE(run.Until([&] { return run.Hero().worldSpacePosition.z > z + 15; }));
    EXPECT_EQ(run.State(), "Runner");
    EXPECT_EQ(run.Hero().worldSpacePosition.x, 0);
    EXPECT_FALSE(RunnerEvents::onHighScoreApproachBlocked.Empty());
    EXPECT_TRUE(run.Until([&] { return run.Controller().runnerInputController->InputEnabled(); }, 1));
}

void SuperpowerAndHeadStartHandTheRunBack(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    const float speed = run.Hero().runningSpeed;
    // The kite is still under way when the head start begins a second later, so its ending has to
    // be dropped along with the track it belonged to.
    run.Hero().StartKiting(2, 0.5f);
    run.Frames(60);
    controller.interludes->headStart.Begin();
    ASSERT_TRUE(run.Until([&] { return !controller.IsTeleporting(); }, 2));
    // The white dip is looked for a few frames after the teleport ends. Together with the 113
    // below, the hero is checked 120 frames after it, when the speed must be higher and control
    // returned.
    run.Frames(7);
    EXPECT_TRUE(controller.cameraFollowPlayer->dipToWhiteHeadStartEndController->meshRenderer->IsShown());
    run.Frames(113);
    EXPECT_GT(run.Hero().runningSpeed, speed);
    EXPECT_FALSE(run.Hero().inputPaused);
    EXPECT_EQ(run.Hero().worldSpacePosition.y, 0) << "the kite's end went with the old track";
    EXPECT_EQ(run.Hero().currentRunnerState, Runner::RunnerState::Running);

    controller.pickUpsController->PickupBoost(BoostType::Power);
    EXPECT_TRUE(controller.interludes->superpower.IsOn());
    // Waiting for the end, rather than forcing it, lets the superpower release the boosts and the
    // camera in its own order.
    ASSERT_TRUE(run.Until([&] { return !controller.interludes->superpower.IsOn(); }));
    EXPECT_FALSE(controller.pickUpsController->boostsPaused);
    const auto followsAgain = [&] {
        return controller.cameraFollowPlayer->CurrentFollowMode() == CameraFollowPlayer::CameraFollowMode::Normal;
    };
    EXPECT_TRUE(run.Until(followsAgain)) << "he may land on a ride, which has shots of its own";
}

void ACameraThatIsLateKeepsTheHeroInThePicture(PlayedRun& run) {
    CameraFollowPlayer& camera = *run.Controller().cameraFollowPlayer;
    for (const float height : {4.0f, -6.0f}) { // of the road that it still follows
        camera.ResetHeight(height);
        // A single frame gives the camera no time to catch up with the road. A viewport y between
        // 0 and 1 means that the hero is still inside the picture.
        run.Frames(1);
        const float y = camera.camera->WorldToViewport(run.Hero().worldSpacePosition).y;
        EXPECT_TRUE(y > 0 && y < 1) << y;
    }
}

void SpeedLinesEndWithTheRun(PlayedRun& run) {
    CameraFollowPlayer& camera = *run.Controller().cameraFollowPlayer;
    const auto& lines = *camera.tunnel->speedVignette->GetComponent<Engine::Particles>();
    camera.EnableSuperspeedTunnel(true, false);
    run.Frames(20);
    EXPECT_GT(lines.Count(), 0);
    run.Game().Of<RunnerState>().TryToEndRun();
    // No frame runs between the end and this count, so ending the run must itself remove the
    // living particles instead of letting them fade.
    EXPECT_EQ(lines.Count(), 0);
}

// Starting the game takes longer than all of these together, so they share one and each gets a run of its own.
TEST(PlayedRun, OneRunAfterAnother) {
    PlayedRun::Play([](PlayedRun& run) {
        EXPECT_FALSE(run.Game().performanceManager->MustPerformQualityCheck()); // the benchmark has run
        for (const auto test : {TheShiftToTheOriginChangesNeitherScoreNorDistances, APausedAndEndedRunIsSettledOnce,
                                AnotherWindowPausesOnceAndAlsoWhileTheHeroLands, BoostsCountWaitAndEnd,
                                AfterACrashTheHeroGoesOnInTheMiddleLane, SuperpowerAndHeadStartHandTheRunBack,
                                ACameraThatIsLateKeepsTheHeroInThePicture, SpeedLinesEndWithTheRun}) {
            // A failed assertion inside a scenario doesn't stop this loop, but a failed restart
            // does, because the next scenario would start from the remains of this one.
            test(run);
            ASSERT_TRUE(run.Restart());
        }
    });
}

}
