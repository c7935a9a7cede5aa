/*
 * Pairs renderers with their own materials and swaps two lighting colours for others and back. The
 * new colours go into the renderer's values, not the material, and a flag keeps override and reset
 * in turn.
 */
#include "characters/MaterialValues.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RendererMaterialPairs::Add(Renderer* renderer) {
    // Null and renderers already paired are skipped, so none is listed twice.
    if (renderer && !MaterialOf(renderer))
        pairs.push_back({.renderer = renderer, .material = &renderer->OwnMaterial()});
}

Material* RendererMaterialPairs::MaterialOf(const Renderer* renderer) const {
    if (!renderer) return nullptr;
    for (const MaterialValues& pair : pairs)
        if (pair.renderer.Get() == renderer) return pair.material;
    return nullptr;
}

static void SetLightingOfRenderer(Renderer& renderer, Colour lightColor, Colour wrapColor) {
    renderer.Values().SetColour("_LightColor", lightColor);
    renderer.Values().SetColour("_WrapColor", wrapColor);
}

void RendererMaterialPairs::OverrideLighting(Colour lightColor, Colour wrapColor) {
    // A second override is ignored, even with other colours, until `ResetLighting`.
    if (isColorOverriden) return;
    for (MaterialValues& pair : pairs) {
        pair.lightColor = pair.material->values.GetColour("_LightColor");
        pair.wrapColor = pair.material->values.GetColour("_WrapColor");
        SetLightingOfRenderer(*pair.renderer, lightColor, wrapColor);
    }
    isColorOverriden = true;
}

void RendererMaterialPairs::ResetLighting() {
    if (!isColorOverriden) return;
    isColorOverriden = false;
    for (const MaterialValues& pair : pairs) {
        // This drops all of the renderer's values, so the remembered colours are written after it.
        pair.renderer->Values().Clear();
        SetLightingOfRenderer(*pair.renderer, pair.lightColor, pair.wrapColor);
    }
}

}
