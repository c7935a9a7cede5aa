/*
 * Makes the character classes known to the engine's registry, in one call that runs through three
 * groups. The first describes skins and their purchase, the second animation, joints and add-ons,
 * and the last the hero itself and its manager. Nothing is kept here: each class lists its own
 * fields and callable methods in its `Register`.
 */
#include "characters/Register.h"

#include "characters/Bind.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/addons/AnimatedAddOnController.h"
#include "characters/addons/CocokingSkinnedAddOnController.h"
#include "characters/addons/GadgetExhaustController.h"
#include "characters/addons/KiteController.h"
#include "characters/addons/SnowballController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "characters/roster/SkinPurchaseConfig.h"

#include "characters/CharacterAnimationUpgradeVfxData.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"

namespace Brenvik::Velmora {

void RegisterCharacters() {
    CharacterTypeUtils::Register();
    SkinData::Register();
    CharacterSkinGroup::Register();
    CharacterCustomizations::Register();
    SkinPurchaseConfig::Register();

    // The hero registers fields made of `CharacterAnimationUpgradeVfxData` and `JointsController`,
    // and both are in this group, ahead of `VqCharacterController`.
    CharacterAnimationEvents::Register();
    MainCharacterAnimationController::Register();
    CharacterAnimationUpgradeVfxData::Register();
    JointsController::Register();
    AddOnController::Register();
    SkinnedAddOnController::Register();
    CocokingSkinnedAddOnController::Register();
    AnimatedAddOnController::Register();
    KiteController::Register();
    SnowballController::Register();
    GadgetExhaustController::Register();

    Bind::Register();
    VqCharacterController::Register();
    CharacterManager::Register();
}

}
