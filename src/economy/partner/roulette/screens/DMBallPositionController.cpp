/*
 * Picks the places of the pedestal's slots from two lists filled in content. A table gives the
 * order in which the slots use a list, the parity of the star count chooses which list, and the
 * caller gets the positions in slot order.
 */
#include "economy/partner/roulette/screens/DMBallPositionController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Each order is a permutation of the first indexes of a list, so 9 stars need nine entries and 8
// need eight.
static std::vector<size_t> SlotOrderOf(int stars) {
    switch (stars) {
    case 2:
        return {0, 1};
    case 3:
        return {0, 1, 2};
    case 4:
        return {0, 2, 3, 1};
    case 5:
        return {0, 3, 1, 4, 2};
    case 6:
        return {0, 2, 3, 1, 5, 4};
    case 7:
        return {0, 3, 1, 4, 2, 6, 5};
    case 8:
        return {0, 2, 3, 1, 5, 7, 6, 4};
    case 9:
        return {0, 3, 1, 4, 2, 6, 8, 7, 5};
    default:
        return {0};
    }
}

std::vector<Vector3> DMBallPositionController::GetPositions(int maxNumberOfStar, int& frontPosIndex) const {
    constexpr size_t FrontPosition = 1;
    const bool isOdd = maxNumberOfStar % 2 != 0;
    std::vector<Vector3> positions;
    // With 5 stars the order is 0, 3, 1, 4, 2: index 1 comes third, so the front slot is 2. The
    // size is read before the push, which makes it the index of this slot.
    for (const size_t index : SlotOrderOf(maxNumberOfStar)) {
        if (isOdd && index == FrontPosition) frontPosIndex = static_cast<int>(positions.size());
        positions.push_back(isOdd ? ballPositions[index] : ball8Positions[index]);
    }
    return positions;
}

void DMBallPositionController::Register() {
    Class<DMBallPositionController, Component>("DMBallPositionController")
        .Field("BallPositions", &DMBallPositionController::ballPositions)
        .Field("Ball8Positions", &DMBallPositionController::ball8Positions);
}

}
