/*
 * Connects the tracker to the remote configuration and the app session. Init sets the build's
 * switches, then listens for changes of either.
 */
#include "core/analytics/BigQueryManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/session/AppSession.h"
#include "core/util/BuildConfig.h"
#include "engine/values/Format.h"

namespace Brenvik {

using namespace Engine;

void BigQueryManager::Init() {
    bigQueryTracker->SetEnableAllGroups(BuildConfig::IsDevel());
    bigQueryTracker->SetReportOnDemand(BuildConfig::IsProdOrDevel());
    eventBus->AddListener(CommonEvent::NewSession, this, &BigQueryManager::UpdateBigQuerySession);
    // A configuration that is already there is read now, as waiting for the next change would
    // leave its groups inactive until then.
    if (gridManager->Ready()) ParseActiveGroups(gridManager->JsonData());
    eventBus->AddListener(CommonEvent::GridChanged, this, &BigQueryManager::OnGridChanged);
}

void BigQueryManager::OnGridChanged(Value eventData) { ParseActiveGroups(*eventData.Record<Json>()); }

void BigQueryManager::ParseActiveGroups(const Json& gridData) {
    std::vector<std::string> groupIds;
    // Blank ids are dropped; they could never match, since CreateBuilder refuses a blank group.
    for (auto& item : gridData["activeEventGroups"].Items())
        if (std::string id = item.AsText(); !IsBlank(id)) groupIds.push_back(id);
    bigQueryTracker->SetActiveGroups(groupIds);
}

void BigQueryManager::UpdateBigQuerySession(Value) { bigQueryTracker->SetSessionId(appSession->SessionId()); }

}
