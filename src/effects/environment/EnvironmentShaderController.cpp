/*
 * Keeps a working copy of a world's environment and turns it into shader values, the placement of
 * the light and the camera's background. ApplyEnvironmentConfig fills the copy and keeps a pointer
 * to its source, which SwitchToNewHorizonPrefab and the horizon blend read later, so a world must
 * be applied before either. In a run, StartRun applies the world, and UpdateEnvironment then
 * advances the curve by the distance moved and steps a blend while its timer is set. EndRun clears
 * the curvature and the timer but leaves the world applied.
 */
#include "effects/environment/EnvironmentShaderController.h"

#include "animation/GameTime.h"
#include "effects/environment/BuilderShaderController.h"
#include "effects/environment/EnvironmentShading.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Shader.h"
#include "engine/registry/Class.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

const ValueId EnvironmentShaderController::FogEnabledPropertyId("_FogEnabled");
const ValueId EnvironmentShaderController::CurveTypePropertyId("_CurveType");
const ValueId EnvironmentShaderController::GlowOnPropertyId("_GlowOn");
const ValueId EnvironmentShaderController::EnableBlinkingPropertyId("_EnableBlinking");
const ValueId EnvironmentShaderController::CoinBrightnessPropertyId("_CoinBrightness");

void EnvironmentShaderController::Init() {
    builderShaderController->Init();
    // The colours must be in place before the copy is made, or ApplyDefaultEnvironmentConfig would
    // bring back those from before the look.
    environmentConfig.TakeColoursFromLook();
    defaultEnvironmentConfig = environmentConfig.DeepCopy();
}

void EnvironmentShaderController::ApplyEnvironmentConfig(const EnvironmentConfig& config,
                                                         bool applyWorldCurvatureSettings) {
    // Only the address is kept and later frames read through it, so the caller's config must stay
    // alive until another one is applied.
    newEnvironmentConfig = &config;
    // These three stay the controller's own in every world.
    const Vector4 frequency = environmentConfig.worldCurvatureAnimationFrequency;
    const Colour specialHaze = environmentConfig.specialHorizonHazeColor;
    const std::optional<Bounds> widest = environmentConfig.widestHorizonElementBounds;
    environmentConfig = config;
    environmentConfig.worldCurvatureAnimationFrequency = frequency;
    environmentConfig.specialHorizonHazeColor = specialHaze;
    environmentConfig.widestHorizonElementBounds = widest;
    // A world with a special horizon starts with its upper road fully hidden, and the blend
    // uncovers it. Other worlds start at 0.
    environmentConfig.upperRoadFog = config.specialHorizonElements.empty() ? 0.0f : 1.0f;

    ApplyShaderSettings();
    ApplyLightSettings();
    if (applyWorldCurvatureSettings) ApplyWorldCurvatureSettings();
}

void EnvironmentShaderController::ApplyDefaultEnvironmentConfig(bool applyWorldCurvatureSettings) {
    ApplyEnvironmentConfig(defaultEnvironmentConfig, applyWorldCurvatureSettings);
}

// Copies from the source again, so a horizonId set there after the world was applied arrives too.
// The bounds, which ApplyEnvironmentConfig held back, change here together with the elements.
void EnvironmentShaderController::SwitchToNewHorizonPrefab() {
    environmentConfig.horizonElements = newEnvironmentConfig->horizonElements;
    environmentConfig.backgroundPanSpeed = newEnvironmentConfig->backgroundPanSpeed;
    environmentConfig.tilableBackground = newEnvironmentConfig->tilableBackground;
    environmentConfig.widestHorizonElementBounds = newEnvironmentConfig->widestHorizonElementBounds;
    environmentConfig.horizonId = newEnvironmentConfig->horizonId;
}

void EnvironmentShaderController::ApplyShaderSettings() {
    EnvironmentShading::Write(environmentConfig);
    ApplyCameraBackground();
}

