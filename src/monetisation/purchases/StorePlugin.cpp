#include "monetisation/purchases/StorePlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

bool StorePlugin::IsPaidUser() {
    return AndroidPluginManager::Instance().CallAnActivityRef<bool>("getPurchaseManagerWrapper", "isPaidUser");
}

void StorePlugin::Register() { Engine::Class<StorePlugin, Engine::Component>("StorePlugin"); }

}
