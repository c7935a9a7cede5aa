#include "run/setpieces/Register.h"

#include "run/setpieces/boss/Register.h"
#include "run/setpieces/gadgets/Register.h"
#include "run/setpieces/raccoons/RaccoonAnimationController.h"
#include "run/setpieces/raccoons/RaccoonAnimationEvents.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "run/setpieces/teamwork/TeamworkAnimationController.h"
#include "run/setpieces/teamwork/TeamworkAnimationEvents.h"
#include "run/setpieces/teamwork/TeamworkController.h"

namespace Brenvik::Velmora {

void RegisterSetpieces() {
    RegisterBoss();
    RaccoonAnimationEvents::Register();
    RaccoonPropController::Register();
    RaccoonAnimationController::Register();
    RaccoonCharacterController::Register();
    TeamworkAnimationEvents::Register();
    TeamworkAnimationController::Register();
    TeamworkController::Register();
    RegisterGadgets();
}

}
