#pragma once

#include "engine/objects/List.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Renderer;
}

namespace Brenvik::Velmora {

enum class RendererType : int { Base, Reflective, FX, Shadow, LongShadow };

struct QualityRendererPair {
    Engine::Ref<Engine::Renderer> renderer;
    RendererType rendererType = RendererType::Base;
};

/// Switches the renderers of a placeable or a raccoon by what the device can draw: shadows need middle quality, effects
/// high quality. While the quality isn't known, nothing is switched.
struct RenderersQualityManager {
    static constexpr const char* ShadowZTestParameter = "_ObstacleZTest";

    Engine::List<QualityRendererPair> qualityRendererPairs;

    void AdjustForQuality();
    /// These two change nothing at low quality, where shadows stay off.
    void EnableShadows(bool value);
    void EnableShadowsOfType(bool value, RendererType targetType);
    /// Whether long shadows are drawn over whatever stands before them. Gives them materials of their own.
    void SetShadowHeight(bool enable);

    static void Register();
};

}
