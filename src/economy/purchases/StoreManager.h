#pragma once

#include "monetisation/purchases/AbstractStoreManager.h"

namespace Brenvik::Velmora {

class UserManager;

/// Asks the store about the game's products.
class StoreManager : public AbstractStoreManager {
public:
    Engine::Wired<UserManager> userManager;

    std::vector<std::string> StoreIapIds() const override;
    /// They belong to the game that the player chooses, should the backend offer another one.
    bool MustEarlierPurchaseWait(double seconds) const override;
};

}
