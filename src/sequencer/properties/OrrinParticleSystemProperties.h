/*
 * Binds animated properties to single data members of a particle system at compile time, so a new
 * setting needs only a value type and a member pointer. Initialize casts the child trigger once
 * and keeps it in its typed form. At each evaluation PostEvaluateAtTime hands the value, the
 * target and that child to WriteAndCall of the base.
 */
#pragma once

#include "engine/particles/Particles.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

/// Animates a setting of a particle system. A child trigger property gets the value and the particle system.
/// A target that is gone reads zero and is never written.
template <class T, T Engine::Particles::* Setting>
class OrrinParticleSystemPropertyBase : public OrrinAnimationPropertyBase<T> {
    using Child = Compiler::OrrinTriggerPropertyBase<T, Engine::Ref<Engine::Particles>>;

public:
    void Initialize(OrrinSequence& sequence) override {
        OrrinAnimationPropertyBase<T>::Initialize(sequence);
        // The cast gives null if there is no child, or if its arguments aren't exactly this value
        // type and a particle system reference.
        triggerPropertyCast = dynamic_cast<Child*>(this->triggerProperty.Get());
    }
    bool IsCustomValid() const override { return dynamic_cast<Engine::Particles*>(this->targetComponent.Get()); }
    T GetValue(Engine::Object* target) override {
        auto* particles = dynamic_cast<Engine::Particles*>(target);
        // For a target that isn't a particle system, emitting reads false and simulationSpeed
        // reads 0.
        return particles ? particles->*Setting : T{};
    }

protected:
    void SetValue(const T& value, Engine::Object* target) override {
        // The target is cast on every write and not cached, since each call may bring another
        // object.
        if (auto* particles = dynamic_cast<Engine::Particles*>(target)) particles->*Setting = value;
    }
    void PostEvaluateAtTime(double, double, const T& value, Engine::Object* target) override {
        // A target of another kind leaves the reference for the child empty.
        this->WriteAndCall(value, target, triggerPropertyCast.Get(),
                           Engine::Ref<Engine::Particles>(dynamic_cast<Engine::Particles*>(target)));
    }

private:
    Engine::Ref<Child> triggerPropertyCast;
};

class OrrinParticleSystemEMPropertyEnabled final
    : public OrrinParticleSystemPropertyBase<bool, &Engine::Particles::emitting> {};
class OrrinParticleSystemMainPropertySimulationSpeed final
    : public OrrinParticleSystemPropertyBase<float, &Engine::Particles::simulationSpeed> {};
class OrrinParticleSystemMainPropertyStartColor final
    : public OrrinParticleSystemPropertyBase<Engine::ParticleColour, &Engine::Particles::startColour> {};

void RegisterParticleSystemProperties();

}
