/*
 * Turns the list of haptic events into a map by name on the first request, and tells the engine's
 * registry which fields content may write. The map is built once and kept, so references to its
 * entries stay valid as long as the configuration lives. `HapticManager` relies on that: it holds
 * a pointer to the entry it plays.
 */
#include "screens/haptics/HapticConfiguration.h"

#include "core/logging/KvLog.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

const HapticConfiguration::Events& HapticConfiguration::ParsedHapticEvents() {
    if (!parsedHapticEvents) {
        parsedHapticEvents = std::make_unique<Events>();
        // `emplace` leaves the map alone when a name is taken, so a second event of that name is
        // only logged.
        for (auto& event : hapticEvents)
            if (!parsedHapticEvents->emplace(event.eventName, event).second)
                KvLog::ErrorT("HapticConfiguration", "Two haptic events are called {0}", event.eventName);
    }
    return *parsedHapticEvents;
}

void HapticConfiguration::Register() {
    Engine::Enumeration<HapticMode>(
        "HapticMode", {{"Curve", HapticMode::Curve}, {"Constant", HapticMode::Constant}, {"Burst", HapticMode::Burst}});
    Engine::RecordClass<HapticEvent>("HapticEvent")
        .Field("eventName", &HapticEvent::eventName)
        .Field("duration", &HapticEvent::duration)
        .Field("mode", &HapticEvent::mode)
        .Field("burstsAmount", &HapticEvent::burstsAmount)
        .Field("timePerBurstShot", &HapticEvent::timePerBurstShot)
        .Field("curve", &HapticEvent::curve)
        .Field("intensity", &HapticEvent::intensity);
    Engine::Class<HapticConfiguration, Engine::Asset>("HapticConfiguration")
        .Field("HapticEvents", &HapticConfiguration::hapticEvents);
}

}
