/*
 * Gives a gadget its effects and its preview on the selection screen. Exhaust fires are added
 * joint by joint and then played together, by the name of a bookmark. The preview borrows the
 * gadget: it moves it under another parent, swaps its materials and plays two clips, and ending it
 * puts these back. The inPreview flag makes sure that borrowing and giving back happen in turns.
 */
#include "run/setpieces/gadgets/vehicles/GadgetController.h"

#include "characters/addons/GadgetExhaustController.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "effects/vfx/GrowingEffect.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GadgetController::OnAwake() {
    SkinnedAddOnController::OnAwake();
    appearFlash = &Instantiate(*appearFlashPrefab, &GetTransform());
    Pentaro::Orrin::ActorList actors;
    // The flash is told which objects to act on once, here, so a renderer paired later wouldn't be
    // part of it.
    for (const MaterialValues& pair : rendererMaterialPairs) actors.push_back(&pair.renderer->GetObject());
    appearFlash->SetActorListParameter("Renderers", actors);
}

// Effects

void GadgetController::AddExhaust(Transform& joint) {
    exhaustFires.push_back(&Instantiate(*exhaustFirePrefab, &joint));
}

void GadgetController::PlayExhausts(const char* bookmark, bool instant) {
    // With no exhausts added, this does nothing.
    for (Sequence* fire : exhaustFires) fire->Play(bookmark, instant);
}

void GadgetController::SetExhaustFireColorsForCharacter(const CharacterSkinGroup& characterSkinGroup) {
    const CharacterSkinGroup& hero = characterSkinGroup;
    for (Sequence* fire : exhaustFires)
        if (auto* flame = fire->GetComponent<GadgetExhaustController>())
            flame->SetExhaustColors(hero.innerFlamePrimaryColor, hero.innerFlameSecondaryColor,
                                    hero.outerFlamePrimaryColor, hero.outerFlameSecondaryColor);
}

void GadgetController::Appear() { appearFlash->Play(true, false); }

void GadgetController::EnableIdleEffects(bool enable, bool instant) {
    PlayExhausts(enable ? "Start" : "Stop", instant);
}

void GadgetController::Speedup(bool enable, bool autostop, bool instant) {
    // Set before the bookmark plays, so the sequence already has the new value when it starts.
    for (Sequence* fire : exhaustFires) fire->SetBoolParameter("EnhanceAutoStop", autostop);
    PlayExhausts(enable ? "Enhance" : "EnhanceStop", instant);
}

// The preview

void GadgetController::EnablePreviewForGadgetSelection(bool enable, Transform* parent) {
    preview.Stop();
    if (enable) preview = StartRoutine(PlayPreview());
    // Only a real change moves the gadget. Enabling twice restarts the clips but doesn't call
    // StartPreview again, which would save the preview's parent as the one to return to.
    if (std::exchange(inPreview, enable) != enable) {
        if (enable)
            StartPreview(parent);
        else
            EndPreview();
    }
    if (!enable) return;
    GetTransform().SetLocalScale(gadgetSelectionScaleVector);
    GrowingEffect::Show(GetObject(), true); // it may still be shrinking away
}

// Starts the shrinking but leaves inPreview set, so the parent and materials stay swapped until
// the preview is disabled.
void GadgetController::LeavePreview() {
    preview.Stop();
    GrowingEffect::Show(GetObject(), false);
}

void GadgetController::StartPreview(Transform* parent) {
    PrepareGadget();
    Transform& place = GetTransform();
    // Has to be saved before the move, as EndPreview puts the gadget back under it.
    previousParent = place.Parent();
    place.SetParent(parent, false);
    place.SetLocalPosition(gadgetSelectionPositionVector);
    for (const MaterialValues& pair : rendererMaterialPairs) pair.renderer->SetSharedMaterial(gadgetSelectionMaterial);
}

void GadgetController::EndPreview() {
    Transform& place = GetTransform();
    place.SetParent(previousParent, false);
    // Position and scale go back to fixed values, not saved ones, so outside the preview a gadget
    // belongs at its parent's origin at full scale.
    place.SetLocalPosition(Zero);
    place.SetLocalScale(One);
    animation->Stop();
    animation->Remove(resetClip->Name());
    animation->Remove(rotationClip->Name());
    for (const MaterialValues& pair : rendererMaterialPairs) pair.renderer->SetSharedMaterial(pair.material);
}

// Plays the reset clip once, waits for its length, then loops the rotation. Stopping the routine
// during the wait keeps the rotation from starting after the preview has ended.
Routine GadgetController::PlayPreview() {
    const auto play = [this](Clip& clip, Clip::Wrap wrap) {
        animation->Stop();
        animation->Add(clip, clip.Name()).wrap = wrap;
        animation->Play(clip.Name());
    };
    play(*resetClip, Clip::Wrap::Once);
    co_await Seconds(resetClip->length);
    play(*rotationClip, Clip::Wrap::Loop);
}

void GadgetController::Register() {
    using This = GadgetController;
    // The names in Uses match strings that the methods above pass to the sequences, so a name
    // changed there has to change here too.
    Class<This, SkinnedAddOnController>("GadgetController")
        .Field("gadgetType", &This::gadgetType)
        .Field("animation", &This::animation)
        .Field("rotationClip", &This::rotationClip)
        .Field("resetClip", &This::resetClip)
        .Field("exhaustFirePrefab", &This::exhaustFirePrefab)
        .Uses({"Start", "Stop", "Enhance", "EnhanceStop", "Slide", "EnhanceAutoStop"})
        .Field("appearFlashPrefab", &This::appearFlashPrefab)
        .Uses({"Renderers"})
        .Field("gadgetSelectionScaleVector", &This::gadgetSelectionScaleVector)
        .Field("gadgetSelectionPositionVector", &This::gadgetSelectionPositionVector)
        .Field("gadgetSelectionMaterial", &This::gadgetSelectionMaterial);
}

}
