#pragma once

#include "sequencer/OrrinTriggerPropertyComponentBase.h"
#include "sequencer/properties/OrrinFunctionCall.h"

namespace Pentaro::Orrin::Compiler {

/// One authored argument, a base class of its own so that the registry can reach it by offset.
template <size_t I, class T>
struct OrrinTriggerValue {
    T value{};
};
template <class Indices, class... A>
struct OrrinTriggerValues;
template <size_t... I, class... A>
struct OrrinTriggerValues<std::index_sequence<I...>, A...> : OrrinTriggerValue<I, A>... {};

/// Calls one bound member on its target, or on each of the actors that replace it: with the authored arguments when its
/// event enters, or with those of a caller. 0 to 10 arguments.
template <class... A>
class OrrinTriggerPropertyBase : public OrrinTriggerPropertyComponentBase,
                                 public OrrinTriggerValues<std::index_sequence_for<A...>, A...> {
    static_assert(sizeof...(A) <= 10);

public:
    void Initialize(OrrinSequence& sequence) override;
    void OnEnter() override;
    virtual void ManualExecute(Engine::Detail::Passed<A>... values);
    void SetOnExecuteCallback(OrrinFunctionCall<A...> callback) { executeCallback = callback; }

private:
    OrrinFunctionCall<A...> executeCallback;
};

}
