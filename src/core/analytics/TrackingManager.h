/*
 * Offers analytics as single calls on top of the tracker, for code that has all the values at
 * hand. Both forms of AddEvent end in the longer one.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/objects/Ref.h"

namespace Brenvik {

class BigQueryTracker;

/// Records an analytics event in one call.
class TrackingManager {
public:
    Engine::Wired<BigQueryTracker> bigQueryTracker;

    void AddEvent(const std::string& groupId, const std::string& eventId, std::optional<int> elapsedTime,
                  const std::string& param1, const std::string& param2, std::optional<int64_t> param3,
                  std::optional<int64_t> param4, const std::string& param5, const std::string& customData,
                  bool forceActive = false);
    // The form without an elapsed time. It can't force an event, so one from an inactive group is
    // dropped.
    void AddEvent(const std::string& groupId, const std::string& eventId, const std::string& param1,
                  const std::string& param2, std::optional<int64_t> param3, std::optional<int64_t> param4,
                  const std::string& param5, const std::string& customData) {
        AddEvent(groupId, eventId, std::nullopt, param1, param2, param3, param4, param5, customData);
    }

    // `force` asks for the upload even with few events queued. The result is true in every case
    // and doesn't tell whether anything was uploaded.
    bool SendEventsToBackend(bool force);
};

}
