#pragma once

namespace Brenvik::Velmora {

class CharacterPathKinematics;
class RunnerController;
class SpecialEventsManager;

/// Not built yet: follows the goal of a mission during its run.
class RunnerSpecialEventController {
public:
    void Init(SpecialEventsManager&, RunnerController&, CharacterPathKinematics&) {}
    void StartRun() {}
    void OnUpdate() {}
    void OnCrash() {}
    void OnSaveMeUsed() {}
    void OnSuperPowerEnd() {}
    void EndRun() {}
};

}
