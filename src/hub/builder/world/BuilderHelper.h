#pragma once

#include "engine/maths/Vectors.h"

namespace Engine {
class Material;
}

/// Writes the builder's values into materials.
namespace Brenvik::Velmora::BuilderHelper {

void GetMaterialDirtValues(const Engine::Material& material, Engine::Colour& colour, float& contrast);
/// A material that lacks one of the two values is left without it.
void TrySetDirtValuesToMaterial(Engine::Material& material, float dirtAlpha, float dirtContrast);
void SetShineValuesToMaterial(Engine::Material& material, Engine::Colour colour);
void SetReflectionValuesToMaterial(Engine::Material& material, Engine::Colour colour, Engine::Vector4 tilingOffset);
/// Chooses between the builder's fog and curve and those of the run.
void SetBuilderCurvedTriplanarMaterialKeywordsEnabled(Engine::Material& material, bool builder);
void TryDeleteCachedBuilderMeshes();

}
