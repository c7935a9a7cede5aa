#pragma once

#include "engine/drawing/Material.h"
#include "engine/maths/Gradient.h"
#include "engine/particles/Particles.h"
#include "sequencer/properties/OrrinAnimationPropertyComponentBase.h"

namespace Pentaro::Orrin {

template <class T> class OrrinAnimationDataBase;
template <class T> class OrrinValueInterpolatorBase;

/// How the evaluated value meets the target's. Add and Multiply start from the value at entry; the relative ones from the
/// present one, so they apply once more with every evaluation.
enum class EOrrinAnimationPropertyType : int32_t { Set, Add, RelativeAdd, Multiply, RelativeMultiply };

/// Animates values of one type: bool, int32_t, float, double, Colour, Rotation, Rect, Vector2, Vector3, Vector4,
/// shared_ptr<Gradient>, Ref<Material>, Ref<Sprite> or ParticleColour.
template <class T>
class OrrinAnimationPropertyBase : public OrrinAnimationPropertyComponentBase {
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
    void OnSetTargets(const Engine::List<Engine::Ref<Engine::SceneObject>>& actors) override;
    void EvaluateAtTime(double time, double duration) override;
    const std::type_info& GetPropertyType() const override { return typeid(T); }

    virtual T GetValue(Engine::Object* target) = 0;

protected:
    virtual void SetValue(const T& value, Engine::Object* target) = 0;
    /// Writes the final value of one target, and hands it to the child trigger property.
    virtual void PostEvaluateAtTime(double time, double duration, const T& value, Engine::Object* target) = 0;
    /// Set mode: puts the target's own components where they aren't animated.
    virtual T ProcessValueComponents(const T& value, Engine::Object* target) { return (void)target, value; }

private:
    void EvaluateTarget(double time, double duration, const T& enterValue, Engine::Object* target);

    Engine::Ref<OrrinAnimationDataBase<T>> animationDataCast;
    OrrinValueInterpolatorBase<T>* interpolator = nullptr;
    T enterValue{};
    Engine::List<T> overridenEnterValues; // one for each overriding target
};

}
