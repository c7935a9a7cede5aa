#include "hub/game_over/ScoreEventGameOverClaimRewardsUIController.h"

#include "engine/interface/RawImage.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "events/score/ScoreEventMilestoneData.h"
#include "screens/buttons/GameActionButton.h"
#include "ui_toolkit/StringFormatHelper.h"
#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik::Velmora {

void MilestoneClaimGameOverView::SetReward(const MilestoneReward& reward) {
    rewardText->SetText(reward.title);
    if (reward.icon->IsReady()) rewardImage->SetTexture(reward.icon->GetTexture());
    const auto [needsMultiplier, amount] = reward.NeedsMultiplier();
    multiplier->SetActive(needsMultiplier && amount >= 2);
    multiplierText->SetText("x" + StringFormatHelper::FormatCurrencyAmountLong(amount));
}

void ScoreEventGameOverClaimRewardsUIController::OnAwake() {
    buttonClaim->RegisterClick(*gameStateManager, GameAction::Claim);
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
}

void ScoreEventGameOverClaimRewardsUIController::Init(const ScoreEventMilestoneData& milestone) {
    freeReward->SetReward(*milestone.freeReward);
    premiumReward->SetReward(*milestone.premiumReward);
}

void ScoreEventGameOverClaimRewardsUIController::Register() {
    using View = MilestoneClaimGameOverView;
    Engine::Class<View, Engine::Component>("MilestoneClaimGameOverView")
        .Field("rewardText", &View::rewardText)
        .Field("rewardImage", &View::rewardImage)
        .Field("multiplier", &View::multiplier)
        .Field("multiplierText", &View::multiplierText);
    using This = ScoreEventGameOverClaimRewardsUIController;
    Engine::Class<This, UIController>("ScoreEventGameOverClaimRewardsUIController")
        .Field("ButtonClaim", &This::buttonClaim)
        .Field("ButtonClose", &This::buttonClose)
        .Field("freeReward", &This::freeReward)
        .Field("premiumReward", &This::premiumReward);
}

}
