#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class RaccoonBuilderController;

struct AttractionLevel {
    std::string name;
};

/// Not built yet: a building that the player restores.
class AttractionController : public Engine::Component {
public:
    Engine::List<AttractionLevel> levels;

    Engine::Colour DirtColor() const { return {}; }
    float DirtContrast() const { return 0; }
    void SetDirtParametersToUpgradeMaterials(float /*alpha*/, float /*contrast*/) {}
    void SetShineParametersToUpgradeMaterials(int /*levelIndex*/, Engine::Colour) {}
    void SetShineParametersToAttractionMaterials(int /*levelIndex*/, Engine::Colour) {}
    void SetReflectionParametersToAttractionMaterials(int /*levelIndex*/, Engine::Colour, Engine::Vector4) {}
    void SetRaccoonsShadowVisible(bool, int /*levelIndex*/) {}
    RaccoonBuilderController* GetRaccoon(int /*levelIndex*/, int /*raccoonIndex*/) { return nullptr; }
};

}
