/*
 * Looks after what is seen of a raccoon: eyes, light, shadow, hit flash, add-ons, and the drawing
 * on top when it flies into the screen. A separate animation controller runs its clips. `Preload`
 * can do costly work early, `Init` readies the raccoon for use, `OnUpdate` advances clips, eyes
 * and flash, and `Reset` clears it for the next use. Defeat, light, flash and overdraw all reach
 * the add-ons through `spawnedAddOns`. Renderers only borrow the material copies made here, so an
 * overdraw must be undone before those copies go.
 */
#include "run/setpieces/raccoons/RaccoonCharacterController.h"

#include "animation/AnimationStateMachine.h"
#include "characters/EyeDataJoint.h"
#include "characters/TakeMaterials.h"
#include "characters/addons/SkinnedAddOnController.h"
#include "core/util/StaticRandom.h"
#include "engine/drawing/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/setpieces/raccoons/RaccoonAnimationController.h"
#include "run/setpieces/raccoons/RaccoonPropController.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

RaccoonCharacterController::RaccoonCharacterController() = default;

RaccoonCharacterController::~RaccoonCharacterController() = default;

void RaccoonCharacterController::Preload() {
    SetEyesMaterials();
    raccoonAnimationController->Preload(*raccoonASM);
    // Renderers take memory for each value that they get for the first time.
    SetShadowPosition(0);
    SetFlashing(0, Black);
    SetEnvironmentColors(lightValues);
}

void RaccoonCharacterController::Init(bool enableAnimation, float shadowYOffset, RaccoonType type,
                                      SeasonalConfigType seasonalConfigType, std::optional<RaccoonLevel> raccoonLevel,
                                      std::optional<Quality> performanceQualityLevel) {
    // Only the first call takes the type, the season and the choice to animate; a raccoon that is
    // used again keeps them. The level, the quality, the idle clip and the visual values below are
    // set on each call.
    if (!inited) {
        SetEyesMaterials();
        raccoonType = type;
        if (enableAnimation)
            raccoonAnimationController->Init(*raccoonASM, seasonalConfigType);
        else
            raccoonAnimationController->SetEnabled(false);
        inited = true;
    }
    // The level and the quality need the state machine, so a caller who turns animation off must
    // leave both empty unless `Preload` has run.
    if (raccoonLevel) raccoonAnimationController->SetRaccoonLevel(*raccoonLevel);
    if (performanceQualityLevel) raccoonAnimationController->SetPerformanceQualityLevel(*performanceQualityLevel);
    if (enableAnimation) SetIdleAnimation();
    SetShadowPosition(shadowYOffset);
    // A timer of 1 means that no flash is running, so `OnUpdate` leaves the flash values alone.
    hitEffectTimer = 1;
    SetFlashing(0, Black);
    SetSkinnedEyeMode(false);
}

// Add-ons, hit effects and material copies are kept for the next use and only hidden or swapped
// out. The eye mode isn't touched here; `Init` sets it back.
void RaccoonCharacterController::Reset() {
    UnEquipAllAddOns();
    TryEnableShadow(true);
    if (oskerHitEffect) oskerHitEffect->SetActive(false);
    if (tibboHitEffect) tibboHitEffect->SetActive(false);
    EndOverdraw();
    canFlyToTheScreen = false;
}

void RaccoonCharacterController::WhenDestroyed() {
    EndOverdraw(); // the add-ons' renderers get their own materials back, or nobody would destroy those
}

void RaccoonCharacterController::OnUpdate(float deltaTime) {
    // A raccoon without animation has its controller disabled and perhaps no machine, which the
    // controller's update would need.
    if (raccoonAnimationController->ActiveAndEnabled()) raccoonAnimationController->OnUpdate(deltaTime);
    UpdateEyesAnimation();
    if (hitEffectTimer >= 1) return;
    // A flash that starts at 0 lasts a quarter of a second: after 0.05 seconds the timer stands at
    // 0.2.
    hitEffectTimer += 4 * deltaTime;
    // The last step evaluates the curve at 1 or a little beyond, and that value stays on the
    // renderers. The curve therefore has to end at zero for the flash to vanish.
    const float flash = hitEffectCurve->Evaluate(hitEffectTimer);
    const float shine = maxShineAmount * flash;
    SetFlashing(flash, {shine, shine, shine, shine});
}

// ---------------------------------------------------------------- animation

