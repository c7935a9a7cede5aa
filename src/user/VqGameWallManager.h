#pragma once

#include "core/services/GameWallManager.h"

namespace Brenvik::Velmora {

/// Not built yet: rewards of the wall of other games.
class VqGameWallManager : public GameWallManager {
public:
    void SetRewardAvailable([[maybe_unused]] bool available) {}
    void GiveReward([[maybe_unused]] int amount) {}
};

}
