/*
 * Spawns an optional particle system for a prop, plays and stops it on request, and adds a stream
 * mesh whose direction can be held while the prop turns. OnSpawn comes first: it creates the
 * particles that the other calls use, and in the stream it stores the root's local pose that
 * UnFreezeRotation returns to. Without a prefab, or with the effect disabled, there are no
 * particles and PlayPropEffect does nothing.
 */
#include "effects/vfx/BuilderPropEffectController.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BuilderPropEffectController::OnSpawn(Transform& parent, bool propEffectEnabled) {
    if (!propEffectParticleSystemPrefab || !propEffectEnabled) return;
    // With reparent they hang on the parent instead of the root, so PlayPropEffect has to place
    // them itself.
    propEffectParticleSystem = &Instantiate(*propEffectParticleSystemPrefab, reparent ? &parent : propEffectRoot.Get());
}

void BuilderPropEffectController::PlayPropEffect() {
    if (!propEffectParticleSystem) return;
    if (reparent) {
        propEffectParticleSystem->GetTransform().SetPosition(propEffectRoot->Position());
        propEffectParticleSystem->GetTransform().SetWorldRotation(propEffectRoot->WorldRotation());
    }
    propEffectParticleSystem->Play();
}

void BuilderPropEffectController::StopPropEffect() {
    if (propEffectParticleSystem) propEffectParticleSystem->Stop();
}

void BuilderStreamPropEffectController::OnSpawn(Transform& parent, bool propEffectEnabled) {
    BuilderPropEffectController::OnSpawn(parent, propEffectEnabled);
    // Read even when the effect is disabled, so the stream needs its root in either case.
    initialLocalRotation = propEffectRoot->LocalRotation();
    initialLocalPosition = propEffectRoot->LocalPosition();
    streamMesh->SetActive(propEffectEnabled);
}

void BuilderStreamPropEffectController::StopPropEffect() {
    BuilderPropEffectController::StopPropEffect();
    streamMesh->SetActive(false);
}

void BuilderStreamPropEffectController::PlayPropEffectSequence(const std::string& bookmark) {
    if (propEffectSequence) propEffectSequence->Play(bookmark, false);
}

void BuilderStreamPropEffectController::FreezeRotation() { frozenRotation = propEffectRoot->WorldRotation(); }

void BuilderStreamPropEffectController::UnFreezeRotation() {
    // Without this, EachLateFrame would turn the root back to the frozen direction after the pose
    // is restored.
    frozenRotation.reset();
    propEffectRoot->SetLocalRotation(initialLocalRotation);
    propEffectRoot->SetLocalPosition(initialLocalPosition);
}

void BuilderStreamPropEffectController::EachLateFrame() {
    if (frozenRotation) propEffectRoot->SetWorldRotation(*frozenRotation);
}

void BuilderPropEffectController::Register() {
    using This = BuilderPropEffectController;
    using Stream = BuilderStreamPropEffectController;
    Class<This, Component>("BuilderPropEffectController")
        .Field("PropEffectParticleSystemPrefab", &This::propEffectParticleSystemPrefab)
        .Field("PropEffectRoot", &This::propEffectRoot)
        .Field("Reparent", &This::reparent);
    Class<Stream, This>("BuilderStreamPropEffectController")
        .Field("StreamMesh", &Stream::streamMesh)
        .Field("PropEffectSequence", &Stream::propEffectSequence);
}

}
