#include "partner/platform/DMVqAppPlugin.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void DMVqAppPlugin::Register() { Engine::Class<DMVqAppPlugin, Engine::Component>("DMVqAppPlugin"); }

}
