#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: shades the world that shows.
class EnvironmentShaderController : public Engine::Component {
public:
    void Init() {}
    void OnUpdate() {}

    static void Register();
};

}
