/*
 * Keeps a callback list for each event id; firing an id without listeners does nothing.
 */
#include "core/events/EventBus.h"

#include "core/util/Assert.h"

namespace Brenvik {

void EventBus::AddListener(int eventId, const OnEvent& listener) {
    // Removing first keeps a repeated registration from being called twice. It also brings the
    // null check with it.
    RemoveListener(eventId, listener);
    listenerMap[eventId].Add(listener);
}

void EventBus::RemoveListener(int eventId, const OnEvent& listener) {
    Assert::NotNull(listener, "listener");
    auto found = listenerMap.find(eventId);
    if (found != listenerMap.end()) found->second.Remove(listener);
}

void EventBus::FireEvent(int eventId, const Engine::Value& eventData) {
    auto found = listenerMap.find(eventId);
    if (found != listenerMap.end()) found->second.Raise(eventData);
}

}
