/*
 * Registers the builder world's components in one call. Each class describes its own fields, and
 * the call for RaccoonBuilderController also brings in RaccoonTypeData and its enumeration of
 * worker types.
 */
#include "hub/builder/world/Register.h"

#include "hub/builder/world/AnimationDirector.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/BuilderEffectHook.h"
#include "hub/builder/world/RaccoonBuilderController.h"
#include "hub/builder/world/RaccoonCrmAnimationsController.h"
#include "hub/builder/world/WorldController.h"

namespace Brenvik::Velmora {

void RegisterBuilderWorld() {
    BuilderEffectHook::Register();
    RaccoonBuilderController::Register();
    RaccoonCrmAnimationsController::Register();
    AttractionController::Register();
    WorldController::Register();
    AnimationDirector::Register();
}

}
