#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "engine/registry/Value.h"

namespace Engine {

/// A call written in content: {"target": "/Panel", "call": "Close", "argument": 1}. It is a content error when the
/// target has no such call.
struct AuthoredCall {
    Ref<Object> target; // an object or one of its components
    std::string call;
    Value argument; // none, or one float, int, flag, text, object or name of an enumeration

    /// Does nothing once the target is gone.
    void Invoke() const { Invoke(argument); }
    /// For events with an argument of their own: the call gets it, unless content wrote one or the call takes none.
    void Invoke(const Value& given) const;
};

}
