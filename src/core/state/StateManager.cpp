/*
 * Holds what state machines need whatever their template arguments: a short class name, the late
 * reset of the shared flags, and two errors.
 */
#include "core/state/StateManager.h"

#include "core/util/Assert.h"
#include "engine/base/Trace.h"

namespace Brenvik {

std::string StateManager<>::Tag() const {
    std::string name = Engine::ReadableName(typeid(*this));
    // Without a colon `rfind` gives npos, and npos + 1 wraps to 0, so the whole name stays; "A::B"
    // gives "B".
    return name.substr(name.rfind(':') + 1);
}

void StateManager<>::AfterUpdate() {
    actionTriggeredInUpdate = false;
    // A change that has started but isn't completed keeps the flag up, so actions stay refused
    // over the following frames.
    if (!stateChangedInternal) stateChanging = false;
}

void StateManager<>::ThrowFiredInside(const Engine::Value& gameAction, const Engine::Object& currentState) {
    std::string state = currentState.Name().empty() ? Engine::ReadableName(typeid(currentState)) : currentState.Name();
    Assert::ThrowArgument("It's invalid to fire an action inside any of the State's methods. "
                          "Fired action {0} in current state {1}.",
                          std::initializer_list<Engine::FormatArgument>{gameAction.Text(), state});
}

void StateManager<>::ThrowReroutedToNone() {
    throw Engine::NotImplementedError("Exiting the app from state rerouting is not supported yet!");
}

}
