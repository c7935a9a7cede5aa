#pragma once

#include "events/common/ScrollerCellView.h"

namespace Engine {
class Image;
class Rectangle;
}

namespace Brenvik::Velmora {

class MilestoneRewardView;
class Piece;
class ScoreEventManager;

/// One milestone: its two rewards, its mark on the line, and the stretch of the line that leads to it.
class MilestoneRowView : public ScrollerCellView {
public:
    Engine::Ref<MilestoneRewardView> freeReward, nonSkinPremiumMilestone, skinPremiumMilestone;
    bool isFirstRow = false;
    Engine::Ref<Engine::Image> milestoneProgressImage;
    Engine::Ref<Piece> milestoneIndicator; // shows the number
    Engine::Ref<Engine::SceneObject> checkmarkGO;
    Engine::Ref<Engine::Rectangle> progressBarBackgroundTransform, progressBarTipTransform;

    int ScrollerViewType() const override;
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
    int GetMilestoneIndex() const { return milestoneIndex; }
    /// Draws the eye to a free reward that can be claimed.
    void ActivateWobble();
    void ActivateShineVFX(bool enable);
    void OnVideoClipAvailabilityChange();

    static void Register();

private:
    void ShowProgress();

    Engine::Ref<MilestoneRewardView> activePremiumReward;
    Engine::Wired<ScoreEventManager> scoreEventManager;
    int milestoneIndex = 0;
};

}
