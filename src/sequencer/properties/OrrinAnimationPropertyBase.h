#pragma once

#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"
#include "engine/maths/Gradient.h"
#include "engine/particles/Particles.h"
#include "sequencer/properties/OrrinAnimationPropertyComponentBase.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

template <class T> class OrrinAnimationDataBase;
template <class T> class OrrinValueInterpolatorBase;

/// How the evaluated value meets the target's. Add and Multiply start from the value at entry; the relative ones from
/// the present one, so they apply once more with every evaluation.
enum class EOrrinAnimationPropertyType : int { Set, Add, RelativeAdd, Multiply, RelativeMultiply };

/// Animates values of one type, which has to have an interpolator.
template <class T> class OrrinAnimationPropertyBase : public OrrinAnimationPropertyComponentBase {
public:
    EOrrinAnimationPropertyType propertyType = EOrrinAnimationPropertyType::Set;
    T offset{};
    double multiplier = 1;
    bool applyMultiplier = false, applyOffset = false;
    bool executeFunctionOnly = false; // the child trigger property gets the value, the target doesn't

    int ParameterIndex() const override { return -1; } // its track group's parameter retargets it
    void Initialize(OrrinSequence& sequence) override;
    void OnEnter() override;
    void OnExit() override;
    void OnSetTargets(const ActorList& actors) override;
    void EvaluateAtTime(double time, double duration) override;
    const std::type_info& GetPropertyType() const override { return typeid(T); }

    virtual T GetValue(Engine::Object* target) = 0;

protected:
    virtual void SetValue(const T& value, Engine::Object* target) = 0;
    /// The last step for one target: `WriteAndCall` with the family's kind of child.
    virtual void PostEvaluateAtTime(double time, double duration, const T& value, Engine::Object* target) = 0;
    /// Set mode: puts the target's own components where they aren't animated.
    virtual T ProcessValueComponents(const T& value, Engine::Object* target) {
        (void)target;
        return value;
    }

    template <class Child, class... A>
    void WriteAndCall(const T& value, Engine::Object* target, Child* child, const A&... others) {
        // A child that takes the value alone serves every family.
        auto* plain = child ? nullptr : dynamic_cast<Compiler::OrrinTriggerPropertyBase<T>*>(triggerProperty.Get());
        if ((!child && !plain) || !executeFunctionOnly) SetValue(value, target);
        if (child) child->ManualExecute(value, others...);
        if (plain) plain->ManualExecute(value);
    }

private:
    void EvaluateTarget(double time, double duration, const T& entered, Engine::Object* target);

    Engine::Ref<OrrinAnimationDataBase<T>> animationDataCast;
    OrrinValueInterpolatorBase<T>* interpolator = nullptr;
    T enterValue{};
    Engine::List<T> overridenEnterValues; // one for each overriding target
};

}
