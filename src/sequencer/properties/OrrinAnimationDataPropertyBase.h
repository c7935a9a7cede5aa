#pragma once

#include "sequencer/properties/OrrinAnimationPropertyBase.h"
#include "sequencer/properties/OrrinFunctionCall.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

/// Animates a bound field or property of its target.
template <class T>
class OrrinAnimationDataPropertyBase : public OrrinAnimationPropertyBase<T> {
public:
    bool IsCustom() const override { return false; }
    void Initialize(OrrinSequence& sequence) override;
    T GetValue(Engine::Object* target) override;

    void SetOnSyncCallback(OrrinPropertyGetter<T> getter) { syncCallback = getter; }
    void SetOnExecuteCallback(OrrinPropertySetter<T> setter) { executeCallback = setter; }

protected:
    void SetValue(const T& value, Engine::Object* target) override;
    void PostEvaluateAtTime(double time, double duration, const T& value, Engine::Object* target) override;
    bool IsCustomValid() const override { return false; }

private:
    OrrinPropertyGetter<T> syncCallback;
    OrrinPropertySetter<T> executeCallback;
    Engine::Ref<Compiler::OrrinTriggerPropertyBase<T>> triggerPropertyCast;
};

}
