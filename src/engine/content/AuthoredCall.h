#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "engine/registry/Value.h"

namespace Engine {

/// A call written in content: {"target": "/Panel", "call": "Close", "argument": 1}. A missing member is a content error.
struct AuthoredCall {
    Ref<Object> target;  // an object or one of its components
    std::string call;
    Value argument;      // none, or one float, int, flag, text or object

    void Invoke() const;
};

}
