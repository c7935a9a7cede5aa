#pragma once

#include "engine/maths/Vectors.h"

namespace Engine {
class Material;
}

namespace Brenvik::Velmora {

/// Not built yet: writes the builder's values into materials.
struct BuilderHelper {
    static void GetMaterialDirtValues(const Engine::Material&, Engine::Colour&, float&) {}
    static void TrySetDirtValuesToMaterial(Engine::Material&, float /*alpha*/, float /*contrast*/) {}
    static void SetBuilderCurvedTriplanarMaterialKeywordsEnabled(Engine::Material&, bool) {}
    static void TryDeleteCachedBuilderMeshes() {}
};

}
