#include "monetisation/gates/AntiAddictionPlugin.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void AntiAddictionPlugin::Register() { Engine::Class<AntiAddictionPlugin, Engine::Component>("AntiAddictionPlugin"); }

}
