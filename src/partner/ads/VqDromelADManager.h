#pragma once

#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class UIManager;
class VqEventBus;

/// Not built yet: the partner's adverts.
class VqDromelADManager {
public:
    static VqDromelADManager& Instance() {
        static VqDromelADManager instance;
        return instance;
    }

    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<UIManager> uiManager;

    void Update() {}
};

}
