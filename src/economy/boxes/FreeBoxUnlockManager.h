#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the timer of the free box.
class FreeBoxUnlockManager : public Engine::Object {
public:
    void UnlockIfNeeded() {}
    void UnlockBoxesUnlockedDuringApplicationPause() {}
};

}
