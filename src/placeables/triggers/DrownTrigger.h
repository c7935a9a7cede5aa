#pragma once

#include "placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

/// Not built yet: water that the character falls into.
class DrownTrigger : public CollidableObject {};

}
