#pragma once

namespace Brenvik::Velmora {

/// Makes the boxes' tables and screens known to content. `RewardItem` must be known before.
void RegisterBoxes();

}
