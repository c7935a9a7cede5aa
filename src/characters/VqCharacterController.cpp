/*
 * Runs the model of one hero: it finds the parts, gives the renderers their own materials, moves
 * eyes, scales and ears, and switches visibility and shadow. `WhenContentLoaded` fills the
 * references on which `OnAwake` relies, and `OnAwake` makes the material copies that the updates
 * change. `skinData` must be set before `OnLateUpdate` or `EnableRenderers`, since both read it
 * unchecked. The shadow is a second material on the shadow renderers, and `currentShadowMaterial`
 * is the one that later changes of offset, fade and queue reach.
 */
#include "characters/VqCharacterController.h"

#include "characters/EyeDataJoint.h"
#include "characters/TakeMaterials.h"
#include "characters/roster/SkinData.h"
#include "effects/superpower/SuperpowerController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Error.h"
#include "engine/drawing/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Takes null, so callers can pass optional parts unchecked. It switches the object that holds the
// component, not the component alone.
static void SetActiveIfPresent(const Component* component, bool active) {
    if (component) component->GetObject().SetActive(active);
}

VqCharacterController::VqCharacterController() = default;

// Defined here because destroying the `unique_ptr` to the shadow material needs the complete type
// of `Material`.
VqCharacterController::~VqCharacterController() = default;

// The copy isn't ready for use yet: the owner still has to set `skinData` and call `OnAwake`.
VqCharacterController& VqCharacterController::Load(const VqCharacterController& characterReference) {
    return Instantiate(characterReference);
}

// Authored references win; the search by name only fills gaps. The order matters further down,
// where the shadow, ear and joint lists are built from parts found above.
void VqCharacterController::WhenContentLoaded() {
    // A field that is already set skips the search, and a name that isn't found leaves the field
    // null.
    const auto findPart = [this]<class T>(Ref<T>& field, std::string_view name) {
        const Transform* node = field ? nullptr : GetTransform().FindDeep(name);
        if (node) field = node->GetComponent<T>();
    };
    if (!animation) animation = GetComponent<ClipPlayer>();
    if (!characterTransform) characterTransform = &GetTransform();
    findPart(bodyRenderer, "body");
    findPart(headRenderer, "face");
    findPart(eyeRendererL, "eyeLeft");
    findPart(eyeRendererR, "eyeRight");
    findPart(gearBodyRenderer, "poncho");
    // Both eyes fall back to the same node, so one joint moves both textures unless the template
    // names two.
    findPart(leftEyeCustomDataJoint, "eyeData");
    findPart(rightEyeCustomDataJoint, "eyeData");
    findPart(animationCameraTransform, "camera");
    findPart(animationCameraAttribute, "cameraAttribute");
    findPart(rootJoint, "motion");
    findPart(vfxJoint, "vfx");
    findPart(addonJoint, "addon");
    findPart(jointsRoot, "root");
    findPart(bodyJoint, "hips");
    findPart(headJoint, "head");
    findPart(leftHandJoint, "handLeft");
    findPart(rightHandJoint, "handRight");
    findPart(leftFootJoint, "footLeft");
    findPart(rightFootJoint, "footRight");
    // Later code uses these renderers and materials without a null check, so a template that lacks
    // one must fail here.
    if (!bodyRenderer || !headRenderer || !eyeRendererL || !eyeRendererR || !eyeMaterial || !shadowMaterial)
        throw ContentError("a hero needs a body, a head, two eyes, and materials for eyes and shadow");

    if (shadowRenderers.empty()) shadowRenderers = {bodyRenderer};
    // One authored ear is enough to switch off this search. Otherwise an ear that the head lacks
    // is left out, so the list may hold two, one or none.
    if (earJoints.empty() && headJoint) {
        for (const char* name : {"earLeft", "earRight"})
            if (Transform* ear = headJoint->Find(name)) earJoints.push_back(ear);
    }
    if (jointsController.joints.empty() && jointsRoot) {
        for (Transform* joint : jointsRoot->GetObject().GetComponentsInChildren<Transform>())
            jointsController.joints.push_back(joint);
    }
}