void RaccoonCharacterController::SetIdleAnimation() {
    using Idle = RaccoonAnimationController::AnimationType;
    Idle idle = raccoonType == RaccoonType::Floatie ? Idle::Floatie : Idle::Jumping;
    // The number is cast straight to the enum, where 0, 1 and 2 are Jumping, JackHammer and
    // Baseball, so the order of its values matters here.
    if (raccoonType == RaccoonType::Basic) idle = static_cast<Idle>(StaticRandom::Next(0, 3));
    raccoonAnimationController->SetAnimationType(idle);
    // Only a basic raccoon shows a prop, and it gets the one that belongs to the idle clip just
    // drawn.
    if (raccoonType == RaccoonType::Basic) raccoonAnimationController->TrySetProp(idle);
    raccoonAnimationController->SetAnimationState(RaccoonAnimationController::AnimationState::Idle, raccoonType);
    // Raccoons that are placed together shouldn't move in step. The first update only enters the state.
    AnimationStateMachine& machine = *raccoonAnimationController->animationStateMachine;
    machine.CustomUpdate(0.01f);
    machine.CustomUpdate(StaticRandom::NextFloat(0, 1));
}

void RaccoonCharacterController::PlayAlert() {
    // No type is passed, so the machine goes on with the one from the idle state.
    raccoonAnimationController->SetAnimationState(RaccoonAnimationController::AnimationState::Alert);
}

void RaccoonCharacterController::PlayDefeatNoRandom() {
    raccoonAnimationController->SetAnimationState(RaccoonAnimationController::AnimationState::Defeat, raccoonType);
}

void RaccoonCharacterController::PlayRecover() {
    raccoonAnimationController->SetAnimationState(RaccoonAnimationController::AnimationState::Recover, raccoonType);
}

void RaccoonCharacterController::PlayDefeat(int index) {
    constexpr int FirstDefeatIntoTheScreen = 3;
    // The index is set before the state, so that the defeat which starts next already knows its
    // variant.
    raccoonAnimationController->SetAnimationIndex(index);
    PlayDefeatNoRandom();
    for (const SpawnedAddOn& addOn : spawnedAddOns) addOn.instance->OnDefeat();
    // Index 2 is still a defeat within the world, while 3 and above send the raccoon into the
    // screen.
    SetCanFlyToTheScreen(index >= FirstDefeatIntoTheScreen);
    if (!canFlyToTheScreen) return;
    // The eye mode comes before the overdraw: for a basic raccoon it makes the two eye materials,
    // whose queue the overdraw then raises.
    SetSkinnedEyeMode(true);
    PrepareForOverdraw();
}

// Null until the animation controller has made its state machine.
RaccoonAnimationEvents* RaccoonCharacterController::AnimationEvents() const {
    return raccoonAnimationController->raccoonAnimationEvents;
}

// ---------------------------------------------------------------- eyes

void RaccoonCharacterController::SetEyesMaterials() {
    if (eyeMaterialInstance) return;
    // Each raccoon gets its own copy, since the eye positions are written into the material and
    // would otherwise move the eyes of all who share it.
    eyeMaterialInstance = eyeMaterial->Copy();
    eyesRenderer->SetSharedMaterial(eyeMaterialInstance.get());
}

// Switches a basic raccoon between one mesh for both eyes and separate skinned eyes; other types
// keep the single mesh. The skinned materials are made at the first switch and reused after that.
void RaccoonCharacterController::SetSkinnedEyeMode(bool skinned) {
    if (raccoonType != RaccoonType::Basic) return;
    isEyeMeshSkinned = skinned;
    if (skinned && !leftEyeMaterial) {
        leftEyeMaterial = eyeMaterial->Copy();
        leftEyeMaterial->values.SetFloat("_EyeMaterial", 0);
        rightEyeMaterial = leftEyeMaterial->Copy();
        // The one detail renderer draws both eyes and takes both materials; without it the left
        // and right renderers take one each.
        if (eyesLODRenderer) {
            eyesLODRenderer->SetSharedMaterials({leftEyeMaterial.get(), rightEyeMaterial.get()});
        } else {
            eyeRendererL->SetSharedMaterial(leftEyeMaterial.get());
            eyeRendererR->SetSharedMaterial(rightEyeMaterial.get());
        }
    }
    eyesRenderer->SetShown(!skinned);
    for (Renderer* eye : {eyesLODRenderer, eyeRendererL, eyeRendererR}) {
        if (!eye) continue;
        // `SetEnvironmentColors` doesn't reach these renderers, so they take the stored light at
        // the moment they are shown.
        if (skinned) SetEnvironmentColorForRenderer(*eye);
        // If there is a detail renderer, it alone is shown and the left and right ones stay
        // hidden. If there is none, those two are shown.
        eye->SetShown(skinned && (!eyesLODRenderer || eye == eyesLODRenderer.Get()));
    }
}

