#pragma once

#include "events/missions/GoalType.h"
#include "run/track/Worlds.h"
#include <string>

namespace Brenvik::Velmora {

/// Not built yet: the goal of one mission.
struct GoalState {
    GoalType goalType = GoalType::None;
    Worlds world = Worlds::None;
    std::string stageName;
    bool oneRun = false; // it has to be reached in a single run
};

}
