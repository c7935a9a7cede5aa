/*
 * Sets up the partner's root object as it is created: it publishes itself as the instance, makes
 * sure of a plug-in, adds the offer manager to its own object and asks the scene to keep that
 * object.
 */
#include "partner/plans/DromelGameCommonMain.h"

#include "engine/registry/Class.h"
#include "partner/plans/DromelVqOfferManager.h"
#include "partner/platform/DromelVqPlugin.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Dromel {

Engine::Ref<DromelGameCommonMain>& DromelGameCommonMain::Instance() {
    return PartnerContext::Get<Engine::Ref<DromelGameCommonMain>>();
}

void DromelGameCommonMain::WhenCreated() {
    Instance() = this;
    auto& plugin = DromelPluginManage::Instance().dromelPluginBase;
    // A plug-in that is already installed stays.
    if (!plugin) plugin = std::make_unique<DromelVqPlugin>();

    auto& offers = GetObject().AddComponent<DromelVqOfferManager>();
    // Must be set before a plan is parsed, because it begins the name of the plan's stored flag,
    // as in "Vq-DMPlanKey-" plus the key.
    offers.dromelGameKey = "Vq-";
    offers.dialogParentObject = gameStateManager->sceneControllerManager->GetUIOverlayTransform();
    offers.currencyManager = &*gameStateManager->currencyManager;
    offers.rewardsManager = &*gameStateManager->rewardsManager;
    dromelOfferManager = &offers;
    Engine::Scene::Keep(GetObject());
}

void DromelGameCommonMain::Register() { Engine::Class<DromelGameCommonMain, DromelCommonMain>("DromelGameCommonMain"); }

}
