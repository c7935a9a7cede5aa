#pragma once

#include "core/services/GameWallPlugin.h"

namespace Brenvik::Velmora {

class VqGameWallManager;

/// Also takes the rewards that players earn on the wall.
class VqGameWallPlugin : public GameWallPlugin {
public:
    Engine::Wired<VqGameWallManager> vqGameWallManager;

    static void Register();

private:
    void GameWallRewardAvailable(const std::string& available);
    void OnInstantRewardClaim(const std::string& rewardData);
};

}
