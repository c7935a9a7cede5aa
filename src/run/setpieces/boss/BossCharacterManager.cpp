#include "run/setpieces/boss/BossCharacterManager.h"

#include "animation/AnimationStateMachine.h"
#include "animation/machine/StateMachineCheck.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/setpieces/boss/BossAnimationEvents.h"
#include "run/setpieces/boss/BossData.h"
#include "run/setpieces/boss/BossFightAnimationController.h"
#include "run/setpieces/boss/BossFightBackground.h"
#include "run/setpieces/boss/BossShipController.h"
#include "run/setpieces/raccoons/RaccoonAnimationController.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// Puts a rider where a joint of the ship is, as large as that is.
static void RideOn(Transform& rider, const Transform& joint) {
    rider.SetPosition(joint.Position());
    rider.SetWorldRotation(joint.WorldRotation());
    const float inherited = rider.Parent() ? rider.Parent()->WorldScale().y : 1;
    if (inherited != 0) rider.SetLocalScale(Vector3(joint.WorldScale().y / inherited));
}

// ---------------------------------------------------------------- spawning

void BossCharacterManager::SpawnBoss(const BossData& bossData, bool playVehicleAudio, bool allBossesDefeated) {
    SpawnBossShipWithRaccoon(*bossData.bossPrefab, *bossData.raccoonPrefab, allBossesDefeated);
    if (playVehicleAudio) bossShipController->PlayVehicleLoop();
}

void BossCharacterManager::SpawnBossShipWithRaccoon(const BossShipController& shipPrefab,
                                                    const RaccoonCharacterController& raccoonPrefab,
                                                    bool allBossesDefeated) {
    if (!bossShipController) {
        bossShipController = &Instantiate(shipPrefab, &shipAnimationController->GetTransform());
        bossShipController->OnAwake();
    }
    BossShipController& ship = *bossShipController;
    ship.SetBountyBoxVisible(!allBossesDefeated && !specialEventsManager->isPlayerInSpecialEventRunner);
    ship.SetIsEngine1Working(BossShipController::EngineState::Working);
    ship.SetIsEngine2Working(BossShipController::EngineState::Working);
    ship.SetIsBossStunned(false);
    shipAnimationController->CreateASM();
    shipAnimationController->Init(*ship.shipAnimation, characterManager->selectedCharacter->characterType);

    if (raccoon) return;
    raccoon = &Instantiate(raccoonPrefab, &raccoonAnimationController->GetTransform());
    raccoon->Preload();
    raccoon->Init(false, 0, raccoonPrefab.raccoonType, SeasonalConfigType::Default);
    raccoon->EquipRandomAddOn();
    raccoonAnimationController->CreateASM();
    raccoonAnimationController->Init(*raccoon->raccoonAnimationController->animation);
}

void BossCharacterManager::SpawnCagedNextWorldCharacter(int worldIndex) {
    const CharacterSkinGroup& group =
        characterManager->characterCustomizations->GetSkinGroupByWorldIndex(worldIndex + 1);
    if (cagedCharacter) DespawnCagedCharacter();
    bossShipController->SetCageVisible(true);

    CharacterInstance& captive = characterManager->InstantiateCharacterCopy(group.GetNormalSkinOrDefault().id);
    cagedCharacter = &captive;
    cagedCharacterType = group.characterType;
    captive.characterController->ChangeToNormalMaterials();
    captive.mainCharacterAnimationController->enabled = false;
    captive.animationStateMachine->SetEnabled(false);

    cagedCharacterAnimationController->GetObject().SetActive(true);
    cagedCharacterAnimationController->CreateASM();
    cagedCharacterAnimationController->Init(*captive.characterController->animation, captive.characterType);
    cagedCharacterAnimationController->SetCagedCharacterType(cagedCharacterType);
}

void BossCharacterManager::DisableCage(bool isBountyBox) {
    DespawnCagedCharacter();
    if (!isBountyBox) bossShipController->SetCageVisible(false);
}

void BossCharacterManager::DespawnCagedCharacter() {
    if (cagedCharacter) cagedCharacter->Destroy();
    cagedCharacter = nullptr;
    cagedCharacterAnimationController->Reset();
    cagedCharacterAnimationController->GetObject().SetActive(false);
    builderMaterialsFirstToggle = true;
}

