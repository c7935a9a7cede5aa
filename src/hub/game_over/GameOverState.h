#pragma once

#include "economy/videos/WheelVideo.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class CharacterAnimationEvents;
class GameOverController;
class GameOverTutorialController;
class GameOverUIController;
class RunnerStateData;
struct GoalState;

/// The result of a run, and the ways on from it. It is entered with the run's `RunnerStateData`, and only then turns
/// raccoons into boxes and gives the score to the score event; states that lie over it come back without that record.
class GameOverState : public BaseGameState {
public:
    static constexpr float AssetUnloadDelay = 5; // seconds

    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;
    bool CanLoadGrid() const override { return true; }

    /// If the score event has something new to claim, returns true, and its pop-up opens in the next frame.
    bool CanDisplayScoreEventClaimReward();
    void VideoClipCompletionCallback(const RewardedAdData& adData);

private:
    void ChangeShadowForCharacter(bool isSpecialEvent);
    void EnterAfterRun(std::shared_ptr<RunnerStateData> record, bool isSpecialEvent);
    void EnterAgain(const BaseGameState* previousState);
    void EnterAfterMission(bool hasData);
    /// Turns each full set of raccoons into a box, whether there is room for it or not. The first box costs whatever
    /// the player has; who has none gets two.
    void UpdateRaccoonBalance(bool isFirstBox);
    void SetNotificationLabels();
    void RefreshVideoOffer();
    void CheckForRewards();
    void UnloadAssetsIfNeeded();
    void OnShowUI();
    void ShowUI();
    void OnShowBox();
    void StopListeningToCharacter();

    void GoHome();
    void GoToBuilder();
    void GoToBoxes();
    void WatchVideo();
    void ClaimMissionReward();
    void Restart();
    void OnRestartFaded();

    Engine::Ref<GameOverUIController> gameOverUIController;
    Engine::Ref<GameOverController> gameOverController;
    Engine::Ref<GameOverTutorialController> tutorialController;
    Engine::Ref<CharacterAnimationEvents> characterEvents; // while it listens to them

    struct Progress {
        std::shared_ptr<RunnerStateData> runnerData;
        std::shared_ptr<GoalState> specialEventGoalState; // the mission that was played
        float timeSinceVideoRefresh = 0;
        float assetUnloadTime = 0;
        bool assetsUnloaded = false;
        bool isRandomVideoRewardShown = false;
        bool playUiSequence = false;          // the screen waits for the hero's animation
        bool isTransitioningToRunner = false; // no action counts
        bool hasToTransitionToScoreEventScreen = false;
    };
    Visit<Progress> now{*this};
    WheelVideo wheelVideo{*this};
};

}
