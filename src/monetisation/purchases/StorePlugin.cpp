#include "monetisation/purchases/StorePlugin.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void StorePlugin::Register() { Engine::Class<StorePlugin, Engine::Component>("StorePlugin"); }

}
