#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {

class VideoPlaybackManager;

class VideoPlaybackPlugin : public Engine::Component {
public:
    static constexpr const char* AndroidGetter = "getVideoPlayback";
    Engine::Wired<VideoPlaybackManager> videoPlaybackManager;

    bool IsPlaybackSupported();
    void Play(const std::string& json);
    void Stop(bool pause);
    void Hide();

    static void Register();

private:
    void PlaybackStarted(const std::string& json);
    void PlaybackStopped(const std::string& json);
};

}
