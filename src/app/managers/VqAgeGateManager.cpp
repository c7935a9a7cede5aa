/*
 * Sends one event per click, with the age gate state's tag in P2; P5 is "force" only when
 * IsShowForcingly holds.
 */
#include "app/managers/VqAgeGateManager.h"

#include "app/states/VqGameStateManager.h"
#include "settings/AgeGateState.h"
#include "user/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

void VqAgeGateManager::OnPrivacyPolicyClick() {
    auto event = bqTracker->CreateBuilder("app-features", "privacy-policy-click", true);
    event->SetP2(gameStateManager->ageGateState->Tag());
    if (IsShowForcingly()) event->SetP5("force");
    event->Add();
}

}
