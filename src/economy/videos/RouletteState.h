#pragma once

#include "economy/videos/VideoOffer.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class RouletteController;
class RouletteUIController;
struct RewardItem;
struct RouletteConfiguration;
struct RouletteRewardItem;

/// The wheel. It is opened after a video, which pays for the first spin; each further spin costs another. The data it
/// is opened with names the state that asked for the video.
class RouletteState : public BaseGameState {
public:
    static constexpr int RewardsDisplayed = 16;
    static constexpr const char* AnalyticGCSource = "reward-popup";
    /// The prize of a spin that is paid for, until the wheel has stopped on it.
    static constexpr const char* OwedPrizeKey = "RouletteState.OwedPrize";
    /// Set from the end of a video until the wheel has drawn that prize.
    static constexpr const char* OwedSpinKey = "RouletteState.OwedSpin";

    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;

    /// For whoever has shown a video for a spin to its end: saves that the spin is owed.
    void PayForSpin();
    /// For the start of the game. If the last session ended between a video and the end of its spin, this credits the
    /// prize and queues it to be shown.
    void GiveOwedPrize();

    const RouletteRewardItem* SelectedReward() const { return now->selectedReward.get(); }

protected:
    /// Prepares the screen on every entry. False closes the state.
    virtual bool SetUpWheel(const BaseGameState* previousState);
    virtual void OnSpinStarted() {}
    /// Called in every frame from a moment after the wheel has stopped until `AwaitPlayer`.
    virtual void ShowReward();
    virtual void ShowInfo();

    /// False if there is no video for another spin.
    bool TryOfferVideo(bool isAfterReward);
    /// Shows the button that spins, or the one that offers a video.
    void AwaitPlayer(bool offersVideo, bool showsInfoButton, bool playsIntro);
    void DrawWheel();

    struct Progress {
        Engine::Ref<RouletteUIController> rouletteUIController;
        Engine::Ref<RouletteController> rouletteController;
        std::shared_ptr<RouletteRewardItem> selectedReward;
        bool videoUnsuccessful = false; // no watched video pays for the next spin
        bool isBackButtonEnabled = false;
        bool spinStarted = false, spinEnded = false;
        float timeDelay = 0; // seconds until the reward shows
        // For analytics.
        int videoOfferSequence = 1;
        int videoCount = 1;
        std::string lastStateName;
    };
    Visit<Progress> now{*this};
    VideoOffer spinVideo{*this, VideoFlow::RandomReward};

private:
    void OnBack();
    void WatchVideo();
    void VideoClipCompletionCallback(const RewardedAdData& adData);
    void StartSpin(bool rotateRight);
    void OnWheelSpinEnd();
    void GiveReward(const RewardItem& reward, const std::string& eventItemId);
    RouletteConfiguration DrawPrize() const;
    static Engine::Json ToJson(const RouletteRewardItem& prize);
    static void StoreOwedPrize(const RouletteRewardItem& prize);
};

}
