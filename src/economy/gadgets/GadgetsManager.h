#pragma once

#include "economy/GadgetType.h"
#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ABTestManager;
class PurchaseHelper;
class UserManager;
class VqCurrencyManager;

/// Not built yet: the player's gadgets and their prices.
class GadgetsManager : public Engine::Object {
public:
    void ApplyProperties(ConfigDispatcher&, PurchaseHelper&, VqCurrencyManager&, UserManager&, ABTestManager&) {}
    void Init() {}

    bool HasGadgetsEnabled() const { return false; }
    void SetCurrentlySelectedGadget(GadgetType) {}
    static std::string GetGadgetCurrencyId(GadgetType) { return {}; }
    void RestoreRewardedGadgets() {}
    void UpdateAvailableGadgets() {}
};

}
