#pragma once

#include "engine/values/DateTime.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

/// Not built yet: the screen of the daily reward, which the shop shows too.
class ZavavoRewardUIController : public OffsetedUIController {
public:
    void Init(Engine::TimeSpan /*timeLeft*/, bool /*fromShop*/) {}
};

}
