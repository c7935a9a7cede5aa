#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class MainExecutor;
class TrackingManager;
}

namespace Brenvik::Velmora {

class TutorialManager;
class VqEventBus;
class VqEventingAppSession;
class VqGridManager;

/// Not built yet: the banner that asks for an update of the app.
class VqUpdateBannerManager : public Engine::Object {
public:
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqEventingAppSession> appSession;
    Engine::Wired<VqGridManager> gridManager;
    Engine::Wired<TrackingManager> trackingManager;
    Engine::Wired<TutorialManager> tutorialManager;

    void Init() {}
    void OnAppResume() {}
};

}
