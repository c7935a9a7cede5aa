/*
 * Decides whether a reward shows its amount, and whether a milestone has finished waiting for its
 * icons.
 */
#include "events/score/ScoreEventMilestoneData.h"

#include "ui_toolkit/web/CachedImage.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

std::pair<bool, int> MilestoneReward::NeedsMultiplier() const {
    if (rewardData.currencies.empty()) return {false, 0};
    // Only the first currency is looked at. The check above is needed because an empty list has no
    // first entry.
    const auto& [id, amount] = *rewardData.currencies.begin();
    const bool isGadget = std::ranges::count(VqCurrencyManager::GadgetCurrencies, id) > 0;
    return {isGadget || id == VqCurrencyManager::HeadStartBoostCurrencyId, amount};
}

bool ScoreEventMilestoneData::IsReady() const {
    return freeReward->icon->WasTried() && premiumReward->icon->WasTried() &&
           (!fallbackReward || fallbackReward->icon->WasTried());
}

}
