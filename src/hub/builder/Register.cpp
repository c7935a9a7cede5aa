/*
 * Gathers the registration of the builder's classes in one call. Each class describes itself in
 * its own static Register, and the function here calls them one after another, beginning with the
 * group under world/. A new class of the builder needs its own line in it.
 */
#include "hub/builder/Register.h"

#include "hub/builder/BuilderCloudsController.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderLogic.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/BuilderSky.h"
#include "hub/builder/BuilderTutorialController.h"
#include "hub/builder/HubBuilderBossLogic.h"
#include "hub/builder/IslandChecks.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"
#include "hub/builder/screen/AttractionUpgradeButtonUIController.h"
#include "hub/builder/screen/BuilderController.h"
#include "hub/builder/screen/BuilderUIController.h"
#include "hub/builder/unlock/BuilderUnlockWorldController.h"
#include "hub/builder/unlock/UnlockWorldLogic.h"
#include "hub/builder/world/Register.h"

namespace Brenvik::Velmora {

void RegisterBuilder() {
    RegisterBuilderWorld();
    BuilderUpgradeConfig::Register();
    BuilderCloudsController::Register();
    BuilderSky::Register();
    Island::Register();
    BuilderData::Register();
    BuilderScrollController::Register();
    BuilderLogic::Register();
    BuilderUnlockWorldController::Register();
    UnlockWorldLogic::Register();
    HubBuilderBossLogic::Register();
    BuilderManager::Register();
    AttractionUpgradeButtonUIController::Register();
    BuilderUIController::Register();
    BuilderController::Register();
    // This only hands over a function. It looks up BuilderData when the check runs, so its place
    // among these calls doesn't matter.
    AddIslandChecks();
    BuilderTutorialController::Register();
}

}
