/*
 * Shows the video and then polls in each frame for its end. Once the completion callback is gone,
 * the screen closes; while it still waits, a timeout or a native cancel forces a failed result.
 */
#include "economy/videos/VideoUIController.h"

#include "economy/videos/VqVideoClipManager.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "monetisation/channel/ChannelInfo.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class VideoState;

void VideoUIController::OnAwake() { buttonBack->RegisterClick(*gameStateManager, GameAction::Close); }

void VideoUIController::Init(VideoClipManager& manager) {
    if (Dromel::ChannelInfo::Instance().mChannel == Dromel::MC::M_vivo) videoClipTimeout = 60;
    videoClipManager = &manager;
    // With the largest value the elapsed time is negative, so the timeout can't strike before the
    // app has been paused once.
    timeSinceResume = std::numeric_limits<double>::max();
    manager.ShowVideoClip();
}

// Pause and return both restart the wait: after a return at second 100, a timeout of 5 strikes at
// 105.
void VideoUIController::WhenAppPaused(bool) { timeSinceResume = Engine::Clock::RealSinceStart(); }

void VideoUIController::OnUpdate() {
    UIController::OnUpdate();
    auto* videos = dynamic_cast<VqVideoClipManager*>(videoClipManager.Get());
    if (!videos || !gameStateManager->IsCurrent<VideoState>()) return;
    if (videos->ExistsVideoCompletionCallback()) {
        const bool isLate = Engine::Clock::RealSinceStart() - timeSinceResume >= videoClipTimeout;
        if (!isLate && !isCanceledByNative) return;
        videos->ForceVideoCompletionCallbackCall(isLate ? AdResult::Timeout : AdResult::Error);
        // Firing `Close` now would hit whichever state came next.
        if (!gameStateManager->IsCurrent<VideoState>()) return; // the callback has left it
    }
    gameStateManager->FireAction(GameAction::Close);
}

void VideoUIController::Register() {
    Engine::Class<VideoUIController, UIController>("VideoUIController")
        .Field("VideoClipTimeout", &VideoUIController::videoClipTimeout)
        .Field("ButtonBack", &VideoUIController::buttonBack);
}

}
