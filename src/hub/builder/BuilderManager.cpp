#include "hub/builder/BuilderManager.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BuilderManager::Register() { Engine::Class<BuilderManager, Engine::Component>("BuilderManager"); }

}
