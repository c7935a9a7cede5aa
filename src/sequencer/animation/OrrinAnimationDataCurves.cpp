/*
 * Evaluates values that follow curves by treating a value as a row of floats. The event time is
 * folded by the repeat settings, eased to a position, and looked up in the curves, whose results
 * FromNumbers joins into a value again. When the value type is Current, SyncStartingValues goes
 * the other way and writes the target's numbers into the curves themselves, so these are state
 * that changes at run time.
 */
#include "sequencer/animation/OrrinAnimationDataCurves.h"

#include <bit>

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"

namespace Pentaro::Orrin {

/// A value as the floats that its curves give: one, or one for each component.
template <class T> using CurveNumbers = std::array<float, std::is_arithmetic_v<T> ? 1 : sizeof(T) / sizeof(float)>;

// A bool becomes 0 or 1. Other non-arithmetic types are copied bit by bit, which needs a type made
// of floats alone, in the same order as the curves.
template <class T> static CurveNumbers<T> ToNumbers(const T& value) {
    if constexpr (std::is_arithmetic_v<T>)
        return {static_cast<float>(value)};
    else
        return std::bit_cast<CurveNumbers<T>>(value);
}

template <class T> static T FromNumbers(const CurveNumbers<T>& numbers) {
    // A curve counts as true from 1 upwards, so 0.99 is still false.
    if constexpr (std::is_same_v<T, bool>)
        return numbers[0] >= 1;
    else if constexpr (std::is_same_v<T, int>)
        return Engine::ToInt(numbers[0]);
    else if constexpr (std::is_arithmetic_v<T>)
        return numbers[0];
    else
        return std::bit_cast<T>(numbers);
}

// The list needs an entry at this index; an entry without a curve throws.
static Engine::Curve& CurveAt(const Engine::List<std::shared_ptr<Engine::Curve>>& curves, size_t index) {
    if (!curves[index]) throw Engine::NullReferenceError("a curve is missing");
    return *curves[index];
}

template <class T> T OrrinAnimationDataCurve<T>::EvaluateAtTime(double time, double duration) {
    const double local = GetCurrentTime(time, duration, repeatCount, mirror);
    // With duration 2, two repeats and no mirror, time 1.5 folds to 1, and a linear ease makes
    // that position 0.5 on the curves.
    const float part = static_cast<float>(OrrinEaseUtility::Evaluate(easeType, local, duration));
    CurveNumbers<T> numbers;
    for (size_t i = 0; i < numbers.size(); ++i) numbers[i] = CurveAt(curves, uniformCurves ? 0 : i).Evaluate(part);
    return FromNumbers<T>(numbers);
}

template <class T> void OrrinAnimationDataCurve<T>::SyncStartingValues(const T& values) {
    const CurveNumbers<T> numbers = ToNumbers(values);
    for (size_t i = 0; i < numbers.size(); ++i) {
        Engine::Curve& curve = CurveAt(curves, i);
        // Changes a copy of the first key and puts it back, so the rest of the key stays as
        // authored. A curve therefore needs at least one key.
        Engine::Curve::Key first = curve[0];
        first.value = numbers[i];
        curve.MoveKey(0, first);
    }
}

// Needed because the base declares it pure virtual; nothing in the curve class asks for a
// parameter.
template <class T> T OrrinAnimationDataCurve<T>::GetValueFromParameterCallback(const OrrinParameter&) const {
    throw Engine::NotImplementedError("curves read no parameters");
}

// Gradients, sprites and materials are absent, since they are not rows of floats to be driven by
// curves.
template class OrrinAnimationDataCurve<bool>;
template class OrrinAnimationDataCurve<int>;
template class OrrinAnimationDataCurve<float>;
template class OrrinAnimationDataCurve<double>;
template class OrrinAnimationDataCurve<Engine::Vector2>;
template class OrrinAnimationDataCurve<Engine::Vector3>;
template class OrrinAnimationDataCurve<Engine::Vector4>;
template class OrrinAnimationDataCurve<Engine::Colour>;
template class OrrinAnimationDataCurve<Engine::Rotation>;
template class OrrinAnimationDataCurve<Engine::Rect>;

// The pointers name members of the shared template, so one function serves all the concrete
// classes. OwnCopy belongs to the curves field just before it.
template <class C> static void RegisterCurve(const char* name) {
    Engine::Class<C, OrrinAnimationDataComponentBase>(name)
        .Field("curves", &C::curves)
        .OwnCopy() // entering writes into them
        .Field("easeType", &C::easeType)
        .Field("valueType", &C::valueType)
        .Field("repeatCount", &C::repeatCount)
        .Field("mirror", &C::mirror)
        .Field("uniformCurves", &C::uniformCurves);
}

void RegisterCurves() {
    RegisterCurve<OrrinAnimationDataCurveBool>("OrrinAnimationDataCurveBool");
    RegisterCurve<OrrinAnimationDataCurveInt>("OrrinAnimationDataCurveInt");
    RegisterCurve<OrrinAnimationDataCurveFloat>("OrrinAnimationDataCurveFloat");
    RegisterCurve<OrrinAnimationDataCurveDouble>("OrrinAnimationDataCurveDouble");
    RegisterCurve<OrrinAnimationDataCurveVector2>("OrrinAnimationDataCurveVector2");
    RegisterCurve<OrrinAnimationDataCurveVector3>("OrrinAnimationDataCurveVector3");
    RegisterCurve<OrrinAnimationDataCurveVector4>("OrrinAnimationDataCurveVector4");
    RegisterCurve<OrrinAnimationDataCurveColor>("OrrinAnimationDataCurveColor");
    RegisterCurve<OrrinAnimationDataCurveQuaternion>("OrrinAnimationDataCurveQuaternion");
    RegisterCurve<OrrinAnimationDataCurveRect>("OrrinAnimationDataCurveRect");
}

}
