/*
 * Turns off the particle systems' own emission in Init, so that particles come only from the
 * bursts that Play fires.
 */
#include "effects/vfx/ParticleSystemEffect.h"

#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void ParticleSystemEffect::Init() {
    for (auto& particles : particleSystems) particles->playAtStart = particles->emitting = false;
}

void ParticleSystemEffect::Play(Engine::Transform* parent) {
    if (parent) {
        GetTransform().SetParent(parent);
        GetTransform().SetLocalPosition(Engine::Zero);
    }
    // A burst's own timing plays no part here: two bursts of at most 5 and 10 give 15 particles at
    // once.
    for (auto& particles : particleSystems)
        for (const Engine::ParticleBurst& burst : particles->bursts) particles->Emit(burst.most);
}

void ParticleSystemEffect::Register() {
    Engine::Class<ParticleSystemEffect, Component>("ParticleSystemEffect")
        .Field("ParticleSystems", &ParticleSystemEffect::particleSystems);
}

}
