#include "effects/scenery/WorldLook.h"

#include "engine/drawing/Shader.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void WorldLook::Show(float horizonHeight) const {
    static const ValueId Haze("_GlobalHazeColor"), Mist("_GlobalShadowFade"), Fog("_GlobalFogParameters"),
        Curve("_WorldCurvatureFactor"), CurveDistance("_OneOverWorldCurvatureDistance"),
        Lights[]{"_LightEnv", "_LightObstacle", "_LightPavement"},
        Shades[]{"_DarkEnv", "_DarkObstacle", "_DarkPavement"},
        Shadows[]{"_GlobalShadowColor", "_GlobalObstacleShadowColor"};
    constexpr float FogBegins = 18, FogDepth = 100, Aside = 0.001f, Upwards = 0.00055f;

    ShaderGlobals::SetColour(Haze, horizon);
    ShaderGlobals::SetColour(Mist, mist);
    // Air is haze from a little below the horizon on, and turns to mist down to the lower edge.
    ShaderGlobals::SetVector(Fog, {0, (960 - horizonHeight - 60) / 540, FogBegins + FogDepth / 2, FogDepth});
    ShaderGlobals::SetVector(Curve, {windFromRight ? -Aside : Aside, Upwards, 0, 0});
    ShaderGlobals::SetFloat(CurveDistance, 1);
    for (ValueId id : Lights) ShaderGlobals::SetColour(id, light);
    for (ValueId id : Shades) ShaderGlobals::SetColour(id, shade);
    for (ValueId id : Shadows) ShaderGlobals::SetColour(id, shadow);
}

void WorldLook::Register() {
    Class<WorldLook, Asset>("WorldLook")
        .Field("skyTop", &WorldLook::skyTop)
        .Field("skyMiddle", &WorldLook::skyMiddle)
        .Field("horizon", &WorldLook::horizon)
        .Field("mist", &WorldLook::mist)
        .Field("sun", &WorldLook::sun)
        .Field("score", &WorldLook::score)
        .Field("farPeak", &WorldLook::farPeak)
        .Field("farPeakShade", &WorldLook::farPeakShade)
        .Field("nearPeak", &WorldLook::nearPeak)
        .Field("nearPeakShade", &WorldLook::nearPeakShade)
        .Field("light", &WorldLook::light)
        .Field("shade", &WorldLook::shade)
        .Field("shadow", &WorldLook::shadow)
        .Field("windFromRight", &WorldLook::windFromRight)
        .Field("stars", &WorldLook::stars);
}

}
