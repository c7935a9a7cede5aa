#include "monetisation/gates/GatePlugin.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void GatePlugin::Register() { Engine::Class<GatePlugin, Engine::Component>("GatePlugin"); }

}
