/*
 * Judges one parsed event by the clock and by the state of its downloads, without changing it.
 */
#include "events/tokens/TokenEventConfig.h"

#include "engine/time/Clock.h"
#include "ui_toolkit/web/CachedImage.h"
#include "ui_toolkit/web/CachedMesh.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora::SeasonalTokenEvent {

using namespace Engine;

std::string Deal::TriggerId() const {
    if (!rewardData.currencies.empty()) return rewardData.currencies.begin()->first;
    return rewardData.skins.empty() ? "" : rewardData.skins.front();
}

bool Deal::GivesSeasonalTokens() const {
    return rewardData.currencies.contains(VqCurrencyManager::SeasonalTokensCurrencyId);
}

bool Config::CanEnableTokenEvent(DateTime now) const { return startTime <= now && now < endTime; }

bool Config::CreativesReady() const {
    return tokenTexture->IsReady() && headerTexture->IsReady() && backgroundTexture->IsReady() &&
           (!backgroundPatternTexture || backgroundPatternTexture->IsReady()) && DealCreativesReady() &&
           placeableMesh->IsReady() && rewardBoxMesh->IsReady();
}

bool Config::DealCreativesReady() const {
    // An icon only has to be tried, so one that fails to download doesn't hold back the whole
    // event.
    return std::ranges::all_of(deals, [](const auto& deal) { return !deal->icon || deal->icon->WasTried(); });
}

bool Config::DoubleUpEnabled() const {
    const TimeSpan now = Clock::LocalNow().TimeOfDay();
    // HasDoubleUp comes first because it guards the two dereferences. With a start of 22:00 and an
    // end of 02:00, no time is both late enough and early enough, so the answer is false all day.
    return HasDoubleUp() && *doubleUpStartTime <= now && now < *doubleUpEndTime;
}

}
