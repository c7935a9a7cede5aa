/*
 * Sorts changes of game state into those that may be interrupted and those that may not, and hands
 * the verdict to the plugin as 1 or 2. Rules are pairs of state names, which the manager gets
 * through Init. Nothing is handed on while the phone's limits are off or no rules are set.
 */
#include "monetisation/gates/AntiAddictionManager.h"

#include "monetisation/gates/AntiAddictionPlugin.h"

namespace Brenvik::Velmora {

void AntiAddictionStringStateTransitions::AddInterruptibleTransition(const std::string& from, const std::string& to) {
    interruptibleTransitions.emplace_back(from, to);
}

void AntiAddictionStringStateTransitions::AddTransitionToIgnore(const std::string& from, const std::string& to) {
    ignoredTransitions.emplace_back(from, to);
}

bool AntiAddictionStringStateTransitions::IsInterruptibleTransition(const std::string& fromState,
                                                                    const std::string& toState) const {
    const auto matches = [&](const auto& pair) {
        return (pair.first == "*" || pair.first == fromState) && (pair.second == "*" || pair.second == toState);
    };
    // With Level to * interruptible and * to Menu ignored, Level to Shop gives true, but Level to
    // Menu gives false, as an ignored pair matches too. A change that no pair matches gives false.
    return std::ranges::none_of(ignoredTransitions, matches) && std::ranges::any_of(interruptibleTransitions, matches);
}

void AntiAddictionManager::OnStateTransition(const std::string& fromState, const std::string& toState) const {
    if (!AntiAddictionPlugin::isAntiAddictionSystemEnabled)
        return AntiAddictionLogger::Debug(Tag, "Anti Addiction System not enabled");
    if (!transitions) return AntiAddictionLogger::Debug(Tag, "No state transitions were defined!");
    const bool isInterruptible = transitions->IsInterruptibleTransition(fromState, toState);
    if (isInterruptible) AntiAddictionLogger::Debug(Tag, "Interruptible transition " + fromState + " " + toState);
    AntiAddictionPlugin::OnStateTransition(isInterruptible ? InterruptibleGameTransition
                                                           : NonInterruptibleGameTransition);
}

}
