#pragma once

#include <memory>

namespace Engine {
class Texture;
}

namespace Brenvik::Velmora {

class WorldLook;

/// What the `RunLandscape` of that look has painted, as large as the screen; none while no run shows it.
std::shared_ptr<Engine::Texture> PaintedRunSky(const WorldLook& look);

}
