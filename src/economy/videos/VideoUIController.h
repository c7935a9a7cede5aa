#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class VideoClipManager;

/// Stands behind a video that is watched for a reward, and closes when its result is there or doesn't come.
class VideoUIController : public UIController {
public:
    float videoClipTimeout = 5; // seconds after the app came back
    Engine::Ref<GameActionButton> buttonBack;

    void Init(VideoClipManager& manager);
    void NativeCancelDialog() { isCanceledByNative = true; }
    void OnAwake() override;
    void OnUpdate() override;
    void WhenAppPaused(bool paused) override;

    static void Register();

private:
    Engine::Wired<VideoClipManager> videoClipManager;
    double timeSinceResume = std::numeric_limits<double>::max(); // the real time of the last pause or return
    bool isCanceledByNative = false;
};

}
