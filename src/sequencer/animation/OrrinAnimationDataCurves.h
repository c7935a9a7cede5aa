/*
 * Declares animation data that reads its value from curves, as a template over the value type plus
 * a named class for each supported type. The settings are public so that registration can reach
 * them. Entering an event may alter the curves, after which evaluation just reads them.
 */
#pragma once

#include "engine/maths/Curve.h"
#include "engine/objects/List.h"
#include "sequencer/animation/OrrinAnimationDataBase.h"

namespace Pentaro::Orrin {

/// Follows authored curves over 0 to 1, one for each number of the value. "Current" puts the target's value into the
/// first keys when the event is entered.
template <class T> class OrrinAnimationDataCurve : public OrrinAnimationDataBase<T> {
public:
    // A three-float vector needs three entries in the order of its components; a plain number
    // needs one.
    Engine::List<std::shared_ptr<Engine::Curve>> curves;
    // Bends the position before the curves are read, on top of their own shape.
    EOrrinEaseType easeType = EOrrinEaseType::Linear;
    // Just Current makes a difference here; Constant and Range both leave the curves as they are.
    EOrrinValueType valueType = EOrrinValueType::Constant;
    // At 1 or below without a mirror, the event time is used unchanged.
    int repeatCount = 1;
    // With a single repeat this plays the curves from end to start.
    bool mirror = false;
    bool uniformCurves = false; // the first curve serves every number

    bool ShouldSyncStartingValues() const final { return valueType == EOrrinValueType::Current; }
    T EvaluateAtTime(double time, double duration) final;

protected:
    // Overwrites the first key's value, so the authored one is gone from these curves afterwards.
    void SyncStartingValues(const T& values) final;
    T GetValueFromParameterCallback(const OrrinParameter& parameter) const final; // always throws
};

// Adds nothing to the template but a name of its own, under which the registry knows it.
class OrrinAnimationDataCurveBool final : public OrrinAnimationDataCurve<bool> {};
class OrrinAnimationDataCurveInt final : public OrrinAnimationDataCurve<int> {};
class OrrinAnimationDataCurveFloat final : public OrrinAnimationDataCurve<float> {};
class OrrinAnimationDataCurveDouble final : public OrrinAnimationDataCurve<double> {};
class OrrinAnimationDataCurveVector2 final : public OrrinAnimationDataCurve<Engine::Vector2> {};
class OrrinAnimationDataCurveVector3 final : public OrrinAnimationDataCurve<Engine::Vector3> {};
class OrrinAnimationDataCurveVector4 final : public OrrinAnimationDataCurve<Engine::Vector4> {};
class OrrinAnimationDataCurveColor final : public OrrinAnimationDataCurve<Engine::Colour> {};
class OrrinAnimationDataCurveQuaternion final : public OrrinAnimationDataCurve<Engine::Rotation> {};
class OrrinAnimationDataCurveRect final : public OrrinAnimationDataCurve<Engine::Rect> {};

void RegisterCurves();

}
