#include "run/RunnerController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/animation/AnimationStateMachine.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/logging/KvLog.h"
#include "core/session/TimeUtils.h"
#include "economy/gadgets/GadgetsManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/projectiles/ProjectileController.h"
#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "movement/kinematics/CharacterPathKinematics.h"
#include "run/PickUpsController.h"
#include "run/RunnerEvents.h"
#include "run/RunnerManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/screens/RunnerUIController.h"
#include "run/track/BossStageData.h"
#include "run/track/LevelBlockBehaviour.h"
#include "run/track/RunConfiguration.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/states/VqGameStateManager.h"
#include "setpieces/boss/BossData.h"
#include "setpieces/boss/BossFightController.h"
#include "setpieces/gadgets/RunnerGadgetsController.h"
#include "setpieces/gadgets/stages/LaserShipGadgetController.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr float LaserRange = 40;

LaserShipGadgetController& LaserShipOf(RunnerGadgetsController& gadgets) {
    return dynamic_cast<LaserShipGadgetController&>(*gadgets.GetGadgetControllerByType(GadgetType::LaserShip));
}

}

bool RunnerController::CanSpawnGadgets() const {
    const RunnerStateData& record = *runnerStateData;
    return tutorialManager->IsFirstGadgetCollectTutorialDone() && gadgetsManager->HasGadgetsEnabled() &&
           !record.IsSpecialEvent() && !record.isBossFightActive && !record.isTestRun;
}

bool RunnerController::CanStartTutorial() const {
    return !runnerStateData->isBossFightActive && !runnerStateData->IsSpecialEvent() && !isInBenchmarkMode;
}

void RunnerController::TryTriggerGadgetSelection(int launchedFromLane) {
    if (characterPathKinematics->currentLane != launchedFromLane) return;
    if (!gadgetsManager->HasGadgetsEnabled()) return; // the server has switched them off since the pod was laid
    // The hero's next clip cuts short what would have ended them.
    if (inSuperpower) EndSuperpower();
    characterPathKinematics->BreakSnowball();

    OnDisableInput();
    RunnerEvents::onHighScoreApproachBlocked(true);
    pickUpsController->PauseBoosts(true, false);
    characterPathKinematics->SetAllowedInputFilter(MoveActions::None);
    cameraFollowPlayer->SetAnimatedCameraMode(0, 0, -1);
    FireUntilTaken(GameAction::GadgetSelection);
}

void RunnerController::PrepareGadgetSelection() {
    RestoreNearClipPlane();
    cameraNearClipPlane = std::exchange(cameraFollowPlayer->camera->near, 0.2f);
}

void RunnerController::RestoreNearClipPlane() {
    if (const auto kept = std::exchange(cameraNearClipPlane, std::nullopt)) cameraFollowPlayer->camera->near = *kept;
}

void RunnerController::OnTriggerGadgetSelection() { FireUntilTaken(GameAction::GadgetSelectionTransition); }

void RunnerController::RestoreRunAfterGadgetSelection() {
    OnEnableInput();
    pickUpsController->PauseBoosts(false, true);
    characterPathKinematics->ClearAllowedInputFilter();
    cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    RestoreNearClipPlane();
    characterPathKinematics->canMove = true;
    isTransitioningToGadgetSelection = false;
    isGadgetSelectionInProgress = false;
    RunnerEvents::onHighScoreApproachBlocked(false);
    runnerUiController->SetState(RunnerUIController::State::Runner);
}

void RunnerController::OnGadgetObtained(GadgetType gadget, GadgetType firstShown, const List<std::string>& displayed) {
    if (isGadgetSelectionInProgress) OnEnableInput();
    currentGadget = gadget;
    isGadgetSelectionInProgress = false;
    Resume(1);
    TryStartGadget(gadget, firstShown, displayed);
    gadgetsManager->SetCurrentlySelectedGadget(GadgetType::None);
}

void RunnerController::TryStartGadget(GadgetType gadget, GadgetType firstShown, const List<std::string>& displayed) {
    if (gadget == GadgetType::None) {
        KvLog::ErrorT(Tag, "GadgetType is none, cannot use gadget");
        return;
    }
    WorldData* world = universeData->GetWorldForGadgetType(gadget);
    if (!world) {
        KvLog::ErrorT(Tag, "GadgetWorld is null, cannot use gadget of type:{0}", NameOf(gadget));
        return;
    }
    currentGadget = gadget;
    currentGadgetWorld = world;

    GadgetInfo& info = runnerStateData->gadgetInfo;
    info.gadgetStartTime = TimeUtils::CurrentTimeMillis();
    info.gadgetType = gadget;
    info.worldId = activeLevelBlockBehaviour->worldData->Name();
    info.speedAtPickup = activeLevelBlockBehaviour->stageData->playerSpeed;
    info.firstGadgetShown = firstShown;
    info.gadgetsDisplayed = displayed;
    RunnerEvents::onHighScoreApproachBlocked(true);
    StartGadgetTransition(gadget);
}

