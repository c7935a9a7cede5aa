#include "run/effects/VFXPoolBase.h"

#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void VFXPoolBase::WhenContentLoaded() {
    const auto found = GetObject().GetComponentsInChildren<Engine::Particles>();
    particleSystems.assign(found.begin(), found.end());
}

void VFXPoolBase::SetEffectColor(Engine::ValueId property, Engine::Colour colorValue) {
    static auto& block = *new Engine::ShaderValues; // kept, so that its memory serves every call
    for (auto& renderer : particleSystemRenderers) {
        block = renderer->Values();
        block.SetColour(property, colorValue);
        renderer->SetValues(block);
    }
}

void VFXPoolBase::Register() {
    Engine::Class<VFXPoolBase, PoolPrefabBase>("VFXPoolBase")
        .Field("ParticleSystems", &VFXPoolBase::particleSystems)
        .Field("ParticleSystemRenderers", &VFXPoolBase::particleSystemRenderers);
}

}
