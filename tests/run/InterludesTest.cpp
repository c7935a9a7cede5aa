/*
 * Plays each interlude of a run against whatever may cut it short, and checks that an ordinary run
 * comes out of it. PlayPairs begins a Taking, waits a few frames or nearly to its end, applies a
 * Cut and hands over to PlayOn, or to PlayTheFinale if the goal was met. Both advance through
 * PlayAFrame, which stands in for the track and the player by ending rides and answering screens.
 * WhatIsWrong decides whether the run is ordinary again. Single tests at the end cover moments
 * that the pairs don't hit exactly.
 */
#include "support/PlayedRun.h"

#include "characters/VqCharacterController.h"
#include "core/prefs/UserPrefs.h"
#include "economy/gadgets/GadgetsManager.h"
#include "effects/tunnels/TunnelController.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Button.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/BoostType.h"
#include "kinds/GoalType.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/Clearing.h"
#include "run/controller/PickUpsController.h"
#include "run/hud/BossQTEUIController.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/missions/RunnerSpecialEventController.h"
#include "run/missions/RunnerSpecialEventUiController.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/record/RunnerManager.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/boss/BossShipController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/track/StageData.h"
#include "screens/buttons/UIManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"

using namespace Brenvik::Velmora;

// Whatever takes the run out of the player's hands may be cut short by whatever comes next. Each pair is played on an
// empty track, early and late, and afterwards the run must be as it was.

