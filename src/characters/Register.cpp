#include "characters/Register.h"

#include "characters/CharacterManager.h"
#include "characters/roster/SkinPurchaseConfig.h"

namespace Brenvik::Velmora {

void RegisterCharacters() {
    SkinPurchaseConfig::Register();
    CharacterManager::Register();
}

}
