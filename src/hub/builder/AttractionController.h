#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: a building that the player restores.
class AttractionController : public Engine::Component {
public:
    Engine::Colour DirtColor() const { return {}; }
    float DirtContrast() const { return 0; }
    void SetDirtParametersToUpgradeMaterials(float /*alpha*/, float /*contrast*/) {}
    void SetShineParametersToUpgradeMaterials(int /*levelIndex*/, Engine::Colour) {}
};

}
