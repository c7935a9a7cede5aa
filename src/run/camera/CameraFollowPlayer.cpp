/*
 * Sets the mode, framing and effects with which the world's camera shows a character, from the
 * choice of the hero to the end of a run. OnCharacterSelected binds the camera to the hero's rig
 * and builds the tunnel, StartRun snaps the view into place, and the mode setters store timings
 * that the later frames blend by. The current, animated and crash views are kept as separate
 * states in world space, so they must move together when the world shifts. Init clears the current
 * and animated views and must come before a run.
 */
#include "run/camera/CameraFollowPlayer.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/addons/AddOnController.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "effects/environment/DipToOrrinSequenceController.h"
#include "effects/environment/DipToWhiteController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "effects/tunnels/TunnelController.h"
#include "effects/vfx/CameraOverdrawMonitor.h"
#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "engine/sound/Sound.h"
#include "run/camera/CameraShakeController.h"
#include "run/effects/SewersFloodingWaterWaveController.h"
#include "run/track/WorldData.h"
#include "screens/buttons/UIManager.h"
#include "screens/widgets/CameraFreezer.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CameraFollowPlayer::Init() {
    if (tunnel) tunnel->Enable(TunnelType::None);
    // The member's initialiser took the curve as it was at construction, so building it again
    // picks up a curve that content has set since.
    internalCameraBlendingController = CameraBlendingController(blendingAC);
    currentCameraConfig = currentCameraFollowPlayerConfig.normalConfig;
    currentCameraState = CameraState();
    animatedCameraState = CameraState();
    dipToWhiteHeadStartEndController->OnAwake();
    fadeInFadeOutOfWhiteController->OnAwake();
    if (dipToWhite) dipToWhite->OnAwake();
    cameraOverdrawMonitor->OnAwake(*camera);
}

void CameraFollowPlayer::SetCharacter(Transform* root, Transform* animationCamera, Transform* attribute) {
    characterRoot = root;
    characterCamera = animationCamera;
    characterAnimationCameraAttribute = attribute;
}

void CameraFollowPlayer::OnCharacterSelected(CharacterInstance& hero) {
    VqCharacterController& model = *hero.characterController;
    SetCharacter(model.bodyJoint, model.animationCameraTransform, model.animationCameraAttribute);
    characterController = &model;
    // The old tunnel goes with its whole object before the new one is made. A hero without a
    // template leaves the pointer null, which is why the uses of it here check it first.
    if (tunnel) Destroy(&tunnel->GetObject());
    const TunnelController* tunnelTemplate = hero.GetTunnelControllerReference();
    tunnel = tunnelTemplate ? &Instantiate(*tunnelTemplate, &camera->GetTransform()) : nullptr;
    if (tunnel) {
        const CharacterSkinGroup& group = hero.characterManager->GetCharacterSkinGroup(hero.characterType);
        tunnel->Init({.hero = CharacterTypeUtils::CharacterTypeAsString(hero.characterType),
                      .light = group.colorLight,
                      .middle = group.colorMiddle,
                      .dark = group.colorDark});
    }
    // The new model hasn't been given a drawing order yet, and a tunnel or fade may be showing
    // already.
    DrawHeroInOrder();
}

void CameraFollowPlayer::StartRun(const WorldData& world, Vector3 position) {
    ResetToPositionWithoutBlend(world, position);
    if (sewersFloodingController) sewersFloodingController->StartRun();
}

void CameraFollowPlayer::ResetToPositionWithoutBlend(const WorldData& world, Vector3 position) {
    previousCharacterPosX = position.x;
    previousWorldSpacePosition = position;
    ApplyCameraFollowPlayerConfig(world.cameraFollowPlayerConfig);
    ResetHeight(0);
    // A glide, an override of the field of view or a crash view left from the old place must end
    // before the follow step below, or it would carry over into the new picture.
    blendFromCameraState = CameraState();
    currentCameraState = CameraState();
    overrideFOV = false;
    glideTimeLeft = 0;
    Follow(position, 1, false, false); // a whole second, so that the field of view arrives at once
    ApplyState(position);
    dipToWhiteHeadStartEndController->ForceStopFade();
}

void CameraFollowPlayer::EndRun() {
    EnableTunnel(TunnelType::None);
    SetCameraMode(CameraFollowMode::Normal);
    // The fade and the shake are stopped here so that neither runs on after the run.
    dipToWhiteHeadStartEndController->ForceStopFade();
    cameraShakeController->Stop();
    if (tunnel) tunnel->ClearLines();
    if (sewersFloodingController) sewersFloodingController->EndRun();
}

