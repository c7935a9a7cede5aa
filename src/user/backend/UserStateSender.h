#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

/// Not built yet: uploads the player's state.
class UserStateSender : public Engine::Object {
public:
    Engine::Wired<MainExecutor> mainExecutor;

    void Init() {}
};

}
