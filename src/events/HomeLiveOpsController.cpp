/*
 * Passes a gift box the token event manager that LiveOpsManager owns and the roulette manager of
 * the game states; gameStateManager must be set first.
 */
#include "events/HomeLiveOpsController.h"

#include "events/LiveOpsManager.h"
#include "events/tokens/VideoBoxController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void HomeLiveOpsController::ApplyLiveOpsSkinToGiftBox(VideoBoxController& giftBox) {
    giftBox.TrySetUpTokenEventConfiguration(liveOpsManager->GetSeasonalTokenEventManager(),
                                            *gameStateManager->dmRouletteManager);
}

}
