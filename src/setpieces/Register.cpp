#include "setpieces/Register.h"

#include "setpieces/boss/BossCharacterManager.h"

namespace Brenvik::Velmora {

void RegisterSetpieces() { BossCharacterManager::Register(); }

}
