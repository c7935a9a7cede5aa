#include "effects/environment/EnvironmentShading.h"

#include "effects/environment/EnvironmentConfig.h"
#include "effects/scenery/PictureLens.h"
#include "effects/scenery/WorldLook.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Window.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora::EnvironmentShading {

using namespace Engine;

namespace {

struct LightIds {
    ValueId light, dark, front, back;
};

/// The shaders count in widths of the screen, and a tablet's is wider than the picture.
float PictureWidthOnScreen() {
    if (!Window::IsOpen() || Window::Width() <= 0) return 1;
    const Vector2 pixels(Window::Width(), Window::Height());
    return PictureLens::Scale(pixels) * PictureLens::Width / pixels.x;
}

void WriteLight(const LightIds& ids, const LightElement& element) {
    ShaderGlobals::SetColour(ids.light, element.light);
    ShaderGlobals::SetColour(ids.dark, element.dark);
    ShaderGlobals::SetFloat(ids.front, element.frontLightMult);
    ShaderGlobals::SetFloat(ids.back, element.backLightMult);
}

}

void Write(const EnvironmentConfig& config) {
    static const ValueId ObstacleShadowColor("_GlobalObstacleShadowColor");
    static const ValueId ShadowParams("_GlobalShadowParams");
    static const ValueId ObstacleShadowParams("_GlobalObstacleShadowParams");
    static const ValueId ShadowFade("_GlobalShadowFade");
    static const LightIds Scenery{"_LightEnv", "_DarkEnv", "_FrontMultEnv", "_BackMultEnv"};
    static const LightIds Obstacles{"_LightObstacle", "_DarkObstacle", "_FrontMultObstacle", "_BackMultObstacle"};
    static const ValueId LightPavement("_LightPavement");
    static const ValueId DarkPavement("_DarkPavement");

    const Colour& shadow = config.shadowColor;
    WriteShadowColor({shadow.r, shadow.g, shadow.b, shadow.a});
    ShaderGlobals::SetColour(ObstacleShadowColor, config.obstacleShadowColor);
    WriteCharacterShadow(config.dunmarShadowParams);
    ShaderGlobals::SetVector(ShadowParams, config.shadowParams);
    ShaderGlobals::SetVector(ObstacleShadowParams, config.obstacleShadowParams);
    ShaderGlobals::SetVector(ShadowFade, config.shadowFade);
    WriteAir(config);
    WriteLight(Scenery, config.environmentValues);
    WriteLight(Obstacles, config.obstaleValues);
    ShaderGlobals::SetColour(LightPavement, config.pavementValues.light);
    ShaderGlobals::SetColour(DarkPavement, config.pavementValues.dark);
    WorldLook::SetShown(config.look);
}

void WriteAir(const EnvironmentConfig& config) {
    static const ValueId Haze("_GlobalHazeColor");
    static const ValueId Fog("_GlobalFogParameters");
    static const ValueId UpperRoadFog("_GlobalUpperRoadFog");
    const bool low = IsLowQualityDevice();
    const float distance = low ? config.fogDistLowQuality : config.fogDist;
    const float contrast = low ? config.fogContrastLowQuality : config.fogContrast;
    ShaderGlobals::SetColour(Haze, config.hazeColor);
    const float width = PictureWidthOnScreen();
    ShaderGlobals::SetVector(Fog, {config.gradientBottom * width, config.gradientTop * width, distance, contrast});
    ShaderGlobals::SetFloat(UpperRoadFog, config.upperRoadFog);
}

void WriteShadowColor(Vector4 colour) {
    static const ValueId ShadowColor("_GlobalShadowColor");
    ShaderGlobals::SetVector(ShadowColor, colour);
}

void WriteCharacterShadow(Vector4 parameters) {
    static const ValueId CharacterShadow("_GlobalDunmarShadowParams");
    ShaderGlobals::SetVector(CharacterShadow, parameters);
}

void WriteCharacterZ(float z) {
    static const ValueId CharacterZ("_CharacterPositionZ");
    ShaderGlobals::SetFloat(CharacterZ, z);
}

void WriteCurvature(Vector4 factor, float oneOverDistance) {
    static const ValueId Factor("_WorldCurvatureFactor");
    static const ValueId OneOverDistance("_OneOverWorldCurvatureDistance");
    ShaderGlobals::SetFloat(OneOverDistance, oneOverDistance);
    ShaderGlobals::SetVector(Factor, factor);
}

Vector4 CurvatureAt(const EnvironmentConfig& config, float curveTime) {
    const Vector4 turn = config.worldCurvatureAnimationFrequency * curveTime;
    const Vector4 swing(std::sin(turn.x), std::sin(turn.y), 1, 1);
    return swing * config.worldCurvatureFactorScale + config.worldCurvatureFactorDistanceOffset;
}

}
