#pragma once

#include "effects/scenery/Landscape.h"

namespace Brenvik::Velmora {

/// What lies behind the hero after a run. It has no sun: the screen brings that, with the score on it.
class GameOverLandscape : public Landscape {
public:
    static void Register();

protected:
    void Paint(LandscapePainter& painter) const override;
};

}
