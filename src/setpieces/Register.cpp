#include "setpieces/Register.h"

#include "setpieces/boss/BossCharacterManager.h"
#include "setpieces/raccoons/RaccoonAnimationController.h"
#include "setpieces/raccoons/RaccoonAnimationEvents.h"

namespace Brenvik::Velmora {

void RegisterSetpieces() {
    BossCharacterManager::Register();
    RaccoonAnimationEvents::Register();
    RaccoonPropController::Register();
    RaccoonAnimationController::Register();
}

}
