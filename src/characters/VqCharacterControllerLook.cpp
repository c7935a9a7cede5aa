/*
 * Changes how a figure looks by writing shader values, shaders and queue numbers into the
 * materials paired with its renderers. ForMaterials turns a set of piece bits into materials, and
 * SetFloat builds on it to write one value to many of them. LockParts stores which skin parts are
 * unlocked, and the hologram methods read that set to decide which part channels get a value and
 * which get 0. AnimateLockedSkinParts moves the pulse on by one frame per call, so it has to be
 * called each frame, after SetHologramAnimationParameters has supplied the curves.
 */
#include "characters/VqCharacterController.h"

#include "core/platform/BuildStore.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// The values of the figure shader that turn a part into a hologram.
struct SkinPartChannels {
    // Ties one skin part to the shader value that stands for it.
    struct Channel {
        SkinPartType part;
        ValueId id;
    };
    ValueId hologramOn{"_HOLOGRAM_ON"};
    // Covers the whole figure at once: FullyLockCharacter sets it to 1, and the methods that work
    // part by part put it back to 0 first.
    ValueId all{"_ItemALL"};
    // SetPartChannels, AnimateLockedSkinParts and ShowOnlySkinPart loop over this table, so a new
    // part needs just an entry here and a larger count.
    std::array<Channel, 8> parts{{{SkinPartType::FaceAddon, "_ItemR"},
                                  {SkinPartType::UpperBody, "_ItemG"},
                                  {SkinPartType::LowerBody, "_ItemB"},
                                  {SkinPartType::HeadAddon, "_Item1"},
                                  {SkinPartType::BackAddon, "_Item2"},
                                  {SkinPartType::HandsAddon, "_Item3"},
                                  {SkinPartType::FeetAddon, "_Item4"},
                                  {SkinPartType::SpecialItem, "_Item5"}}};
};

// The table is a local static, so the names become ids once, at the first call, and later calls
// share the result.
const SkinPartChannels& PartChannels() {
    static const SkinPartChannels channels;
    return channels;
}

}

// Calls `change` once for each renderer whose piece bit is in `pieces`. Both eyes share one bit,
// and so do the head gear renderers, however many there are.
template <class Change> void VqCharacterController::ForMaterials(unsigned pieces, Change change) {
    const auto visit = [&](Pieces piece, const Renderer* renderer) {
        if (!(pieces & piece)) return;
        // A renderer without a paired material gives null and is passed over, so callers need not
        // know which pieces a figure has.
        if (Material* material = rendererMaterialPairs.MaterialOf(renderer)) change(*material);
    };
    visit(Body, bodyRenderer);
    visit(Head, headRenderer);
    visit(Eyes, eyeRendererL);
    visit(Eyes, eyeRendererR);
    visit(GearBody, gearBodyRenderer);
    for (const Renderer* renderer : gearHeadRenderers) visit(GearHead, renderer);
    visit(Item, specialItemRenderer);
}

void VqCharacterController::SetFloat(unsigned pieces, ValueId id, float value) {
    ForMaterials(pieces, [&](Material& material) { material.values.SetFloat(id, value); });
}

// ---------------------------------------------------------------- locked skins and parts

void VqCharacterController::ChangeToHologramMaterials() {
    SetFloat(Dressed | Eyes | Item, PartChannels().hologramOn, 1);
}

void VqCharacterController::ChangeToNormalMaterials() {
    SetFloat(Dressed | Eyes | Item, PartChannels().hologramOn, 0);
    // Ends the pulse too; otherwise AnimateLockedSkinParts would go on writing the part channels
    // of a figure that looks normal again.
    canAnimateLockedSkinParts = false;
}

void VqCharacterController::FullyLockCharacter() {
    // Keeps AnimateLockedSkinParts from running, which would set the value for the whole figure
    // back to 0 on its next call.
    locked = true;
    SetFloat(Dressed | Eyes | Item, PartChannels().all, 1);
}

// The argument holds the unlocked parts, despite the method's name: whoever reads the stored set
// writes 0 for the parts in it.
void VqCharacterController::LockParts(SkinPartType currentSkinPartType) {
    currentSkinPartTypes = currentSkinPartType;
    UpdateHologramBasedOnUnlockedSkinParts();
}

void VqCharacterController::UpdateHologramBasedOnUnlockedSkinParts() {
    ChangeToHologramMaterials();
    // Has to follow the call above, which switches the hologram on for the eyes as well. With the
    // head add-on unlocked, head and eyes return to their normal look.
    if (HasParts(currentSkinPartTypes, SkinPartType::HeadAddon)) SetFloat(Head | Eyes, PartChannels().hologramOn, 0);
}

// Writes 0 to the channels of unlocked parts and `lockedValue` to the rest. With only HeadAddon
// unlocked and a value of 1, `_Item1` gets 0 and the other seven channels get 1.
void VqCharacterController::SetPartChannels(SkinPartType unlocked, float lockedValue) {
    // Takes back the 1 that FullyLockCharacter may have left here.
    SetFloat(Dressed | Eyes | Item, PartChannels().all, 0);
    for (const auto& [part, id] : PartChannels().parts)
        SetFloat(Dressed, id, HasParts(unlocked, part) ? 0 : lockedValue);
}

void VqCharacterController::SetLockedPartsHologramToValue(float value) { SetPartChannels(currentSkinPartTypes, value); }

