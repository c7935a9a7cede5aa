#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// The fog of the builder's world, and the shadow of the character in it.
struct BuilderFogSettings {
    float builderGradientTop = 1.45f;
    float builderGradientBottom = -0.13f;
    float builderFogDist = 64;
    float builderFogContrast = 77;
    Engine::Colour builderHazeColor{0, 0, 0, 0};
    Engine::Vector4 dunmarShadowParams{0, 0, -0.43f, -0.5f};

    void SetValues(const BuilderFogSettings& source) { *this = source; }
    /// Becomes the blend of the two; the progress is clamped to 0 to 1.
    void Lerp(const BuilderFogSettings& from, const BuilderFogSettings& to, float progress);
};

/// Writes the builder's fog for the shaders, between its look from the hub and its look from close by.
class BuilderShaderController : public Engine::Component {
public:
    BuilderFogSettings fogInBuilderSettings;
    BuilderFogSettings fogInHubSettings;

    void Init() { ShowFogAppearanceForHub(); }
    void OnUpdate() {}
    void ShowFogAppearanceForHub();
    /// 0 is the hub's look and 1 the builder's.
    void UpdateFogBlend(float progress);
    void UpdateShaderParameters() const;

    static void Register();

private:
    BuilderFogSettings currentFogSettings;
};

}
