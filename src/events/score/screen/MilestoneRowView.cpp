#include "events/score/screen/MilestoneRowView.h"

#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "events/LiveOpsManager.h"
#include "events/score/screen/MilestoneRewardView.h"
#include "events/score/screen/ScoreEventRows.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

int MilestoneRowView::ScrollerViewType() const {
    return isFirstRow ? ScoreEventRow::FirstMilestone : ScoreEventRow::Milestone;
}

void MilestoneRowView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(std::move(row));
    const auto* milestoneRow = dynamic_cast<const MilestoneRowData*>(data.get());
    if (!milestoneRow) return;
    VqGameStateManager& game = *data->vqGameStateManager;
    const ScoreEventMilestoneData& milestone = *milestoneRow->milestoneRewards;
    scoreEventManager = &game.liveOpsManager->GetScoreEventManager();
    milestoneIndex = milestone.milestoneIndex;

    const bool isSkin = milestoneRow->HasSkinRelatedReward();
    skinPremiumMilestone->GetObject().SetActive(isSkin);
    nonSkinPremiumMilestone->GetObject().SetActive(!isSkin);
    activePremiumReward = isSkin ? skinPremiumMilestone : nonSkinPremiumMilestone;
    freeReward->Init(game, *scoreEventManager, milestone, false);
    activePremiumReward->Init(game, *scoreEventManager, milestone, true);
    ShowProgress();
}

void MilestoneRowView::ShowProgress() {
    const bool isReached = scoreEventManager->IsMilestoneReached(milestoneIndex);
    milestoneIndicator->SetTone(isReached ? Tone::Violet : Tone::Track);
    milestoneIndicator->SetText(isReached ? "" : std::to_string(milestoneIndex));
    checkmarkGO->SetActive(isReached);

    const float progress = scoreEventManager->GetScoreProgressRelativeCompletionForMilestone(milestoneIndex - 1);
    milestoneProgressImage->SetFillAmount(progress);
    progressBarTipTransform->GetObject().SetActive(progress < 1 && (progress > 0 || isFirstRow));
    progressBarTipTransform->SetAnchoredPosition({0, -progress * progressBarBackgroundTransform->SizeAlong(1)});
}

void MilestoneRowView::ActivateWobble() {
    if (scoreEventManager->IsRewardClaimable(milestoneIndex, false)) freeReward->ActivateWobble();
}

void MilestoneRowView::ActivateShineVFX(bool enable) {
    if (activePremiumReward) activePremiumReward->EnableShineVFX(enable);
}

void MilestoneRowView::OnVideoClipAvailabilityChange() {
    if (activePremiumReward) activePremiumReward->OnVideoClipAvailabilityChange();
}

void MilestoneRowView::Register() {
    using This = MilestoneRowView;
    Class<This, ScrollerCellView>("MilestoneRowView")
        .Field("FreeReward", &This::freeReward)
        .Field("NonSkinPremiumMilestone", &This::nonSkinPremiumMilestone)
        .Field("SkinPremiumMilestone", &This::skinPremiumMilestone)
        .Field("IsFirstRow", &This::isFirstRow)
        .Field("MilestoneProgressImage", &This::milestoneProgressImage)
        .Field("MilestoneIndicator", &This::milestoneIndicator)
        .Field("CheckmarkGO", &This::checkmarkGO)
        .Field("ProgressBarBackgroundTransform", &This::progressBarBackgroundTransform)
        .Field("ProgressBarTipTransform", &This::progressBarTipTransform);
}

}
