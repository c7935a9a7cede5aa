#pragma once

#include "economy/videos/VideoOffer.h"
#include "kinds/LiveEvents.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class ScoreEventManager;
class ScoreEventUIController;
struct MilestoneReward;

struct ScoreEventData {
    bool isAutoTriggered = false; // the game has opened the screen, not the player
    std::string previousScreen;
};

/// The score event's line: claims rewards and shows them one by one, and leads to the pass and to videos. Every entry
/// builds the screen anew, also the return from a pop-up.
class ScoreEventState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    /// False while no event is configured. One that has ended meanwhile still gives what was reached.
    bool CanBeEntered() const override;
    /// A MilestoneReward for data is claimed at once.
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    ScoreEventManager& Event() const;
    int GetScrollIndexToScrollTo(const BaseGameState* previousState) const;
    void Claim(const std::shared_ptr<MilestoneReward>& reward);
    void WatchVideo(const std::shared_ptr<MilestoneReward>& reward);
    void VideoClipCompletionCallback(const RewardedAdData& adData);
    /// The store may answer when its pop-up is closed.
    void OnPassBought(Engine::Value);

    static constexpr float VideoCheckSeconds = 3;
    struct Progress {
        float timeSinceBoxesVideoCheck = VideoCheckSeconds;
        Engine::Ref<ScoreEventUIController> scoreEventUiController; // lasts until `OnExit`, which follows the unloading
        std::shared_ptr<MilestoneReward> currentRewardDeal;         // the one whose video plays
        bool rewardSafetyBlocker = false;                           // a claim or a video is under way
    };
    Visit<Progress> now{*this};
    VideoOffer milestoneVideo{*this, ScoreEvent::Source, VideoOffer::LateResult::GivesNothing};
};

}
