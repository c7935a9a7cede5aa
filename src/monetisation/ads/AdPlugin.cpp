#include "monetisation/ads/AdPlugin.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void AdPlugin::Register() { Engine::Class<AdPlugin, Engine::Component>("AdPlugin"); }

}