void VqCharacterController::OnAwake() {
    // A copy for this model, so that its offset, fade and queue don't show in the shadows of other
    // heroes.
    dunmarShadowMaterial = shadowMaterial->Copy();
    // This must come before the eyes are added to the pairs, which give each renderer its own copy
    // of the material it has then.
    eyeRendererL->SetSharedMaterial(eyeMaterial);
    eyeRendererR->SetSharedMaterial(eyeMaterial);
    // Target and current start out equal, so there is no distance to cover in the first frame.
    targetHeadScale = currentHeadScale = defaultHeadScale;
    targetRootScale = currentRootScale = defaultRootScale;

    rendererMaterialPairs.Add(eyeRendererL);
    rendererMaterialPairs.Add(eyeRendererR);
    // The eyes are added separately above because `AllRenderers` leaves them out. This call also
    // fills its cached list.
    for (Renderer* renderer : AllRenderers()) rendererMaterialPairs.Add(renderer);
    TryEnableSpecialItem(false);

    // The event only reports changes, so the present quality is applied by hand. `deviceQuality`
    // is still `Undefined` at this point. Without a manager the shadow stays off until someone
    // asks for it.
    if (PerformanceManager* performance = PerformanceManager::Instance()) {
        performance->onDeviceQualityChanged.Add(this, &VqCharacterController::OnQualityChanged);
        OnQualityChanged(performance->DeviceQuality());
    }
}

void VqCharacterController::WhenDestroyed() {
    // The listener is bound to this object, so it has to go before the object does.
    if (PerformanceManager* performance = PerformanceManager::Instance())
        performance->onDeviceQualityChanged.Remove(this, &VqCharacterController::OnQualityChanged);
    // These copies are made without a parent, and some stay outside the model for good, so they
    // wouldn't all vanish with it.
    for (const BuilderVfx& effect : builderVfxInstances) Destroy(effect.instance);
    builderVfxInstances.clear();
}

// ---------------------------------------------------------------- each frame

void VqCharacterController::OnUpdate(float) {
    UpdateEyes();
    UpdateScales();
    AnimateLockedSkinParts();
}

void VqCharacterController::OnLateUpdate() {
    TryHideEars();
    if (superpowerController) superpowerController->OnLateUpdate();
}

// Writes to the copies in the pairs, never to the shared `eyeMaterial`, which other models may use
// too.
void VqCharacterController::UpdateEyes() {
    if (Material* eye = rendererMaterialPairs.MaterialOf(eyeRendererL))
        EyeDataJoint::PlaceTexture(*eye, *leftEyeCustomDataJoint);
    if (Material* eye = rendererMaterialPairs.MaterialOf(eyeRendererR))
        EyeDataJoint::PlaceTexture(*eye, *rightEyeCustomDataJoint);
}

void VqCharacterController::UpdateScales() {
    if (animateScales) {
        constexpr float ScaleInterpolationLerp = 0.1f; // a second
        // The step is a fixed speed, not a share of the distance: from 1 to 1.2 takes two seconds,
        // and a frame of 0.02 seconds moves the scale by 0.002. Head and root may therefore arrive
        // at different times.
        const float step = ScaleInterpolationLerp * ObjectClock::FrameStep(*this);
        currentHeadScale = MoveTowards(currentHeadScale, targetHeadScale, step);
        currentRootScale = MoveTowards(currentRootScale, targetRootScale, step);
        // Adds both distances, so the movement goes on until head and root have both arrived.
        if (std::abs(currentHeadScale - targetHeadScale) + std::abs(currentRootScale - targetRootScale) < 0.001f)
            animateScales = false;
    }
    // Written in every frame, even when nothing moves, so `Reset` and `SetRunnerScales` only need
    // to set numbers, and a scale set elsewhere doesn't last.
    if (rootJoint) rootJoint->SetLocalScale(Vector3(currentRootScale));
    if (headJoint) headJoint->SetLocalScale(Vector3(currentHeadScale));
}

void VqCharacterController::TryHideEars() {
    if (!skinData->earsHidden) return;
    // Scale zero shrinks an ear to a point, and the move puts that point at the head joint instead
    // of where the ear was.
    for (const auto& ear : earJoints) {
        ear->SetLocalScale(Vector3(0));
        ear->SetPosition(headJoint->Position());
    }
}