void RaccoonCharacterController::UpdateEyesAnimation() {
    static const ValueId leftEye("_LeftEyeParameters");
    static const ValueId rightEye("_RightEyeParameters");
    if (isEyeMeshSkinned) {
        EyeDataJoint::PlaceTexture(*leftEyeMaterial, *leftEyeCustomDataJoint);
        EyeDataJoint::PlaceTexture(*rightEyeMaterial, *rightEyeCustomDataJoint);
    } else if (eyeMaterialInstance) {
        // The single mesh has one material for both eyes, so each eye has a parameter of its own
        // in it. Skinned eyes have a material each instead.
        eyeMaterialInstance->values.SetVector(leftEye, EyeDataJoint::TexturePlace(*leftEyeCustomDataJoint));
        eyeMaterialInstance->values.SetVector(rightEye, EyeDataJoint::TexturePlace(*rightEyeCustomDataJoint));
    }
}

// ---------------------------------------------------------------- light and shadow

void RaccoonCharacterController::SetShadowPosition(float height) {
    static const ValueId shadowOffset("_ShadowOffset");
    for (const auto& renderer : bodyRenderers) renderer->Values().SetFloat(shadowOffset, height);
    // The shadow may have a renderer that isn't among the body's, and it needs the same offset.
    for (const QualityRendererPair& pair : renderersQualityManager.qualityRendererPairs)
        if (pair.rendererType == RendererType::Shadow) pair.renderer->Values().SetFloat(shadowOffset, height);
}

void RaccoonCharacterController::TryEnableShadow(bool enable) { renderersQualityManager.EnableShadows(enable); }

void RaccoonCharacterController::SetFlashing(float amount, Colour shine) {
    static const ValueId flashMult("_FlashMult");
    static const ValueId shineColor("_ShineColor");
    // The body takes the plain amount, while the add-ons take a colour that `OnUpdate` has already
    // scaled by `maxShineAmount`.
    for (const auto& renderer : bodyRenderers) renderer->Values().SetFloat(flashMult, amount);
    for (const SpawnedAddOn& addOn : spawnedAddOns) addOn.instance->SetColorValue(shineColor, shine);
}

void RaccoonCharacterController::SetEnvironmentColorForRenderer(Renderer& renderer) const {
    ShaderValues& values = renderer.Values();
    values.SetColour("_LightColor", lightValues.light);
    values.SetColour("_WrapColor", lightValues.dark);
    values.SetFloat("_FrontMult", lightValues.frontLightMult);
    values.SetFloat("_BackMult", lightValues.backLightMult);
}

void RaccoonCharacterController::SetEnvironmentColors(const LightElement& values) {
    // The values are stored because `SetSkinnedEyeMode` needs them later, when it shows the other
    // eye renderers.
    lightValues = values;
    for (const auto& renderer : bodyRenderers) SetEnvironmentColorForRenderer(*renderer);
    if (eyesRenderer) SetEnvironmentColorForRenderer(*eyesRenderer);
    for (const SpawnedAddOn& addOn : spawnedAddOns) {
        addOn.instance->ResetLightingColorValues(); // a pooled raccoon may come from another world
        addOn.instance->SetLightingColorValues(values.light, values.dark);
    }
    // This reaches the props made so far, including hidden ones. A prop that is made later gets
    // its colours with the next call.
    for (const auto& [type, prop] : raccoonAnimationController->spawnedProps)
        prop->SetColorValues(values.light, values.dark);
}

void RaccoonCharacterController::SetFloatOnMaterials(ValueId id, float value) {
    if (eyeMaterialInstance) eyeMaterialInstance->values.SetFloat(id, value);
    // These are shared materials, so the value also shows on whatever else uses the same one. The
    // eye copy above belongs to this raccoon alone.
    for (const auto& renderer : bodyRenderers)
        if (Material* material = renderer->SharedMaterial()) material->values.SetFloat(id, value);
    for (const SpawnedAddOn& addOn : spawnedAddOns)
        for (const MaterialValues& pair : addOn.instance->Renderers()) pair.material->values.SetFloat(id, value);
}

