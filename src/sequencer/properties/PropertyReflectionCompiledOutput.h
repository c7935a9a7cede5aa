#pragma once

#include "sequencer/properties/OrrinFunctionCall.h"

namespace Pentaro::Orrin {
template <class T> class OrrinAnimationDataPropertyBase;
}

namespace Pentaro::Orrin::Compiler {

template <class... A> class OrrinTriggerPropertyBase;

/// Gives properties the calls, getters and setters behind their keys. The table itself is the engine's registry, where
/// each class has its rows.
class PropertyReflectionCompiledOutput {
public:
    /// An unknown key throws KeyNotFoundError; a member of another kind or type throws InvalidCastError.
    template <class... A> static void ConfigureOrrinTriggerProperty(OrrinTriggerPropertyBase<A...>* property) {
        if (property) property->SetOnExecuteCallback(OrrinFunctionCall<A...>(Find(property->targetHash)));
    }
    template <class T> static void ConfigureOrrinAnimationProperty(OrrinAnimationDataPropertyBase<T>* property) {
        if (!property) return;
        const Engine::Member& member = Find(property->targetHash);
        property->SetOnSyncCallback(OrrinPropertyGetter<T>(member));
        property->SetOnExecuteCallback(OrrinPropertySetter<T>(member));
    }

    /// Whether configuring would succeed.
    template <class... A> static bool HasCall(uint64_t key) {
        const Engine::Member* member = Engine::Registry::FindByKey(key);
        return member && member->signature == &Engine::SignatureOf<A...>();
    }
    template <class T> static bool HasValue(uint64_t key) {
        const Engine::Member* member = Engine::Registry::FindByKey(key);
        return member && member->value == &Engine::ValueTypeOf<T>();
    }

private:
    static const Engine::Member& Find(uint64_t key);
};

}
