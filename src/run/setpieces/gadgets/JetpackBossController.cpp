/*
 * Shows the thief, his jetpack and the box he carries, on orders from outside. OnAwake runs first,
 * once, since it makes the box's effect and notes the box's parent, which later calls use. Each
 * stage then begins with Init, which activates the object; the setters for action and gadget type
 * return early without that. The box changes parents on the way: carried by him, released beside
 * him, collected onto a joint of the hero, and brought back by ReparentBox, with its effect
 * following.
 */
#include "run/setpieces/gadgets/JetpackBossController.h"

#include "animation/AnimationStateMachine.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/vfx/GrowingEffect.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "kinds/SeasonalConfigType.h"
#include "partner/DMVqUtil.h"
#include "run/controller/RunnerController.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationControllers.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void JetpackBossController::OnAwake(RunnerController& runner) {
    runnerController = &runner;
    raccoon->Preload();
    raccoon->Init(false, 0, raccoon->raccoonType, SeasonalConfigType::Default);
    raccoon->EquipRandomAddOn();
    raccoon->TryEnableShadow(false);
    bossAnimationController->OnAwake();
    jetpackAnimationController->OnAwake();
    // Read while the box still hangs where the scene put it; ReparentBox does nothing without this
    // parent.
    boxParent = gadgetBox->GetTransform().Parent();
    boxFallVFX = &Instantiate(*boxFallVFXPrefab, &gadgetBox->GetTransform());
    ReparentBox();
    // He flies where weak phones have mist already, and nobody chases what he can't see.
    for (Renderer* renderer : GetObject().GetComponentsInChildren<Renderer>())
        renderer->Values().SetFloat(EnvironmentShaderController::FogEnabledPropertyId, 0);
    // Comes last, so that all the set-up above works on an active object if the scene has it
    // active.
    Reset();
}

void JetpackBossController::Init() {
    GetObject().SetActive(true);
    bossAnimationController->Init(*bossAnimation, CharacterType::None, GetTransform());
    jetpackAnimationController->Init(*jetpackAnimation, CharacterType::None, GetTransform());
    exhaustSequence->Play("Start", true);
    SetEnvironmentColors();
    // The last collection hid the box, so each stage has to show it again.
    EnableBox(true);
}

void JetpackBossController::SetEnvironmentColors() {
    raccoon->SetEnvironmentColors(runnerController->environmentShaderController->GetEnvironmentConfig().raccoonValues);
}

void JetpackBossController::TryUpdate(float deltaTime) {
    if (!ActiveAndEnabled()) return;
    bossAnimationController->TryUpdate(deltaTime);
    jetpackAnimationController->TryUpdate(deltaTime);
    raccoon->OnUpdate(deltaTime);
}

// Hides him and puts him back at his parent's origin, but leaves the box wherever it hangs;
// ReparentBox has to fetch it separately.
void JetpackBossController::Reset() {
    GetObject().SetActive(false);
    GetTransform().SetLocalPosition(Zero);
}

JetpackBossAnimationEvents& JetpackBossController::AnimationEvents() const {
    // The cast is to a reference, so events of another type throw std::bad_cast instead of giving
    // null.
    return dynamic_cast<JetpackBossAnimationEvents&>(*bossAnimationController->baseAnimationEvents);
}

void JetpackBossController::SetJetpackAction(JetpackBossAction jetpackBossAction) {
    if (!ActiveAndEnabled()) return;
    bossAnimationController->SetJetpackBossAction(jetpackBossAction);
    jetpackAnimationController->SetJetpackBossAction(jetpackBossAction);
}

void JetpackBossController::SetJetpackGadgetType(GadgetType jetpackGadgetType) {
    if (!ActiveAndEnabled()) return;
    gadgetType = jetpackGadgetType;
    bossAnimationController->SetJetpackGadgetType(gadgetType);
    jetpackAnimationController->SetJetpackGadgetType(gadgetType);
    // The sign is brought up to date when a stage sets its gadget, not in each frame.
    if (gadgetType != GadgetType::None && runnerController->gameStateManager->dmSkinPartManager->isOpenSkinPart)
        DMGadgetBoxAddSkinPart();
}

// The box

void JetpackBossController::DMGadgetBoxAddSkinPart() {
    const bool isDue = runnerController->gameStateManager->dmSkinPartManager->IsCanGadgetPassReward();
    // The check for an existing effect keeps a second stage from cloning another onto the same
    // box.
    if (isDue && !dmEffectNengliangshi)
        dmEffectNengliangshi =
            &DMVqUtil::Clone("SkinPart/Effect/Effect_nengliangshi", &gadgetBoxMeshGO->GetTransform());
    // The exchange empties the reference as it hands the object to Destroy, so a later stage that
    // is due can clone a new one.
    if (!isDue && dmEffectNengliangshi) Destroy(std::exchange(dmEffectNengliangshi, nullptr).Get());
}

