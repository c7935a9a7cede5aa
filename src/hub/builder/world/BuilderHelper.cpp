/*
 * Reads and writes material values through ids that are made once from their names, and passes the
 * clearing of cached meshes on to MeshCachingUtils.
 */
#include "hub/builder/world/BuilderHelper.h"

#include "engine/drawing/Material.h"
#include "hub/builder/world/MeshCachingUtils.h"

namespace Brenvik::Velmora::BuilderHelper {

using namespace Engine;

static const ValueId DirtColorId("_DirtColor");
static const ValueId DirtContrastId("_DirtContrast");
static const ValueId ShineColorId("_ShineColor");
static const ValueId ReflectionColorId("_ReflectionColor");
static const ValueId ReflectionPlaceId("_ReflectionTex_ST");

void GetMaterialDirtValues(const Material& material, Colour& colour, float& contrast) {
    colour = material.values.GetColour(DirtColorId);
    contrast = material.values.GetFloat(DirtContrastId);
}

void TrySetDirtValuesToMaterial(Material& material, float dirtAlpha, float dirtContrast) {
    if (material.values.Has(DirtColorId)) {
        // The colour is read back first so that only its alpha changes and the hue of the dirt
        // stays.
        Colour colour = material.values.GetColour(DirtColorId);
        colour.a = dirtAlpha;
        material.values.SetColour(DirtColorId, colour);
    }
    if (material.values.Has(DirtContrastId)) material.values.SetFloat(DirtContrastId, dirtContrast);
}

// Sets the value without asking whether the material has it, unlike the dirt setter above.
void SetShineValuesToMaterial(Material& material, Colour colour) { material.values.SetColour(ShineColorId, colour); }

void SetReflectionValuesToMaterial(Material& material, Colour colour, Vector4 tilingOffset) {
    material.values.SetColour(ReflectionColorId, colour);
    material.values.SetVector(ReflectionPlaceId, tilingOffset);
}

void SetBuilderCurvedTriplanarMaterialKeywordsEnabled(Material& material, bool builder) {
    material.SetKeyword("_CURVED_BUILDER", builder);
    // Goes off for either choice, so it can't stay on beside the builder's keyword.
    material.SetKeyword("_CURVED_NONE", false);
}

// Waits for a save in progress, because DeleteFolder takes the lock that the writer holds.
void TryDeleteCachedBuilderMeshes() { MeshCachingUtils::DeleteFolder(); }

}
