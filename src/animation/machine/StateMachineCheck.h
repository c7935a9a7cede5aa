#pragma once

#include <initializer_list>
#include <string_view>

namespace Engine {
class ContentCheck;
}

namespace Brenvik::Velmora {
class AnimationStateMachine;
}

namespace Brenvik::Velmora::Animation {

/// Teaches the content checker to find missing clips and events that no clip reaches, and to compare a machine's
/// parameters and states with what a field that names it `Uses`.
void AddStateMachineChecks();

/// What code expects of one machine. Whatever doesn't hold becomes a mistake of the check.
class StateMachineCheck {
public:
    StateMachineCheck(const AnimationStateMachine& machine, Engine::ContentCheck& check)
        : machine(machine), check(check) {}

    void HasParameter(std::string_view name, bool isTrigger) const;
    /// The first layer answers the parameter's value, and from every state that it enters for it, the states' own
    /// transitions lead to each of the events.
    void Raises(std::string_view parameter, int value, std::string_view valueName,
                std::initializer_list<std::string_view> events) const;

private:
    const AnimationStateMachine& machine;
    Engine::ContentCheck& check;
};

}
