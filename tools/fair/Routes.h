#pragma once

#include <string>
#include <vector>

namespace Brenvik::Velmora {
class LevelBlockData;
class StageData;
class WorldData;
}

namespace Fair {

/// A block at the speed of a stage that deals it.
struct Leg {
    Brenvik::Velmora::StageData* stage = nullptr;
    Brenvik::Velmora::LevelBlockData* block = nullptr;
};

/// Blocks that are run one after the other.
using Route = std::vector<Leg>;

/// The names of its blocks.
std::string NameOf(const Route& route);

/// Routes that hold every block of the stage. Most are one block alone. Rooftops come with their
/// climb and descent, and a block with successors is followed by each of them.
std::vector<Route> RoutesOf(Brenvik::Velmora::StageData& stage);

/// The route, followed by each block of the base group of its stage and of the next.
std::vector<Route> ContinuationsOf(const Route& route, const Brenvik::Velmora::WorldData& world);

}
