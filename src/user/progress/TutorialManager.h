#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class TrackingManager;
}

namespace Brenvik::Velmora {

class BoxesManager;
class SpecialEventsManager;
class UserManager;

/// Not built yet: which tutorials are done.
class TutorialManager : public Engine::Object {
public:
    Engine::Wired<UserManager> userManager;
    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<TrackingManager> trackingManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;

    void Init() {}

    virtual bool IsBuilderTutorialDone() const { return false; }
};

}