void BossCharacterManager::DespawnBossWithCagedCharacter() {
    ResetAnimators();
    DespawnCagedCharacter();
    if (bossShipController) {
        bossShipController->TryStopVehicleLoop();
        Destroy(&bossShipController->GetObject());
    }
    bossShipController = nullptr;
    shipAnimationController->GetObject().SetActive(false);
    if (raccoon) Destroy(&raccoon->GetObject());
    raccoon = nullptr;
    raccoonAnimationController->GetObject().SetActive(false);
}

void BossCharacterManager::ResetAnimators() {
    for (BossFightAnimationController* controller : Controllers()) controller->Reset();
}

// ---------------------------------------------------------------- each frame

std::array<BossFightAnimationController*, 5> BossCharacterManager::Controllers() const {
    return {&*shipAnimationController, &*raccoonAnimationController, &*mainCharacterAnimationController,
            &*cagedCharacterAnimationController, &*environmentAnimationController};
}

void BossCharacterManager::OnUpdate(float deltaTime) {
    if (bossShipController && shipAnimationController->IsInitedAndActive()) bossShipController->OnUpdate(deltaTime);
    if (raccoon && raccoonAnimationController->IsInitedAndActive()) raccoon->OnUpdate(deltaTime);
    if (cagedCharacter && cagedCharacterAnimationController->IsInitedAndActive()) cagedCharacter->OnUpdate(deltaTime);

    auto updated = Controllers();
    for (BossFightAnimationController*& controller : updated) {
        if (controller->IsInitedAndActive())
            controller->OnUpdate(deltaTime);
        else
            controller = nullptr;
    }
    for (BossFightAnimationController* controller : updated)
        if (controller) controller->OnUpdateEvents();
}

/// The ship's clip has been written by now.
void BossCharacterManager::EachLateFrame() {
    if (!bossShipController) return;
    if (CarriesRaccoon()) RideOn(raccoon->GetTransform(), *bossShipController->seat);
    if (CarriesCagedCharacter()) RideOn(CagedTransform(), *bossShipController->perch);
}

// ---------------------------------------------------------------- the tap scene

void BossCharacterManager::InitMainCharacterQTEController() {
    const CharacterInstance& hero = *characterManager->selectedCharacter;
    SetMainCharacterAnimationControllerActive(false);
    mainCharacterAnimationController->CreateASM();
    mainCharacterAnimationController->Init(*hero.characterController->animation, hero.characterType);
}

void BossCharacterManager::ReadTapSceneAhead() const {
    mainCharacterAnimationController->ReadClipsAhead(characterManager->selectedCharacter->characterType);
}

void BossCharacterManager::SetMainCharacterAnimationControllerActive(bool active) {
    mainCharacterAnimationController->GetObject().SetActive(active);
}

void BossCharacterManager::SetMainCharacterAnimationControllerCharacterType(CharacterType characterType) {
    mainCharacterAnimationController->SetCagedCharacterType(characterType);
}

void BossCharacterManager::AttachAnimatedBackground(const BossFightBackground& background) {
    SetEnvironmentVisible(false);
    environmentAnimationController->CreateASM();
    environmentAnimationController->Init(*background.animation);
}

void BossCharacterManager::SetEnvironmentVisible(bool visible) {
    environmentAnimationController->GetObject().SetActive(visible);
    if (visible) environmentAnimationController->SetSkipAttackAnimation(true);
}

// ---------------------------------------------------------------- places

Transform& BossCharacterManager::CagedTransform() const { return cagedCharacter->characterController->GetTransform(); }

bool BossCharacterManager::CarriesRaccoon() const {
    return raccoon && raccoonAttachmentMode == AttachnmentMode::Visibility;
}

bool BossCharacterManager::CarriesCagedCharacter() const {
    return cagedCharacter && cagedCharacterAttachmentMode == AttachnmentMode::Visibility;
}

void BossCharacterManager::SetCagedCharacterAttachmentMode(AttachnmentMode mode) {
    cagedCharacterAttachmentMode = mode;
    if (!cagedCharacter) return;
    cagedCharacter->AttachToMain();
    CagedTransform().SetLocalScale(One);
}

void BossCharacterManager::SetRaccoonAttachmentMode(AttachnmentMode mode) {
    raccoonAttachmentMode = mode;
    if (raccoon) raccoon->GetTransform().SetParent(&raccoonAnimationController->GetTransform(), false);
}

