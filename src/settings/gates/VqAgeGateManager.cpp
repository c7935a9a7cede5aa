#include "settings/gates/VqAgeGateManager.h"

#include "screens/states/VqGameStateManager.h"
#include "settings/gates/AgeGateState.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

void VqAgeGateManager::OnPrivacyPolicyClick() {
    auto event = bqTracker->CreateBuilder("app-features", "privacy-policy-click", true);
    event->SetP2(gameStateManager->ageGateState->Tag());
    if (IsShowForcingly()) event->SetP5("force");
    event->Add();
}

}
