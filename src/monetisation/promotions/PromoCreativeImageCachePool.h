#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the stored pictures of promotions.
class PromoCreativeImageCachePool : public Engine::Object {};

}