void RunnerController::StartGadgetTransition(GadgetType gadget) {
    CharacterInstance& character = *characterManager->selectedCharacter;
    runnerGadgetsController->PrepareGadget(character, gadget);
    RunnerEvents::onGadgetStarted(gadget);
    character.mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::GadgetStart);
    character.animationStateMachine->CustomUpdate(0);

    cameraFollowPlayer->EnableTunnel(CameraFollowPlayer::TunnelType::Gadget);
    cameraFollowPlayer->SetAnimatedCameraMode(4.5f, 5, false, 0.25f, true, false);
    pickUpsController->PauseBoosts(true, false);
    runnerUiController->TryHideBoostsUI(true);
    runnerUiController->PlayHideUIAnimation(false, true);
    characterPathKinematics->TryPauseInput();
    characterPathKinematics->canMove = false;
    gameAudioEventManager->gadgetMusic = currentGadgetWorld->music.runnerAudio;
}

void RunnerController::TryTriggerTeleportToGadgetStage() {
    if (characterPathKinematics->crashed || !runnerManager->TryConsumeGadget(currentGadget)) return;
    teleportingToGadgetStage = true;
    SetMusicState(MusicState::Gadget);
    TriggerTeleport();
}

void RunnerController::OnGadgetStageEnd() {
    runnerStateData->AddRunInfoGadgetActivatedEvent();
    currentGadget = GadgetType::None;
    inGadgetStage = false;
    characterPathKinematics->currentRunnerState = Runner::RunnerState::Running;
    runnerGadgetsController->OnPortalEntered();
}

void RunnerController::ResetGadgets() {
    if (inGadgetStage) OnGadgetStageEnd();
    // The run may have been given up on the way from the pod to the stage.
    currentGadget = GadgetType::None;
    isTransitioningToGadgetSelection = false;
    isGadgetSelectionInProgress = false;
    RestoreNearClipPlane();
}

void RunnerController::FireLaser() {
    const Vector3 turret = LaserShipOf(*runnerGadgetsController).FireTurret();
    projectileController->FireProjectile(ClearType::LaserShipLaser, turret, activeLevelBlockBehaviour->endPosition.z,
                                         LaserRange, true);
}

Transform* RunnerController::RaccoonParentForKnockIntoScreen() const {
    if (characterPathKinematics->isLaserShiping) return LaserShipOf(*runnerGadgetsController).GetRaccoonAttachParent();
    return &cameraFollowPlayer->camera->GetTransform();
}

void RunnerController::InitBossFightController(Vector3 startPosition, RunnerStateData& data, bool fromIntroStory) {
    const auto& worlds = universeData->allWorlds;
    const int worldIndex = worlds.IndexOf(data.currentWorld);
    const auto init = [&](BossData& boss, BossData* nextBoss) {
        bossFightController->Init(*this, *builderManager, *bossCharacterManager, *gameAudioEventManager, worldIndex,
                                  boss, data.isBossFightActive, data.IsSpecialEvent(), nextBoss);
    };

    if (data.isBossFightActive) {
        BossData& boss = *data.bossStage->bossData;
        BossData* nextBoss = nullptr;
        if (boss.HasCagedCharacter()) {
            Assert::IsTrue(worldIndex + 1 < worlds.Count(),
                           "There is no next world, boss stage data should not have caged character");
            nextBoss = worlds[worldIndex + 1]->bossStage->bossData;
        }
        init(boss, nextBoss);
        const auto goal = data.IsSpecialEvent() ? specialEventsManager->GetCurrentRunningGoal() : nullptr;
        bossFightController->StartRun(startPosition, goal && goal->oneRun);
        return;
    }

    // The boss of the world that the player is rebuilding flies past.
    const int rebuilt = builderManager->CurrentWorldIndex();
    if (rebuilt < 0 || rebuilt >= worlds.Count()) return;
    const BossStageData* stage = worlds[rebuilt]->bossStage;
    if (!stage || !stage->bossData) return;
    init(*stage->bossData, nullptr);
    bossFightController->StartFlyby(fromIntroStory);
}

void RunnerController::OnWorldFinish(int worldIndex) {
    runnerStateData->bossFightUnlockedWorldId = universeData->allWorlds[worldIndex]->Name();
    if (worldIndex == 1) runConfiguration->SpawnTeamworkCheckpointNext();
    specialEventsManager->OnWorldFinish();
}

void RunnerController::UnlockCharacter(int worldIndex) {
    const CharacterSkinGroup& freed =
        characterManager->characterCustomizations->GetSkinGroupByWorldIndex(worldIndex + 1);
    runnerStateData->bossFightUnlockedCharacterId = freed.DefaultSkin().id;
    characterManager->UnlockCharacter(freed.characterType);
}

}
