#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class RunnerController;
class SpecialEventsManager;
class UIManager;

/// Not built yet: the panel that shows a mission's goal during its run.
class RunnerSpecialEventUiController : public Engine::Component {
public:
    void Init(SpecialEventsManager&, RunnerController&, UIManager&) {}
    void ShowMissionGoal() {}
    void HideMissionGoal() {}
    void OnEndRun() {}
    void ResetUi() {}
    void PlaySpecialEventEndAnimation() {}

    static void Register();
};

}
