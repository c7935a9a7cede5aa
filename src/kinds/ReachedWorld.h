#pragma once

#include "kinds/Worlds.h"

namespace Brenvik::Velmora {

/// How far the player has come: `BuilderRunnerProgressionBridgeHelper`.
class ReachedWorld {
public:
    /// The run's world that belongs to the last one which the builder has reached. `None` if their lists differ.
    virtual Worlds GetCurrentWorldInProgression() = 0;

protected:
    ~ReachedWorld() = default;
};

}
