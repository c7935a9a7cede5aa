#pragma once

#include <optional>
#include <string>

#include "engine/maths/Maths.h"
#include "engine/objects/List.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Renderer;
class SceneObject;
}

namespace Brenvik::Velmora {

class WorldLook;

/// The tints of the lit and of the shaded side of one kind of surface, and their strengths.
struct LightElement {
    Engine::Colour light{1, 1, 0.8901961f, 0};
    Engine::Colour dark{0.5336471f, 0.5522715f, 0.7411765f, 1};
    float frontLightMult = 1.3f;
    float backLightMult = 1.5f;

    void Copy(const LightElement& other) { *this = other; }
};

/// One piece of what stands behind a world.
struct HorizonElement {
    Engine::Ref<Engine::SceneObject> horizonPrefab;
    Engine::Ref<Engine::Renderer> skyRenderer; // whose shared material fades; may be none
    float elementOffset = 0;                   // its height
    bool highQuality = false;                  // devices of low quality leave it out
};

/// How a world is lit, fogged and bent, and what stands behind it. docs/drawing.md tells what the shaders make of it.
struct EnvironmentConfig {
    /// When there is one, all colours and strengths of light below are taken from it once the content is loaded.
    Engine::Ref<WorldLook> look;

    Engine::Vector3 lightPosition{18.39f, 11.04f, 11.13f};
    Engine::Vector3 lightRotation{0, -86.28937f, 0};
    Engine::Vector4 shadowParams{0};
    Engine::Vector4 obstacleShadowParams{0};
    Engine::Vector4 dunmarShadowParams{0, 0, 0, -0.71f}; // of the running character
    Engine::Colour shadowColor{0, 0, 0, 0};
    Engine::Colour obstacleShadowColor{0, 0, 0, 0};
    Engine::Vector4 shadowFade{0}; // the colour of the mist below the road

    float gradientTop = 1.45f;     // where on the screen the air is all haze, in picture widths from the lower edge
    float gradientBottom = -0.13f; // and where it is all mist
    float fogDist = 64;            // the middle of the fog
    float fogContrast = 77;        // its depth
    float fogDistLowQuality = 64;
    float fogContrastLowQuality = 77;
    Engine::Colour hazeColor{0, 0, 0, 0};

    LightElement environmentValues;
    LightElement obstaleValues;
    LightElement pavementValues;
    LightElement raccoonValues;
    Engine::Colour skyBoxColor{0.3921569f, 0.9764706f, 1, 1};

    // At the curvature distance the road has moved by the offset, plus the scale times a sine of the distance run.
    Engine::Vector4 worldCurvatureFactorScale{0};
    Engine::Vector4 worldCurvatureFactorDistanceOffset{0};
    Engine::Vector4 worldCurvatureAnimationFrequency{0}; // only that of the controller's own description counts
    float worldCurvatureDistance = 100;

    float backgroundPanSpeed = 0.0005f;
    bool tilableBackground = true;
    std::optional<Engine::Bounds> widestHorizonElementBounds;
    Engine::List<HorizonElement> horizonElements;
    std::string horizonId; // the world's name, once its horizon is made

    // What takes their place on rooftops.
    Engine::List<HorizonElement> specialHorizonElements;
    bool isSpecialHorizonInclusive = false; // the normal horizon stays behind it
    float startFadingSpecialHorizonDistance = 2;
    float specialHorizonFadeTime = 1; // seconds
    float specialHorizonGradientTop = 1.45f;
    float specialHorizonGradientBottom = -0.13f;
    float specialHorizonFogDist = 64;
    float specialHorizonFogContrast = 77;
    float specialHorizonFogDistLowQuality = 64;
    float specialHorizonFogContrastLowQuality = 77;
    Engine::Colour specialHorizonHazeColor{0, 0, 0, 0};

    /// How much of the upper road is hidden, 0 to 1. Only a world with a special horizon hides it from the street.
    float upperRoadFog = 0;

    EnvironmentConfig DeepCopy() const { return *this; }
    /// Fills in the colours of `look`. Whoever holds a description calls it when its content is loaded.
    void TakeColoursFromLook();

    static void Register();
};

}
