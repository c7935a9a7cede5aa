/*
 * Holds what the kinds of animation data share: looking up a sequence's parameter, reading the
 * animated member of another object, fixing a value on entry and folding the time of a repeated
 * event. Initialize has to come first, since it stores the property through which GetValueOf
 * reads. GetStartValue settles a value when the event is entered, while GetValueFromParameter
 * reads a parameter as it stands at the moment of the call. ValueOf picks the field of the
 * parameter that suits the wanted type.
 */
#include "sequencer/animation/OrrinAnimationDataBase.h"

#include "engine/maths/Maths.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/animation/OrrinInterpolatorOverseer.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"
#include "sequencer/util/OrrinLog.h"
#include "sequencer/util/VectorConversionExtensions.h"

namespace Pentaro::Orrin {

using namespace VectorConversionExtensions;

// A negative index means that no parameter is wanted, so a null result is logged just for indices
// from 0 up. Callers keep the null and fall back to their linked object or stored value.
OrrinParameter* OrrinAnimationDataComponentBase::FindParameter(OrrinSequence& sequence, int index) const {
    OrrinParameter* parameter = sequence.GetParameterAtIndex(index);
    if (index >= 0 && !parameter)
        Internal::OrrinLog::ErrorT(OrrinSequence::Tag, "Parameter at index {0} does not exist for {1}! Ignoring.",
                                   index, ToString());
    return parameter;
}

void OrrinAnimationDataComponentBase::Register() {
    using Type = EOrrinValueType;
    Engine::Enumeration<Type>("EOrrinValueType",
                              {{"Constant", Type::Constant}, {"Range", Type::Range}, {"Current", Type::Current}});
    using Ease = EOrrinEaseType;
    Engine::Enumeration<Ease>("EOrrinEaseType", {{"Linear", Ease::Linear},
                                                 {"InSine", Ease::InSine},
                                                 {"OutSine", Ease::OutSine},
                                                 {"InOutSine", Ease::InOutSine},
                                                 {"InQuad", Ease::InQuad},
                                                 {"OutQuad", Ease::OutQuad},
                                                 {"InOutQuad", Ease::InOutQuad},
                                                 {"InCubic", Ease::InCubic},
                                                 {"OutCubic", Ease::OutCubic},
                                                 {"InOutCubic", Ease::InOutCubic},
                                                 {"InQuart", Ease::InQuart},
                                                 {"OutQuart", Ease::OutQuart},
                                                 {"InOutQuart", Ease::InOutQuart},
                                                 {"InQuint", Ease::InQuint},
                                                 {"OutQuint", Ease::OutQuint},
                                                 {"InOutQuint", Ease::InOutQuint},
                                                 {"InExpo", Ease::InExpo},
                                                 {"OutExpo", Ease::OutExpo},
                                                 {"InOutExpo", Ease::InOutExpo},
                                                 {"InCirc", Ease::InCirc},
                                                 {"OutCirc", Ease::OutCirc},
                                                 {"InOutCirc", Ease::InOutCirc},
                                                 {"InElastic", Ease::InElastic},
                                                 {"OutElastic", Ease::OutElastic},
                                                 {"InOutElastic", Ease::InOutElastic},
                                                 {"InBack", Ease::InBack},
                                                 {"OutBack", Ease::OutBack},
                                                 {"InOutBack", Ease::InOutBack},
                                                 {"InBounce", Ease::InBounce},
                                                 {"OutBounce", Ease::OutBounce},
                                                 {"InOutBounce", Ease::InOutBounce},
                                                 {"Hard", Ease::Hard}});
    // The curve, set and tween classes name this class as their base when they register.
    Engine::Class<OrrinAnimationDataComponentBase, SceneObjectComponent>("OrrinAnimationDataComponentBase");
}

template <class T>
void OrrinAnimationDataBase<T>::Initialize(OrrinSequence&, OrrinAnimationPropertyComponentBase& owner) {
    // The cast gives null if the owner animates another type than T. GetValueOf goes through this
    // pointer, so the data and its property must agree on T.
    property = dynamic_cast<OrrinAnimationPropertyBase<T>*>(&owner);
}

template <class T> T OrrinAnimationDataBase<T>::GetValueOf(Engine::Object* object) const {
    return property->GetValue(object);
}

// Components and scene objects are places to read the animated member from. Other objects, such as
// a sprite or material, are values themselves and go to the callback, as does an empty reference,
// for which both casts give null.
template <class T> T OrrinAnimationDataBase<T>::GetValueFromParameter(const OrrinParameter& parameter) const {
    if (parameter.parameterType == EOrrinParameterType::Object) {
        Engine::Object* object = parameter.valueObject;
        if (dynamic_cast<Engine::Component*>(object) || dynamic_cast<Engine::SceneObject*>(object))
            return GetValueOf(object);
    }
    return GetValueFromParameterCallback(parameter);
}

// Settles one value for the event. The result is meant to be stored by the caller, so that a
// random draw stays the same until the next entry.
template <class T>
T OrrinAnimationDataBase<T>::GetStartValue(const T& currentValue, const T& valueStart, const T& valueEnd,
                                           EOrrinValueType valueType, const OrrinParameter* parameter,
                                           bool isObjectLink) {
    // Evaluation reads the parameter or the linked object itself and ignores the stored value, so
    // there is nothing to choose here.
    if (parameter || isObjectLink) return currentValue;
    switch (valueType) {
    case EOrrinValueType::Constant:
        return valueStart;
    case EOrrinValueType::Range:
        // Both bounds go to the interpolator for T, so each type instantiated below needs one,
        // even if it is not used with a range.
        return OrrinInterpolatorOverseer::GetInterpolator<T>()->Random(valueStart, valueEnd);
    case EOrrinValueType::Current:
        // The caller passes its stored value, into which SyncStartingValues writes what the target
        // had.
        return currentValue;
    }
    // Reached when the number matches no enumerator, which an enum with an int base can hold.
    return T{};
}

// Splits the duration into equal repeats and stretches the position within the current one over
// the full duration. With duration 2 and 4 repeats, time 0.625 is 1.25 repeats: one is finished
// and a quarter of the next is done, which gives 0.5, or 2 - 0.5 = 1.5 if mirrored, because the
// second repeat runs backwards.
double GetTimeForRepeatableMirror(double time, double duration, int repeatCount, bool mirror) {
    if (time == duration && !mirror) return duration; // by division it may lie behind the last repeat
    const double repeats = time / (duration / repeatCount);
    const int finished = Engine::ToInt(repeats);
    const double part = repeats - finished;
    // Without a mirror the end of a repeat shows that end, and not the start of the next.
    const bool reverse = mirror ? finished % 2 == 1 : part == 0 && time != 0;
    // A single mirrored repeat runs backwards from the start: time 0.5 of 2 gives 1.5.
    const bool once = repeatCount == 1 && mirror;
    // An event that only sets its value asks for the time 1 of 1.
    const double local = once && time == 1 ? 1 : part * duration;
    return once || reverse ? duration - local : local;
}

// Exactly 1 counts as true; any other number, such as 2, is false.
template <> bool ValueOf(const OrrinParameter& parameter) { return parameter.valueInt == 1; }
template <> int ValueOf(const OrrinParameter& parameter) { return parameter.valueInt; }
template <> float ValueOf(const OrrinParameter& parameter) { return parameter.valueFloat; }
// Doubles share the float field, so they carry no more than float precision.
template <> double ValueOf(const OrrinParameter& parameter) { return parameter.valueFloat; }
template <> Engine::Vector2 ValueOf(const OrrinParameter& parameter) { return parameter.valueVector; }
template <> Engine::Vector3 ValueOf(const OrrinParameter& parameter) { return parameter.valueVector; }
template <> Engine::Vector4 ValueOf(const OrrinParameter& parameter) { return parameter.valueVector; }
template <> Engine::Colour ValueOf(const OrrinParameter& parameter) { return ToColour(parameter.valueVector); }
template <> Engine::Rotation ValueOf(const OrrinParameter& parameter) { return ToQuaternion(parameter.valueVector); }
template <> Engine::Rect ValueOf(const OrrinParameter& parameter) { return ToRect(parameter.valueVector); }
template <> GradientValue ValueOf(const OrrinParameter& parameter) { return parameter.valueGradient; }
// An object of another type, or none at all, gives a null sprite here.
template <> SpriteValue ValueOf(const OrrinParameter& parameter) {
    return dynamic_cast<Engine::Sprite*>(parameter.valueObject.Get());
}
template <> MaterialValue ValueOf(const OrrinParameter& parameter) {
    return dynamic_cast<Engine::Material*>(parameter.valueObject.Get());
}

// The member templates are defined in this source file, so a type that is used elsewhere needs its
// line here or the program won't link. ParticleColour has a line but no ValueOf above, which the
// base class itself does not call.
template class OrrinAnimationDataBase<bool>;
template class OrrinAnimationDataBase<int>;
template class OrrinAnimationDataBase<float>;
template class OrrinAnimationDataBase<double>;
template class OrrinAnimationDataBase<Engine::Vector2>;
template class OrrinAnimationDataBase<Engine::Vector3>;
template class OrrinAnimationDataBase<Engine::Vector4>;
template class OrrinAnimationDataBase<Engine::Rotation>;
template class OrrinAnimationDataBase<Engine::Colour>;
template class OrrinAnimationDataBase<Engine::Rect>;
template class OrrinAnimationDataBase<GradientValue>;
template class OrrinAnimationDataBase<SpriteValue>;
template class OrrinAnimationDataBase<MaterialValue>;
template class OrrinAnimationDataBase<Engine::ParticleColour>;

}
