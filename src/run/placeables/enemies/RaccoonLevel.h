#pragma once

#include "run/SeasonalConfigType.h"

namespace Brenvik::Velmora {

enum class RaccoonLevel : int { Level1, Level2 };

}
