#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

class RouletteController;
class RouletteUIController;
struct RewardItem;
struct RewardedAdData;
struct RouletteRewardItem;

/// The wheel. It is opened after a video, which pays for the first spin; each further spin costs another. The data it
/// is opened with names the state that asked for the video.
class RouletteState : public BaseGameState {
public:
    static constexpr int RewardsDisplayed = 16;
    static constexpr const char* AnalyticGCSource = "reward-popup";

    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;

    const RouletteRewardItem* SelectedReward() const { return selectedReward.get(); }

private:
    bool TryOfferVideo(bool isAfterReward);
    void DrawWheel();
    void OnBack();
    void WatchVideo();
    void VideoClipCompletionCallback(const RewardedAdData& adData);
    void ShowChances();
    void StartSpin(bool rotateRight);
    void OnWheelSpinEnd();
    void GiveReward(const RewardItem& reward, const std::string& eventItemId);

    Engine::Ref<RouletteUIController> rouletteUIController;
    Engine::Ref<RouletteController> rouletteController;
    std::shared_ptr<RouletteRewardItem> selectedReward;

    bool videoUnsuccessful = false; // no watched video pays for the next spin
    bool isBackButtonEnabled = false;
    bool spinStarted = false;
    bool spinEnded = false;
    float timeDelay = 0; // seconds until the reward shows

    // For analytics.
    int videoOfferSequence = 1;
    int videoCount = 1;
    std::string lastStateName;
};

}
