/*
 * Makes the effects and add-ons that a hero wears, and starts, stops and places them. Nearly all
 * go through `InstantiateOnce`, which copies a template under a joint and stores the copy in a
 * field; what was never made is null, and `EnableEffects` and `DisableEffects` skip it. The
 * snowball takes the save-me charge, so the order of those two calls matters. Effects of clip
 * events take another path: `OnSpawnBuilderVfx` makes one copy per prefab, then moves and reuses
 * it.
 */
#include "characters/VqCharacterController.h"

#include "characters/addons/KiteController.h"
#include "characters/addons/SnowballController.h"
#include "core/util/Assert.h"
#include "effects/superpower/HeroSuperpowerControllers.h"
#include "effects/vfx/BuilderEffectController.h"
#include "effects/vfx/EffectController.h"
#include "effects/vfx/GrowingEffect.h"
#include "effects/vfx/ParticleSystemEffect.h"
#include "engine/objects/SceneObject.h"
#include "engine/particles/Particles.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;
using Pentaro::Orrin::OrrinSequence;

/// Says whether it made the copy now.
template <class T>
static bool InstantiateOnce(Ref<T>& field, const T* reference, Transform* parent, Keep keep = Keep::LocalPlace) {
    // False for a missing template and for a field already filled, so callers set up a copy just
    // once. A later call with another template keeps the first copy.
    if (field || !reference) return false;
    field = &Instantiate(*reference, parent, keep);
    return true;
}

// Only the first actor of the list moves. A sequence without the parameter, or with an empty list,
// stays as it is.
static void MoveActorToHand(const OrrinSequence& sequence, const char* parameter, Transform* hand) {
    const auto* actors = sequence.GetActorListParameter(parameter);
    if (actors && !actors->empty()) actors->front()->GetTransform().SetParent(hand, false);
}

void VqCharacterController::InstantiateShield(const EffectController* reference) {
    if (InstantiateOnce(shield, reference, vfxJoint)) shield->Init();
}

void VqCharacterController::InstantiateMagnet(const MagnetEffectController* reference) {
    if (InstantiateOnce(magnet, reference, vfxJoint)) magnet->Init();
}

void VqCharacterController::InstantiateDoubleCoins(const EffectController* reference) {
    if (InstantiateOnce(doubleCoin, reference, vfxJoint)) doubleCoin->Init();
}

void VqCharacterController::InstantiatePower(const EffectController* reference) {
    if (InstantiateOnce(power, reference, vfxJoint)) power->Init();
}

void VqCharacterController::InstantiateCoinPickup(const ParticleSystemEffect* reference) {
    if (InstantiateOnce(coinPickup, reference, vfxJoint)) coinPickup->Init();
}

void VqCharacterController::InstantiateTokenPickup(const ParticleSystemEffect* reference) {
    if (InstantiateOnce(tokenPickup, reference, vfxJoint)) tokenPickup->Init();
}

void VqCharacterController::InstantiateSuperpower(const SuperpowerController* reference) {
    if (!InstantiateOnce(superpowerController, reference, vfxJoint)) return;
    superpowerController->Init(jointsRoot, bodyJoint, addonJoint, leftHandJoint, rightHandJoint);
    // Only this kind of superpower takes a board. For others the cast gives null and the special
    // item is left alone.
    auto* rider = dynamic_cast<TibboSuperpowerController*>(superpowerController.Get());
    if (rider && specialItemRenderer) rider->SetBoard(&specialItemRenderer->GetObject());
}

void VqCharacterController::InstantiateVertigo(const Particles* reference) {
    InstantiateOnce(vertigo, reference, vfxJoint);
}

void VqCharacterController::InstantiateSmack(const Particles* reference) {
    InstantiateOnce(smack, reference, vfxJoint);
}

void VqCharacterController::InstantiateCocoSmack(const Particles* reference) {
    InstantiateOnce(cocoSmack, reference, vfxJoint);
}

void VqCharacterController::InstantiateFloorFallSmoke(const Particles* reference) {
    InstantiateOnce(floorFallSmoke, reference, vfxJoint);
}

void VqCharacterController::InstantiateHitSmoke(const Particles* reference) {
    InstantiateOnce(hitSmoke, reference, vfxJoint);
}

void VqCharacterController::InstantiateRopeSparks(const Particles* reference) {
    InstantiateOnce(ropeSparks, reference, vfxJoint);
}

void VqCharacterController::InstantiateFireworks(const Particles* reference) {
    // The one effect here that asks for `WorldPlace`; the others take the default, `LocalPlace`.
    InstantiateOnce(fireworks, reference, vfxJoint, Keep::WorldPlace);
}

void VqCharacterController::InstantiateWaterSplash(const Sequence* reference) {
    InstantiateOnce(waterSplash, reference, vfxJoint);
}

void VqCharacterController::InstantiateCheckpointHit(const Sequence* reference, CharacterType characterType) {
    if (!InstantiateOnce(checkpointHit, reference, vfxJoint)) return;
    // The actor goes to the hand before the sequence plays, so the effect is in place from the
    // start. What is played is named after the character type.
    MoveActorToHand(*checkpointHit, "HandEffect", rightHandJoint);
    checkpointHit->Play(CharacterTypeUtils::CharacterTypeAsString(characterType), true);
}

