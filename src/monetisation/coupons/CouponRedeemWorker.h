#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

/// Not built yet: sends coupons to the backend.
class CouponRedeemWorker : public Engine::Object {
public:
    Engine::Wired<MainExecutor> mainExecutor;

    void Init() {}
};

}
