#pragma once

#include "engine/objects/Object.h"
#include "user/progress/TutorialStage.h"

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

    // No tutorial exists that a run would have to wait for.
    bool IsRunningTutorialDone() const { return true; }
    bool IsBoxTutorialDone() const { return true; }
    bool IsFirstGadgetCollectTutorialDone() const { return true; }
    bool IsGadgetSelectionTutorialDone() const { return true; }
    bool IsBoxesIntroTutorialDone() const { return true; }
    bool IsBuilderWorldUnlockTutorialDone() const { return true; }
    bool IsTutorialDone(TutorialStage) const { return true; }
};

}
