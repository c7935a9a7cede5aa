#pragma once

namespace Brenvik::Velmora {

/// Makes the classes of the star roulette known to content.
void RegisterStarRoulette();

}