void VqCharacterController::InstantiateSaveMeCharge(const Sequence* reference, CharacterType characterType) {
    if (!InstantiateOnce(saveMeCharge, reference, vfxJoint)) return;
    // Two parameters, one for each hand: the first goes to the right, the second to the left.
    MoveActorToHand(*saveMeCharge, "HandEffect1", rightHandJoint);
    MoveActorToHand(*saveMeCharge, "HandEffect2", leftHandJoint);
    saveMeCharge->Play(CharacterTypeUtils::CharacterTypeAsString(characterType), true);
}

void VqCharacterController::InstantiateKite(const KiteController* reference) {
    // Only a new copy is switched off, so calling this again doesn't hide a kite in use.
    if (InstantiateOnce(kiteController, reference, addonJoint)) kiteController->GetObject().SetActive(false);
}

void VqCharacterController::InstantiateSnowball(const SnowballController* reference) {
    // The charge is handed over only here. If it were made afterwards, a second call wouldn't pass
    // it on, because the snowball would already exist.
    if (InstantiateOnce(snowballController, reference, addonJoint)) snowballController->Init(saveMeCharge);
}

void VqCharacterController::AttachGadget(AddOnController& gadget, bool attachShadow) {
    // Attaching a gadget twice keeps one entry, but still hands it the shadow.
    // `EnableCustomShadow` doesn't go through the gadgets, so another call here can pass on a
    // changed material.
    if (!activeAddOns.Contains(&gadget)) activeAddOns.push_back(&gadget);
    if (isShadowEnabled && attachShadow) gadget.SetShadowMaterial(currentShadowMaterial);
}

// Undoes only part of `DisableEffects`: the superpower's object, which that also switches off,
// isn't switched on here.
void VqCharacterController::EnableEffects() {
    if (vertigo) vertigo->GetObject().SetActive(true);
    if (checkpointHit) checkpointHit->GetObject().SetActive(true);
    if (saveMeCharge) saveMeCharge->GetObject().SetActive(true);
}

void VqCharacterController::DisableEffects() {
    // Stopping comes before clearing, since an effect that still emits could fill up again after
    // `Clear`.
    for (Particles* effect : {vertigo.Get(), smack.Get(), cocoSmack.Get(), floorFallSmoke.Get(), hitSmoke.Get(),
                              ropeSparks.Get(), fireworks.Get()})
        if (effect) effect->Stop();
    // Goes by the tree rather than by the fields, so it also reaches particles inside other
    // effects below this model.
    for (Particles* effect : GetObject().GetComponentsInChildren<Particles>()) effect->Clear();
    if (vertigo) vertigo->GetObject().SetActive(false);
    if (checkpointHit) checkpointHit->GetObject().SetActive(false);
    if (saveMeCharge) saveMeCharge->GetObject().SetActive(false);
    if (superpowerController) superpowerController->GetObject().SetActive(false);
    // No field of this class holds these, so they have to be looked up.
    for (GrowingEffect* effect : GetObject().GetComponentsInChildren<GrowingEffect>()) effect->Hide();
}

void VqCharacterController::ResetCheckpointHit() {
    // Leaves the object active, unlike `DisableEffects`, so the sequence can be played again
    // without `EnableEffects`.
    if (checkpointHit) checkpointHit->Play("Stop", true);
}

void VqCharacterController::OnSpawnBuilderVfx(int index) {
    const int count = characterAnimationUpgradeVfxDatas.Count();
    // The index comes from a clip, so it's checked before the list is read: with two entries, 0
    // and 1 pass, while -1 and 2 throw.
    Assert::IsTrue(
        index >= 0 && index < count,
        "OnSpawnBuilderVfx() method wanted to spawn VFX with index {0} but VFX with such index doesn't exist for "
        "character prefab {1}. Number of linked VFX Data for this character: {2}. In BuilderData asset there are "
        "common Character Upgrade Animation VFX data. All definitions must exist there and after adding a new "
        "one, Characters must get reimported.",
        index, Name(), count);
    const CharacterAnimationUpgradeVfxData& entry = characterAnimationUpgradeVfxDatas[index];
    const CharacterAnimationUpgradeVfxBaseData& data = entry.baseData;
    // Searches by prefab, not by index. Two entries with the same prefab share one copy, which
    // jumps to the place of the latest event.
    auto known = std::ranges::find(builderVfxInstances, data.vfxPrefab.Get(),
                                   [](const BuilderVfx& effect) { return effect.prefab.Get(); });
    // `insert` can move the vector's storage, so the iterator is taken anew from its result.
    if (known == builderVfxInstances.end()) known = builderVfxInstances.insert(known, {data.vfxPrefab, nullptr});
    if (!known->instance) known->instance = &Instantiate(*data.vfxPrefab);

    Transform& place = known->instance->GetTransform();
    if (data.dontParent) {
        // A loose effect stays where it was spawned while the hero moves on. The offset is along
        // the world's axes: a parent at height 1 and an offset of 0.5 upwards give height 1.5.
        place.SetPosition(entry.parent->Position() + data.offset);
    } else {
        place.SetParent(entry.parent, false);
        place.SetLocalPosition(data.offset);
    }
    // A loose effect has no parent to take its size from, so it gets the joint's world scale here.
    place.SetLocalScale(entry.parent->WorldScale());
    // Called at each event, for a reused copy too, and only once place and scale are set.
    if (auto* effect = place.GetComponent<BuilderEffectController>()) effect->OnSpawn();
}

}
