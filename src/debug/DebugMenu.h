#pragma once

#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// An object that exists to be a tab of the debug panel. Its entries are the members that it marks when it registers.
class DebugMenu : public Engine::Object {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
};

}