void RaccoonCharacterController::ToggleBuilderMaterials(bool enable) {
    SetFloatOnMaterials("_CurveType", enable ? 1 : 0);
    SetFloatOnMaterials("_FogEnabled", enable ? 1 : 0);
}

void RaccoonCharacterController::ToggleMaterialsRunner(bool enableFog) {
    // Unlike `ToggleBuilderMaterials`, this leaves the curve setting as it was.
    SetFloatOnMaterials("_FogEnabled", enableFog ? 1 : 0);
}

void RaccoonCharacterController::SpawnSuperpowerHitEffect(CharacterType characterType) {
    if (characterType != CharacterType::Osker && characterType != CharacterType::Tibbo) return;
    const bool isOsker = characterType == CharacterType::Osker;
    // This is a reference to the field itself, so that the instance made below is kept in it for
    // the next hit and for `Reset`.
    Ref<SceneObject>& effect = isOsker ? oskerHitEffect : tibboHitEffect;
    const SceneObject* prefab = isOsker ? oskerElectricityBallPrefab : tibboHitEffectPrefab;
    if (!prefab) return;
    if (!effect) {
        effect = &Instantiate(*prefab, animatedJoint);
        // The size is set once, when the effect is made: 2.2 for a big raccoon and 1 for the
        // others.
        effect->GetTransform().SetLocalScale(Vector3(raccoonType == RaccoonType::Big ? 2.2f : 1));
    }
    effect->SetActive(true);
}

// ---------------------------------------------------------------- in the screen

void RaccoonCharacterController::Overdrawn::Exchange() {
    // The renderer gets the spare set and its current set becomes the spare, so a second call
    // undoes the first. From usual A and spare B and C, the renderer goes to B and C with A spare,
    // and then back.
    renderer->SetSharedMaterials(std::exchange(spare, TakeMaterials(*renderer)));
    inUse = !inUse;
}

/// The first material only clears the depth, of whatever stands before the raccoon; the second draws it.
void RaccoonCharacterController::PrepareForOverdraw(Renderer& renderer, bool noCull) {
    Material* usual = renderer.SharedMaterial();
    // The copies are kept for each pair of renderer and usual material. A new costume therefore
    // gets its own entry, and an old one finds its copies again.
    for (Overdrawn& known : overdrawn)
        if (known.renderer.Get() == &renderer && known.usual.Get() == usual) return known.Exchange();
    Overdrawn& entry = overdrawn.emplace_back();
    entry.renderer = &renderer;
    entry.usual = usual;
    entry.afterwards = usual->Copy();
    // The higher queue makes this copy draw after the one that clears the depth; in the reverse
    // order the raccoon could still be hidden.
    entry.afterwards->queue = OverdrawQueue + 1;
    entry.onTop = usual->Copy();
    entry.onTop->queue = OverdrawQueue;
    entry.onTop->values.SetInt("_Ztest", 8);
    entry.onTop->values.SetInt("_ColorMask", 0);
    if (noCull) entry.onTop->values.SetInt("_Cull", 0);
    entry.spare = {entry.onTop.get(), entry.afterwards.get()};
    entry.Exchange();
}

// Goes through one whole overdraw and back, so that the eye materials and the copies exist before
// a defeat needs them. Add-ons equipped later get their copies at their first overdraw.
void RaccoonCharacterController::PreloadOverdraw() {
    SetSkinnedEyeMode(true);
    UpdateEyesAnimation();
    PrepareForOverdraw();
    EndOverdraw();
    SetSkinnedEyeMode(false);
    UpdateEyesAnimation();
}

void RaccoonCharacterController::PrepareForOverdraw() {
    // The exchange is a toggle, so a second call without this flag would put the usual materials
    // back in the middle of the flight.
    if (isOverdrawing || IsLowQualityDevice()) return;
    isOverdrawing = true;
    for (const auto& renderer : bodyRenderers) PrepareForOverdraw(*renderer, true);
    for (const SpawnedAddOn& addOn : spawnedAddOns) {
        if (!dynamic_cast<SkinnedAddOnController*>(addOn.instance.Get())) continue;
        for (const MaterialValues& pair : addOn.instance->Renderers()) PrepareForOverdraw(*pair.renderer, false);
    }
    // The eyes get no depth copy of their own. They only move to the queue of the visible copies,
    // since the body has already cleared the depth around them.
    leftEyeMaterial->queue = rightEyeMaterial->queue = OverdrawQueue + 1;
}

