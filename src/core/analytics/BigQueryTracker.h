#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/analytics/IBigQueryEventBuilder.h"
#include "engine/objects/Object.h"

namespace Brenvik {

/// Decides which analytics events are recorded, and hands those to the phone's native side, which queues and uploads
/// them. The remote configuration names the groups of events that are active; others are dropped unless forced.
class BigQueryTracker : public Engine::Object {
public:
    static constexpr const char* Tag = "BigQueryTracker";

    virtual int SessionId() const { return sessionId; } // -1 until the first one is known
    virtual void SetSessionId(int value);
    virtual bool IsDisabled() const { return false; }
    virtual bool EnableAllGroups() const { return enableAllGroups; }
    virtual void SetEnableAllGroups(bool value);
    /// Events tell whether they were forced.
    virtual bool ReportOnDemand() const { return reportOnDemand; }
    virtual void SetReportOnDemand(bool value);

    virtual void SetActiveGroups(const std::vector<std::string>& groupIds);
    virtual void AddActiveGroup(const std::string& groupId);
    virtual void ClearActiveGroups() { activeGroupIds.clear(); }

    /// Gives a builder that does nothing when the event isn't recorded. A blank id throws.
    virtual std::shared_ptr<IBigQueryEventBuilder> CreateBuilder(const std::string& groupId, const std::string& eventId,
                                                                 bool forceActive = false);
    /// Stamps network, time, time zone and session.
    virtual void ConfigureBuilder(IBigQueryEventBuilder& builder);
    virtual void AddEvent(const std::string& data);
    virtual bool IsGroupActive(const std::string& groupId) const;
    /// Asks for an upload, also with few events queued, and also before there is a remote configuration.
    virtual void SendEventsToBackend(bool forceNotEnough, bool forceNoGrid);

protected:
    /// Throws an ArgumentError for a blank text.
    static void EnsureText(const std::string& text, const char* errorInfo);
    static int64_t UtcNowMilliseconds();
    static int TimeZoneOffset(); // ms

private:
    std::set<std::string, std::less<>> activeGroupIds;
    int sessionId = -1;
    bool enableAllGroups = false;
    bool reportOnDemand = false;
};

}