void JetpackBossController::EnableBox(bool enable) {
    if (enable)
        gadgetBox->SetActive(true);
    else
        GrowingEffect::Show(*gadgetBox, false);
}

// The box becomes his sibling, so he can fly on or be hidden without it. OffsetTo000 recognises a
// dropped box by this same parent.
void JetpackBossController::ReleaseBox() { gadgetBox->GetTransform().SetParent(GetTransform().Parent()); }

void JetpackBossController::ResizeGadgetBox(float newScale) {
    gadgetBoxMeshGO->GetTransform().SetLocalScale(Vector3(newScale));
}

// Undoes both a drop and a collection: the box returns to its first parent with a neutral pose,
// its mesh to the carried scale, and the effect to the box, switched off.
void JetpackBossController::ReparentBox() {
    if (!boxParent) return;
    Transform& box = gadgetBox->GetTransform();
    box.SetParent(boxParent, false);
    box.SetLocalPosition(Zero);
    box.SetLocalRotation(NoRotation);
    box.SetLocalScale(One);
    ResizeGadgetBox(CarriedBoxScale);
    PutBoxFallVFXOnBox();
    // The run may have ended before the effect did.
    boxFallVFX->onEndDelegate.Remove(this, &JetpackBossController::OnBossCollectedVFXEnd);
    boxFallVFX->GetObject().SetActive(false);
}

void JetpackBossController::OffsetTo000(Vector3 offset) {
    GetTransform().SetPosition(GetTransform().Position() + offset);
    Transform& box = gadgetBox->GetTransform();
    // While carried, the box moves along with him, and a second shift would count double. Dropped,
    // it needs its own: for an offset of -1000 in z, he goes from 1010 to 10 and the box from 1005
    // to 5.
    if (box.Parent() == GetTransform().Parent()) box.SetPosition(box.Position() + offset);
}

// Effects

void JetpackBossController::PutBoxFallVFXOnBox() {
    // A collection leaves the effect on the hero's joint, so it has to be fetched back before the
    // next drop.
    boxFallVFX->GetTransform().SetParent(&gadgetBox->GetTransform(), false);
    boxFallVFX->GetTransform().SetLocalPosition(Zero);
    boxFallVFX->GetTransform().SetLocalScale(One);
}

void JetpackBossController::PlayBossDefeatVFX() { exhaustSequence->Play("Defeat", false); }

void JetpackBossController::PlayBossDropVFX() {
    PutBoxFallVFXOnBox();
    boxFallVFX->GetObject().SetActive(true);
    boxFallVFX->Play("Drop", false);
}

void JetpackBossController::PlayBossHitVFX(CharacterType characterType) {
    raccoon->PlayHitEffect();
    // Only the board has a sequence of its own here, chosen by the hero's name; with the other
    // gadgets the runner's checkpoint effect takes its place.
    if (gadgetType != GadgetType::SupersonicBoard) return runnerController->OnCheckpointHitVfx();
    bossHitVFXSequence->Play(CharacterTypeUtils::CharacterTypeAsString(characterType), true);
    bossHitVFXSequence->Play("Hit", false);
}

void JetpackBossController::PlayBossCollectedVFX(Transform* newParent) {
    // The effect leaves the box first, so it is no longer beneath it when the caller goes on to
    // hide the box.
    boxFallVFX->GetTransform().SetParent(newParent);
    gadgetBox->GetTransform().SetParent(newParent); // which it shrinks into
    boxFallVFX->Play("Collect", false);
    boxFallVFX->onEndDelegate.Add(this, &JetpackBossController::OnBossCollectedVFXEnd);
}

void JetpackBossController::OnBossCollectedVFXEnd(Sequence& sequence) {
    // Takes itself off again, so each collection leaves no subscription behind for the next one.
    sequence.onEndDelegate.Remove(this, &JetpackBossController::OnBossCollectedVFXEnd);
    sequence.GetObject().SetActive(false);
}

// The names under Uses are those that the Play calls above ask for, so a renamed sequence has to
// change in both places.
void JetpackBossController::Register() {
    using This = JetpackBossController;
    Class<This, Component>("JetpackBossController")
        .Field("bossAnimationController", &This::bossAnimationController)
        .Field("jetpackAnimationController", &This::jetpackAnimationController)
        .Field("gadgetBox", &This::gadgetBox)
        .Field("gadgetBoxMeshGO", &This::gadgetBoxMeshGO)
        .Field("bossAnimation", &This::bossAnimation)
        .Field("jetpackAnimation", &This::jetpackAnimation)
        .Field("raccoon", &This::raccoon)
        .Field("boxFallVFXPrefab", &This::boxFallVFXPrefab)
        .Uses({"Drop", "Collect"})
        .Field("exhaustSequence", &This::exhaustSequence)
        .Uses({"Start", "Defeat"})
        .Field("bossHitVFXSequence", &This::bossHitVFXSequence)
        .Uses({"Hit", "Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker"});
}

}
