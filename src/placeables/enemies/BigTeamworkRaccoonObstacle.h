#pragma once

#include "placeables/enemies/RaccoonObstacle.h"

namespace Brenvik::Velmora {

/// Not built yet: the big raccoon that holds a friend captive at a teamwork checkpoint.
class BigTeamworkRaccoonObstacle : public RaccoonObstacle {};

}
