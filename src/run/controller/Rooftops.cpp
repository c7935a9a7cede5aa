/*
 * Starts the fade of a world's special horizon, in time with the player's speed, and plays the
 * extra rooftop sounds of the current world.
 */
#include "run/controller/RunnerController.h"

#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "run/effects/HorizonController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

void RunnerController::StartFadingSpecialHorizon() {
    if (!horizonController->CurrentWorldHasSpecialHorizon()) return;
    constexpr float AuthoredSpeed = 20;
    // Scaled so that the fade spans the same distance at any speed: 2 s at the authored 20 become
    // 1 s at 40, which is 40 along the track in both cases. The speed is read once, at the start.
    const float time = runnerStateData->currentWorld->environmentConfig.specialHorizonFadeTime * AuthoredSpeed /
                       characterPathKinematics->runningSpeed;
    horizonController->StartFadingSpecialHorizon(time);
    environmentShaderController->StartLerpingSpecialHorizonConfig(false, time);
}

void RunnerController::PlayAdditionalRooftopSounds() {
    gameAudioEventManager->PlaySoundsList(runnerStateData->currentWorld->music.rooftopAdditionalRunnerAudio);
}

}
