#pragma once

#include "effects/scenery/Landscape.h"
#include "effects/scenery/MistBars.h"

namespace Brenvik::Velmora {

/// Fills the picture of the camera that it stands under with the sky of the world that shows, and with mist that drifts
/// over it. The "_Transparency" of its material says how much it covers: a fade's quad (see `ScreenFade`).
class SkyVeil : public RunLandscape {
public:
    Engine::List<MistBars::Bar> bars;

    void Draw(Engine::DrawList& list) override;

    static void Register();

private:
    std::unique_ptr<Engine::Material> mist;
    Engine::InterfaceMesh mesh;
};

}
