/*
 * Starts the video through its UI controller on entry and passes a cancelled native dialog on to
 * it. The controller decides when to close.
 */
#include "economy/videos/VideoState.h"

#include "core/platform/AppPlugin.h"
#include "economy/videos/VideoUIController.h"
#include "economy/videos/VqVideoClipManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void VideoState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    ClosableState::OnEnter(previousState, std::move(data));
    dynamic_cast<VideoUIController&>(*uiController).Init(*gameStateManager->videoClipManager);
    // Paired with the removal in `OnExit`, so a cancel reaches this state only while it is open.
    AppPlugin::onNativeDialogCancel.Add(this, &VideoState::OnNativeCanceled);
}

void VideoState::OnExit(BaseGameState* nextState, Engine::Value data) {
    ClosableState::OnExit(nextState, std::move(data));
    AppPlugin::onNativeDialogCancel.Remove(this, &VideoState::OnNativeCanceled);
}

void VideoState::OnNativeCanceled() { dynamic_cast<VideoUIController&>(*uiController).NativeCancelDialog(); }

}
