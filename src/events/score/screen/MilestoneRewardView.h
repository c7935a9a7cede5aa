#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "screens/states/GameAction.h"

namespace Engine {
class RawImage;
class TimelinePlayer;
}

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class ProgressBarController;
class ScoreEventManager;
class ScoreEventVideoDividersUIController;
class VqGameStateManager;
struct MilestoneReward;
struct ScoreEventMilestoneData;

/// One reward of a milestone: locked, to be earned by videos, to be claimed, or claimed. All of it is one button; the
/// pills on it only say what a tap does.
class MilestoneRewardView : public Engine::Component {
public:
    Engine::Ref<Piece> titleText, multiplierText;
    Engine::Ref<Engine::RawImage> mainIcon;
    Engine::Ref<GameActionButton> cellButton;
    Engine::Ref<Engine::SceneObject> checkMark, lockGO, claimButton;
    Engine::Ref<Piece> showAddButton;
    Engine::Ref<ProgressBarController> videosProgressBar;
    Engine::Ref<ScoreEventVideoDividersUIController> dividersController;
    Engine::Ref<Engine::TimelinePlayer> wobble;
    Engine::Ref<Engine::TimelinePlayer> shineVFX; // may be missing

    /// Leaves nothing of the reward that it showed before.
    void Init(VqGameStateManager& game, ScoreEventManager& event, const ScoreEventMilestoneData& milestone,
              bool premium);
    void OnVideoClipAvailabilityChange();
    void ActivateWobble();
    /// Takes effect within two seconds, at random, so that neighbours shine out of step.
    void EnableShineVFX(bool enable);

    static void Register();

private:
    /// Locked, to be earned, to be claimed or claimed.
    void ShowState();
    void ShowReward(bool isClaimed);
    bool NeedsMoreVideos() const;
    void RefreshVideoOffer();
    /// `None` lets touches through to the list.
    void SetAction(GameAction action);
    Engine::Routine Shine(bool enable);

    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<ScoreEventManager> scoreEventManager;
    std::shared_ptr<MilestoneReward> reward;
    bool isPremium = false;
    bool isHybridModeEnabled = false; // videos stand in for the pass here
    Engine::RoutineHandle shineRoutine;
};

}
