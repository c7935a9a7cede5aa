#include "run/RunnerController.h"

#include "characters/CharacterInstance.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "core/logging/KvLog.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/DipToWhiteController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/HorizonController.h"
#include "effects/tunnels/TunnelController.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "movement/animation/CharacterAnimationController.h"
#include "movement/kinematics/CharacterPathKinematics.h"
#include "run/PickUpsController.h"
#include "run/RunnerEvents.h"
#include "run/RunnerStateData.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/screens/RunnerUIController.h"
#include "run/track/LevelBlockBehaviour.h"
#include "run/track/RunConfiguration.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "run/track/WorldStreamingController.h"
#include "setpieces/boss/BossFightController.h"
#include "setpieces/gadgets/RunnerGadgetsController.h"
#include "tutorials/RunnerTutorialsController.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr double WarmUpSeconds = 0.5;
constexpr double WarpSeconds = 0.33;
constexpr float DipPeak = 0.84f;

/// The first call starts the timer.
bool HavePassed(double seconds, double& since) {
    if (since < 0) since = Clock::SinceStart();
    return Clock::SinceStart() - since >= seconds;
}

}

bool RunnerController::IsTeleporting() const {
    return teleportingToNewWorld || teleportingToGadgetStage || teleportingToPreviousWorld || teleportingToHeadStart;
}

void RunnerController::TriggerPortal(WorldData* nextWorld) {
    if (characterPathKinematics->crashed) return;
    Assert::NotNull(nextWorld, "nextWorld");
    if (inGadgetStage && runnerStateData->previousWorld.Get() == nextWorld) {
        teleportingToPreviousWorld = true;
        OnGadgetStageEnd();
    } else {
        worldToTeleportTo = nextWorld;
        teleportingToNewWorld = true;
    }
    if (TunnelController* tunnel = cameraFollowPlayer->tunnel)
        tunnel->SetPortalSequenceStartBookmark(NameOf(nextWorld->world));
    cameraFollowPlayer->EnableTunnel(CameraFollowPlayer::TunnelType::Portal);
    TriggerTeleport();
}

void RunnerController::TriggerHeadStart() {
    runnerUiController->TriggerHeadStart();
    if (characterPathKinematics->crashed) return;
    if (activeLevelBlockBehaviour->worldData != startWorld)
        throw InvalidOperationError("Head start was triggered too late!");
    if (inSuperpower) EndSuperpower(); // the head start resets the hero, whose clip would have ended it
    teleportingToHeadStart = true;
    headStartAudio.Play();
    cameraFollowPlayer->EnableTunnel(CameraFollowPlayer::TunnelType::Portal);
    TriggerTeleport();
    canDropGadgetPod = false;
}

void RunnerController::TriggerTeleport() {
    if (characterPathKinematics->crashed) return;
    pickUpsController->PauseBoosts(true, false);
    currentTeleportState = TeleportState::StartWhite;
    teleportWarmUpTime = -1;
    teleportStartTime = -1;
    characterPathKinematics->TryPauseInput();
    characterPathKinematics->canMove = false;
    RunnerEvents::onHighScoreApproachBlocked(true);
}

void RunnerController::UpdateTeleport() {
    switch (currentTeleportState) {
    case TeleportState::StartWhite:
        if (!HavePassed(WarmUpSeconds, teleportWarmUpTime)) break;
        currentTeleportState = TeleportState::WarpEffect;
        if (teleportingToHeadStart) {
            RemoveAllLevelBlocks();
            worldStreamingController->TriggerHeadStart();
            cameraFollowPlayer->HeadStart(*runnerStateData->currentWorld, PlayerPosition());
        }
        break;
    case TeleportState::WarpEffect:
        if (HavePassed(WarpSeconds, teleportStartTime)) currentTeleportState = TeleportState::EndWhite;
        break;
    case TeleportState::EndWhite:
        currentTeleportState = TeleportState::InWhite;
        cameraFollowPlayer->dipToWhiteHeadStartEndController->Fade(1, DipPeak, {this, &RunnerController::EndTeleport});
        break;
    case TeleportState::InWhite:
        break;
    }
}