void EnvironmentShaderController::ApplyCameraBackground() {
    if (!cameraFollowPlayer) return;
    const bool low = IsLowQualityDevice();
    cameraFollowPlayer->background = low ? environmentConfig.hazeColor : environmentConfig.skyBoxColor;
}

void EnvironmentShaderController::ApplyLightSettings() {
    ApplyLightSettings(FromEuler(environmentConfig.lightRotation));
}

void EnvironmentShaderController::ApplyLightSettings(Rotation rotation) {
    directionalLightTransform->SetLocalPosition(environmentConfig.lightPosition);
    directionalLightTransform->SetLocalRotation(rotation);
}

// Goes straight to the shaders and leaves environmentConfig as it is, so the custom colour is not
// remembered here.
void EnvironmentShaderController::SetCustomShadowColor(Vector4 color) { EnvironmentShading::WriteShadowColor(color); }

void EnvironmentShaderController::SetCustomDunmarShadowParams(Vector4 parameters) {
    EnvironmentShading::WriteCharacterShadow(parameters);
}

// Changes the middle angle only on the transform, so the next ApplyLightSettings restores the
// authored one.
void EnvironmentShaderController::DebugMoveLight(float rotation) {
    const Vector3 authored = environmentConfig.lightRotation;
    directionalLightTransform->SetLocalEuler({authored.x, rotation, authored.z});
}

// The run ---------------------------------------------------------------------------------------------------------

void EnvironmentShaderController::StartRun(const EnvironmentConfig& config, Vector3 startPosition) {
    currentCurveTime = 0;
    ApplyEnvironmentConfig(config, true);
    UpdateEnvironment(startPosition, true);
}

void EnvironmentShaderController::UpdateEnvironment(Vector3 playerPosition, bool applyWorldCurvatureSettings) {
    // The curve time is a distance along z: a step from 10 to 10.5 adds 0.5. The first call has no
    // earlier position to compare with and gives 0.
    currentCurveTime = previousPlayerPosition ? currentCurveTime + (playerPosition.z - previousPlayerPosition->z) : 0;
    previousPlayerPosition = playerPosition;
    currentCharacterPositionZ = playerPosition.z;
    EnvironmentShading::WriteCharacterZ(playerPosition.z);
    if (applyWorldCurvatureSettings) ApplyWorldCurvatureSettings();
    if (specialHorizonLerpTimer) StepSpecialHorizonBlend();
}

void EnvironmentShaderController::OffsetTo000(Vector3 offset) {
    // The earlier position shifts with the world, so the jump does not count as distance run.
    // After a shift of -1000, an earlier z of 1000 becomes 0, and a next z of 0.5 adds 0.5.
    if (previousPlayerPosition) *previousPlayerPosition += offset;
}

void EnvironmentShaderController::EndRun() {
    ResetCurvature();
    // Stops a blend midway, so that it cannot go on in the next run. The fog keeps the values of
    // its last step.
    specialHorizonLerpTimer.reset();
}

// The time must be above 0, because its inverse turns the time left into a share of the whole.
void EnvironmentShaderController::StartLerpingSpecialHorizonConfig(bool intro, float time) {
    specialHorizonLerpTimer = time;
    specialHorizonIntro = intro;
    oneOverSpecialHorizonLerpTime = 1 / time;
}

