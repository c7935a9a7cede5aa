#pragma once

namespace Brenvik::Velmora {

/// The seasonal look of the raccoons, which the remote configuration chooses.
enum class SeasonalConfigType : int { Default, Halloween, Christmas, ChineseNewYear };

}