// Works from the set it is given and leaves currentSkinPartTypes alone, so a running pulse still
// follows the parts from LockParts.
void VqCharacterController::DMSetLockedPartsHologramToValue(SkinPartType part) { SetPartChannels(part, 1); }

// Sets the pulse up but does not start it: canAnimateLockedSkinParts must be true as well. Both
// curves must be present, since the animation dereferences them without a test.
void VqCharacterController::SetHologramAnimationParameters(float lerp, float intensity, float speed,
                                                           std::shared_ptr<Curve> curveUp,
                                                           std::shared_ptr<Curve> curveDown) {
    lerpForHologramAnimation = lerp;
    hologramAnimationIntensity = intensity;
    hologramAnimationSpeed = speed;
    hologramAnimationCurveUp = std::move(curveUp);
    hologramAnimationCurveDown = std::move(curveDown);
}

void VqCharacterController::AnimateLockedSkinParts() {
    if (locked || !canAnimateLockedSkinParts) return;
    // Speed counts runs through a curve per second: at speed 2 one run takes half a second.
    lerpForHologramAnimation += Clock::FrameStep() * hologramAnimationSpeed;
    // Only the copy is clamped. A sum of 1.15 is evaluated at 1, so the end of the curve is shown
    // before the run starts over.
    const float time = Clamp01(lerpForHologramAnimation);
    const Curve& curve = animationDown ? *hologramAnimationCurveUp : *hologramAnimationCurveDown;
    const float pulse = curve.Evaluate(time) * hologramAnimationIntensity;

    SetFloat(Dressed | Eyes, PartChannels().all, 0);
    for (const auto& [part, id] : PartChannels().parts) {
        // Each channel goes only to the pieces that its part can touch. Face and head add-ons
        // replace this default with sets that take in the head gear.
        unsigned pieces = Body | GearBody;
        if (part == SkinPartType::FaceAddon) pieces = Body | Head | GearHead;
        if (part == SkinPartType::HeadAddon) pieces = Body | GearHead;
        SetFloat(pieces, id, HasParts(currentSkinPartTypes, part) ? 0 : pulse);
    }

    if (time < 1) return;
    // The overshoot is dropped, so each run starts at exactly 0, and the next one uses the other
    // curve.
    lerpForHologramAnimation = 0;
    animationDown = !animationDown;
}

// Turns the materials into a mask in which one part has the value 1 and the others 0. The
// comparison is for equality, so a combination of several parts matches no channel.
// ChangeToNormalMaterials does not bring the former shader back.
void VqCharacterController::ShowOnlySkinPart(SkinPartType type, Shader* maskShader) {
    const SkinPartChannels& channels = PartChannels();
    const auto mask = [&](Material& material) {
        material.SetShader(maskShader);
        material.values.SetFloat(channels.hologramOn, 1); // the shader reads the channels only then
    };
    ForMaterials(Dressed | Item, [&](Material& material) {
        mask(material);
        material.values.SetFloat(channels.all, 0);
        if (BuildStore::Group() == StoreGroup::Amazon) material.SetPass("ColorMask", false);
    });
    for (const auto& [part, id] : channels.parts) {
        SetFloat(Dressed, id, part == type ? 1 : 0);
        // The item carries the mask only when the special item itself is asked for; for other
        // parts its channels are all 0.
        SetFloat(Item, id, part == type && part == SkinPartType::SpecialItem ? 1 : 0);
    }

    // What is worn on the face is hard to tell without one.
    const bool showsFace = type == SkinPartType::FaceAddon;
    eyeRendererL->SetShown(showsFace);
    eyeRendererR->SetShown(showsFace);
    // Hidden eyes keep the shader and values they had.
    if (!showsFace) return;
    ForMaterials(Eyes, mask);
    // Comes after the step that writes 0 to the same value on the dressed pieces, so the face
    // keeps its faint 0.4.
    SetFloat(Head | Eyes, channels.all, 0.4f);
}

// ---------------------------------------------------------------- surroundings

void VqCharacterController::ToggleBuilderMaterials(bool enable) {
    // The gear too, or the builder's curve would carry it off the body.
    SetFloat(Dressed | Eyes | Item, "_CurveType", enable ? 1 : 0);
    SetFloat(Dressed | Eyes | Item, "_FogEnabled", enable ? 1 : 0);
}

void VqCharacterController::EnableGlow(bool enable) { SetFloat(Dressed | Eyes | Item, "_GlowOn", enable ? 1 : 0); }

void VqCharacterController::ChangeMaterialRenderQueue(bool enable) {
    ForMaterials(Dressed | Eyes | Item, [&](Material& material) { material.queue = enable ? 3008 : 2000; });
    // With fewer than two head gear renderers there is no visor to treat apart.
    if (gearHeadRenderers.Count() < 2) return;
    // Has to follow the general pass, which may have given the visor the common number. It stays
    // above the rest in both cases: 3009 against 3008, or 3000 against 2000.
    if (Material* visor = rendererMaterialPairs.MaterialOf(gearHeadRenderers[1])) visor->queue = enable ? 3009 : 3000;
}

void VqCharacterController::SetColorValues(Colour lightColor, Colour wrapColor) {
    rendererMaterialPairs.OverrideLighting(lightColor, wrapColor);
}

void VqCharacterController::ResetColorValues() { rendererMaterialPairs.ResetLighting(); }

}
