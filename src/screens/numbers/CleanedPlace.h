#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Something dirty in the world, like an attraction of the builder, whose latest upgrade is cleaned and shines.
class CleanedPlace : public Engine::Component {
public:
    virtual Engine::Colour DirtColor() const = 0; // of what isn't cleaned
    virtual float DirtContrast() const = 0;
    virtual void SetDirtParametersToUpgradeMaterials(float alpha, float contrast) = 0;
    virtual void SetShineParametersToUpgradeMaterials(int level, Engine::Colour colour) = 0;
};

}
