/*
 * Receives the wall's messages as text, converts them and passes them to `VqGameWallManager`.
 */
#include "user/services/VqGameWallPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"
#include "user/services/VqGameWallManager.h"

namespace Brenvik::Velmora {

void VqGameWallPlugin::GameWallRewardAvailable(const std::string& available) {
    vqGameWallManager->SetRewardAvailable(IsTrue(available));
}

void VqGameWallPlugin::OnInstantRewardClaim(const std::string& rewardData) {
    // Only a positive amount pays out: `{"virtualCurrencyAmount": 50}` gives 50 coins, while 0 or
    // -5 gives nothing.
    const int amount = Engine::Json::TryParse(rewardData)["virtualCurrencyAmount"].AsInt();
    if (amount > 0) vqGameWallManager->GiveReward(amount);
}

void VqGameWallPlugin::Register() {
    // Messages find their methods by these names, so the texts must stay as the sender has them.
    Engine::Class<VqGameWallPlugin, GameWallPlugin>("VqGameWallPlugin")
        .Call("GameWallRewardAvailable", &VqGameWallPlugin::GameWallRewardAvailable)
        .Call("OnInstantRewardClaim", &VqGameWallPlugin::OnInstantRewardClaim);
}

}
