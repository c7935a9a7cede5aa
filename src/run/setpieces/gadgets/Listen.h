#pragma once

namespace Brenvik::Velmora {

/// Subscribes or unsubscribes. However often it is called, it leaves one subscription at most.
template <class Event, class Listener, class Operation>
void Listen(bool listen, Event& event, Listener* listener, Operation operation) {
    event.Remove(listener, operation);
    if (listen) event.Add(listener, operation);
}

}
