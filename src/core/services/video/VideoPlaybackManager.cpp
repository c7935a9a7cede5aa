#include "core/services/video/VideoPlaybackManager.h"

#include "core/util/Assert.h"
#include "engine/values/Json.h"

namespace Brenvik {

namespace {

PlayBackStopReason ParseStopReason(const std::string& reason) {
    if (reason == "finished") return PlayBackStopReason::FinishedPlaying;
    if (reason == "pause") return PlayBackStopReason::Paused;
    if (reason == "skipped") return PlayBackStopReason::Skipped;
    if (reason == "error") return PlayBackStopReason::Error;
    throw Engine::ArgumentError("Unrecognised stop reason: " + reason);
}

}

void VideoPlaybackManager::PlaybackStarted(const std::string&) {
    Assert::State(isPlaybackInProgress, "Playback in progress");
    playbackStartedCallback();
}

void VideoPlaybackManager::PlaybackStopped(const std::string& jsonString) {
    Assert::State(isPlaybackInProgress, "Playback in progress");
    isPlaybackInProgress = false;
    auto document = Engine::Json::Parse(jsonString);
    const auto stopped = playbackStoppedCallback; // it may start the next video, with another
    stopped(ParseStopReason(document["reason"].AsText()), document["error"].AsText());
}

}
