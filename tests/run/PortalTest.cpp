/*
 * Drives a run through two portals, from one world to another and back, and checks what has to
 * change with the world and what has to stay. The chance of a portal is raised first so that one
 * is sure to come, and PassPortal then waits for the entry, the open tunnel and the exit in that
 * order. Two shorter passages follow: a superpower that ends inside the tunnel, and a restart from
 * inside it.
 */
#include <gmock/gmock.h>

#include "animation/GameTime.h"
#include "core/prefs/UserPrefs.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/scenery/WorldLook.h"
#include "effects/tunnels/TunnelController.h"
#include "effects/tunnels/TunnelRings.h"
#include "kinds/BoostType.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/interludes/Interludes.h"
#include "run/record/RunnerManager.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/RunConfiguration.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "support/PlayedRun.h"

namespace Brenvik::Velmora {
namespace {

// The setting is written before the restart because the new run takes its world from it. It stays
// in force, so the later restart in the test begins in world 1 again.
bool StartInWorld(PlayedRun& run, int index) {
    UserPrefs::SetInt(RunnerManager::DebugWorldOverrideKey, index);
    return run.Restart();
}

// The cast is to a reference, so another kind of renderer throws at once instead of giving a null
// pointer.
const TunnelRings& RingsOf(PlayedRun& run) {
    return dynamic_cast<TunnelRings&>(*run.Controller().cameraFollowPlayer->tunnel->superpowerTunnelRenderer);
}

bool TunnelShows(PlayedRun& run) { return run.Controller().cameraFollowPlayer->tunnel->tunnelParent->ActiveSelf(); }

/// Runs into the next portal and out of it.
void PassPortal(PlayedRun& run, WorldData* expected) {
    RunnerController& controller = run.Controller();
    Engine::List<std::string> passed;
    // Also collects each block id once while it waits, so a portal that never comes is reported
    // with the blocks that were passed.
    const auto isInPortal = [&] {
        if (!passed.Contains(run.Record().currentBlockId)) passed.push_back(run.Record().currentBlockId);
        return controller.IsTeleporting();
    };
    ASSERT_TRUE(run.Until(isInPortal, 30)) << testing::PrintToString(passed);
    // Speed and score are read inside the portal, before the world changes, to compare them with
    // the values on the far side.
    const int speed = controller.activeLevelBlockBehaviour->stageData->playerSpeed;
    const int64_t score = run.Record().score;
    // The rings must be fully open while the hero is still teleporting. Waiting for the exit first
    // would miss that moment.
    ASSERT_TRUE(run.Until([&] { return RingsOf(run).opening == 1; }, 1));
    EXPECT_TRUE(TunnelShows(run));
    ASSERT_TRUE(run.Until([&] { return !controller.IsTeleporting(); }, 3));

    EXPECT_EQ(run.Record().currentWorld.Get(), expected);
    EXPECT_EQ(WorldLook::Shown(), expected->environmentConfig.look.Get());
    EXPECT_EQ(controller.gameAudioEventManager->worldMusic, expected->music.runnerAudio);
    EXPECT_EQ(controller.activeLevelBlockBehaviour->levelBlock->type, LevelBlockType::PortalTransition);
    EXPECT_EQ(controller.activeLevelBlockBehaviour->stageData->playerSpeed, speed);
    // Time in the tunnel may add hardly any points, and the tolerance of 3 covers the steps at
    // either end.
    EXPECT_NEAR(static_cast<double>(run.Record().score), static_cast<double>(score), 3);
    EXPECT_TRUE(run.Until([&] { return !TunnelShows(run); }, 1)) << "its sun opens onto the new world";
}

}

TEST(Portal, LeadsIntoAnotherWorldAndTheNextOneBack) {
    PlayedRun::Play([](PlayedRun& run) {
        ASSERT_TRUE(StartInWorld(run, 1));
        RunnerController& controller = run.Controller();
        const UniverseData& universe = *controller.universeData;
        EXPECT_FALSE(universe.allWorlds[2]->stages[0]->levelBlockItems.IsValid()) << "a closed world is laid out";
        // From here each frame advances the clock by GameTime::LongestStep, so the three frames
        // run further down span three such steps.
        Engine::Clock::UseFixedSteps(GameTime::LongestStep, Engine::Clock::UtcNow());

        // The first portals come at speed 18, and here they always do.
        controller.runConfiguration->portalConfiguration.baseChance = 101;
        controller.runConfiguration->SetChance(LevelBlockType::Portal, 101, false);
        controller.worldStreamingController->SwitchToNewWorld(universe.allWorlds[1], false, false, 18);
        // The switch above was made by hand, so the first portal starts with no world recorded
        // behind it.
        run.Record().previousWorld = nullptr;
        // Assertions in PassPortal leave only that function. This wrapper stops the test as well,
        // since the second portal makes sense only after the first.
        ASSERT_NO_FATAL_FAILURE(PassPortal(run, universe.allWorlds[0]));
        ASSERT_NO_FATAL_FAILURE(PassPortal(run, universe.allWorlds[1]));
        for (const int world : {0, 1}) {
            const auto& portals = run.Record().portalInfos[universe.allWorlds[world]->Name()];
            // More portals may have been laid out than were reached, so the spawned count has only
            // a lower bound, while the used count is exact.
            EXPECT_GE(portals.spawnedCount, 1);
            EXPECT_EQ(portals.usedCount, 1);
        }

        // A superpower that runs out in the tunnel doesn't take it away.
        controller.pickUpsController->PickupBoost(BoostType::Power);
        ASSERT_TRUE(controller.interludes->superpower.IsOn());
        controller.TriggerPortal(universe.allWorlds[0]);
        run.Frames(3);
        // Ended by hand while teleporting. The portal still needs the tunnel and the paused
        // boosts, so the superpower must not release them.
        controller.interludes->superpower.End(Interlude::Ending::Played);
        EXPECT_TRUE(controller.IsTeleporting() && TunnelShows(run) && controller.pickUpsController->boostsPaused);

        // A run that ends in the tunnel leaves nothing of it to the next.
        ASSERT_TRUE(run.Restart());
        EXPECT_FALSE(controller.IsTeleporting() || TunnelShows(run));
        EXPECT_EQ(run.Record().currentWorld, universe.allWorlds[1]);
    });
}

}