void BossCharacterManager::SetParent(Transform* parent) {
    if (bossShipController) bossShipController->GetTransform().SetParent(parent, false);
    if (raccoon) raccoon->GetTransform().SetParent(parent, false);
    if (cagedCharacter) CagedTransform().SetParent(parent, false);
}

void BossCharacterManager::SetPosition(Vector3 position) {
    if (bossShipController) bossShipController->GetTransform().SetPosition(position);
    if (CarriesRaccoon()) raccoon->GetTransform().SetPosition(position);
    if (CarriesCagedCharacter()) CagedTransform().SetPosition(position);
}

void BossCharacterManager::SetBossVisible(bool value) {
    if (bossShipController) {
        shipAnimationController->GetObject().SetActive(value);
        bossShipController->GetObject().SetActive(value);
    }
    if (CarriesRaccoon()) {
        raccoonAnimationController->GetObject().SetActive(value);
        raccoon->GetObject().SetActive(value);
        if (value) raccoonAnimationController->SetSkipEscapeAnimation(false);
    }
    if (CarriesCagedCharacter()) {
        cagedCharacterAnimationController->GetObject().SetActive(value);
        cagedCharacter->characterController->SetCharacterActive(value);
        if (!value) return;
        cagedCharacterAnimationController->SetSkipAttackAnimation(true);
        cagedCharacterAnimationController->SetCagedCharacterType(cagedCharacterType);
    }
}

// ---------------------------------------------------------------- materials

void BossCharacterManager::TryToggleBuilderMaterials(bool enable) {
    if (!builderMaterialsFirstToggle && enable == builderMaterialsEnabled) return;
    builderMaterialsEnabled = enable;
    builderMaterialsFirstToggle = false;
    if (cagedCharacter) {
        cagedCharacter->characterController->ToggleBuilderMaterials(enable);
        cagedCharacter->characterController->TryEnableShadow(!enable); // it would lie in the sky behind the island
    }
    if (bossShipController) bossShipController->ToggleBuilderMaterials(enable);
    if (raccoon) raccoon->ToggleBuilderMaterials(enable);
}

void BossCharacterManager::EnableRunnerFog() { bossShipController->ToggleRunnerFog(); }

void BossCharacterManager::ToggleMaterialsRunner(bool enableFog) { raccoon->ToggleMaterialsRunner(enableFog); }

// ---------------------------------------------------------------- animation

void BossCharacterManager::SetBossAnimation(BossFightAnimationAction action) {
    for (BossFightAnimationController* controller : Controllers())
        if (controller->IsInitedAndActive()) controller->SetAction(action);
}

// A machine that is switched off forgets what it is told as it is switched on, so these three needn't ask.

void BossCharacterManager::SetBossStage(BossFightAnimationStage stage) {
    for (BossFightAnimationController* controller : Controllers()) controller->SetStage(stage);
}

void BossCharacterManager::SetBossBuilderLoopAnimation(BossBuilderLoopAnimation loop) {
    for (BossFightAnimationController* controller : Controllers()) controller->SetBuilderLoopAnimation(loop);
}

void BossCharacterManager::SetBuilderFarAnimationIndex(int index) {
    for (BossFightAnimationController* controller : Controllers()) controller->SetBuilderFarAnimationIndex(index);
}

void BossCharacterManager::ResetAnimationTriggers() {
    shipAnimationController->ResetTriggers();
    raccoonAnimationController->ResetTriggers();
}

void BossCharacterManager::SubscribeForAnimationEvents(Callback<BossFightAnimationStage> idleHandler,
                                                       Callback<> endStateReached) {
    mainCharacterAnimationController->onQTEIdleStateReached.Add(std::move(idleHandler));
    shipAnimationController->onEndStateReached.Add(std::move(endStateReached));
}

BossAnimationEvents* BossCharacterManager::GetAnimationEvents(AnimationCallbackTarget target) const {
    switch (target) {
    case AnimationCallbackTarget::Ship:
        return shipAnimationController->animationEvents;
    case AnimationCallbackTarget::CagedCharacter:
        return cagedCharacterAnimationController->animationEvents;
    case AnimationCallbackTarget::MainCharacter:
        return mainCharacterAnimationController->animationEvents;
    }
    return nullptr;
}