void RaccoonCharacterController::EndOverdraw() {
    // Makes the call harmless when no overdraw is on, as in most resets, and keeps it from
    // touching eye materials that may not exist yet.
    if (!std::exchange(isOverdrawing, false)) return;
    for (Overdrawn& entry : overdrawn)
        if (entry.inUse && entry.renderer) entry.Exchange();
    // The template `eyeMaterial` never has its queue changed here, so it still holds the usual
    // value.
    leftEyeMaterial->queue = rightEyeMaterial->queue = eyeMaterial->queue;
}

// ---------------------------------------------------------------- what it wears

void RaccoonCharacterController::EquipRandomAddOn() {
    // If the entry drawn is null, the raccoon gets nothing new.
    EquipAddOnAndAddToList(StaticRandom::NextElement(raccoonAddOnsReferences));
}

void RaccoonCharacterController::EquipAddOnAndAddToList(const AddOnController* goReference) {
    if (!goReference) return;
    // The list is searched by template, not by instance, so a raccoon holds at most one instance
    // of each add-on and switches it on again when it is drawn twice.
    const auto known =
        std::ranges::find(spawnedAddOns, goReference,
                          [](const SpawnedAddOn& addOn) -> const AddOnController* { return addOn.reference; });
    if (known != spawnedAddOns.end()) {
        currentAddon = known->instance;
    } else {
        currentAddon = &Instantiate(*goReference, &GetTransform());
        spawnedAddOns.push_back({goReference, currentAddon});
        // These two run once for an instance, in this order, before it is first enabled.
        currentAddon->OnAwake();
        currentAddon->Init(jointsController, false);
    }
    currentAddon->EnableAddOns(true);
}

void RaccoonCharacterController::EquipCostumeAndAddToList(Material* material) {
    if (!material) return;
    // The material is shared and not copied. The overdraw stores the material that it finds on a
    // renderer, so a costume has to be put on while no overdraw is running.
    for (const auto& renderer : bodyRenderers) renderer->SetSharedMaterial(material);
}

void RaccoonCharacterController::UnEquipAllAddOns() {
    // The instances stay in the list, switched off and reset, so that equipping the same add-on
    // again costs no new instance.
    for (const SpawnedAddOn& addOn : spawnedAddOns) {
        addOn.instance->EnableAddOns(false);
        addOn.instance->OnReset();
    }
}

void RaccoonCharacterController::Register() {
    using Self = RaccoonCharacterController;
    // What is made at run time, such as the eye copies, the hit effects and the spawned add-ons,
    // isn't listed here.
    Class<Self, Component>("RaccoonCharacterController")
        .Field("raccoonType", &Self::raccoonType)
        .Field("raccoonASM", &Self::raccoonASM)
        .Field("raccoonAnimationController", &Self::raccoonAnimationController)
        .Field("rootJoint", &Self::rootJoint)
        .Field("animatedJoint", &Self::animatedJoint)
        .Field("colliderJoint", &Self::colliderJoint)
        .Field("leftHandJoint", &Self::leftHandJoint)
        .Field("rightHandJoint", &Self::rightHandJoint)
        .Field("bodyRenderers", &Self::bodyRenderers)
        .Field("hitEffectCurve", &Self::hitEffectCurve)
        .Field("eyeMaterial", &Self::eyeMaterial)
        .Field("eyesRenderer", &Self::eyesRenderer)
        .Field("eyesLODRenderer", &Self::eyesLODRenderer)
        .Field("eyeRendererL", &Self::eyeRendererL)
        .Field("eyeRendererR", &Self::eyeRendererR)
        .Field("leftEyeCustomDataJoint", &Self::leftEyeCustomDataJoint)
        .Field("rightEyeCustomDataJoint", &Self::rightEyeCustomDataJoint)
        .Field("oskerElectricityBallPrefab", &Self::oskerElectricityBallPrefab)
        .Field("tibboHitEffectPrefab", &Self::tibboHitEffectPrefab)
        .Field("jointsController", &Self::jointsController)
        .Field("raccoonAddOnsReferences", &Self::raccoonAddOnsReferences)
        .Field("renderersQualityManager", &Self::renderersQualityManager)
        .Field("maxShineAmount", &Self::maxShineAmount);
}

}
