#pragma once

#include "effects/scenery/BarShadow.h"

namespace Brenvik::Velmora {

/// A shadow that finds the ground below its object: it has one material for each level, from the street up, and
/// draws with the highest that isn't above it. All copies share these, so that the shadows of a level are drawn at
/// once.
class GroundShadow : public BarShadow {
public:
    void Draw(Engine::DrawList& list) override;

    static void Register();
};

}
