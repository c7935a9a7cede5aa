#pragma once

#include "engine/particles/Particles.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

/// Animates a setting of a particle system. A child trigger property gets the value and the particle system.
template <class T>
class OrrinParticleSystemPropertyBase : public OrrinAnimationPropertyBase<T> {
public:
    bool IsCustom() const override { return true; }
    void Initialize(OrrinSequence& sequence) override;
    T GetValue(Engine::Object* target) override;

protected:
    virtual T& Setting(Engine::Particles& particles) const = 0;
    void SetValue(const T& value, Engine::Object* target) override;
    void PostEvaluateAtTime(double time, double duration, const T& value, Engine::Object* target) override;
    bool IsCustomValid() const override;

private:
    Engine::Ref<Compiler::OrrinTriggerPropertyBase<T, Engine::Ref<Engine::Particles>>> triggerPropertyCast;
};

class OrrinParticleSystemEMPropertyEnabled final : public OrrinParticleSystemPropertyBase<bool> {
    bool& Setting(Engine::Particles& particles) const override { return particles.emitting; }
};
class OrrinParticleSystemMainPropertySimulationSpeed final : public OrrinParticleSystemPropertyBase<float> {
    float& Setting(Engine::Particles& particles) const override { return particles.simulationSpeed; }
};
class OrrinParticleSystemMainPropertyStartColor final
    : public OrrinParticleSystemPropertyBase<Engine::ParticleColour> {
    Engine::ParticleColour& Setting(Engine::Particles& particles) const override { return particles.startColour; }
};

}
