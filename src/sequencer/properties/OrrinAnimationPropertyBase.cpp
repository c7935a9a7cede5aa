#include "sequencer/properties/OrrinAnimationPropertyBase.h"

#include "engine/values/Format.h"
#include "sequencer/animation/OrrinAnimationDataBase.h"
#include "sequencer/animation/OrrinInterpolatorOverseer.h"

namespace Pentaro::Orrin {

template <class T> void OrrinAnimationPropertyBase<T>::Initialize(OrrinSequence& sequence) {
    OrrinAnimationPropertyComponentBase::Initialize(sequence);
    animationDataCast = dynamic_cast<OrrinAnimationDataBase<T>*>(animationData.Get());
    interpolator = OrrinInterpolatorOverseer::GetInterpolator<T>();
}

template <class T> void OrrinAnimationPropertyBase<T>::OnEnter() {
    if (hasOverridenTargetComponents) {
        overridenEnterValues.resize(overridenTargetComponents.size());
        for (size_t i = 0; i < overridenTargetComponents.size(); ++i)
            if (Engine::Object* target = overridenTargetComponents[i]) overridenEnterValues[i] = GetValue(target);
    } else {
        enterValue = GetValue(targetComponent);
        animationDataCast->TrySyncStartingValues(enterValue);
    }
    animationDataCast->OnEnter();
}

template <class T> void OrrinAnimationPropertyBase<T>::OnExit() { animationDataCast->OnExit(); }

template <class T> void OrrinAnimationPropertyBase<T>::OnSetTargets(const ActorList& actors) {
    overridenEnterValues.resize(actors.size());
}

template <class T> void OrrinAnimationPropertyBase<T>::EvaluateAtTime(double time, double duration) {
    if (!hasOverridenTargetComponents) return EvaluateTarget(time, duration, enterValue, targetComponent);
    const size_t count = overridenTargetComponents.size();
    overridenEnterValues.resize(count); // a retargeting that failed half-way leaves another number
    for (size_t i = 0; i < count; ++i) {
        const T entered = overridenEnterValues[i];
        animationDataCast->TrySyncStartingValues(entered);
        EvaluateTarget(time, duration, entered, overridenTargetComponents[i]);
    }
}

template <class T>
void OrrinAnimationPropertyBase<T>::EvaluateTarget(double time, double duration, const T& entered,
                                                   Engine::Object* target) {
    T value = animationDataCast->EvaluateAtTime(time, duration);
    if (applyMultiplier) value = interpolator->MultiplyScalar(value, multiplier);
    if (applyOffset) value = interpolator->Add(value, offset);
    using enum EOrrinAnimationPropertyType;
    switch (propertyType) {
    case Set:
        value = ProcessValueComponents(value, target);
        break;
    case Add:
        value = interpolator->Add(entered, value);
        break;
    case RelativeAdd:
        value = interpolator->Add(GetValue(target), value);
        break;
    case Multiply:
        value = interpolator->Multiply(entered, value);
        break;
    case RelativeMultiply:
        value = interpolator->Multiply(GetValue(target), value);
        break;
    default:
        throw Engine::Error(Engine::Format("{0} not handled", static_cast<int>(propertyType)));
    }
    animationDataCast->PostprocessFinalValue(value, target);
    PostEvaluateAtTime(time, duration, value, target);
}

template class OrrinAnimationPropertyBase<bool>;
template class OrrinAnimationPropertyBase<int32_t>;
template class OrrinAnimationPropertyBase<float>;
template class OrrinAnimationPropertyBase<double>;
template class OrrinAnimationPropertyBase<Engine::Vector2>;
template class OrrinAnimationPropertyBase<Engine::Vector3>;
template class OrrinAnimationPropertyBase<Engine::Vector4>;
template class OrrinAnimationPropertyBase<Engine::Rotation>;
template class OrrinAnimationPropertyBase<Engine::Colour>;
template class OrrinAnimationPropertyBase<Engine::Rect>;
template class OrrinAnimationPropertyBase<std::shared_ptr<Engine::Gradient>>;
template class OrrinAnimationPropertyBase<Engine::Ref<Engine::Sprite>>;
template class OrrinAnimationPropertyBase<Engine::Ref<Engine::Material>>;
template class OrrinAnimationPropertyBase<Engine::ParticleColour>;

}
