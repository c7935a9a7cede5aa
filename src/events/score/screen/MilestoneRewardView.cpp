#include "events/score/screen/MilestoneRewardView.h"

#include "core/platform/AppPlugin.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/timeline/TimelinePlayerExtensions.h"
#include "engine/animation/Timeline.h"
#include "engine/interface/RawImage.h"
#include "engine/maths/Random.h"
#include "engine/registry/Class.h"
#include "events/common/RewardPicture.h"
#include "events/score/ScoreEventManager.h"
#include "events/score/screen/ScoreEventVideoDividersUIController.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/ProgressBarController.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/StringFormatHelper.h"

namespace Brenvik::Velmora {

using namespace Engine;

void MilestoneRewardView::Init(VqGameStateManager& game, ScoreEventManager& event,
                               const ScoreEventMilestoneData& milestone, bool premium) {
    gameStateManager = &game;
    scoreEventManager = &event;
    isPremium = premium;
    reward = premium ? milestone.premiumReward : milestone.freeReward;
    shineRoutine.Stop();
    if (shineVFX) shineVFX->GetObject().SetActive(false);
    TimelinePlayerExtensions::StopAndReset(*wobble);
    ShowState();
}

void MilestoneRewardView::ShowState() {
    const ScoreEventManager& event = *scoreEventManager;
    const bool isClaimed = event.IsRewardAlreadyClaimed(reward->milestoneIndex, isPremium);
    const bool isWaiting = event.IsRewardClaimable(reward->milestoneIndex, isPremium);
    const bool isLocked = isPremium && !event.HasPurchasedPass();
    isHybridModeEnabled = isWaiting && isLocked && event.IsHybridScoreEvent();
    const bool isOpen = isWaiting && (!isLocked || isHybridModeEnabled);
    const bool canClaim = isOpen && !NeedsMoreVideos();

    ShowReward(isClaimed);
    checkMark->SetActive(isClaimed);
    lockGO->SetActive(!isClaimed && !isOpen);
    claimButton->SetActive(canClaim);
    showAddButton->GetObject().SetActive(NeedsMoreVideos());
    SetAction(canClaim ? GameAction::ClaimReward : GameAction::None);
    if (NeedsMoreVideos()) RefreshVideoOffer();
}

void MilestoneRewardView::ShowReward(bool isClaimed) {
    titleText->SetText(reward->title);
    ShowRewardPicture(*mainIcon, *reward->icon, reward->rewardData, *gameStateManager->uiManager);
    mainIcon->SetAlpha(isClaimed ? 0.5f : 1);
    const auto [needsMultiplier, amount] = reward->NeedsMultiplier();
    multiplierText->GetObject().SetActive(needsMultiplier && amount > 1);
    multiplierText->SetText("x" + StringFormatHelper::FormatCurrencyAmountLong(amount));
}

void MilestoneRewardView::SetAction(GameAction action) {
    cellButton->RegisterClick(*gameStateManager, action, reward);
    cellButton->GetObject().SetActive(action != GameAction::None);
}

bool MilestoneRewardView::NeedsMoreVideos() const {
    return isHybridModeEnabled && scoreEventManager->Progress().GetVideosLeftForIndex(reward->milestoneIndex) > 0;
}

void MilestoneRewardView::OnVideoClipAvailabilityChange() {
    if (NeedsMoreVideos())
        RefreshVideoOffer();
    else if (showAddButton->GetObject().ActiveSelf()) // the phone has told late of one that was watched
        ShowState();
}

void MilestoneRewardView::RefreshVideoOffer() {
    const int index = reward->milestoneIndex;
    const int needed = scoreEventManager->GetVideosNeededForIndex(index);
    videosProgressBar->SetProgress(static_cast<float>(scoreEventManager->GetVideosShownForIndex(index)) /
                                   static_cast<float>(needed));
    dividersController->ResetDividers();
    dividersController->SetDividers(needed);

    reward->canPickUpThisRewardViaVideo = scoreEventManager->GetHasClaimedPreviousPremiumRewards(index);
    const bool isAvailable = reward->canPickUpThisRewardViaVideo && gameStateManager->videoClipManager->VideoReady() &&
                             AppPlugin::IsNetworkAvailable();
    showAddButton->SetTone(isAvailable ? Tone::Teal : Tone::Track);
    SetAction(isAvailable ? GameAction::WatchVideo : GameAction::None);
    if (isAvailable) scoreEventManager->GetScoreEventAnalytics().AddVideoOfferGenericEvent("object-show", index, "");
}

void MilestoneRewardView::ActivateWobble() {
    if (!isPremium || scoreEventManager->HasPurchasedPass() || scoreEventManager->IsHybridScoreEvent())
        TimelinePlayerExtensions::PlayFromStart(*wobble);
}

void MilestoneRewardView::EnableShineVFX(bool enable) {
    shineRoutine.Stop();
    if (shineVFX && isPremium && ActiveAndEnabled()) shineRoutine = StartRoutine(Shine(enable));
}

Routine MilestoneRewardView::Shine(bool enable) {
    co_await Seconds(Random::Range(0.0f, 2.0f));
    shineVFX->GetObject().SetActive(enable);
    if (enable) TimelinePlayerExtensions::PlayFromStart(*shineVFX);
}

void MilestoneRewardView::Register() {
    using This = MilestoneRewardView;
    Class<This, Component>("MilestoneRewardView")
        .Field("titleText", &This::titleText)
        .Field("multiplierText", &This::multiplierText)
        .Field("mainIcon", &This::mainIcon)
        .Field("cellButton", &This::cellButton)
        .Field("checkMark", &This::checkMark)
        .Field("lockGO", &This::lockGO)
        .Field("ClaimButton", &This::claimButton)
        .Field("ShowAddButton", &This::showAddButton)
        .Field("videosProgressBar", &This::videosProgressBar)
        .Field("dividersController", &This::dividersController)
        .Field("wobble", &This::wobble)
        .Field("shineVFX", &This::shineVFX);
}

}
