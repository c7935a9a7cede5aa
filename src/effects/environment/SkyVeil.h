#pragma once

#include "effects/scenery/Landscape.h"
#include "effects/scenery/MistBars.h"

namespace Brenvik::Velmora {

/// Fills the picture of the camera that it stands under with the sky of a world, and with mist that drifts over it. The
/// "_Transparency" of its material says how much it covers: a fade's quad (see `ScreenFade`).
class SkyVeil : public RunLandscape {
public:
    Engine::List<MistBars::Bar> bars;

    /// The sky is that of the world with this look, until that world shows. Without a call it is that of the world that
    /// shows.
    void Announce(WorldLook& look);

    void Draw(Engine::DrawList& list) override;

    static void Register();

private:
    Engine::Ref<WorldLook> announced;
    std::unique_ptr<Engine::Material> mist;
    Engine::InterfaceMesh mesh;
};

}
