#pragma once

#include <string>

#include "engine/objects/Callbacks.h"

namespace Brenvik {

class VideoPlaybackPlugin;

enum class PlayBackStopReason : int { None, FinishedPlaying, Paused, Skipped, Error };

/// Videos over the whole screen. Whoever starts one says so in `isPlaybackInProgress`.
class VideoPlaybackManager {
public:
    static constexpr const char *UrlParam = "url", *ResumeParam = "resume"; // of the document that `Play` takes

    Engine::Wired<VideoPlaybackPlugin> videoPlaybackPlugin;
    bool isPlaybackSupported = false, isPlaybackInProgress = false;
    Engine::Callback<> playbackStartedCallback;
    Engine::Callback<PlayBackStopReason, const std::string&> playbackStoppedCallback; // with the error's text

    void PlaybackStarted(const std::string& jsonString);
    void PlaybackStopped(const std::string& jsonString);
};

}
