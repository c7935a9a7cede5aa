#include "characters/CharacterManager.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void CharacterManager::Register() { Engine::Class<CharacterManager, Engine::Component>("CharacterManager"); }

}
