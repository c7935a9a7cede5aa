/*
 * Collects an event as a JSON object, one short key per setter, until Add hands it to the tracker.
 * The setters return the concrete builder, so calls can be chained in any order. The keys are part
 * of what is sent, so renaming one changes the recorded event.
 */
#pragma once

#include "core/analytics/IBigQueryEventBuilder.h"
#include "engine/values/Json.h"

namespace Brenvik {

class BigQueryTracker;

/// An event that is recorded. Adding it twice sends it twice.
class BigQueryEventBuilder : public IBigQueryEventBuilder {
public:
    // The builder keeps a reference, so the tracker must outlive it.
    explicit BigQueryEventBuilder(BigQueryTracker& tracker) : tracker(tracker) {}

    BigQueryTracker& Tracker() const { return tracker; }
    const Engine::Json& Data() const { return data; }
    // Replaces the whole object, including the group and event ids that CreateBuilder put there.
    void SetData(Engine::Json value) { data = std::move(value); }

    bool Add() override;
    bool AddAndSend() override;

    // Not part of the interface: the group is chosen when the builder is created, and code that
    // holds only the interface can't change it.
    virtual BigQueryEventBuilder& SetGroupId(const std::string& groupId) { return Set("gid", groupId); }
    BigQueryEventBuilder& SetNetwork(int network) override { return Set("wifi", network); }
    BigQueryEventBuilder& SetTime(int64_t timestamp) override { return Set("rts", timestamp); }
    BigQueryEventBuilder& SetTimeZoneOffset(int offsetMs) final { return Set("rtzo", offsetMs); }
    BigQueryEventBuilder& SetSessionId(int sessionId) override { return Set("usid", sessionId); }
    BigQueryEventBuilder& SetOnDemand(bool forced) override { return Set("oDE", !forced); }
    BigQueryEventBuilder& SetEventId(const std::string& eventId) override { return Set("eid", eventId); }
    BigQueryEventBuilder& SetElapsedTime(int64_t timestamp) override { return Set("res", timestamp); }
    BigQueryEventBuilder& SetP1(const std::string& value) override { return Set("p1", value); }
    BigQueryEventBuilder& SetP2(const std::string& value) override { return Set("p2", value); }
    BigQueryEventBuilder& SetP3(int64_t value) override { return Set("p3", value); }
    BigQueryEventBuilder& SetP4(int64_t value) override { return Set("p4", value); }
    BigQueryEventBuilder& SetP5(const std::string& value) override { return Set("p5", value); }
    BigQueryEventBuilder& SetCustomData(const std::string& value) override { return Set("data", value); }

private:
    BigQueryEventBuilder& Set(const char* key, const Engine::Json& value) {
        data.Set(key, value);
        return *this;
    }

    BigQueryTracker& tracker;
    Engine::Json data = Engine::Json::Object();
};

}
