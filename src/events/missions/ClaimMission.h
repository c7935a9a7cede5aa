#pragma once

#include <memory>
#include <string>

namespace Brenvik::Velmora {

class VqGameStateManager;
struct BoxesRewardStateData;
struct GoalState;

/// Pays a finished mission and ends it, in one save. A currency is queued to be shown. For a box it returns the data
/// with which the caller enters the state that opens it; otherwise null. The caller keeps the goal alive.
std::shared_ptr<BoxesRewardStateData> ClaimMission(VqGameStateManager& game, const GoalState& goal,
                                                   const std::string& screenName);

}
