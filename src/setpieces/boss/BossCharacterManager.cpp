/*
 * Puts the component in the registry by name, with Engine::Component as its base and no fields.
 */
#include "setpieces/boss/BossCharacterManager.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BossCharacterManager::Register() {
    Engine::Class<BossCharacterManager, Engine::Component>("BossCharacterManager");
}

}
