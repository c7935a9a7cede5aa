#pragma once

namespace Brenvik::Velmora {

/// The vehicles that take a runner into a stage of their own. Stored by number.
enum class GadgetType : int { None, JetBike, LaserShip, SupersonicBoard };

}
