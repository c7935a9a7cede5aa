#pragma once

#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// The seasonal look of the raccoons, which the remote configuration chooses.
enum class SeasonalConfigType : int { Default, Halloween, Christmas, ChineseNewYear };

/// The one that the remote configuration sets.
SeasonalConfigType SeasonOf(const Engine::Json& grid);

}