// Every stored place moves by the same offset, so distances hold: shifted by -100 in z, a camera
// at 95 and a hero at 100 come to -5 and 0, still 5 apart. A new field that stores a world
// position must be added here.
void CameraFollowPlayer::OffsetTo000(Vector3 offset) {
    previousWorldSpacePosition += offset;
    previousCharacterPosX += offset.x;
    glideFrom.position += offset;
    animatedCameraState.position += offset;
    blendFromCameraState.position += offset;
    currentCameraState.position += offset;
}

void CameraFollowPlayer::Pause(bool pause) {
    if (sewersFloodingController) sewersFloodingController->Pause(pause);
}

void CameraFollowPlayer::FreezeFrame(bool freeze) { uiManager->freezer->FreezeFrame(*camera, freeze); }

void CameraFollowPlayer::ApplySettingsForGameState(GameStateMode mode) {
    switch (mode) {
    case GameStateMode::Runner:
        camera->far = 92;
        break;
    case GameStateMode::Home:
        camera->far = 180;
        break;
    default:
        throw InvalidOperationError(Format("Unsupported mode={0}", static_cast<int>(mode)));
    }
}

void CameraFollowPlayer::ApplyCameraFollowPlayerConfig(const CameraFollowPlayerConfig& config) {
    currentCameraFollowPlayerConfig = config;
    // The current framing is a copy that is read apart from the full configuration, as for the
    // superspeed tunnel, so both must change together.
    currentCameraConfig = config.normalConfig;
}

void CameraFollowPlayer::SetCameraMode(CameraFollowMode mode) {
    const bool on = mode != CameraFollowMode::Disabled;
    // The camera and the listener are switched only on the way into or out of `Disabled`; a change
    // between two other modes leaves them alone.
    if (on != (currentFollowMode != CameraFollowMode::Disabled)) {
        camera->SetEnabled(on);
        audioListener->SetEnabled(on);
    }
    currentFollowMode = mode;
    // The clock restarts even when the same mode is set again, so a caller that wants another
    // start time must set it afterwards.
    animatedCameraTime = 0;
}

void CameraFollowPlayer::SetAnimatedCameraMode(const AnimatedCamera& animation) {
    const auto& [startBlend, animationEnd, introBlendDuration, returnToNormal, clamped] = animation;
    // While the last clip still gives it back, the next one goes on from there.
    const float follows = currentFollowMode == CameraFollowMode::Animated ? Clamp01(FollowWeight()) : 1;
    // The weight above belongs to the last clip, so it has to be taken before the mode and timings
    // change. A start time of -1 means no intro: none was asked for, or the last clip gives back
    // nothing yet.
    introBlendStartTime = -1;
    if (introBlendDuration > 0 && follows > 0) {
        introBlendStartTime = introBlendDuration;
        introBlend01Factor = 1 / introBlendDuration;
    }
    outroBlendStartTime = startBlend;
    // A blend from 2 s to 2.5 s gives a rate of 2 per second, and a zero in either time gives 0.
    // The two times must differ, as their difference is the divisor.
    outroBlend01Factor = startBlend != 0 && animationEnd != 0 ? 1 / (animationEnd - startBlend) : 0;
    lerpToNormalOnEnd = returnToNormal;
    isAnimatedCameraClamped = clamped;
    SetCameraMode(CameraFollowMode::Animated);
    // This has to follow SetCameraMode, which puts the clock to 0. If the last clip had given way
    // by 0.25, an intro of 0.4 s starts at 0.3 s, so it goes on from about the same mixture
    // instead of from the start.
    if (introBlendStartTime > 0) animatedCameraTime = (1 - follows) * introBlendDuration;
}

void CameraFollowPlayer::SetNormalCameraAfterBlend(float blendDuration) {
    outroBlendStartTime = blendDuration;
    // The duration must be above zero, as it is the divisor; 0.5 s gives a rate of 2 per second.
    outroBlend01Factor = 1 / blendDuration;
    animatedCameraState = currentCameraState; // it may have followed him for long
    SetCameraMode(CameraFollowMode::BlendToNormal);
}

void CameraFollowPlayer::GlideFromHere(float seconds) {
    glideFrom = currentCameraState;
    glideDuration = glideTimeLeft = seconds;
}

void CameraFollowPlayer::AddBlendToHeight(float height) {
    // The blend takes 0.3 s and starts from whatever height the blends before it give, so calls
    // can overlap without a jump.
    internalCameraBlendingController.AddBlendState(height, 0.3f);
}

void CameraFollowPlayer::ResetHeight(float height) { internalCameraBlendingController.HardReset(height); }

