#pragma once

#include "effects/scenery/Landscape.h"

namespace Brenvik::Velmora {

/// What lies behind the heroes: the moon, the pedestal before it, and a round window for each portal.
class CharacterSelectionLandscape : public Landscape {
public:
    struct Window {
        Engine::Vector2 centre{0}; // in the picture
        Engine::Colour colour = Engine::White;
    };
    Engine::List<Window> windows;

    static void Register();

protected:
    void Paint(LandscapePainter& painter) const override;
};

}
