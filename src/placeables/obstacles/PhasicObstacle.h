#pragma once

#include "placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

/// Not built yet: an obstacle across the road that is broken lane by lane.
class PhasicObstacle : public CollidableObject {
public:
    /// Whether it still stands where the character is.
    bool CheckForCollision([[maybe_unused]] Engine::Vector3 characterPosition) const { return false; }
};

}
