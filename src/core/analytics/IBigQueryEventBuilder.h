#pragma once

#include <cstdint>
#include <string>

namespace Brenvik {

/// Fills one analytics event:
///
///     tracker.CreateBuilder("app-features", "sharing-answer")->SetP1("yes").SetP3(2).Add();
class IBigQueryEventBuilder {
public:
    virtual ~IBigQueryEventBuilder() = default;

    /// Stamps the event and hands it over; false when it isn't recorded.
    virtual bool Add() = 0;
    /// The same, and asks for an upload at once.
    virtual bool AddAndSend() = 0;

    virtual IBigQueryEventBuilder& SetNetwork(int network) = 0;
    virtual IBigQueryEventBuilder& SetTime(int64_t timestamp) = 0; // ms since 1970, UTC
    virtual IBigQueryEventBuilder& SetTimeZoneOffset(int offsetMs) = 0;
    virtual IBigQueryEventBuilder& SetSessionId(int sessionId) = 0;
    virtual IBigQueryEventBuilder& SetOnDemand(bool forced) = 0;
    virtual IBigQueryEventBuilder& SetEventId(const std::string& eventId) = 0;
    virtual IBigQueryEventBuilder& SetElapsedTime(int64_t timestamp) = 0;
    virtual IBigQueryEventBuilder& SetP1(const std::string& value) = 0;
    virtual IBigQueryEventBuilder& SetP2(const std::string& value) = 0;
    virtual IBigQueryEventBuilder& SetP3(int64_t value) = 0;
    virtual IBigQueryEventBuilder& SetP4(int64_t value) = 0;
    virtual IBigQueryEventBuilder& SetP5(const std::string& value) = 0;
    virtual IBigQueryEventBuilder& SetCustomData(const std::string& data) = 0;
};

}
