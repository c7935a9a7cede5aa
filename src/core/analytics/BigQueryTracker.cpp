/*
 * Filters events by group and passes accepted ones on to the native plugin. CreateBuilder makes
 * the choice: the caller gets either a real builder or the shared dummy. A real builder comes back
 * to ConfigureBuilder and AddEvent when it is added, so its stamps show the time of adding, not of
 * creation.
 */
#include "core/analytics/BigQueryTracker.h"

#include "core/analytics/BigQueryEventBuilder.h"
#include "core/analytics/BigQueryLogger.h"
#include "core/analytics/BigQueryPlugin.h"
#include "core/analytics/DummyBigQueryEventBuilder.h"
#include "engine/http/Http.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Brenvik {

using namespace Engine;

void BigQueryTracker::SetSessionId(int value) {
    BigQueryLogger::Verbose(Tag, Format("SessionId set to {0}", value));
    sessionId = value;
}

void BigQueryTracker::SetEnableAllGroups(bool value) {
    BigQueryLogger::Verbose(Tag, Format("EnableAllGroups set to {0}", value));
    enableAllGroups = value;
}

void BigQueryTracker::SetReportOnDemand(bool value) {
    BigQueryLogger::Verbose(Tag, Format("ReportOnDemand set to {0}", value));
    reportOnDemand = value;
}

// Replaces the earlier groups rather than adding to them, so an empty list leaves none active.
void BigQueryTracker::SetActiveGroups(const std::vector<std::string>& groupIds) {
    ClearActiveGroups();
    for (auto& id : groupIds) AddActiveGroup(id);
}

void BigQueryTracker::AddActiveGroup(const std::string& groupId) {
    activeGroupIds.insert(groupId);
    BigQueryLogger::Debug(Tag, "Added active group " + groupId);
}

std::shared_ptr<IBigQueryEventBuilder> BigQueryTracker::CreateBuilder(const std::string& groupId,
                                                                      const std::string& eventId, bool forceActive) {
    // Both ids are checked before the group is, so a blank id throws even for an event that would
    // be dropped.
    EnsureText(groupId, "Event group ID can't be null or empty!");
    EnsureText(eventId, "Event ID can't be null or empty!");
    if (!forceActive && !IsGroupActive(groupId)) return DummyBigQueryEventBuilder::Instance();
    auto builder = std::make_shared<BigQueryEventBuilder>(*this);
    builder->SetGroupId(groupId).SetEventId(eventId);
    // With reporting off the event doesn't carry this key at all.
    if (ReportOnDemand()) builder->SetOnDemand(forceActive);
    return builder;
}

void BigQueryTracker::ConfigureBuilder(IBigQueryEventBuilder& builder) {
    int network = Http::Reachability();
    // Thrown before the first stamp, so a builder is never left partly stamped by this check.
    if (network < 0 || network > 2) throw ArgumentOutOfRangeError("Unknown network " + std::to_string(network));
    builder.SetNetwork(network);
    builder.SetTime(UtcNowMilliseconds());
    builder.SetTimeZoneOffset(TimeZoneOffset());
    builder.SetSessionId(SessionId());
}

void BigQueryTracker::AddEvent(const std::string& data) {
    // Needed besides the check in IsGroupActive, because a forced event skips that one.
    if (IsDisabled()) return;
    EnsureText(data, "Event data can't be null or empty!");
    BigQueryPlugin::AddEvent(data);
}

bool BigQueryTracker::IsGroupActive(const std::string& groupId) const {
    // Being disabled outweighs everything else, even EnableAllGroups. The getters are virtual, so
    // an override counts here too.
    return !IsDisabled() && (EnableAllGroups() || activeGroupIds.contains(groupId));
}

void BigQueryTracker::SendEventsToBackend(bool forceNotEnough, bool forceNoGrid) {
    BigQueryPlugin::SendEventsToBackend(forceNotEnough, forceNoGrid);
}

void BigQueryTracker::EnsureText(const std::string& text, const char* errorInfo) {
    if (IsBlank(text)) throw ArgumentError(errorInfo);
}

int64_t BigQueryTracker::UtcNowMilliseconds() { return Clock::UtcNow().UnixMilliseconds(); }

int BigQueryTracker::TimeZoneOffset() {
    // The offset is asked for the present moment. Two hours are 7200000 ms, and even 14 hours,
    // 50400000 ms, fit an int.
    return static_cast<int>(Clock::ZoneOffset(Clock::UtcNow()).TotalMilliseconds());
}

}