// Also cancels a movement under way. The joints themselves follow at the next `UpdateScales`.
void VqCharacterController::Reset() {
    animateScales = false;
    targetHeadScale = currentHeadScale = defaultHeadScale;
    targetRootScale = currentRootScale = defaultRootScale;
}

// Without `instant` only the targets change. The current scales follow while `animateScales` is
// true, which this method doesn't set.
void VqCharacterController::SetRunnerScales(bool instant) {
    targetHeadScale = runnerHeadScale;
    targetRootScale = runnerRootScale;
    if (!instant) return;
    currentHeadScale = runnerHeadScale;
    currentRootScale = runnerRootScale;
}

// ---------------------------------------------------------------- visibility

void VqCharacterController::SetCharacterActive(bool enable) { GetObject().SetActive(enable); }

void VqCharacterController::EnableRenderers(bool enable) {
    isRenderersEnabled = enable;
    for (const auto& renderer : {bodyRenderer, headRenderer, eyeRendererL, eyeRendererR})
        renderer->GetObject().SetActive(enable);
    SetActiveIfPresent(crystalGlow, enable);
    // For a skin without add-ons the gear keeps the state it had, whichever way the rest is
    // switched. The special item isn't touched here at all.
    if (!skinData->HasAddons()) return;
    SetActiveIfPresent(gearBodyRenderer, enable);
    for (Renderer* piece : gearHeadRenderers) SetActiveIfPresent(piece, enable);
}

// Hides the renderer, not its object, so the choice outlasts `EnableRenderers`, which switches the
// object.
void VqCharacterController::EnableBodyAddon(bool enable) {
    if (gearBodyRenderer) gearBodyRenderer->SetShown(enable);
}

void VqCharacterController::TryEnableSpecialItem(bool enable) { SetActiveIfPresent(specialItemRenderer, enable); }

// `EnableRenderers` switches `crystalGlow` as well, so the later of the two calls decides.
void VqCharacterController::SetVfxVisible(bool visible) {
    SetActiveIfPresent(vfxJoint, visible);
    SetActiveIfPresent(crystalGlow, visible);
}

// Built at the first call and then kept, so gear that is assigned afterwards doesn't appear in the
// list.
const List<Ref<Renderer>>& VqCharacterController::AllRenderers() {
    if (!renderers.empty()) return renderers;
    renderers = {headRenderer, bodyRenderer};
    if (gearBodyRenderer) renderers.push_back(gearBodyRenderer);
    renderers.insert(renderers.end(), gearHeadRenderers.begin(), gearHeadRenderers.end());
    if (specialItemRenderer) renderers.push_back(specialItemRenderer);
    return renderers;
}

// ---------------------------------------------------------------- the shadow

void VqCharacterController::OnQualityChanged(Quality quality) {
    // Repeats are dropped because a pass through `TryEnableShadow` without a custom material puts
    // this model's own shadow back.
    if (quality == deviceQuality) return;
    deviceQuality = quality;
    TryEnableShadow(quality);
}

void VqCharacterController::TryEnableShadow(Quality quality, Material* customShadowMaterial) {
    EnableCustomShadow(quality > Quality::Low, customShadowMaterial);
}

// Both conditions must hold: on a device of low quality, `enable` has no effect. The overload
// above goes by the quality it is given, not by the stored one.
void VqCharacterController::TryEnableShadow(bool enable, Material* customShadowMaterial) {
    EnableCustomShadow(enable && deviceQuality > Quality::Low, customShadowMaterial);
}

void VqCharacterController::EnableCustomShadow(bool enable, Material* customShadowMaterial) {
    Material* shadow = customShadowMaterial ? customShadowMaterial : dunmarShadowMaterial.get();
    // A custom material is used as it is, not copied, so later changes of queue, offset or fade
    // show wherever else it is used.
    currentShadowMaterial = shadow;
    for (const auto& renderer : shadowRenderers) {
        List<Ref<Material>> materials = TakeMaterials(*renderer);
        // Keeps the renderer's first material and drops the rest, so repeated calls don't pile up
        // shadows: [body, old shadow] becomes [body], then [body, new shadow].
        materials.resize(1);
        if (enable) materials.push_back(shadow);
        renderer->SetSharedMaterials(std::move(materials));
    }
    isShadowEnabled = enable;
}