void BossCharacterManager::SetBuilderSwitchCallback(AnimationCallbackTarget target, Callback<> callback) {
    if (BossAnimationEvents* events = GetAnimationEvents(target)) events->builderSwitchCallback = std::move(callback);
}

// ---------------------------------------------------------------- content

/// Without any one of these, a fight or the hub would wait for ever.
void BossCharacterManager::Check(ContentCheck& check) const {
    for (const BossFightAnimationController* controller : Controllers()) {
        const AnimationStateMachine* machine = controller->animationStateMachinePrefab;
        if (!machine || !machine->GetComponent<BossAnimationEvents>() ||
            machine->FindAnimationSetIndex(controller->animationSet) < 0)
            return check.Mistake(
                Format("{0} needs a state machine with BossAnimationEvents and its set", controller->Name()));
    }
    const AnimationStateMachine& ship = *shipAnimationController->animationStateMachinePrefab;
    const AnimationStateMachine& hero = *mainCharacterAnimationController->animationStateMachinePrefab;
    const AnimationStateMachine& captive = *cagedCharacterAnimationController->animationStateMachinePrefab;

    using enum BossFightAnimationAction;
    const auto raises = [&](const AnimationStateMachine& machine, BossFightAnimationAction action,
                            std::initializer_list<std::string_view> events) {
        const int value = static_cast<int>(action);
        Animation::StateMachineCheck(machine, check)
            .Raises("Action", value, Format("{0} in {1}", value, machine.Name()), events);
    };
    raises(ship, SpecialShooting, {"OnRunnerTransitionToQteIntroAnimation"});
    raises(ship, QTEIntroTransition, {"OnFadeOutTransitionBackground"});
    raises(ship, QTEFail, {"OnQteExpireTransitionToRunnerAnimation"});
    raises(ship, CagelessWin, {"OnCagelessWinToBossSpecialCrash"});
    raises(ship, Crash, {"OnShipDestroyed"});
    raises(ship, HubEnd, {"OnHubEndAnimationEnd"});
    raises(ship, IntroStoryRunnerWelcome, {"OnHubEndAnimationEnd"});
    raises(ship, IntroStoryTutorialSpawn, {"OnIntroStorySpawnEnd"});
    for (const auto action : {HUBBossIntro, BuilderWelcome, BuilderWelcomeNoCage, BuilderFar, BuilderCloseIntro,
                              BuilderCloseLoop, BuilderCloseOutro})
        raises(ship, action, {"FireAndClearBuilderSwitchCallback"});
    for (const auto action : {FightIntro, FightOutro, Running}) raises(ship, action, {});
    for (const auto action : {QTEIntroTransition, QTEHit, QTEPartTransition}) raises(hero, action, {});
    raises(hero, QTETransformation,
           {"OnTransformationSwapCharacters", "OnTransformationTransitionToBossCrashAnimation"});
    raises(captive, CageOpen, {"OnCageOpenToTransformationAnimation"});

    const auto hasState = [&](const AnimationStateMachine& machine, const char* state) {
        if (machine.FindLayerStateIndex(0, state) < 0)
            check.Mistake(Format("code waits for the state {0} of {1}", state, machine.Name()));
    };
    hasState(ship, BossFightAnimationController::EndState);
    for (const char* idle : BossFightAnimationController::IdleStates) hasState(hero, idle);
    Animation::StateMachineCheck(hero, check).HasParameter("BossStage", false);
    Animation::StateMachineCheck(hero, check).HasParameter("CharacterIndex", false);
    Animation::StateMachineCheck(captive, check).HasParameter("CharacterIndex", false);
}

void BossCharacterManager::Register() {
    using Self = BossCharacterManager;
    Class<Self, Component>("BossCharacterManager")
        .Field("ShipAnimationController", &Self::shipAnimationController)
        .Field("RaccoonAnimationController", &Self::raccoonAnimationController)
        .Field("MainCharacterAnimationController", &Self::mainCharacterAnimationController)
        .Field("CagedCharacterAnimationController", &Self::cagedCharacterAnimationController)
        .Field("EnvironmentAnimationController", &Self::environmentAnimationController);
    ContentCheck::Add(typeid(Self),
                      [](Object& object, ContentCheck& check) { static_cast<Self&>(object).Check(check); });
}

}
