#include "characters/Register.h"

#include "characters/CharacterManager.h"

namespace Brenvik::Velmora {

void RegisterCharacters() { CharacterManager::Register(); }

}
