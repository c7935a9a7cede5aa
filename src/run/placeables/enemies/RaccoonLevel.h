/*
 * Names the two levels that a raccoon can be drawn at.
 */
#pragma once

#include "kinds/SeasonalConfigType.h"

namespace Brenvik::Velmora {

enum class RaccoonLevel : int { Level1, Level2 };

}
