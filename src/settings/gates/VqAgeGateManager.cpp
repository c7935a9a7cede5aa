/*
 * Records a click on the privacy policy as an analytics event, with the age gate state's tag as
 * its second parameter.
 */
#include "settings/gates/VqAgeGateManager.h"

#include "core/analytics/IBigQueryEventBuilder.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/gates/AgeGateState.h"

namespace Brenvik::Velmora {

void VqAgeGateManager::OnPrivacyPolicyClick() {
    CreateEvent("privacy-policy-click")->SetP2(gameStateManager->ageGateState->Tag()).Add();
}

}
