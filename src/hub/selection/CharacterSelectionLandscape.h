#pragma once

#include "effects/scenery/Landscape.h"

namespace Brenvik::Velmora {

/// What lies behind the heroes: the moon, and the pedestal before it.
class CharacterSelectionLandscape : public Landscape {
public:
    static void Register();

protected:
    void Paint(LandscapePainter& painter) const override;
};

}
