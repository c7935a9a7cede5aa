#pragma once

#include "events/missions/SpecialEventState.h"
#include "screens/buttons/UIManager.h"

namespace Brenvik::Velmora {

/// The picture of a mission's goal. Tokens look as the running event has them.
inline Engine::Sprite* GoalIconOf(const SpecialEventState& mission, const UIManager& uiManager) {
    Engine::Sprite* token = mission.goalType == GoalType::CollectTokens ? uiManager.GetSeasonalTokenSprite() : nullptr;
    return token ? token : mission.goalData.eventIcon.Get();
}

}
