/*
 * Declares the wheel screen with its buttons, texts and dialog sequence; Init has to come before
 * each spin, since SpinWheel leaves the large button locked.
 */
#pragma once

#include "economy/videos/wheel/RewardWheelScreen.h"

namespace Engine {
class Sprite;
}

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class RewardWheelInputController;

/// The screen of the wheel. Its one large button spins, or offers a video for another spin.
class RouletteUIController : public RewardWheelScreen {
public:
    static constexpr const char* SpinItKey = "watch_video.spin_it";
    static constexpr const char* WatchAgainKey = "home.watch_ad";
    static constexpr const char* ShowCloseParameter = "ShowClose";

    void OnAwake() override;
    // With `playIntro` false, texts and buttons change but the "Show" sequence isn't played.
    void Init(bool offerVideo, bool canShowInfoButton, bool playIntro);
    void SpinWheel(bool rotateRight) override;

    static void Register();

private:
    Engine::Ref<GameActionButton> closeButton, spinItButton, infoButton;
    Engine::Ref<Piece> spinItText, hintText;
    // Stands beside the caption only while a video is offered.
    Engine::Ref<Engine::Sprite> videoSign;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> dialogUISequence;
    Engine::Ref<RewardWheelInputController> rewardWheelInputController;
};

}
