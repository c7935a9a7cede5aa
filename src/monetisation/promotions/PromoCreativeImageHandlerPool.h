#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

class PromoCreativeImageCachePool;

/// Not built yet: loads the pictures of promotions.
class PromoCreativeImageHandlerPool : public Engine::Object {
public:
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<PromoCreativeImageCachePool> promoCreativeImageCachePool;
};

}