void CameraFollowPlayer::EnableFOVOverride(bool enable, float fov, bool useCurve, float delay) {
    overridenFOV = fov;
    overrideFOV = enable;
    useFOVBlendCurve = useCurve;
    fovBlendStartTime = delay;
    fovBlendAnimatedTime = 0;
    // Switching the override off comes through here too, so either way the blend starts from the
    // field of view now on show.
    startFOV = currentCameraState.fieldOfView;
}

void CameraFollowPlayer::EnableTunnel(TunnelType type) {
    // The flag must be set before the drawing order is worked out, because CoversOnlyTheWorld
    // reads it.
    isInTunnel = type != TunnelType::None;
    DrawHeroInOrder();
    if (tunnel) tunnel->Enable(type);
}

bool CameraFollowPlayer::CoversOnlyTheWorld() const {
    return isInTunnel || (fadeInFadeOutOfWhiteController && fadeInFadeOutOfWhiteController->meshRenderer->IsShown());
}

void CameraFollowPlayer::DrawHeroInOrder() {
    const bool last = CoversOnlyTheWorld();
    isHeroDrawnLast = last;
    if (!characterController) return;
    characterController->ChangeMaterialRenderQueue(last);
    // The shadow gets the opposite of the body's setting, so it isn't moved to the end along with
    // the hero.
    characterController->ChangeShadowRenderQueue(!last);
    for (AddOnController* addOn : characterController->activeAddOns)
        if (addOn) addOn->ChangeRenderQueue(last);
}

void CameraFollowPlayer::LeaveTunnel() {
    // Without a tunnel, or when Open returns false, the tunnel ends at once. Otherwise that is
    // left to the callback, which also restores the hero's drawing order.
    if (!tunnel || !tunnel->Open({this, [this] { EnableTunnel(TunnelType::None); }})) EnableTunnel(TunnelType::None);
}

bool CameraFollowPlayer::IsSunInTunnel() const { return tunnel && tunnel->HasSun(); }

void CameraFollowPlayer::EnableSuperspeedTunnel(bool enable, bool enhanced) {
    // The overriding field of view counts only while the camera isn't animated, since the rig's
    // camera brings a field of view of its own.
    const bool computeFromFov = overrideFOV && currentFollowMode != CameraFollowMode::Animated;
    if (tunnel) tunnel->EnableSuperspeedTunnel(enable, computeFromFov, overridenFOV, enhanced);
}

void CameraFollowPlayer::EnableSuperspeedTunnel(bool enable, bool computeFromFov, bool enhanced) {
    // Here the caller decides whether to compute from the field of view, and the value is that of
    // the current framing, not the override.
    if (tunnel) tunnel->EnableSuperspeedTunnel(enable, computeFromFov, currentCameraConfig.fov, enhanced);
}

void CameraFollowPlayer::EnhanceSuperspeedTunnel(bool enhance) {
    if (tunnel) tunnel->EnhanceSuperspeedTunnel(enhance);
}

void CameraFollowPlayer::EnableWindEffect(bool enable) {
    if (tunnel) tunnel->EnableWindEffect(enable);
}

void CameraFollowPlayer::Register() {
    using Self = CameraFollowPlayer;
    // The strings are separate from the member names, and some differ, such as "FOVBlend_AC" for
    // fovBlendAC, so renaming a member must leave its string alone. The tunnel isn't listed, as it
    // is made anew for each hero.
    Class<Self, Component>("CameraFollowPlayer")
        .Field("camera", &Self::camera)
        .Field("audioListener", &Self::audioListener)
        .Field("cameraShakeController", &Self::cameraShakeController)
        .Field("dipToWhiteHeadStartEndController", &Self::dipToWhiteHeadStartEndController)
        .Field("fadeInFadeOutOfWhiteController", &Self::fadeInFadeOutOfWhiteController)
        .Field("dipToWhite", &Self::dipToWhite)
        .Field("sewersFloodingController", &Self::sewersFloodingController)
        .Field("cameraOverdrawMonitor", &Self::cameraOverdrawMonitor)
        .Field("currentCameraFollowPlayerConfig", &Self::currentCameraFollowPlayerConfig)
        .Field("BlendingAC", &Self::blendingAC)
        .Field("FOVBlend_AC", &Self::fovBlendAC)
        .Field("FOVBlendTime", &Self::fovBlendTime)
        .Field("FOVBlendSpeed", &Self::fovBlendSpeed)
        .Field("xdelayFactor", &Self::xdelayFactor)
        .Field("overridenZPos", &Self::overridenZPos);
}

}
