#pragma once

namespace Brenvik::Velmora {

/// One flag for each world. The three gadget worlds are entered only through a gadget stage.
enum class Worlds : int {
    None = 0,
    World1 = 1,
    World2 = 2,
    World3 = 4,
    World4 = 8,
    World5 = 16,
    JetbikeWorld = 32,
    LaserShipWorld = 64,
    SupersonicBoardWorld = 128,
    World6 = 256,
    AllWorlds = 1 << 30, // a flag of its own, not the union of the others
};

namespace WorldIdsHelper {

/// The flag of a world that remote data names by its number. Unknown numbers give the first world.
constexpr Worlds WorldNumberToWorldId(int worldNumber) {
    switch (worldNumber) {
    case 2:
        return Worlds::World2;
    case 3:
        return Worlds::World3;
    case 4:
        return Worlds::World4;
    case 5:
        return Worlds::World5;
    case 6:
        return Worlds::World6;
    default:
        return Worlds::World1;
    }
}

}

}
