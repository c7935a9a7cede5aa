#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class StoreIapPackManager;
class StorePlugin;
class VqPurchasingManager;

/// Not built yet: the connection to the phone's store.
class StoreManager : public Engine::Object {
public:
    Engine::Wired<StorePlugin> storePlugin;
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<VqPurchasingManager> purchasingManager;

    void OnAppStartOrResume() {}
};

}