void RunnerController::EndTeleport() {
    characterPathKinematics->TryResumeInput();
    characterPathKinematics->ResetInput();
    if (teleportingToGadgetStage && !teleportingToHeadStart) {
        TeleportToGadgetStage(nullptr);
    } else {
        RunnerEvents::onHighScoreApproachBlocked(false);
        if (teleportingToHeadStart)
            OnHeadStartEnd();
        else if (teleportingToPreviousWorld)
            TeleportToPreviousWorldAndIncreaseSpeed();
        else if (teleportingToNewWorld && runnerStateData->isBossFightActive)
            TeleportToNextWorldAndEndBossFight();
        else if (teleportingToNewWorld)
            TeleportToNewWorld(worldToTeleportTo, false, false);
        pickUpsController->PauseBoosts(false, true);
    }
    characterPathKinematics->canMove = true;
    cameraFollowPlayer->EnableTunnel(CameraFollowPlayer::TunnelType::None);
}

void RunnerController::OnHeadStartEnd() {
    runnerStateData->activeCharacter->Reset();
    characterPathKinematics->ResetRides(); // their clips would have ended them
    characterAnimationController->SetAnimationAction(MainCharacterAnimationController::Action::Start);
    characterPathKinematics->PositionCharacterOnLane(1);
    runnerTutorialsController->Resume();
    // The blocks are still there when the run ends early in the teleport.
    RemoveAllLevelBlocks();
    OffsetTo000();
    worldStreamingController->SwitchToGadgetIntro();
    LoadInitialWorldLevelBlock(nullptr);
    teleportingToHeadStart = false;
    runnerUiController->TriggerHeadStartClose();
}

void RunnerController::SwitchWorld(WorldData* world, bool runStart, bool resetSpeed, int speed) {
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

void RunnerController::LeaveTrack() {
    RemoveAllLevelBlocks();
    OffsetTo000();
    lastCheckpointLevelBlockIndex = lastLoadedLevelBlockIndex; // no checkpoint right after the change
}

void RunnerController::TeleportToNewWorld(WorldData* world, bool runStart, bool resetSpeed) {
    SwitchWorld(world, runStart, resetSpeed, activeLevelBlockBehaviour->stageData->playerSpeed);
    teleportingToNewWorld = false;
}

void RunnerController::TeleportToNextWorldAndEndBossFight() {
    if (runnerStateData->isBossFightActive) {
        runnerStateData->isBossFightActive = false;
        const int next = universeData->allWorlds.IndexOf(runnerStateData->currentWorld) + 1;
        runConfiguration->SetChance(LevelBlockData::Types::Special, 100, false);
        TeleportToNewWorld(universeData->GetWorldByIndex(next), false, next != universeData->allWorlds.Count());
        bossFightController->PlayOutro(PlayerPosition());
    }
    teleportingToNewWorld = false;
}

void RunnerController::TeleportToPreviousWorldAndIncreaseSpeed() {
    const RunnerStateData& record = *runnerStateData;
    const Ref<WorldData> target = record.previousWorld ? record.previousWorld : universeData->mainWorld;
    SwitchWorld(target, false, false, GetSpeedAfterIncrease(record.speedAtPreviousWorldEnter));
    teleportingToPreviousWorld = false;
    runnerGadgetsController->OnWhiteScreenFromGadgetStage();
    cameraFollowPlayer->ResetToPositionWithoutBlend(*target, PlayerPosition());
}

void RunnerController::TeleportToGadgetStage(GadgetStageData* gadgetStage) {
    const int speed = activeLevelBlockBehaviour->stageData->playerSpeed;
    LeaveTrack();
    worldStreamingController->SwitchToGadgetStage(currentGadget, currentGadgetWorld, speed, gadgetStage);
    LoadInitialWorldLevelBlock(nullptr);
    inGadgetStage = true;
    teleportingToGadgetStage = false;
    runnerGadgetsController->OnWhiteScreenToGadgetStage();
    RunnerEvents::onHighScoreApproachBlocked(false);
}

int RunnerController::GetSpeedAfterIncrease(int speed) const {
    const WorldData& world = *activeLevelBlockBehaviour->worldData;
    return Clamp(speed + world.playerSpeedIncrease, world.playerMinimumSpeed, world.playerMaximumSpeed);
}

void RunnerController::RemoveTeleportEffects() {
    if (teleportingToHeadStart) OnHeadStartEnd();
    teleportingToNewWorld = false;
    teleportingToGadgetStage = false;
    teleportingToPreviousWorld = false;
}

void RunnerController::SwitchEnvironmentConfig() {
    environmentShaderController->SwitchToNewHorizonPrefab();
    horizonController->SetEnvironmentConfig(&environmentShaderController->GetEnvironmentConfig());
}

}
