/*
 * Fills the colours of an environment description from its look, and registers the description
 * together with its light and horizon records. TakeColoursFromLook overwrites colours that were
 * loaded with the description, so it has to run after loading and before the description is copied
 * or applied. EnvironmentShaderController::Init keeps this order for its own description.
 */
#include "effects/environment/EnvironmentConfig.h"

#include "effects/scenery/WorldLook.h"
#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void EnvironmentConfig::TakeColoursFromLook() {
    // Without a look, the description's own colours and light strengths stand.
    if (!look) return;
    shadowColor = look->shadow;
    // Both shadow colours come from the same entry of the look, so they can differ only in a
    // description without one.
    obstacleShadowColor = look->shadow;
    // The target is a vector and not a colour, so the mist is copied by component, and the fourth
    // value is 1 whatever the look holds.
    shadowFade = {look->mist.r, look->mist.g, look->mist.b, 1};
    hazeColor = look->horizon;
    // This equals hazeColor from here on, so a blend to the special horizon changes the fog's
    // distances and gradients but not its colour.
    specialHorizonHazeColor = look->horizon;
    skyBoxColor = look->skyMiddle;
    // One loop writes all four surfaces, so they end up with the same tints. Both strengths become
    // 1 and replace the struct's defaults of 1.3 and 1.5.
    for (LightElement* element : {&environmentValues, &obstaleValues, &pavementValues, &raccoonValues})
        *element = {.light = look->light, .dark = look->shade, .frontLightMult = 1, .backLightMult = 1};
}

void EnvironmentConfig::Register() {
    RecordClass<LightElement>("LightElement")
        .Field("Light", &LightElement::light)
        .Field("Dark", &LightElement::dark)
        .Field("FrontLightMult", &LightElement::frontLightMult)
        .Field("BackLightMult", &LightElement::backLightMult);
    RecordClass<HorizonElement>("HorizonElement")
        .Field("HorizonPrefab", &HorizonElement::horizonPrefab)
        .Field("SkyRenderer", &HorizonElement::skyRenderer)
        .Field("ElementOffset", &HorizonElement::elementOffset)
        .Field("HighQuality", &HorizonElement::highQuality);

    using Config = EnvironmentConfig;
    // The strings are separate from the members, so a member can be renamed while its string stays
    // the same. The members horizonId and upperRoadFog are left out because they are worked out at
    // run time; ApplyEnvironmentConfig sets upperRoadFog anew for each world.
    RecordClass<Config>("EnvironmentConfig")
        .Field("look", &Config::look)
        .Field("LightPosition", &Config::lightPosition)
        .Field("LightRotation", &Config::lightRotation)
        .Field("ShadowParams", &Config::shadowParams)
        .Field("ObstacleShadowParams", &Config::obstacleShadowParams)
        .Field("DunmarShadowParams", &Config::dunmarShadowParams)
        .Field("ShadowColor", &Config::shadowColor)
        .Field("ObstacleShadowColor", &Config::obstacleShadowColor)
        .Field("ShadowFade", &Config::shadowFade)
        .Field("GradientTop", &Config::gradientTop)
        .Field("GradientBottom", &Config::gradientBottom)
        .Field("FogDist", &Config::fogDist)
        .Field("FogContrast", &Config::fogContrast)
        .Field("FogDistLowQuality", &Config::fogDistLowQuality)
        .Field("FogContrastLowQuality", &Config::fogContrastLowQuality)
        .Field("HazeColor", &Config::hazeColor)
        .Field("EnvironmentValues", &Config::environmentValues)
        .Field("ObstaleValues", &Config::obstaleValues)
        .Field("PavementValues", &Config::pavementValues)
        .Field("RaccoonValues", &Config::raccoonValues)
        .Field("SkyBoxColor", &Config::skyBoxColor)
        .Field("WorldCurvatureFactorScale", &Config::worldCurvatureFactorScale)
        .Field("WorldCurvatureFactorDistanceOffset", &Config::worldCurvatureFactorDistanceOffset)
        .Field("WorldCurvatureAnimationFrequency", &Config::worldCurvatureAnimationFrequency)
        .Field("WorldCurvatureDistance", &Config::worldCurvatureDistance)
        .Field("BackgroundPanSpeed", &Config::backgroundPanSpeed)
        .Field("TilableBackground", &Config::tilableBackground)
        .Field("WidestHorizonElementBounds", &Config::widestHorizonElementBounds)
        .Field("HorizonElements", &Config::horizonElements)
        .Field("SpecialHorizonElements", &Config::specialHorizonElements)
        .Field("IsSpecialHorizonInclusive", &Config::isSpecialHorizonInclusive)
        .Field("StartFadingSpecialHorizonDistance", &Config::startFadingSpecialHorizonDistance)
        .Field("SpecialHorizonFadeTime", &Config::specialHorizonFadeTime)
        .Field("SpecialHorizonGradientTop", &Config::specialHorizonGradientTop)
        .Field("SpecialHorizonGradientBottom", &Config::specialHorizonGradientBottom)
        .Field("SpecialHorizonFogDist", &Config::specialHorizonFogDist)
        .Field("SpecialHorizonFogContrast", &Config::specialHorizonFogContrast)
        .Field("SpecialHorizonFogDistLowQuality", &Config::specialHorizonFogDistLowQuality)
        .Field("SpecialHorizonFogContrastLowQuality", &Config::specialHorizonFogContrastLowQuality)
        .Field("SpecialHorizonHazeColor", &Config::specialHorizonHazeColor);
}

}
