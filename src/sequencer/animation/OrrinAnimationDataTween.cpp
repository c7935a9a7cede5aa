/*
 * Blends from a start value to an end value over an event. Initialize fetches the interpolator and
 * the two parameters, entering settles both stored ends, and EvaluateAtTime folds and eases the
 * time before blending. Derived tweens can step in at two points: Remap with PerformRemap replaces
 * the blend, and PostEvaluateAtTime may supply the value itself. The registration functions at the
 * end build on one another, so that special tweens list just their extra fields.
 */
#include "sequencer/animation/OrrinAnimationDataTweens.h"

#include "engine/registry/Class.h"
#include "sequencer/animation/OrrinAnimationDataTweenVector3TransformPosition.h"
#include "sequencer/animation/OrrinInterpolatorOverseer.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"

namespace Pentaro::Orrin {

template <class T>
void OrrinAnimationDataTween<T>::Initialize(OrrinSequence& sequence, OrrinAnimationPropertyComponentBase& owner) {
    OrrinAnimationDataBase<T>::Initialize(sequence, owner);
    // Fetched before any evaluation, because both the plain blend and the remapped one call it
    // without a check.
    interpolator = OrrinInterpolatorOverseer::GetInterpolator<T>();
    startParameter = this->FindParameter(sequence, startParameterIndex);
    endParameter = this->FindParameter(sequence, endParameterIndex);
}

// The two ends are checked apart, since one may be Current while the other is not. If the target
// has 3, the start is Current and the end is the constant 5, the tween runs from 3 to 5.
template <class T> void OrrinAnimationDataTween<T>::SyncStartingValues(const T& values) {
    if (startParameterIndex < 0 && startValueType == EOrrinValueType::Current) startValue = values;
    if (endParameterIndex < 0 && endValueType == EOrrinValueType::Current) endValue = values;
}

// Each end is settled on its own, so two ranges give two separate draws. An end that is Current
// keeps what SyncStartingValues stored.
template <class T> void OrrinAnimationDataTween<T>::OnEnterCallback() {
    startValue = this->GetStartValue(startValue, startValueStart, startValueEnd, startValueType, startParameter,
                                     startValueIsObjectLink);
    endValue =
        this->GetStartValue(endValue, endValueStart, endValueEnd, endValueType, endParameter, endValueIsObjectLink);
}

template <class T> T OrrinAnimationDataTween<T>::EvaluateAtTime(double time, double duration) {
    // Both ends are resolved at every evaluation. A parameter or linked object that changes during
    // the event therefore moves the tween along with it, while a stored value stays put.
    const T start = startParameter           ? this->GetValueFromParameter(*startParameter)
                    : startValueIsObjectLink ? this->GetValueOf(startValueObjectLink)
                                             : startValue;
    const T end = endParameter           ? this->GetValueFromParameter(*endParameter)
                  : endValueIsObjectLink ? this->GetValueOf(endValueObjectLink)
                                         : endValue;
    // Repeats and mirroring act on the time before easing, so the ease runs anew in each repeat
    // and backwards in a mirrored one.
    const double local = GetCurrentTime(time, duration, repeatCount, mirror);
    // The custom curve is read at a fraction: a local time of 0.5 in an event of 2 seconds reads
    // it at 0.25. If the curve is switched on but not set, the ease type is used instead.
    const double part = useCustomEaseCurve && easeCurve
                            ? easeCurve->Evaluate(static_cast<float>(local / duration))
                            : OrrinEaseUtility::Evaluate(easeType, local, duration, easeAmplitude, easePeriod);
    // A remapped tween returns here, so PostEvaluateAtTime is not asked.
    if (Remap()) return PerformRemap(start, end, part);
    T value{};
    // True means that the override has filled in the value; otherwise the plain blend below
    // decides.
    if (PostEvaluateAtTime(start, end, part, value)) return value;
    return interpolator->Interpolate(start, end, part);
}

template <class T>
T OrrinAnimationDataTweenRemapped<T>::PerformRemap(const T& startValue, const T& endValue, double t) const {
    return this->interpolator->Interpolate(remapStart, remapEnd,
                                           this->interpolator->Interpolate(startValue, endValue, t));
}

// There is no tween for bool, sprites or materials; sets cover those.
template class OrrinAnimationDataTween<int>;
template class OrrinAnimationDataTween<float>;
template class OrrinAnimationDataTween<double>;
template class OrrinAnimationDataTween<Engine::Vector2>;
template class OrrinAnimationDataTween<Engine::Vector3>;
template class OrrinAnimationDataTween<Engine::Vector4>;
template class OrrinAnimationDataTween<Engine::Colour>;
template class OrrinAnimationDataTween<Engine::Rotation>;
template class OrrinAnimationDataTween<Engine::Rect>;
template class OrrinAnimationDataTween<GradientValue>;
// Remapping suits just plain numbers, because the first blend's result has to serve as a position.
template class OrrinAnimationDataTweenRemapped<float>;
template class OrrinAnimationDataTweenRemapped<double>;

// Returns the registration itself so that the functions below can go on adding fields to the same
// class. The interpolator, the parameter pointers and the stored ends are not listed, as
// Initialize and entering fill them.
template <class Tween> static auto RegisterTween(const char* name) {
    return Engine::Class<Tween, OrrinAnimationDataComponentBase>(name)
        .Field("startValueStart", &Tween::startValueStart)
        .Field("startValueEnd", &Tween::startValueEnd)
        .Field("startValueType", &Tween::startValueType)
        .Field("startValueIsObjectLink", &Tween::startValueIsObjectLink)
        .Field("startValueObjectLink", &Tween::startValueObjectLink)
        .Field("endValueStart", &Tween::endValueStart)
        .Field("endValueEnd", &Tween::endValueEnd)
        .Field("endValueType", &Tween::endValueType)
        .Field("endValueIsObjectLink", &Tween::endValueIsObjectLink)
        .Field("endValueObjectLink", &Tween::endValueObjectLink)
        .Field("startParameterIndex", &Tween::startParameterIndex)
        .Field("endParameterIndex", &Tween::endParameterIndex)
        .Field("useCustomEaseCurve", &Tween::useCustomEaseCurve)
        .Field("easeType", &Tween::easeType)
        .Field("easeCurve", &Tween::easeCurve)
        .Field("easeAmplitude", &Tween::easeAmplitude)
        .Field("easePeriod", &Tween::easePeriod)
        .Field("repeatCount", &Tween::repeatCount)
        .Field("mirror", &Tween::mirror);
}

// Works for tweens that derive from the remapped template, which has these three fields.
template <class Tween> static void RegisterRemappedTween(const char* name) {
    RegisterTween<Tween>(name)
        .Field("remap", &Tween::remap)
        .Field("remapStart", &Tween::remapStart)
        .Field("remapEnd", &Tween::remapEnd);
}

// Both position tweens must offer all of these fields under the same names, or the template does
// not compile for them.
template <class Tween> static void RegisterPositionTween(const char* name) {
    RegisterTween<Tween>(name)
        .Field("startTangentParameterIndex", &Tween::startTangentParameterIndex)
        .Field("startTangentValueType", &Tween::startTangentValueType)
        .Field("startTangentStart", &Tween::startTangentStart)
        .Field("startTangentEnd", &Tween::startTangentEnd)
        .Field("endTangentParameterIndex", &Tween::endTangentParameterIndex)
        .Field("endTangentValueType", &Tween::endTangentValueType)
        .Field("endTangentStart", &Tween::endTangentStart)
        .Field("endTangentEnd", &Tween::endTangentEnd)
        .Field("useBezierCurve", &Tween::useBezierCurve)
        .Field("rotateWithTangent", &Tween::rotateWithTangent)
        .Field("startCamera", &Tween::startCamera)
        .Field("startCameraParameterIndex", &Tween::startCameraParameterIndex)
        .Field("endCamera", &Tween::endCamera)
        .Field("endCameraParameterIndex", &Tween::endCameraParameterIndex)
        .Field("cameraDepthDestination", &Tween::cameraDepthDestination)
        .Field("fromPointCasting", &Tween::fromPointCasting);
}

// The choice of helper decides which fields a class gets. Float and double take the remapped one
// and the two position tweens the long one; the plain Vector3Transform tween has the common fields
// alone.
void RegisterTweens() {
    RegisterTween<OrrinAnimationDataTweenInt>("OrrinAnimationDataTweenInt");
    RegisterRemappedTween<OrrinAnimationDataTweenFloat>("OrrinAnimationDataTweenFloat");
    RegisterRemappedTween<OrrinAnimationDataTweenDouble>("OrrinAnimationDataTweenDouble");
    RegisterTween<OrrinAnimationDataTweenVector2>("OrrinAnimationDataTweenVector2");
    RegisterTween<OrrinAnimationDataTweenVector3>("OrrinAnimationDataTweenVector3");
    RegisterTween<OrrinAnimationDataTweenVector3Transform>("OrrinAnimationDataTweenVector3Transform");
    RegisterPositionTween<OrrinAnimationDataTweenVector3TransformPosition>(
        "OrrinAnimationDataTweenVector3TransformPosition");
    RegisterPositionTween<OrrinAnimationDataTweenVector3RectTransformPosition>(
        "OrrinAnimationDataTweenVector3RectTransformPosition");
    RegisterTween<OrrinAnimationDataTweenVector4>("OrrinAnimationDataTweenVector4");
    RegisterTween<OrrinAnimationDataTweenColor>("OrrinAnimationDataTweenColor");
    RegisterTween<OrrinAnimationDataTweenQuaternion>("OrrinAnimationDataTweenQuaternion");
    RegisterTween<OrrinAnimationDataTweenRect>("OrrinAnimationDataTweenRect");
    RegisterTween<OrrinAnimationDataTweenGradient>("OrrinAnimationDataTweenGradient");
}

}
