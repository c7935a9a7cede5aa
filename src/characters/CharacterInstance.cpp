#include "characters/CharacterInstance.h"

#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/addons/CharacterAddOnsController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/HeroClips.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "engine/content/Content.h"
#include "engine/objects/SceneObject.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// The preloaded clips of all heroes.
static AnimationClipInfoMap& HeroClipInfoByName() {
    static AnimationClipInfoMap clips;
    return clips;
}

CharacterInstance::CharacterInstance() : ownAnimationController(std::make_unique<MainCharacterAnimationController>()) {
    mainCharacterAnimationController = ownAnimationController.get();
}

CharacterInstance::~CharacterInstance() = default;

CharacterInstance& CharacterInstance::Create(SkinData& character, AnimationStateMachine& machine,
                                             CharacterManager& manager) {
    auto& instance = machine.GetObject().AddComponent<CharacterInstance>();
    instance.characterManager = &manager;
    instance.characterType = manager.characterCustomizations->GetCharacterTypeBySkinId(character.id);
    instance.InitializeASM(machine);
    instance.mainCharacterAnimationController->Init(machine, *instance.characterAnimationEvents,
                                                    instance.characterType);
    instance.Load(character);
    return instance;
}

void CharacterInstance::PreloadClips(const AnimationStateMachine& machine, CharacterType hero) {
    AnimationStateMachineHelper::PreloadAllGameStateAnimations(machine, HeroClipInfoByName(), ClipsOf(hero, machine));
}

void CharacterInstance::ReadClipsAhead(const AnimationStateMachine& machine, CharacterType hero) {
    Content::ReadAhead(AnimationStateMachineHelper::ClipsToPreload(machine, ClipsOf(hero, machine)));
}

void CharacterInstance::InitializeASM(AnimationStateMachine& machine) {
    animationStateMachine = &machine;
    machine.updateTime = false; // the animation controller drives it
    machine.updateIfPaused = false;
    characterAnimationEvents = machine.GetComponent<CharacterAnimationEvents>();
    machine.GetTransform().SetParent(&MainTransform());
    PreloadClips(machine, characterType);
    AnimationStateMachineHelper::TakePreloadedClips(machine, HeroClipInfoByName());
}

VqCharacterController& CharacterInstance::Load(SkinData& skin) {
    if (skinData.Get() == &skin) return *characterController;
    VqCharacterController& model = VqCharacterController::Load(*skin.character);
    skinData = &skin;
    if (characterController) {
        DestroyAddOnsController();
        Reset();
        Engine::Destroy(&characterController->GetObject());
    }
    characterController = &model;

    const CharacterCustomizations& roster = *characterManager->characterCustomizations;
    model.skinData = &skin;
    model.SetHologramAnimationParameters(roster.lerpForHologramAnimation, roster.hologramAnimationIntensity,
                                         roster.hologramAnimationSpeed, roster.hologramAnimationCurveUp,
                                         roster.hologramAnimationCurveDown);
    model.SetName(skin.id);
    AttachToMain();
    model.SetCharacterActive(true);
    animationStateMachine->SetTargetAnimation(model.animation);
    characterAnimationEvents->characterController = &model;
    characterAnimationEvents->characterAudioIndex = static_cast<int>(characterType);
    characterAnimationEvents->OnAwake();
    model.OnAwake();
    GetCharacterAddOnsController().Init(&model.GetTransform());
    InitCharacterLocked(skin.id);
    return model;
}

void CharacterInstance::InitCharacterLocked(const std::string& id) {
    if (characterManager->IsSkinLocked(id)) {
        characterController->ChangeToHologramMaterials();
        characterController->FullyLockCharacter();
    } else if (characterManager->CharacterHasAllParts(id)) {
        characterController->ChangeToNormalMaterials();
    } else {
        characterController->LockParts(characterManager->GetCharacterUnlockedSkinData(id));
    }
}

void CharacterInstance::OnUpdate(float deltaTime) {
    mainCharacterAnimationController->OnUpdate(deltaTime);
    characterAnimationEvents->OnUpdate();
    if (characterController && characterController->ActiveAndEnabled()) characterController->OnUpdate(deltaTime);
}

void CharacterInstance::OnLateUpdate() { characterController->OnLateUpdate(); }

void CharacterInstance::Reset() {
    if (!characterController) return;
    mainCharacterAnimationController->Reset();
    GetCharacterAddOnsController().Reset();
}

void CharacterInstance::Destroy() {
    DestroyAddOnsController();
    Engine::Destroy(&GetObject());
    if (characterController) Engine::Destroy(&characterController->GetObject());
}

void CharacterInstance::DestroyAddOnsController() { GetCharacterAddOnsController().DestroyAddOns(); }

Transform& CharacterInstance::MainTransform() const { return characterManager->GetTransform().Root(); }

void CharacterInstance::AttachToMain() { characterController->GetTransform().SetParent(&MainTransform()); }

CharacterAddOnsController& CharacterInstance::GetCharacterAddOnsController() const {
    return *mainCharacterAnimationController->characterAddonsController;
}

TunnelController* CharacterInstance::GetTunnelControllerReference() const {
    return characterManager->characterCustomizations->tunnelReference;
}

void CharacterInstance::InstantiateRunnerEffects() {
    const CharacterCustomizations& roster = *characterManager->characterCustomizations;
    VqCharacterController& model = *characterController;
    model.GetTransform().SetPosition(Zero);
    model.GetTransform().SetWorldRotation(NoRotation);
    model.InstantiateMagnet(roster.magnetReference);
    model.InstantiateShield(roster.shieldReference);
    model.InstantiatePower(roster.powerReference);
    model.InstantiateCoinPickup(roster.coinPickupReference);
    model.InstantiateTokenPickup(roster.tokenPickupReference);
    model.InstantiateDoubleCoins(roster.doubleCoinReference);
    model.InstantiateVertigo(roster.vertigoReference);
    model.InstantiateSmack(roster.smackReference);
    model.InstantiateCocoSmack(roster.cocosSmackReference);
    model.InstantiateFloorFallSmoke(roster.floorFallSmokeReference);
    model.InstantiateHitSmoke(roster.hitSmokeReference);
    model.InstantiateRopeSparks(roster.ropeSparksReference);
    model.InstantiateWaterSplash(roster.waterSplashReference);
    model.InstantiateCheckpointHit(roster.checkpointHitReference, characterType);
    model.InstantiateSaveMeCharge(roster.saveMeChargeReference, characterType);
    model.InstantiateSnowball(roster.snowballReference);
    model.InstantiateKite(roster.kiteReference);
    model.InstantiateSuperpower(roster.GetSkinGroupByType(characterType).superpowerReference);
    model.InstantiateFireworks(roster.fireworksReference);
}

void CharacterInstance::TryEnableGadgetColors(bool enable, GadgetType gadgetType) {
    if (!enable) {
        characterController->ResetColorValues();
        for (AddOnController* addOn : characterController->activeAddOns)
            if (addOn) addOn->ResetLightingColorValues();
        return;
    }
    const GadgetColorPair* colors =
        characterManager->GetCharacterSkinGroup(characterType).GetColorPairForGadgetType(gadgetType);
    if (!colors) return;
    characterController->SetColorValues(colors->lightColor, colors->wrapColor);
    for (AddOnController* addOn : characterController->activeAddOns)
        if (addOn) addOn->SetLightingColorValues(colors->lightColor, colors->wrapColor);
}

}
