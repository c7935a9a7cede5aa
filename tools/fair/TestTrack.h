#pragma once

#include <functional>

#include "../journey/autopilot/Autopilot.h"
#include "Routes.h"
#include "kinds/GadgetType.h"
#include "run/track/LevelBlockData.h"

namespace Brenvik::Velmora {
class BossData;
class CharacterPathKinematics;
class UniverseData;
}

namespace Fair {

/// A run of the real game, whose track is replaced by the blocks on trial.
class TestTrack {
public:
    struct Outcome {
        std::string fault;       // empty if the hero came through untouched
        bool spillsOver = false; // the hero left the last block in flight, or faster than its stage
        Route entered;           // of a ride, the blocks that it led through
    };

    /// Leads the game from its start into a run. Like all below, it throws if the game logs an error or hangs.
    explicit TestTrack(std::function<bool()> runFrame);

    const Brenvik::Velmora::UniverseData& Universe() const;

    /// Lets the autopilot run the route. At the start of each block the hero is put into the lane, and the autopilot
    /// has to look afresh.
    Outcome Try(Brenvik::Velmora::WorldData& world, const Route& route, int lane);
    /// Lets the autopilot ride a gadget's stage as the game deals it, from the mounting to the box. At the start of
    /// each block in which the player steers, the hero is put into the lane.
    Outcome Ride(Brenvik::Velmora::GadgetType gadget, int lane);

private:
    Brenvik::Velmora::RunnerController& Run() const;
    Brenvik::Velmora::CharacterPathKinematics& Hero() const;

    void RunFrame();
    void RunUntil(const std::function<bool()>& holds, const char* what);
    void WaitForLanding();
    void StartAgain();

    void ClearTrack(Brenvik::Velmora::WorldData& world);
    void StartFight(Brenvik::Velmora::BossData& boss);
    void LayAhead(const Route& route);
    void RemoveHelp();
    void PutIntoLane(int lane);
    bool RunsPlainly() const;
    std::string Mishap() const;
    std::string WithPlace(const std::string& mishap) const;

    std::function<bool()> runFrame;
    Journey::Autopilot autopilot;
    Brenvik::Velmora::LevelBlockData runOut;
    int blocksLaid = 0;
};

}
