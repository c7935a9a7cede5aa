#pragma once

#include "run/track/WorldConfigurationRules.h"

namespace Brenvik::Velmora {

/// Nothing casts a long shadow on water.
class SupersonicBoardWorldConfigurationRules : public WorldConfigurationRules {
public:
    void ApplyRulesToPlaceable(PlaceableObject& placeable) override;

    static void Register();
};

}
