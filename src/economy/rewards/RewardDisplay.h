#pragma once

#include "engine/registry/Value.h"

namespace Brenvik::Velmora {

class BaseGameState;
struct RewardItem;

/// Takes the oldest reward that waits to be shown here and opens the screen for it. What `state` does with each kind of
/// reward, and where the screen leads afterwards, stands in one table in RewardDisplay.cpp.
///
/// Returns whether the state has changed. Nothing happens unless `state` is the current one. `returnData` is what the
/// state that the pop-up leads back to gets.
bool ShowNextReward(BaseGameState& state, Engine::Value returnData = {});

/// The reward that `ShowNextReward` would show next, for a pop-up that is open already; none if it needs another
/// screen.
std::shared_ptr<RewardItem> TakeNextForPopUp(const BaseGameState& state);

}
