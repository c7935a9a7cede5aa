/*
 * Moves the runner between worlds and gadget stages. TriggerPortal only shows the tunnel and
 * begins an interlude; the track itself is exchanged by SwitchWorld or TeleportToGadgetStage. Both
 * call LeaveTrack to drop the old blocks and return to z 0, then switch the streaming controller,
 * and then load the first block. Whatever is needed from the old track, such as its speed, has to
 * be read before LeaveTrack.
 */
#include "run/controller/RunnerController.h"

#include "characters/VqCharacterController.h"
#include "core/logging/KvLog.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/tunnels/TunnelController.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/effects/HorizonController.h"
#include "run/effects/VfxManager.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/RunConfiguration.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool RunnerController::IsTeleporting() const { return interludes->CurrentTeleport() != nullptr; }

void RunnerController::TriggerPortal(WorldData* nextWorld) {
    if (characterPathKinematics->crashed) return;
    Assert::NotNull(nextWorld, "nextWorld");
    // This is worked out once, up front, because OnGadgetStageEnd clears inGadgetStage and the
    // choice of interlude below still needs the answer.
    const bool leadsBack = inGadgetStage && runnerStateData->previousWorld.Get() == nextWorld;
    if (leadsBack) {
        OnGadgetStageEnd();
        cameraFollowPlayer->GlideFromHere(0.4f); // a board's ride has held it low
    }
    if (TunnelController* tunnel = cameraFollowPlayer->tunnel)
        tunnel->SetPortalSequenceStartBookmark(NameOf(nextWorld->world));
    cameraFollowPlayer->EnableTunnel(CameraFollowPlayer::TunnelType::Portal);
    if (leadsBack)
        interludes->wayBack.Begin();
    else
        interludes->portal.Begin(*nextWorld);
}

void RunnerController::SwitchWorld(WorldData* world, bool runStart, bool resetSpeed, int speed) {
    // A switch to the current world is refused before music or track are touched, so the player
    // keeps running where he is.
    if (world == runnerStateData->currentWorld.Get()) {
        KvLog::ErrorT(Tag, "Trying to teleport to the same world {0}", world->Name());
        return;
    }
    gameAudioEventManager->worldMusic = world->music.runnerAudio;
    gameAudioEventManager->worldRooftopMusic = nullptr;
    SetMusicState(MusicState::Portal);
    SetMusicState(MusicState::Run);
    LeaveTrack();
    worldStreamingController->SwitchToNewWorld(world, runStart, resetSpeed, speed);
    LoadInitialWorldLevelBlock(nullptr);
}

// Both kinds of track change go through here. The new track is then built from z 0, with the hero
// standing up and the old blocks gone.
void RunnerController::LeaveTrack() {
    interludes->EndThoseOfTheTrack();
    characterPathKinematics->StandUp();
    RemoveAllLevelBlocks();
    OffsetTo000();
    lastCheckpointLevelBlockIndex = lastLoadedLevelBlockIndex;   // no checkpoint right after the change
    gameStateManager->sceneControllerManager->DissolvePicture(); // the tunnel hides the track, not hero and numbers
}

void RunnerController::TeleportToNewWorld(WorldData* world, bool runStart, bool resetSpeed) {
    // The speed is read from the active block as an argument, before SwitchWorld removes that
    // block.
    SwitchWorld(world, runStart, resetSpeed, activeLevelBlockBehaviour->stageData->playerSpeed);
}

void RunnerController::TeleportToNextWorldAndEndBossFight() {
    if (runnerStateData->isBossFightActive) {
        // Clearing the flag first makes a second call do nothing.
        runnerStateData->isBossFightActive = false;
        const int next = universeData->allWorlds.IndexOf(runnerStateData->currentWorld) + 1;
        // The chance is set before the teleport, because the teleport already loads the first
        // block of the new world.
        runConfiguration->SetChance(LevelBlockData::Types::Special, 100, false);
        // With five worlds, leaving index 2 gives 3 and asks for a speed reset. Leaving index 4
        // gives 5, which equals the count, and no reset is asked for.
        TeleportToNewWorld(universeData->GetWorldByIndex(next), false, next != universeData->allWorlds.Count());
        bossFightController->PlayOutro(PlayerPosition());
    }
}

void RunnerController::TeleportToPreviousWorldAndIncreaseSpeed() {
    const RunnerStateData& record = *runnerStateData;
    // The target is held in its own reference, so the camera call at the end still gets this world
    // even if the switch changes previousWorld. Without a previous world, the main world is used.
    const Ref<WorldData> target = record.previousWorld ? record.previousWorld : universeData->mainWorld;
    // The new speed is computed before the switch, so its increase and limits come from the world
    // of the block that is active until then.
    SwitchWorld(target, false, false, GetSpeedAfterIncrease(record.speedAtPreviousWorldEnter));
    runnerGadgetsController->OnWhiteScreenFromGadgetStage();
    // Bursts where the vehicle gives way to him.
    vfxManager->Play(ParticleType::Teleport, characterController->headJoint->Position(), 1.5f,
                     characterController->vfxJoint);
    cameraFollowPlayer->ResetToPositionWithoutBlend(*target, PlayerPosition());
}

void RunnerController::TeleportToGadgetStage(GadgetStageData* gadgetStage) {
    const int speed = activeLevelBlockBehaviour->stageData->playerSpeed;
    LeaveTrack();
    worldStreamingController->SwitchToGadgetStage(currentGadgetWorld, speed, gadgetStage);
    LoadInitialWorldLevelBlock(nullptr);
    // TriggerPortal relies on this flag to recognise a portal that leads back to the previous
    // world.
    inGadgetStage = true;
    runnerGadgetsController->OnWhiteScreenToGadgetStage();
    RunnerEvents::onHighScoreApproachBlocked(false);
}

int RunnerController::GetSpeedAfterIncrease(int speed) const {
    const WorldData& world = *activeLevelBlockBehaviour->worldData;
    // A speed of 20 with an increase of 3 and a maximum of 22 gives 23, which is cut to 22.
    return Clamp(speed + world.playerSpeedIncrease, world.playerMinimumSpeed, world.playerMaximumSpeed);
}

void RunnerController::SwitchEnvironmentConfig() {
    // The prefab is switched first, so that the horizon controller receives the configuration that
    // belongs to the new one.
    environmentShaderController->SwitchToNewHorizonPrefab();
    horizonController->SetEnvironmentConfig(&environmentShaderController->GetEnvironmentConfig());
}

}
