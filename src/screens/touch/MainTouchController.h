#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: hands touches to the run's input and to scrolling worlds.
class MainTouchController : public Engine::Component {
public:
    void OnSceneLoaded() {}
    void OnUpdate() {}

    static void Register();
};

}
