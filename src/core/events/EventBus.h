#pragma once

#include <map>

#include "engine/objects/Callbacks.h"
#include "engine/registry/Value.h"

namespace Brenvik {

/// What the common library announces, and the record that comes with it.
namespace CommonEvent {
inline constexpr int NewSession = -3;   // Engine::TimeSpan: how long the previous session was
inline constexpr int GridChanged = -20; // Engine::Json: the fresh remote configuration
inline constexpr int GridIapPacksChanged = -21;
inline constexpr int StoreIapPacksLoaded = -22;
}

/// Lets managers tell each other what happened without knowing each other. Every listener has run when `FireEvent`
/// returns. Main thread only.
class EventBus {
public:
    using OnEvent = Engine::Callback<Engine::Value>;

    virtual ~EventBus() = default;

    /// A listener that is there already stays once.
    void AddListener(int eventId, const OnEvent& listener);
    void RemoveListener(int eventId, const OnEvent& listener);
    template <class T, class F> void AddListener(int eventId, T* object, F operation) {
        AddListener(eventId, OnEvent(object, operation));
    }
    template <class T, class F> void RemoveListener(int eventId, T* object, F operation) {
        RemoveListener(eventId, OnEvent(object, operation));
    }

    /// Listeners may come and go while it runs: that counts from the next event on. An exception of a listener ends it.
    void FireEvent(int eventId, const Engine::Value& eventData = {});

private:
    std::map<int, Engine::CallbackList<Engine::Value>> listenerMap;
};

}
