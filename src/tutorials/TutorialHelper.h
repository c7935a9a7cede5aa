#pragma once

#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Not built yet: what all tutorials use.
class TutorialHelper {
public:
    static inline Engine::Wired<VqGameStateManager> gameStateManager;
};

}
