#include "news/NewsPlugin.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void NewsPlugin::Register() { Engine::Class<NewsPlugin, Engine::Component>("NewsPlugin"); }

}
