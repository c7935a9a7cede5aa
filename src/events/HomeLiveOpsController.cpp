#include "events/HomeLiveOpsController.h"

#include "economy/videos/VideoBoxController.h"
#include "events/LiveOpsManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void HomeLiveOpsController::ApplyLiveOpsSkinToGiftBox(VideoBoxController& giftBox) {
    giftBox.TrySetUpTokenEventConfiguration(liveOpsManager->GetSeasonalTokenEventManager(),
                                            *gameStateManager->dmRouletteManager);
}

}
