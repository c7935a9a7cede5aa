#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Engine {

/// Operations that components asked to have called by name. They go on while the object is switched off.
class DelayedCalls {
public:
    static void Add(Component& target, std::string operation, float seconds, std::optional<float> interval = {});

    /// Step 3 of a frame, before the routines.
    static void CallDue();
};

}