void EnvironmentShaderController::StepSpecialHorizonBlend() {
    // Both ends of the blend come from the source, because environmentConfig holds the result of
    // the step before and does not carry this world's special haze.
    const EnvironmentConfig& world = *newEnvironmentConfig;
    *specialHorizonLerpTimer -= GameTime::deltaTime;
    float rest = *specialHorizonLerpTimer * oneOverSpecialHorizonLerpTime;
    // A frame can overshoot the end, so the rest is set to exactly 0 and this last step lands on
    // the final values.
    if (rest < 0) {
        specialHorizonLerpTimer.reset();
        rest = 0;
    }
    // The weight of the special horizon. With a time of 2 and 0.5 left, the rest is 0.25, which
    // gives 0.75 on the way in and 0.25 on the way out.
    const float special = specialHorizonIntro ? 1 - rest : rest;

    EnvironmentConfig& now = environmentConfig;
    now.hazeColor = Lerp(world.hazeColor, world.specialHorizonHazeColor, special);
    now.fogDist = Lerp(world.fogDist, world.specialHorizonFogDist, special);
    now.fogContrast = Lerp(world.fogContrast, world.specialHorizonFogContrast, special);
    now.fogDistLowQuality = Lerp(world.fogDistLowQuality, world.specialHorizonFogDistLowQuality, special);
    now.fogContrastLowQuality = Lerp(world.fogContrastLowQuality, world.specialHorizonFogContrastLowQuality, special);
    now.gradientBottom = Lerp(world.gradientBottom, world.specialHorizonGradientBottom, special);
    now.gradientTop = Lerp(world.gradientTop, world.specialHorizonGradientTop, special);
    // Stays at 1 until the weight passes 0.5, then falls: 0.75 gives 0.5, and 1 gives 0.
    now.upperRoadFog = std::min(2 * (1 - special), 1.0f); // late: the hero is no longer below it
    EnvironmentShading::WriteAir(now);
    // On these devices the background is the haze colour, which has just changed. The sky colour
    // used elsewhere takes no part in the blend.
    if (IsLowQualityDevice()) ApplyCameraBackground();
}

// The curve -------------------------------------------------------------------------------------------------------

void EnvironmentShaderController::SetWorldCurvatureEnabled(bool enabled, bool applyWorldCurvatureSettings) {
    isCurvatureEnabled = enabled;
    if (!enabled)
        ResetCurvature();
    else if (applyWorldCurvatureSettings)
        ApplyWorldCurvatureSettings();
}

// Takes the inverse of the distance, and currentCurvatureDistance stores that inverse too: a
// distance of 100 arrives as 0.01.
void EnvironmentShaderController::SetCurvature(Vector4 factor, float oneOverDistance) {
    currentCurvatureDistanceFactor = factor;
    currentCurvatureDistance = oneOverDistance;
    EnvironmentShading::WriteCurvature(factor, oneOverDistance);
}

void EnvironmentShaderController::ResetCurvature() { SetCurvature(Vector4(0), 0); }

void EnvironmentShaderController::ApplyWorldCurvatureSettings() {
    // While the curve is off, the zeros from ResetCurvature must stand, although UpdateEnvironment
    // may still call this every frame.
    if (!isCurvatureEnabled) return;
    SetCurvature(EnvironmentShading::CurvatureAt(environmentConfig, currentCurveTime),
                 1 / environmentConfig.worldCurvatureDistance);
}

// Takes its curve from the caller instead of environmentConfig, and it lasts until the next
// ApplyWorldCurvatureSettings replaces it. The two strengths are not touched by ResetCurvature.
void EnvironmentShaderController::ApplyWorldCurvatureForBuilder(float distance, Vector4 curveFactor,
                                                                float builderCurvatureXStrength,
                                                                float builderCurvatureZStrength) {
    static const ValueId XStrength("_BuilderCurvatureXStrength");
    static const ValueId ZStrength("_BuilderCurvatureZStrength");
    if (!isCurvatureEnabled) return;
    SetCurvature(curveFactor, 1 / distance);
    ShaderGlobals::SetFloat(XStrength, builderCurvatureXStrength);
    ShaderGlobals::SetFloat(ZStrength, builderCurvatureZStrength);
}

void EnvironmentShaderController::Register() {
    using Controller = EnvironmentShaderController;
    // The camera may be left unset, as ApplyCameraBackground checks for it. The builder's
    // controller and the light's transform are used without a check and must be set.
    Class<Controller, Component>("EnvironmentShaderController")
        .Field("BuilderShaderController", &Controller::builderShaderController)
        .Field("environmentConfig", &Controller::environmentConfig)
        .Field("DirectionalLightTransform", &Controller::directionalLightTransform)
        .Field("CameraFollowPlayer", &Controller::cameraFollowPlayer);
}

}
