#pragma once

#include "effects/environment/EnvironmentConfig.h"
#include "engine/drawing/ShaderValues.h"
#include "engine/objects/Component.h"

namespace Engine {
class Camera;
class Material;
}

namespace Brenvik::Velmora {

class BuilderShaderController;

/// Lights, fogs and bends the world: it keeps the current environment description and turns it into the values that all
/// shaders read. A world's description replaces the current one at once; only the rooftop look is blended.
class EnvironmentShaderController : public Engine::Component {
public:
    Engine::Ref<BuilderShaderController> builderShaderController;
    Engine::Ref<Engine::Transform> directionalLightTransform;
    Engine::Ref<Engine::Camera> cameraFollowPlayer; // its background takes the sky's colour

    // What was last written for the shaders.
    inline static float currentCurvatureDistance = 0; // one over the distance
    inline static Engine::Vector4 currentCurvatureDistanceFactor{0};
    inline static float currentCharacterPositionZ = 0;
    inline static Engine::Ref<Engine::Material> builderRaccoonPropsMaterial;

    // Values that others set on their materials.
    static const Engine::ValueId FogEnabledPropertyId;
    static const Engine::ValueId CurveTypePropertyId;
    static const Engine::ValueId GlowOnPropertyId;
    static const Engine::ValueId EnableBlinkingPropertyId;
    static const Engine::ValueId CoinBrightnessPropertyId;

    void Init();
    void OnUpdate() {}

    const EnvironmentConfig& GetEnvironmentConfig() const { return environmentConfig; }
    /// The description has to live until the next one is applied.
    void ApplyEnvironmentConfig(const EnvironmentConfig& config, bool applyWorldCurvatureSettings);
    void ApplyDefaultEnvironmentConfig(bool applyWorldCurvatureSettings);
    void ApplyShaderSettings();
    void ApplyLightSettings();
    void ApplyLightSettings(Engine::Rotation rotation);
    /// Takes over the horizon of the description that was applied last.
    void SwitchToNewHorizonPrefab();

    void StartRun(const EnvironmentConfig& config, Engine::Vector3 startPosition);
    /// Fog and curve count from this position, and the curve swings with the way it has come.
    void UpdateEnvironment(Engine::Vector3 playerPosition, bool applyWorldCurvatureSettings);
    void OffsetTo000(Engine::Vector3 offset);
    void EndRun();
    /// Blends into the current world's rooftop look, or back, in so many seconds of the game clock.
    void StartLerpingSpecialHorizonConfig(bool intro, float time);

    void SetWorldCurvatureEnabled(bool enabled, bool applyWorldCurvatureSettings);
    void ResetCurvature();
    void ApplyWorldCurvatureSettings();
    void ApplyWorldCurvatureForBuilder(float distance, Engine::Vector4 curveFactor, float builderCurvatureXStrength,
                                       float builderCurvatureZStrength);

    /// Both hold until the next `ApplyShaderSettings`.
    void SetCustomShadowColor(Engine::Vector4 color);
    void SetCustomDunmarShadowParams(Engine::Vector4 parameters);
    void InitRaccoonPropsMaterialsForBuilder(Engine::Material* material) { builderRaccoonPropsMaterial = material; }

    void DebugMoveLight(float rotation);

    static void Register();

private:
    void StepSpecialHorizonBlend();
    void ApplyCameraBackground();
    static void SetCurvature(Engine::Vector4 factor, float oneOverDistance);

    EnvironmentConfig environmentConfig; // the current one
    EnvironmentConfig defaultEnvironmentConfig;
    Engine::Wired<const EnvironmentConfig> newEnvironmentConfig;

    std::optional<Engine::Vector3> previousPlayerPosition;
    float currentCurveTime = 0;
    bool isCurvatureEnabled = true;

    bool specialHorizonIntro = false;
    std::optional<float> specialHorizonLerpTimer; // while a blend runs
    float oneOverSpecialHorizonLerpTime = 0;
};

}
