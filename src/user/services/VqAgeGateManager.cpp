/*
 * Adds an analytics event when the privacy policy is clicked, carrying the tag of the state that
 * the game state manager finds for `AgeGateState`.
 */
#include "user/services/VqAgeGateManager.h"

#include "core/analytics/IBigQueryEventBuilder.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class AgeGateState;

void VqAgeGateManager::OnPrivacyPolicyClick() {
    CreateEvent("privacy-policy-click")->SetP2(gameStateManager->Find<AgeGateState>()->Tag()).Add();
}

}
