#include "run/interludes/RooftopTransition.h"

#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/superpower/SuperpowerController.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/effects/HorizonController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RooftopTransition::Begin(Vector3 end) {
    if (Hero().isLaserShiping || !MayBegin()) return;
    endPosition = end;
    Interlude::Begin();
}

void RooftopTransition::OnBegin() {
    Hero().TryPauseInput();
    // The times are those of the climb's and the descent's clips.
    if (isClimb) {
        Camera().SetAnimatedCameraMode({.startBlend = 2.432f, .animationEnd = 2.932f});
        Camera().GlideFromHere(0.3f); // the clip's camera rises with a hero who comes from a jump
        run.superpowerController->EnableTrail(true, TrailTypes::Rooftop);
    } else {
        Camera().SetAnimatedCameraMode({.startBlend = 1.799f, .animationEnd = 2.299f, .introBlendDuration = 0.5f});
    }
    PickUps().PauseBoosts(true, true);
    Hero().AddRooftopTransition(isClimb, endPosition);
    run.SetIncreasedDespawnDistance(true);

    if (isClimb && run.horizonController->CurrentWorldHasSpecialHorizon()) {
        run.horizonController->ToggleSpecialHorizon(true);
        run.environmentShaderController->StartLerpingSpecialHorizonConfig(
            true, run.runnerStateData->currentWorld->environmentConfig.specialHorizonFadeTime);
    }
    SetMusic();
}

void RooftopTransition::SetMusic() {
    const WorldData& world = *run.runnerStateData->currentWorld;
    GameAudioEventManager& audio = *run.gameAudioEventManager;
    audio.worldMusic = world.music.runnerAudio;
    audio.worldRooftopMusic = audio.worldRooftopMusic ? world.music.rooftopRunnerAudio : world.music.rooftopIntroAudio;
    run.SetMusicState(MusicState::Rooftop);
}

void RooftopTransition::OnEnd(Ending ending) {
    const bool isOnRoof = isClimb && ending == Ending::Played;
    Hero().EndRooftopTransition(isOnRoof);
    Camera().cameraOverridenY = CameraFollowPlayer::NoOverridenY;
    Hero().TryResumeInput();
    PickUps().PauseBoosts(false, true);
    Camera().SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    Camera().ResetHeight(Hero().worldSpacePosition.y);
    run.ShowIntroTrail();
    run.SetIncreasedDespawnDistance(false);
    if (isOnRoof) run.PlayAdditionalRooftopSounds();
    Animation().SetAnimationInTransition(false);
}

// What its clip sets off.

void RooftopTransition::Listen(CharacterAnimationEvents& events, bool listen) {
    events.onTransitionStart.AddOrRemove(listen, this, &RooftopTransition::OnClipStart);
    events.onTransitionGroundTouch.AddOrRemove(listen && isClimb, this, &RooftopTransition::OnGroundTouch);
    (isClimb ? events.onTransitionUpEnd : events.onTransitionDownEnd)
        .AddOrRemove(listen, this, &RooftopTransition::OnClipEnd);
}

std::span<const std::string_view> RooftopTransition::States() const {
    static constexpr std::string_view up[]{"RooftopUp"};
    static constexpr std::string_view down[]{"RooftopDown"};
    return isClimb ? up : down;
}

void RooftopTransition::OnClipStart() {
    if (IsOn()) Animation().SetAnimationInTransition(true);
}

/// The feet touch the street, too.
void RooftopTransition::OnGroundTouch() {
    if (!run.interludes->descent.IsOn())
        Camera().EnableFOVOverride(true, run.runnerStateData->currentWorld->specialBLockFovOverride, false, 0);
}

}
