#include "run/RunnerController.h"

#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/HorizonController.h"
#include "effects/superpower/SuperpowerController.h"
#include "movement/kinematics/CharacterPathKinematics.h"
#include "run/PickUpsController.h"
#include "run/RunnerStateData.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

void RunnerController::StartRooftopTransition(bool intro, Engine::Vector3 endPosition) {
    if (characterPathKinematics->isLaserShiping) return;
    if (inSuperpower) EndSuperpower();
    characterPathKinematics->BreakSnowball();
    characterPathKinematics->TryPauseInput();
    // The times are those of the climb's and the descent's clips.
    if (intro) {
        cameraFollowPlayer->SetAnimatedCameraMode(2.432f, 2.932f, true, -1, false, true);
        superpowerController->EnableTrail(true, TrailTypes::Rooftop);
    } else {
        cameraFollowPlayer->SetAnimatedCameraMode(1.799f, 2.299f, false, 0.5f, false, true);
    }
    pickUpsController->PauseBoosts(true, true);
    characterPathKinematics->AddRooftopTransition(intro, endPosition);
    SetIncreasedDespawnDistance(true);

    const WorldData& world = *runnerStateData->currentWorld;
    if (intro && horizonController->CurrentWorldHasSpecialHorizon()) {
        horizonController->ToggleSpecialHorizon(true);
        environmentShaderController->StartLerpingSpecialHorizonConfig(true,
                                                                      world.environmentConfig.specialHorizonFadeTime);
    }

    GameAudioEventManager& audio = *gameAudioEventManager;
    audio.worldMusic = world.music.runnerAudio;
    audio.worldRooftopMusic = audio.worldRooftopMusic ? world.music.rooftopRunnerAudio : world.music.rooftopIntroAudio;
    SetMusicState(MusicState::Rooftop);
}

void RunnerController::EndRooftopTransition(bool intro, Engine::Vector3 position) {
    characterPathKinematics->TryResumeInput();
    pickUpsController->PauseBoosts(false, true);
    cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    cameraFollowPlayer->ResetHeight(position.y);
    ShowIntroTrail();
    SetIncreasedDespawnDistance(false);
    if (intro) PlayAdditionalRooftopSounds();
}

void RunnerController::OnRooftopTransitionGroundTouch() {
    cameraFollowPlayer->EnableFOVOverride(true, runnerStateData->currentWorld->specialBLockFovOverride, false, 0);
}

void RunnerController::StartFadingSpecialHorizon() {
    if (!horizonController->CurrentWorldHasSpecialHorizon()) return;
    constexpr float AuthoredSpeed = 20;
    const float time = runnerStateData->currentWorld->environmentConfig.specialHorizonFadeTime * AuthoredSpeed /
                       characterPathKinematics->runningSpeed;
    horizonController->StartFadingSpecialHorizon(time);
    environmentShaderController->StartLerpingSpecialHorizonConfig(false, time);
}

void RunnerController::PlayAdditionalRooftopSounds() {
    gameAudioEventManager->PlaySoundsList(runnerStateData->currentWorld->music.rooftopAdditionalRunnerAudio);
}

}
