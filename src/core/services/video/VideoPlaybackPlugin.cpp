#include "core/services/video/VideoPlaybackPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "core/services/video/VideoPlaybackManager.h"
#include "engine/registry/Class.h"

namespace Brenvik {

bool VideoPlaybackPlugin::IsPlaybackSupported() {
    return AndroidPluginManager::Instance().CallAnActivityRef<bool>(AndroidGetter, "IsPlaybackSupported");
}
void VideoPlaybackPlugin::Play(const std::string& json) {
    AndroidPluginManager::Instance().CallAnActivityRef(AndroidGetter, "Play", {json});
}
void VideoPlaybackPlugin::Stop(bool pause) {
    AndroidPluginManager::Instance().CallAnActivityRef(AndroidGetter, "Stop", {pause});
}
void VideoPlaybackPlugin::Hide() { AndroidPluginManager::Instance().CallAnActivityRef(AndroidGetter, "Hide"); }

void VideoPlaybackPlugin::PlaybackStarted(const std::string& json) { videoPlaybackManager->PlaybackStarted(json); }
void VideoPlaybackPlugin::PlaybackStopped(const std::string& json) { videoPlaybackManager->PlaybackStopped(json); }

void VideoPlaybackPlugin::Register() {
    Engine::Class<VideoPlaybackPlugin, Engine::Component>("VideoPlaybackPlugin")
        .Call("PlaybackStarted", &VideoPlaybackPlugin::PlaybackStarted)
        .Call("PlaybackStopped", &VideoPlaybackPlugin::PlaybackStopped);
}

}
