#pragma once

#include "screens/stack/UIController.h"

namespace Engine {
class RawImage;
class Text;
}

namespace Brenvik::Velmora {

class GameActionButton;
class UIManager;
struct MilestoneReward;
struct ScoreEventMilestoneData;

/// One of the two rewards of a milestone.
class MilestoneClaimGameOverView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> rewardText, multiplierText;
    Engine::Ref<Engine::RawImage> rewardImage;
    Engine::Ref<Engine::SceneObject> multiplier;

    void SetReward(const MilestoneReward& reward, const UIManager& signs);
};

/// Shows what the milestone that a run has reached gives.
class ScoreEventGameOverClaimRewardsUIController : public UIController {
public:
    Engine::Ref<GameActionButton> buttonClaim, buttonClose;
    Engine::Ref<MilestoneClaimGameOverView> freeReward, premiumReward;

    void Init(const ScoreEventMilestoneData& milestone);

    void OnAwake() override;

    static void Register();
};

}
