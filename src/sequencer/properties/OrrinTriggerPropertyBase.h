#pragma once

#include "sequencer/OrrinTriggerPropertyComponentBase.h"
#include "sequencer/properties/PropertyReflectionCompiledOutput.h"

namespace Pentaro::Orrin::Compiler {

/// One authored argument, a base class of its own so that the registry can reach it by offset.
template <size_t I, class T> struct OrrinTriggerValue {
    T value{};
};
template <class Indices, class... A> struct OrrinTriggerValues;
template <size_t... I, class... A>
struct OrrinTriggerValues<std::index_sequence<I...>, A...> : OrrinTriggerValue<I, A>... {};

/// Calls one bound member on its target, or on each of the actors that replace it: with the authored arguments when its
/// event enters, or with those of a caller. 0 to 10 arguments.
template <class... A>
class OrrinTriggerPropertyBase : public OrrinTriggerPropertyComponentBase,
                                 public OrrinTriggerValues<std::index_sequence_for<A...>, A...> {
    static_assert(sizeof...(A) <= 10);

public:
    bool IsValid() const override { return PropertyReflectionCompiledOutput::HasCall<A...>(targetHash); }
    void Initialize(OrrinSequence& sequence) override {
        OrrinTriggerPropertyComponentBase::Initialize(sequence);
        PropertyReflectionCompiledOutput::ConfigureOrrinTriggerProperty(this);
    }
    void OnEnter() override {
        [this]<size_t... I>(std::index_sequence<I...>) {
            Execute(static_cast<const OrrinTriggerValue<I, A>&>(*this).value...);
        }(std::index_sequence_for<A...>{});
    }
    virtual void ManualExecute(Engine::Detail::Passed<A>... values) { Execute(values...); }
    void SetOnExecuteCallback(OrrinFunctionCall<A...> callback) { executeCallback = callback; }

private:
    void Execute(Engine::Detail::Passed<A>... values) {
        if (!hasOverridenTargetComponents) return ExecuteOn(targetComponent, values...);
        // A call may change the list.
        for (size_t i = 0; i < overridenTargetComponents.size(); ++i)
            ExecuteOn(overridenTargetComponents[i], values...);
    }
    void ExecuteOn(Engine::Object* target, Engine::Detail::Passed<A>... values) {
        if (!executeCallback) Engine::ThrowEmptyReference("bound member");
        executeCallback(target, values...);
    }

    OrrinFunctionCall<A...> executeCallback;
};

}