namespace {

constexpr float RoofHeight = 10;
// The least a head start must bring for each point of the multiplier; with a multiplier of 2 the
// score must reach 3340.
constexpr int HeadStartScore = 1670;

// The triggers are cleared before every single frame of the run, as new ones may appear at any
// time. On other screens the frames just pass.
void Frames(PlayedRun& run, int count) {
    for (int i = 0; i < count; ++i) {
        if (run.State() == "Runner") run.Hero().ClearDynamicTriggers();
        run.Frames(1);
    }
}

// Stops new obstacles and also removes those already laid out, since the first alone would leave
// the near ones standing. The magnet is part of the starting state, because WhatIsWrong expects it
// to be running.
[[nodiscard]] bool StartOnAnEmptyTrack(PlayedRun& run) {
    if (!run.Restart()) return false;
    run.Controller().dontSpawnCollidables = true;
    run.Controller().clearing->ClearAllNearAndFarObstacles(false, false, false, true);
    run.Controller().pickUpsController->StartMagnet(true);
    return true;
}

/// Whether the hero gets further on the track, so that what lies on it can reach them.
bool IsRunning(PlayedRun& run) {
    RunnerController& controller = run.Controller();
    return run.State() == "Runner" && !controller.IsTeleporting() && run.Hero().canMove &&
           !controller.interludes->tapScene.IsOn() && !controller.interludes->pod.IsChoosing() &&
           controller.activeLevelBlockBehaviour;
}

// What the run may have in store.

void EnterAPortal(PlayedRun& run) {
    const auto& worlds = run.Record().unlockedWorlds;
    // Any world but the current one: the second if the first is current, otherwise the first. At
    // least two have to be unlocked.
    run.Controller().TriggerPortal(worlds[worlds[0] == run.Record().currentWorld ? 1 : 0]);
}

void TakeSuperpower(PlayedRun& run) { run.Controller().pickUpsController->PickupBoost(BoostType::Power); }

void BecomeASnowball(PlayedRun& run) { run.Hero().StartSnowball(1); }

void TakeAKite(PlayedRun& run) { run.Hero().StartKiting(2, 0.5f); }

void SlideOnARope(PlayedRun& run) { run.Hero().StartSliding(50, 0, 2); }

void SwingOnARing(PlayedRun& run) {
    Engine::Transform& ring = Engine::SceneObject::Create("Ring").GetTransform();
    ring.SetPosition({0, 4, 0});
    run.Hero().StartSwing(&ring);
}

// Ends a swing if there is one and releases the ring in any case, so it can be called without
// knowing whether the hero hangs on one.
void LetGoOfTheRing(PlayedRun& run) {
    if (run.Hero().isSwinging) run.Hero().EndSwing();
    run.Hero().ReleaseSwing();
}

void ChargeAtACheckpoint(PlayedRun& run) { run.Hero().StartCheckpointCharge(50, 2); }

void ClimbARoof(PlayedRun& run) {
    // The climb ends 30 units ahead of the hero, at the height of the roof.
    run.Controller().interludes->climb.Begin({0, RoofHeight, run.Hero().worldSpacePosition.z + 30});
}

void LeaveTheRoof(PlayedRun& run) {
    // The hero is put on the roof by hand, so the descent can be played without a climb before it.
    // Both heights have to agree.
    run.Hero().rooftopHeight = RoofHeight;
    run.Hero().worldSpacePosition.y = RoofHeight;
    run.Controller().interludes->descent.Begin(Engine::Zero);
}

void OpenAPod(PlayedRun& run) { run.Controller().TryTriggerGadgetSelection(run.Hero().currentLane); }

void MountABike(PlayedRun& run) {
    // One of the gadget is granted first, so that the player owns what the run is told they picked
    // up.
    run.Game().currencyManager->GotFreeCurrency(GadgetsManager::GetGadgetCurrencyId(GadgetType::JetBike), 1, "", "",
                                                false, false);
    run.Controller().OnGadgetObtained(GadgetType::JetBike, GadgetType::JetBike, {});
}

void StrikeTheBoss(PlayedRun& run) {
    const BossCharacterManager& boss = *run.Game().bossCharacterManager;
    // The strike needs the ship in the scene, and a ship comes only if PlayPairs has forced a boss
    // fight beforehand.
    EXPECT_TRUE(run.Until([&] { return boss.bossShipController->ActiveAndEnabled(); }));
    run.Controller().bossFightController->StartQTE();
    EXPECT_TRUE(run.Until([&] { return run.Controller().interludes->tapScene.IsOn(); }));
}

// Invulnerability is lifted for this one call and comes back at once, so no other mishap can add a
// second crash.
void Crash(PlayedRun& run) {
    run.Hero().godMode = false;
    run.Hero().OnCrashStart();
    run.Hero().godMode = true;
}

void GoOnAfterTheCrash(PlayedRun& run) {
    // Goes straight back into the run as a saved hero, without using the SaveMe screen itself.
    run.Game().Open<RunnerState>(std::make_shared<RunnerEntryData>(RunnerEntryData{.afterCrash = true}));
}

void BeRevived(PlayedRun& run) {
    Crash(run);
    // If SaveMe doesn't appear in time, the run is left as it is, and the caller finds out from
    // its state.
    if (run.UntilState("SaveMe", 3)) GoOnAfterTheCrash(run);
}

void TakeAHeadStart(PlayedRun& run) { run.Game().FireAction(GameAction::HeadStart); }

void Pause(PlayedRun& run) { run.Game().FireAction(GameAction::Pause); }

void LeaveTheApp(PlayedRun&) {
    Engine::Frame::PauseApp(true);
    Engine::Frame::PauseApp(false);
}

// The run is given up from the pause screen, provided the pause was granted. Either way a new run
// follows, so what comes after it plays on a fresh empty track.
void GiveUp(PlayedRun& run) {
    Pause(run);
    Frames(run, 2);
    if (run.State() == "GiveUp") run.Game().FireAction(GameAction::Ok);
    EXPECT_TRUE(StartOnAnEmptyTrack(run));
}

// Has to come before the first pair, because it ends the current run and leaves it to the next
// start to begin another.
void MakeMissions(PlayedRun& run) {
    run.Game().Of<RunnerState>().TryToEndRun(); // none begin in a run
    SpecialEventsManager& missions = *run.Game().specialEventsManager;
    missions.UpdateGridConfig(Engine::Json::Parse(R"({"ext": {"gE": {"sETC": true, "rNFSE": 0}}})"));
    run.Game().userManager->GetLocalUser().numberOfAllRuns = 1;
    missions.OnUpdate(true);
}

void MeetTheGoal(PlayedRun& run) {
    SpecialEventsManager& missions = *run.Game().specialEventsManager;
    RunnerController& controller = run.Controller();
    // The flag is up only while the mission's screen and controller are set up, then the goal is
    // reported by hand. This way any run can meet a goal without a real mission behind it.
    missions.isPlayerInSpecialEventRunner = true;
    controller.runnerUiController->runnerSpecialEventUiController->Init(missions, controller, *run.Game().uiManager);
    controller.runnerSpecialEventController->StartRun();
    missions.isPlayerInSpecialEventRunner = false; // an ordinary run's screens follow
    missions.onGoalFinished(GoalType::CollectCoins, EventType::Running);
}

// An interlude that takes the run out of the player's hands. Those that last until something on
// the track ends them also have nearItsEnd, which is called only in the late variant and is
// followed by 10 more frames. A late cut of the kite thus falls 70 frames after its start, 10
// after it was let go.
struct Taking {
    const char* name;
    void (*begin)(PlayedRun&);
    int late; // frames after its beginning, when little is left of it
    void (*nearItsEnd)(PlayedRun&) = nullptr;
};

const Taking OfThePowers[] = {
    {"superpower", TakeSuperpower, 210},
    {"snowball", BecomeASnowball, 65},
    {"kite", TakeAKite, 60, [](PlayedRun& run) { run.Hero().StopKiting(); }},
};
// Here the cut should also hit the landing, the impact or the way off the roof, so the late frames
// depend on how long each ride takes.
const Taking OfTheTrack[] = {
    {"rope", SlideOnARope, 60},
    {"charge", ChargeAtACheckpoint, 30, [](PlayedRun& run) { run.Hero().TriggerImpactAnimation(); }},
    {"climb", ClimbARoof, 150},
    {"descent", LeaveTheRoof, 115},
    {"swing", SwingOnARing, 50, LetGoOfTheRing},
};
// The hero can't run during these, so cuts that lie on the track are skipped until he does;
// buttons and the device can still interrupt him.
const Taking ThatHaltTheHero[] = {
    {"revival", BeRevived, 45},         {"pod", OpenAPod, 30},
    {"mounting", MountABike, 60},       {"portal", EnterAPortal, 80},
    {"head start", TakeAHeadStart, 80},
};
// A table of its own, because the boss fight is forced for a whole group and PlayPairs looks only
// at the first entry to decide it.
const Taking OfABoss[] = {
    {"tap scene", StrikeTheBoss, 240},
};

// Something that comes between. If it lies on the track, it can only reach a hero who is running;
// a button or the device needs no more than the run's own screen.
struct Cut {
    const char* name;
    void (*act)(PlayedRun&);
    bool liesOnTheTrack = true;
};

const Cut Cuts[] = {
    {"portal", EnterAPortal},
    {"superpower", TakeSuperpower},
    {"snowball", BecomeASnowball},
    {"kite", TakeAKite},
    {"rope", SlideOnARope},
    {"charge", ChargeAtACheckpoint},
    {"climb", ClimbARoof},
    {"pod", OpenAPod},
    {"crash", Crash},
    {"goal", MeetTheGoal},
    {"head start", TakeAHeadStart, false},
    {"pause", Pause, false},
    {"leaving the app", LeaveTheApp, false},
    {"giving up", GiveUp, false},
};

/// The end of a kite's, a rope's or a ring's way, a smashed checkpoint, the way down from a roof. A portal leads past
/// them.
void EndWhatTheTrackEnds(PlayedRun& run) {
    CharacterPathKinematics& hero = run.Hero();
    // The first tap starts the countdown.
    if (run.Controller().interludes->tapScene.IsOn())
        run.Controller().runnerUiController->bossQTEUIController->catchAllTouchesButton->Press();
    // A hero who stands still or is in a portal doesn't reach the end of anything.
    if (!IsRunning(run)) return;
    if (hero.isKiting) hero.StopKiting();
    LetGoOfTheRing(run);
    hero.StopSliding();
    hero.ResetCheckpointCharge();
    // Negative times mean that neither a climb nor a descent is under way. Without this check a
    // descent would begin anew each time the function is called.
    if (hero.rooftopHeight > 0 && hero.transitionDownTime < 0 && hero.transitionUpTime < 0) LeaveTheRoof(run);
}

/// What a player would notice of a run that isn't an ordinary one, or nothing.
std::string WhatIsWrong(PlayedRun& run) {
    // The checks below read the current block and the camera, which make sense only while the hero
    // runs.
    if (!IsRunning(run)) return "the hero doesn't run in " + run.State();
    RunnerController& controller = run.Controller();
    const CharacterPathKinematics& hero = run.Hero();
    const CameraFollowPlayer& camera = *controller.cameraFollowPlayer;
    std::string wrong;
    // Collects all that fails instead of stopping at the first, so a message may read "input is
    // off, boosts wait".
    const auto expect = [&](bool holds, const char* what) {
        if (!holds) wrong += std::string(wrong.empty() ? "" : ", ") + what;
    };
    expect(controller.runnerInputController->InputEnabled() && !hero.inputPaused, "input is off");
    expect(hero.currentInputFilter == MoveActions::All, "moves are refused");
    expect(hero.currentRunnerState == Runner::RunnerState::Running, "a ride goes on");
    expect(!controller.pickUpsController->boostsPaused, "boosts wait");
    // The magnet was started before the interlude, so its absence shows that a boost was lost on
    // the way.
    expect(controller.pickUpsController->magnetInProgress, "the magnet is gone");
    expect(camera.CurrentFollowMode() == CameraFollowPlayer::CameraFollowMode::Normal, "the camera is animated");
    expect(camera.camera->near != 0.2f, "the pod's close-up stays");
    expect(std::abs(camera.camera->fieldOfView - camera.currentCameraFollowPlayerConfig.normalConfig.fov) < 1,
           "the field of view is another");
    expect(!camera.tunnel->tunnelParent->ActiveSelf(), "a tunnel shows");
    expect(hero.runningSpeed == static_cast<float>(hero.levelBlockBehaviour->stageData->playerSpeed),
           "the speed is another");
    expect(controller.characterController->IsRenderersEnabled(), "the hero is hidden");
    // The hero must be back on the ground, with a little room for rounding.
    expect(hero.worldSpacePosition.y < 0.1f, "the hero is in the air");
    return wrong;
}

bool IsHeroInThePicture(PlayedRun& run) {
    // A point one unit above the feet has to be in front of the camera and between the lower and
    // upper edge. The sides are not checked.
    const Engine::Vector3 seen =
        run.Controller().cameraFollowPlayer->camera->WorldToViewport(run.Hero().worldSpacePosition + Engine::Up);
    return seen.z > 0 && seen.y > 0 && seen.y < 1;
}

bool IsCameraWithTheHero(PlayedRun& run) {
    const Engine::Vector3 camera = run.Controller().cameraFollowPlayer->camera->GetTransform().Position();
    return std::abs(camera.z - run.Hero().worldSpacePosition.z) < 25;
}

/// Lets the track and the player end what they would end.
void PlayAFrame(PlayedRun& run, int frame) {
    // Nothing is ended before frame 40, so the interlude and the cut overlap for a while. Later
    // attempts come at frames 240, 300, 360 and so on, for rides that began only after the first.
    if (frame == 40 || (frame > 200 && frame % 60 == 0)) EndWhatTheTrackEnds(run);
    if (run.State() == "GiveUp") run.Game().FireAction(GameAction::Go);
    if (run.State() == "SaveMe") GoOnAfterTheCrash(run);
    if (run.State() == "GadgetSelection") run.Game().FireAction(GameAction::Close);
    // The test doesn't play the gadget's stage to its end but takes the portal back. IsRunning is
    // false during the teleport, so the portal isn't triggered again in each of its frames.
    if (run.Controller().inGadgetStage && IsRunning(run)) {
        run.Controller().TriggerPortal(run.Record().previousWorld);
        run.Controller().pickUpsController->StartMagnet(true); // the ride has ended the first one
    }
    Frames(run, 1);
}

/// Plays on until the run is an ordinary one again.
std::string PlayOn(PlayedRun& run) {
    // Not empty, or the loop would end before its first frame.
    std::string wrong = "nothing was played";
    int framesWithoutHero = 0;
    // Stops at the first frame in which nothing is wrong and gives up after 900.
    for (int frame = 0; frame < 900 && !wrong.empty(); ++frame) {
        PlayAFrame(run, frame);
        const bool follows = IsRunning(run) && run.Controller().cameraFollowPlayer->CurrentFollowMode() ==
                                                   CameraFollowPlayer::CameraFollowMode::Normal;
        // Up to 20 such frames are allowed in all, whether they follow one another or not. A
        // camera that is animated on purpose doesn't count.
        if (follows && !IsHeroInThePicture(run)) ++framesWithoutHero;
        // This can't be made good later, so it ends the wait at once.
        if (IsRunning(run) && !IsCameraWithTheHero(run)) return "the camera has left the hero";
        wrong = WhatIsWrong(run);
    }
    if (!wrong.empty()) return wrong;
    if (framesWithoutHero > 20) return "the hero was out of the picture";
    if (run.Record().headStartUsed && run.Record().score < HeadStartScore * run.Record().multiplier)
        return "the head start gave too little";

    // Looking ordinary isn't enough: the hero must also obey a swipe and earn points. From lane 0
    // he goes right, from any other lane left, so there is always a lane to move to.
    const int64_t score = run.Record().score;
    const int lane = run.Hero().currentLane;
    RunnerInputController& input = *run.Controller().runnerInputController;
    if (lane == 0)
        input.SwipeRight(true);
    else
        input.SwipeLeft(true);
    Frames(run, 20);
    if (run.Hero().currentLane == lane) return "a swipe does nothing";
    return run.Record().score > score ? "" : "the score stands";
}

/// The hero cheers at the goal, and the run ends.
std::string PlayTheFinale(PlayedRun& run) {
    const auto& finale = *run.Controller().runnerUiController->specialEventGameOverSequence;
    // The hero may still be in an interlude when the goal is met, so the finale is waited for with
    // the track and the player doing their part.
    for (int frame = 0; frame < 900 && !finale.Playing(); ++frame) PlayAFrame(run, frame);
    if (!finale.Playing()) return "nobody cheers at the goal";
    if (run.Hero().isSwinging) return "the hero cheers on a ring";
    // The checks come 30 frames in, when whatever the interlude had on show must be gone.
    Frames(run, 30);
    const CameraFollowPlayer& camera = *run.Controller().cameraFollowPlayer;
    if (camera.tunnel->tunnelParent->ActiveSelf()) return "the finale plays in a tunnel";
    if (!run.Controller().characterController->IsRenderersEnabled() || run.Controller().interludes->snowball.IsOn())
        return "a ball cheers";
    if (!IsHeroInThePicture(run)) return "the hero cheers out of the picture";
    return run.UntilState("GameOver") ? "" : "the run goes on";
}

// Plays every taking with every cut, early and late. Three takings and 14 cuts make 84 pairs, less
// those whose cut cannot happen.
void PlayPairs(std::span<const Taking> takings) {
    PlayedRun::Play([&](PlayedRun& run) {
        Engine::Preferences::SetInt(RunnerManager::DebugWorldOverrideKey, 1);
        Brenvik::UserPrefs::SetBool(RunnerManager::DebugForceBossFightKey, takings.front().begin == StrikeTheBoss);
        // Head starts are used up by many pairs, so there must be enough for all of them.
        run.Game().currencyManager->GotFreeCurrency("headstart-boost", 1000, "", "", false, false);
        MakeMissions(run);
        bool goesOn = false; // a run that is an ordinary one again serves the next pair too
        for (const Taking& taking : takings)
            for (const Cut& cut : Cuts)
                for (const bool late : {false, true}) {
                    SCOPED_TRACE(std::string(taking.name) + " × " + cut.name + (late ? ", late" : ", early"));
                    // A used head start or another world would change what the next pair measures,
                    // so such a run isn't passed on.
                    goesOn = goesOn && !run.Record().headStartUsed &&
                             run.Record().currentWorld == run.Controller().startWorld;
                    // The flag is cleared as it is read. Every way out of the pair, including the
                    // two that continue early, therefore leads to a fresh start unless PlayOn
                    // found nothing wrong.
                    if (!std::exchange(goesOn, false)) ASSERT_TRUE(StartOnAnEmptyTrack(run));
                    run.Controller().pickUpsController->StartMagnet(true); // it must outlast the interlude
                    taking.begin(run);
                    Frames(run, late ? taking.late : 10);
                    if (late && taking.nearItsEnd) {
                        taking.nearItsEnd(run);
                        Frames(run, 10);
                    }
                    // The moment doesn't allow this cut, for instance a rope while the pod is
                    // still waiting for a choice. The pair is left out and doesn't count as
                    // failed.
                    if (run.State() != "Runner" || (cut.liesOnTheTrack && !IsRunning(run))) continue;
                    cut.act(run);
                    if (cut.act == MeetTheGoal) {
                        // A met goal ends the run, so nothing is left for the next pair.
                        EXPECT_EQ(PlayTheFinale(run), "");
                        continue;
                    }
                    const std::string wrong = PlayOn(run);
                    EXPECT_EQ(wrong, "");
                    goesOn = wrong.empty();
                }
    });
}

TEST(Interludes, OfThePowersGiveTheRunBack) { PlayPairs(OfThePowers); }
TEST(Interludes, OfTheTrackGiveTheRunBack) { PlayPairs(OfTheTrack); }
TEST(Interludes, ThatHaltTheHeroGiveTheRunBack) { PlayPairs(ThatHaltTheHero); }
TEST(Interludes, OfABossGivesTheRunBack) { PlayPairs(OfABoss); }

TEST(Interludes, WhoeverIsSavedCanBeSteeredAsSoonAsHeRuns) {
    PlayedRun::Play([](PlayedRun& run) {
        ASSERT_TRUE(StartOnAnEmptyTrack(run));
        BeRevived(run);
        Frames(run, 35);
        run.Controller().runnerInputController->SwipeRight(true);
        Frames(run, 20);
        // The revival is still on, and yet one swipe has taken the hero from the middle lane to
        // the right one. Steering must not wait for the interlude to be over.
        EXPECT_TRUE(run.Controller().interludes->revival.IsOn());
        EXPECT_EQ(run.Hero().currentLane, 2);
    });
}

TEST(Interludes, AKiteLetGoInASuperpowerStaysInThePicture) {
    PlayedRun::Play([](PlayedRun& run) {
        ASSERT_TRUE(StartOnAnEmptyTrack(run));
        TakeSuperpower(run);
        Frames(run, 10);
        TakeAKite(run);
        // Long enough for the superpower and the kite to be on together before the kite is let go.
        Frames(run, 100);
        run.Hero().StopKiting();
        EXPECT_EQ(PlayOn(run), "");
    });
}

TEST(Interludes, ASuperpowerThatEndsUnderAKiteDoesntJoltTheCamera) {
    PlayedRun::Play([](PlayedRun& run) {
        ASSERT_TRUE(StartOnAnEmptyTrack(run));
        TakeSuperpower(run);
        Frames(run, 150);
        TakeAKite(run);
        const Engine::Transform& camera = run.Controller().cameraFollowPlayer->camera->GetTransform();
        // The superpower has little left after 210 frames and 150 have passed, so it ends within
        // these 180, under the kite. The camera's height may change by at most 0.5 from one frame
        // to the next.
        for (int i = 0; i < 180; ++i) {
            const float before = camera.Position().y;
            Frames(run, 1);
            EXPECT_NEAR(camera.Position().y, before, 0.5f) << i;
        }
    });
}

TEST(Interludes, ASuperpowerThatEndsInASnowballLeavesTheHeroInIt) {
    PlayedRun::Play([](PlayedRun& run) {
        ASSERT_TRUE(StartOnAnEmptyTrack(run));
        TakeSuperpower(run);
        Frames(run, 150);
        // Longer than what is left of the superpower, so that the snowball outlives it.
        run.Hero().StartSnowball(5);
        const Interludes& interludes = *run.Controller().interludes;
        EXPECT_TRUE(run.Until([&] { return !interludes.superpower.IsOn(); }));
        // The end of one interlude must not undo what another still needs: the hero stays hidden
        // and the boosts stay paused until the snowball is over too.
        EXPECT_TRUE(interludes.snowball.IsOn());
        EXPECT_FALSE(run.Controller().characterController->IsRenderersEnabled());
        EXPECT_TRUE(run.Controller().pickUpsController->boostsPaused);
        EXPECT_EQ(PlayOn(run), "");
    });
}

TEST(Interludes, ASnowballThatBeginsInAJumpDoesntJoltTheCamera) {
    PlayedRun::Play([](PlayedRun& run) {
        ASSERT_TRUE(StartOnAnEmptyTrack(run));
        run.Hero().Jump();
        // Well into the jump, so the snowball begins in the air and its camera has to start from
        // that height.
        Frames(run, 20);
        BecomeASnowball(run);
        const Engine::Transform& camera = run.Controller().cameraFollowPlayer->camera->GetTransform();
        for (int i = 0; i < 30; ++i) {
            const float before = camera.Position().y;
            Frames(run, 1);
            EXPECT_NEAR(camera.Position().y, before, 0.3f) << i;
        }
    });
}

TEST(Interludes, ASwingInTheLandingOfAnotherDoesntJoltTheCamera) {
    PlayedRun::Play([](PlayedRun& run) {
        ASSERT_TRUE(StartOnAnEmptyTrack(run));
        SwingOnARing(run);
        Frames(run, 50);
        LetGoOfTheRing(run);
        // By now the hero has let go but is still landing, and the second swing takes over from
        // there.
        Frames(run, 60);
        SwingOnARing(run);
        const Engine::Transform& camera = run.Controller().cameraFollowPlayer->camera->GetTransform();
        for (int i = 0; i < 30; ++i) {
            const float before = camera.Position().y;
            Frames(run, 1);
            EXPECT_NEAR(camera.Position().y, before, 0.5f) << i;
        }
    });
}

TEST(Interludes, WhoSwingsOutOfASuperpowerStaysInThePicture) {
    PlayedRun::Play([](PlayedRun& run) {
        ASSERT_TRUE(StartOnAnEmptyTrack(run));
        TakeSuperpower(run);
        // Almost the whole superpower is over, so it ends while the hero hangs on the ring.
        Frames(run, 210);
        SwingOnARing(run);
        Frames(run, 60);
        LetGoOfTheRing(run);
        EXPECT_EQ(PlayOn(run), "");
    });
}

}
