#pragma once

#include <string>

/// The phone's native side of the analytics.
namespace Brenvik::BigQueryPlugin {

void AddEvent(const std::string& data);
void SendEventsToBackend(bool forceNotEnough, bool forceNoGrid);

}
