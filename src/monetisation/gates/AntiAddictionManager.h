#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

struct AntiAddictionLogger {
    /// Takes the level, a tag and the message. Without one nothing is logged.
    static inline Engine::Callback<int, const std::string&, const std::string&> sink;

    static void Verbose(const std::string& tag, const std::string& message) { sink(0, tag, message); }
    static void Debug(const std::string& tag, const std::string& message) { sink(1, tag, message); }
};

class IAntiAddictionStateTransitions {
public:
    virtual ~IAntiAddictionStateTransitions() = default;
    virtual bool IsInterruptibleTransition(const std::string& fromState, const std::string& toState) const = 0;
};

/// Changes of state by name, where "*" stands for any. One that is ignored is never interruptible.
class AntiAddictionStringStateTransitions : public IAntiAddictionStateTransitions {
public:
    void AddInterruptibleTransition(const std::string& from, const std::string& to);
    void AddTransitionToIgnore(const std::string& from, const std::string& to);
    bool IsInterruptibleTransition(const std::string& fromState, const std::string& toState) const override;

private:
    using TransitionList = std::vector<std::pair<std::string, std::string>>;
    TransitionList interruptibleTransitions, ignoredTransitions;
};

/// Tells a phone that limits playing time whether a change of state is a good moment to interrupt.
class AntiAddictionManager {
public:
    static constexpr const char* Tag = "AntiAddictionManager";
    static constexpr int InterruptibleGameTransition = 1;
    static constexpr int NonInterruptibleGameTransition = 2;

    void Init(std::shared_ptr<const IAntiAddictionStateTransitions> value) { transitions = std::move(value); }
    /// The first state is entered from "*".
    void OnStateTransition(const std::string& fromState, const std::string& toState) const;

private:
    std::shared_ptr<const IAntiAddictionStateTransitions> transitions;
};

}
