/*
 * Runs the Register functions of the set pieces in one call, bosses first and gadgets last.
 * RegisterBoss and RegisterGadgets each stand for a whole group, while the raccoon and teamwork
 * classes are listed one by one, so a new class of theirs needs its own line here.
 */
#include "setpieces/Register.h"

#include "engine/registry/Class.h"
#include "setpieces/boss/Register.h"
#include "setpieces/gadgets/Register.h"
#include "setpieces/raccoons/RaccoonAnimationController.h"
#include "setpieces/raccoons/RaccoonAnimationEvents.h"
#include "setpieces/raccoons/RaccoonCharacterController.h"
#include "setpieces/teamwork/TeamworkAnimationController.h"
#include "setpieces/teamwork/TeamworkAnimationEvents.h"
#include "setpieces/teamwork/TeamworkController.h"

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
