#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class VideoClipManager;

/// The phone's side of rewarded videos.
class VideoClipPlugin : public Engine::Component {
public:
    Engine::Wired<VideoClipManager> videoClipManager;

    void LoadRewardedAd();
    void ShowRewardedAd();

    void OnRewardedAdLoaded(const std::string&);
    /// Throws if the message names no known result; the manager then hears nothing.
    void OnRewardedAdClosed(const std::string& json);

    static void Register();
};

}
