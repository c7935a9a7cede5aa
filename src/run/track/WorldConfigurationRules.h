#pragma once

#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

class PlaceableObject;

/// What a world changes on every object that is placed in it.
class WorldConfigurationRules : public Engine::Asset {
public:
    virtual void ApplyRulesToPlaceable(PlaceableObject& placeable) { (void)placeable; }

    static void Register();
};

}
