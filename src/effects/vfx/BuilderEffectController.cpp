#include "effects/vfx/BuilderEffectController.h"

#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BuilderParticlesEffectController::OnSpawn() {
    for (const auto& particles : particleSystems) particles->Play();
}

void GenericParticleBuilderEffect::OnSpawn(bool) {
    for (const auto& particles : particleSystems) particles->Play();
}

void GenericParticleBuilderEffect::OnDespawn() {
    for (const auto& particles : particleSystems) particles->Stop();
}

void SmokeEffect::OnSpawn(bool lockedWorld) {
    GenericParticleBuilderEffect::OnSpawn(lockedWorld);
    for (const auto& particles : particleSystems)
        particles->OwnMaterial().queue = lockedWorld ? lockedWorldRenderQueue : unlockedWorldRenderQueue;
}

void SmokeEffect::OnDespawn() {
    if (fadeSequence) fadeSequence->Play(true, false);
    GenericParticleBuilderEffect::OnDespawn();
}

void BuilderEffectController::Register() {
    Class<BuilderEffectController, Component>("BuilderEffectController");
    Class<BuilderParticlesEffectController, BuilderEffectController>("BuilderParticlesEffectController")
        .Field("ParticleSystems", &BuilderParticlesEffectController::particleSystems);
    Class<BuilderEffectHookController, Component>("BuilderEffectHookController");
    Class<GenericParticleBuilderEffect, BuilderEffectHookController>("GenericParticleBuilderEffect")
        .Field("ParticleSystems", &GenericParticleBuilderEffect::particleSystems);
    Class<SmokeEffect, GenericParticleBuilderEffect>("SmokeEffect")
        .Field("FadeSequence", &SmokeEffect::fadeSequence)
        .Field("LockedWorldRenderQueue", &SmokeEffect::lockedWorldRenderQueue)
        .Field("UnlockedWorldRenderQueue", &SmokeEffect::unlockedWorldRenderQueue);
}

}
