/*
 * Fills two reward views, free and premium, from one milestone, and turns clicks on the two
 * buttons into the actions Claim and Close. The buttons are wired on awaking; the views get their
 * content only when Init is called.
 */
#include "hub/game_over/ScoreEventGameOverClaimRewardsUIController.h"

#include "engine/interface/RawImage.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "events/common/RewardPicture.h"
#include "events/score/ScoreEventMilestoneData.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/StringFormatHelper.h"

namespace Brenvik::Velmora {

void MilestoneClaimGameOverView::SetReward(const MilestoneReward& reward, const UIManager& signs) {
    rewardText->SetText(reward.title);
    ShowRewardPicture(*rewardImage, *reward.icon, reward.rewardData, signs);
    const auto [needsMultiplier, amount] = reward.NeedsMultiplier();
    // An amount below 2 hides the badge even if the reward asks for one, since "x1" would tell
    // nothing; 2 shows "x2". The text is set either way.
    multiplier->SetActive(needsMultiplier && amount >= 2);
    multiplierText->SetText("x" + StringFormatHelper::FormatCurrencyAmountLong(amount));
}

void ScoreEventGameOverClaimRewardsUIController::OnAwake() {
    buttonClaim->RegisterClick(*gameStateManager, GameAction::Claim);
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
}

void ScoreEventGameOverClaimRewardsUIController::Init(const ScoreEventMilestoneData& milestone) {
    const UIManager& signs = *gameStateManager->uiManager;
    // Both rewards are read without a check, so a milestone passed to Init must have the two of
    // them.
    freeReward->SetReward(*milestone.freeReward, signs);
    premiumReward->SetReward(*milestone.premiumReward, signs);
}

void ScoreEventGameOverClaimRewardsUIController::Register() {
    using View = MilestoneClaimGameOverView;
    Engine::Class<View, Engine::Component>("MilestoneClaimGameOverView")
        .Field("rewardText", &View::rewardText)
        .Field("rewardImage", &View::rewardImage)
        .Field("multiplier", &View::multiplier)
        .Field("multiplierText", &View::multiplierText);
    using This = ScoreEventGameOverClaimRewardsUIController;
    // The strings are the names the registry knows, and they may differ from the members, as
    // "ButtonClaim" does from `buttonClaim`.
    Engine::Class<This, UIController>("ScoreEventGameOverClaimRewardsUIController")
        .Field("ButtonClaim", &This::buttonClaim)
        .Field("ButtonClose", &This::buttonClose)
        .Field("freeReward", &This::freeReward)
        .Field("premiumReward", &This::premiumReward);
}

}
