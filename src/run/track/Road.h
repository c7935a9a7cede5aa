#pragma once

namespace Brenvik::Velmora {

/// The measures of the road, in world units.
struct Road {
    static constexpr int LaneCount = 3;
    static constexpr float LaneWidth = 1.25f;
    static constexpr float LaneLength = 10; // of one piece
};

}
