/*
 * Turns one call with all the values into the builder's chain of setters, ending in Add.
 */
#include "core/analytics/TrackingManager.h"

#include "core/analytics/BigQueryTracker.h"

namespace Brenvik {

void TrackingManager::AddEvent(const std::string& groupId, const std::string& eventId, std::optional<int> elapsedTime,
                               const std::string& param1, const std::string& param2, std::optional<int64_t> param3,
                               std::optional<int64_t> param4, const std::string& param5, const std::string& customData,
                               bool forceActive) {
    auto builder = bigQueryTracker->CreateBuilder(groupId, eventId, forceActive);
    // An absent number leaves its key out of the event, whereas the texts are set even when empty.
    if (elapsedTime) builder->SetElapsedTime(*elapsedTime);
    builder->SetP1(param1).SetP2(param2);
    if (param3) builder->SetP3(*param3);
    if (param4) builder->SetP4(*param4);
    builder->SetP5(param5).SetCustomData(customData).Add();
}

bool TrackingManager::SendEventsToBackend(bool force) {
    // The second argument is fixed, so uploads are requested even without a remote configuration.
    bigQueryTracker->SendEventsToBackend(force, true);
    return true;
}

}
