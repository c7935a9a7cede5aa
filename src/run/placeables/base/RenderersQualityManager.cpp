#include "run/placeables/base/RenderersQualityManager.h"

#include "engine/drawing/Renderer.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

static Quality LeastQualityFor(RendererType type) {
    switch (type) {
    case RendererType::Shadow:
    case RendererType::LongShadow:
        return Quality::Mid;
    case RendererType::FX:
        return Quality::High;
    default:
        return Quality::Low;
    }
}

void RenderersQualityManager::AdjustForQuality() {
    const Quality quality = QualityOfDevice();
    if (quality == Quality::Undefined) return;
    for (const QualityRendererPair& pair : qualityRendererPairs) {
        if (!pair.renderer) continue;
        const bool on = quality >= LeastQualityFor(pair.rendererType);
        pair.renderer->SetShown(on);
        if (dynamic_cast<Particles*>(pair.renderer.Get())) pair.renderer->GetObject().SetActive(on);
    }
}

void RenderersQualityManager::EnableShadows(bool value) {
    EnableShadowsOfType(value, RendererType::Shadow);
    EnableShadowsOfType(value, RendererType::LongShadow);
}

void RenderersQualityManager::EnableShadowsOfType(bool value, RendererType targetType) {
    if (QualityOfDevice() <= Quality::Low) return;
    for (const QualityRendererPair& pair : qualityRendererPairs)
        if (pair.renderer && pair.rendererType == targetType) pair.renderer->SetShown(value);
}

void RenderersQualityManager::SetShadowHeight(bool enable) {
    static const ValueId ZTest(ShadowZTestParameter);
    constexpr float Always = 8, LessOrEqual = 4;
    for (const QualityRendererPair& pair : qualityRendererPairs)
        if (pair.renderer && pair.rendererType == RendererType::LongShadow)
            pair.renderer->OwnMaterial().values.SetFloat(ZTest, enable ? Always : LessOrEqual);
}

void RenderersQualityManager::Register() {
    Enumeration<RendererType>("RendererType", {{"Base", RendererType::Base},
                                               {"Reflective", RendererType::Reflective},
                                               {"FX", RendererType::FX},
                                               {"Shadow", RendererType::Shadow},
                                               {"LongShadow", RendererType::LongShadow}});
    RecordClass<QualityRendererPair>("QualityRendererPair")
        .Field("renderer", &QualityRendererPair::renderer)
        .Field("rendererType", &QualityRendererPair::rendererType);
    RecordClass<RenderersQualityManager>("RenderersQualityManager")
        .Field("qualityRendererPairs", &RenderersQualityManager::qualityRendererPairs);
}

}
