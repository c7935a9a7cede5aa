#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class PerformanceManager;

/// Not built yet: the camera of a run.
class CameraFollowPlayer : public Engine::Component {
public:
    Engine::Wired<PerformanceManager> performanceManager;

    void Init() {}

    static void Register();
};

}
