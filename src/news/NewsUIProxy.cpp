/*
 * Registers the component by name, without any fields or calls.
 */
#include "news/NewsUIProxy.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void NewsUIProxy::Register() { Engine::Class<NewsUIProxy, Engine::Component>("NewsUIProxy"); }

}
