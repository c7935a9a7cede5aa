#pragma once

#include "effects/scenery/Landscape.h"

namespace Brenvik::Velmora {

/// What lies behind the home poster: the game's name stands in the sky, and its O is the sun.
class PosterLandscape : public Landscape {
public:
    PosterLandscape() { horizon = 458; }
    static void Register();

protected:
    void Paint(LandscapePainter& painter) const override;
};

}
