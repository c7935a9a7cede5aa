#pragma once

#include "economy/videos/VideoOffer.h"
#include "engine/values/Json.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class EventsUIController;
struct GoalState;
enum class VideoEventType : int;

/// The list of missions: the player starts their runs, claims their rewards, swaps coins for gems, and opens an extra
/// mission with a video. It lies over home, or stands alone after a mission's run.
class EventsState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

    void ReportVideoOfferShown(const GoalState& goal);

private:
    static constexpr float VideoCheckSeconds = 3;

    EventsUIController& Screen() const;
    void OnEventChanged();
    /// The goal that a button has sent, if its mission is still active.
    std::shared_ptr<GoalState> ActiveGoalOf(const Engine::Value& data) const;
    void StartMissionRun();
    void Claim(const GoalState& goal);
    void ConvertCoinToGems(const GoalState& goal);
    void WatchVideo();
    void VideoClipCompletionCallback(const RewardedAdData& adData);
    void AddNewMissionVideoOfferEvent(VideoEventType type, const GoalState* goal);

    struct Progress {
        float timeSinceBoxesVideoCheck = VideoCheckSeconds;
    };
    Visit<Progress> now{*this};
    VideoOffer missionVideo{*this, VideoFlow::NewMission, VideoOffer::LateResult::GivesNothing};
};

}
