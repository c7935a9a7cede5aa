#pragma once

#include "engine/maths/Curve.h"
#include "sequencer/animation/OrrinAnimationDataBase.h"

namespace Pentaro::Orrin {

/// Moves a value from a start to an end along an ease. Values from parameters and linked objects are read each time, so
/// that the game can steer it on its way.
template <class T> class OrrinAnimationDataTween : public OrrinAnimationDataBase<T> {
public:
    T startValueStart{}, startValueEnd{}; // the constant, or the bounds of the range
    EOrrinValueType startValueType = EOrrinValueType::Constant;
    bool startValueIsObjectLink = false;
    Engine::Ref<Engine::Object> startValueObjectLink; // what the member is there
    T endValueStart{}, endValueEnd{};
    EOrrinValueType endValueType = EOrrinValueType::Constant;
    bool endValueIsObjectLink = false;
    Engine::Ref<Engine::Object> endValueObjectLink;
    int startParameterIndex = -1, endParameterIndex = -1;

    bool useCustomEaseCurve = false;
    EOrrinEaseType easeType = EOrrinEaseType::Linear;
    std::shared_ptr<Engine::Curve> easeCurve = std::make_shared<Engine::Curve>(
        std::vector<Engine::Curve::Key>{{.time = 0, .value = 0, .inWeight = 0, .outWeight = 0},
                                        {.time = 1, .value = 1, .inWeight = 0, .outWeight = 0}});
    double easeAmplitude = 1, easePeriod = 1; // amplitude or overshoot; seconds
    int repeatCount = 1;
    bool mirror = false; // every second repeat runs backwards

    void Initialize(OrrinSequence& sequence, OrrinAnimationPropertyComponentBase& property) override;
    bool ShouldSyncStartingValues() const final { return true; }
    T EvaluateAtTime(double time, double duration) final;

protected:
    void OnEnterCallback() override;
    void SyncStartingValues(const T& values) final;
    T GetValueFromParameterCallback(const OrrinParameter& parameter) const final { return ValueOf<T>(parameter); }

    virtual bool Remap() const { return false; }
    virtual T PerformRemap(const T& /*startValue*/, const T& /*endValue*/, double /*t*/) const { return {}; }
    /// May work out the value itself.
    virtual bool PostEvaluateAtTime(const T& /*startValue*/, const T& /*endValue*/, double /*t*/, T& /*value*/) {
        return false;
    }

    OrrinValueInterpolatorBase<T>* interpolator = nullptr;

private:
    T startValue{}, endValue{}; // chosen at entry
    OrrinParameter* startParameter = nullptr;
    OrrinParameter* endParameter = nullptr;
};

}
