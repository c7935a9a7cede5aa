/*
 * A builder whose calls have no effect, so that callers can fill and add an event without asking
 * whether its group is active. CreateBuilder gives it out in place of a real one.
 */
#pragma once

#include <memory>

#include "core/analytics/IBigQueryEventBuilder.h"

namespace Brenvik {

/// Stands in for events that aren't recorded.
class DummyBigQueryEventBuilder : public IBigQueryEventBuilder {
public:
    // One instance serves all callers, which works because it has no state. It is created on first
    // use, and C++ makes that initialization thread-safe.
    static const std::shared_ptr<DummyBigQueryEventBuilder>& Instance() {
        static const auto instance = std::make_shared<DummyBigQueryEventBuilder>();
        return instance;
    }

    // False tells the caller that nothing was recorded. The tracker isn't involved, so AddAndSend
    // doesn't ask for an upload either.
    bool Add() override { return false; }
    bool AddAndSend() override { return false; }

    // Returning itself keeps a whole chain of setters on the dummy.
    IBigQueryEventBuilder& SetNetwork(int) override { return *this; }
    IBigQueryEventBuilder& SetTime(int64_t) override { return *this; }
    IBigQueryEventBuilder& SetTimeZoneOffset(int) override { return *this; }
    IBigQueryEventBuilder& SetSessionId(int) override { return *this; }
    IBigQueryEventBuilder& SetOnDemand(bool) override { return *this; }
    IBigQueryEventBuilder& SetEventId(const std::string&) override { return *this; }
    IBigQueryEventBuilder& SetElapsedTime(int64_t) override { return *this; }
    IBigQueryEventBuilder& SetP1(const std::string&) override { return *this; }
    IBigQueryEventBuilder& SetP2(const std::string&) override { return *this; }
    IBigQueryEventBuilder& SetP3(int64_t) override { return *this; }
    IBigQueryEventBuilder& SetP4(int64_t) override { return *this; }
    IBigQueryEventBuilder& SetP5(const std::string&) override { return *this; }
    IBigQueryEventBuilder& SetCustomData(const std::string&) override { return *this; }
};

}
