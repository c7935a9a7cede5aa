#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Where the slots of the pedestal stand, for each number of stars.
class DMBallPositionController : public Engine::Component {
public:
    /// One position for each slot, for 2 to 9 stars; otherwise a single one. An odd number of stars has one slot in
    /// front, whose index is written.
    std::vector<Engine::Vector3> GetPositions(int maxNumberOfStar, int& frontPosIndex) const;

    static void Register();

private:
    Engine::List<Engine::Vector3> ballPositions;  // nine, for odd numbers
    Engine::List<Engine::Vector3> ball8Positions; // eight, for even ones
};

}
