#include "partner/dialogs/DMAntiAddictionDialogState.h"

#include "partner/platform/DromelAntiAddiction.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

bool DMAntiAddictionDialogState::TryOpen() {
    const Engine::DateTime now = Engine::Clock::UtcNow();
    // Setting the clock back doesn't put the question off.
    if (std::abs((now - lastCheck).TotalSeconds()) < MaxSecond) return false;
    lastCheck = now;
    return Dromel::DromelAntiAddiction::Instance().CallNativeAntiAddiction() &&
           gameStateManager->ChangeStateDirect(this);
}

void DMAntiAddictionDialogState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    NativeState::OnEnter(previousState, std::move(data));
    now->triggerClose = !Dromel::DromelAntiAddiction::Instance().CallNativeShowIDCardView(); // nothing would lead back
}

}
