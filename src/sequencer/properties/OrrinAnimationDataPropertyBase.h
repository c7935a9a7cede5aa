#pragma once

#include "sequencer/properties/OrrinAnimationPropertyBase.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

/// Animates a bound field or property of its target.
template <class T> class OrrinAnimationDataPropertyBase : public OrrinAnimationPropertyBase<T> {
public:
    void Initialize(OrrinSequence& sequence) override {
        OrrinAnimationPropertyBase<T>::Initialize(sequence);
        triggerPropertyCast = dynamic_cast<Compiler::OrrinTriggerPropertyBase<T>*>(this->triggerProperty.Get());
        Compiler::PropertyReflectionCompiledOutput::ConfigureOrrinAnimationProperty(this);
    }
    T GetValue(Engine::Object* target) override {
        if (!syncCallback) Engine::ThrowEmptyReference("bound member");
        return syncCallback(target);
    }

    bool IsCustomValid() const override {
        return Compiler::PropertyReflectionCompiledOutput::HasValue<T>(this->targetHash);
    }

    void SetOnSyncCallback(OrrinPropertyGetter<T> getter) { syncCallback = getter; }
    void SetOnExecuteCallback(OrrinPropertySetter<T> setter) { executeCallback = setter; }

protected:
    void SetValue(const T& value, Engine::Object* target) override {
        if (!executeCallback) Engine::ThrowEmptyReference("bound member");
        executeCallback(target, value);
    }
    void PostEvaluateAtTime(double, double, const T& value, Engine::Object* target) override {
        this->WriteAndCall(value, target, triggerPropertyCast.Get());
    }

private:
    OrrinPropertyGetter<T> syncCallback;
    OrrinPropertySetter<T> executeCallback;
    Engine::Ref<Compiler::OrrinTriggerPropertyBase<T>> triggerPropertyCast;
};

}
