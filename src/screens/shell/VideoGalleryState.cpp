/*
 * Opens the gallery when the state is entered, with the video id from the data or, if that is
 * empty, with `pushVideoId`; the way out is left to NativeState.
 */
#include "screens/shell/VideoGalleryState.h"

#include "core/services/video/VideoGalleryManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void VideoGalleryState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    NativeState::OnEnter(previousState, data);
    VideoGalleryManager& gallery = *gameStateManager->videoGalleryManager;
    const std::string videoId = data.GetOr<std::string>({});
    gallery.OpenVideoGalleryView(videoId.empty() ? std::string(gallery.pushVideoId) : videoId, "HomeScreen");
}

}
