/*
 * Decides whether the age gate comes up and reports what happens on it, with the phone as the
 * source of the answers. MustShow has to run before the events are made, since it sets the flag
 * from which CreateEvent marks them as forced.
 */
#include "monetisation/gates/AgeGateManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/util/Assert.h"
#include "engine/base/Log.h"
#include "monetisation/gates/GatePlugin.h"

namespace Brenvik::Velmora {

bool AgeGateManager::IsPassed() {
    // The test is for a missing answer, not for false: a stored false is returned without asking
    // the phone again.
    if (!isPassed) isPassed = gatePlugin->GetAgeGatePassed();
    return *isPassed;
}

bool AgeGateManager::MustShow() {
    using enum GatePlugin::EAgeGateShowType;
    const auto showType = gatePlugin->MustShowAgeGate();
    // Set before the range check, so an unknown answer such as 3 also clears a force left from an
    // earlier call.
    isShowForcingly = showType == ShowForcingly;
    if (showType >= DontShow && showType <= ShowForcingly) return showType != DontShow;
    // The start must go on all the same, so whoever hasn't passed the gate is asked.
    Engine::Log::Error("Unknown showType: " + std::to_string(static_cast<int>(showType)));
    return !IsPassed();
}

void AgeGateManager::OnShow() { CreateEvent("sharing-question")->AddAndSend(); }

void AgeGateManager::OnPrivacyPolicyClick() { CreateEvent("privacy-policy-click")->SetP2("age-gate").Add(); }

void AgeGateManager::ApplyBirthYear(int birthYear) {
    Assert::IsTrue(birthYear > 0, "birthYear must be > 0");
    gatePlugin->SetUserBirthYear(birthYear);
    CreateEvent("sharing-answer")->AddAndSend();
}

std::shared_ptr<IBigQueryEventBuilder> AgeGateManager::CreateEvent(const char* eventId) const {
    auto event = bqTracker->CreateBuilder("app-features", eventId, true);
    if (IsShowForcingly()) event->SetP5("force");
    return event;
}

}
