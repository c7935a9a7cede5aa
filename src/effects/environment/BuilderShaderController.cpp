/*
 * Blends the fog of the builder's world between two authored settings and hands the result to the
 * shaders as global values. ShowFogAppearanceForHub and UpdateFogBlend both fill
 * currentFogSettings first and then call UpdateShaderParameters, which reads only that. Nothing is
 * written from frame to frame, so a change to the authored settings shows only after one of the
 * two runs again.
 */
#include "effects/environment/BuilderShaderController.h"

#include "effects/environment/EnvironmentShading.h"
#include "engine/drawing/Shader.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Each field is blended on its own, so a field added to the struct needs a line here too, or it
// keeps its earlier value. At progress 0.25, distances of 64 and 100 give 73.
void BuilderFogSettings::Lerp(const BuilderFogSettings& from, const BuilderFogSettings& to, float progress) {
    builderGradientTop = Engine::Lerp(from.builderGradientTop, to.builderGradientTop, progress);
    builderGradientBottom = Engine::Lerp(from.builderGradientBottom, to.builderGradientBottom, progress);
    builderFogDist = Engine::Lerp(from.builderFogDist, to.builderFogDist, progress);
    builderFogContrast = Engine::Lerp(from.builderFogContrast, to.builderFogContrast, progress);
    builderHazeColor = Engine::Lerp(from.builderHazeColor, to.builderHazeColor, progress);
    dunmarShadowParams = Engine::Lerp(from.dunmarShadowParams, to.dunmarShadowParams, progress);
}

void BuilderShaderController::ShowFogAppearanceForHub() {
    currentFogSettings.SetValues(fogInHubSettings);
    UpdateShaderParameters();
}

void BuilderShaderController::UpdateFogBlend(float progress) {
    currentFogSettings.Lerp(fogInHubSettings, fogInBuilderSettings, progress);
    UpdateShaderParameters();
}

void BuilderShaderController::UpdateShaderParameters() const {
    static const ValueId FogColor("_GlobalBuilderFogColor");
    static const ValueId FogParameters("_GlobalBuilderFogParameters");
    const BuilderFogSettings& fog = currentFogSettings;
    ShaderGlobals::SetColour(FogColor, fog.builderHazeColor);
    // The shader gets these four by position: bottom, top, distance, contrast. The struct declares
    // the top first, so do not copy its order here.
    ShaderGlobals::SetVector(
        FogParameters, {fog.builderGradientBottom, fog.builderGradientTop, fog.builderFogDist, fog.builderFogContrast});
    EnvironmentShading::WriteCharacterShadow(fog.dunmarShadowParams);
}

void BuilderShaderController::Register() {
    RecordClass<BuilderFogSettings>("BuilderFogSettings")
        .Field("BuilderGradientTop", &BuilderFogSettings::builderGradientTop)
        .Field("BuilderGradientBottom", &BuilderFogSettings::builderGradientBottom)
        .Field("BuilderFogDist", &BuilderFogSettings::builderFogDist)
        .Field("BuilderFogContrast", &BuilderFogSettings::builderFogContrast)
        .Field("BuilderHazeColor", &BuilderFogSettings::builderHazeColor)
        .Field("DunmarShadowParams", &BuilderFogSettings::dunmarShadowParams);
    Class<BuilderShaderController, Component>("BuilderShaderController")
        .Field("FogInBuilderSettings", &BuilderShaderController::fogInBuilderSettings)
        .Field("FogInHubSettings", &BuilderShaderController::fogInHubSettings);
}

}
