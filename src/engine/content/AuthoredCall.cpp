#include "engine/content/AuthoredCall.h"

#include "engine/registry/Registry.h"

namespace Engine {

void AuthoredCall::Invoke(const Value& given) const {
    if (!target) return;
    const Value& passed = argument.IsNone() ? given : argument;
    if (argument.IsNone() && Registry::CallByName(*target, call)) return;
    if (!Registry::CallByName(*target, call, {&passed, 1}))
        throw InvalidOperationError(target->GetType().GetName() + " has no call " + call);
}

}