void VqCharacterController::ChangeShadowRenderQueue(bool enable) {
    if (isShadowEnabled) currentShadowMaterial->queue = enable ? 3100 : 3000;
}

void VqCharacterController::SetShadowValues(float yOffset, float normalisedDistanceFromGround) {
    static const ValueId shadowOffset("_ShadowOffset");
    static const ValueId fade("_Fade");
    if (!isShadowEnabled) return;
    currentShadowMaterial->values.SetFloat(shadowOffset, yOffset);
    // Full strength on the ground, fading with height: a distance of 0 gives 1, 0.25 gives 0.75,
    // and 1 gives 0.
    currentShadowMaterial->values.SetFloat(fade, 1 - normalisedDistanceFromGround);
}

void VqCharacterController::Register() {
    using Self = VqCharacterController;
    // Some fields, such as `glassRenderer`, `crystalGlow` and `gearHeadRenderers`, have no name to
    // be looked for, so the template has to set them here. `skinData` isn't listed because the
    // owner sets it.
    Class<Self, Component>("VqCharacterController")
        .Field("animation", &Self::animation)
        .Field("characterTransform", &Self::characterTransform)
        .Field("leftEyeCustomDataJoint", &Self::leftEyeCustomDataJoint)
        .Field("rightEyeCustomDataJoint", &Self::rightEyeCustomDataJoint)
        .Field("animationCameraTransform", &Self::animationCameraTransform)
        .Field("animationCameraAttribute", &Self::animationCameraAttribute)
        .Field("eyeMaterial", &Self::eyeMaterial)
        .Field("shadowMaterial", &Self::shadowMaterial)
        .Field("bodyRenderer", &Self::bodyRenderer)
        .Field("headRenderer", &Self::headRenderer)
        .Field("eyeRendererL", &Self::eyeRendererL)
        .Field("eyeRendererR", &Self::eyeRendererR)
        .Field("gearBodyRenderer", &Self::gearBodyRenderer)
        .Field("glassRenderer", &Self::glassRenderer)
        .Field("specialItemRenderer", &Self::specialItemRenderer)
        .Field("gearHeadRenderers", &Self::gearHeadRenderers)
        .Field("shadowRenderers", &Self::shadowRenderers)
        .Field("crystalGlow", &Self::crystalGlow)
        .Field("headJoint", &Self::headJoint)
        .Field("rootJoint", &Self::rootJoint)
        .Field("jointsRoot", &Self::jointsRoot)
        .Field("bodyJoint", &Self::bodyJoint)
        .Field("vfxJoint", &Self::vfxJoint)
        .Field("addonJoint", &Self::addonJoint)
        .Field("leftFootJoint", &Self::leftFootJoint)
        .Field("rightFootJoint", &Self::rightFootJoint)
        .Field("leftHandJoint", &Self::leftHandJoint)
        .Field("rightHandJoint", &Self::rightHandJoint)
        .Field("earJoints", &Self::earJoints)
        .Field("animateScales", &Self::animateScales)
        .Field("defaultHeadScale", &Self::defaultHeadScale)
        .Field("defaultRootScale", &Self::defaultRootScale)
        .Field("runnerHeadScale", &Self::runnerHeadScale)
        .Field("runnerRootScale", &Self::runnerRootScale)
        .Field("jointsController", &Self::jointsController)
        .Field("characterAnimationUpgradeVfxDatas", &Self::characterAnimationUpgradeVfxDatas)
        .Call("EnableLockedSkinPartsAnimation", &Self::EnableLockedSkinPartsAnimation)
        .Call("OnSpawnBuilderVfx", &Self::OnSpawnBuilderVfx)
        .Call("DMPlayTranslateSkinAnim", &Self::DMPlayTranslateSkinAnim);
}

}
