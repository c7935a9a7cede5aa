#include "events/score/screen/ScoreEventUIController.h"

#include "core/localisation/L10n.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/RawImage.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Numbers.h"
#include "events/common/RewardPicture.h"
#include "events/score/ScoreEventManager.h"
#include "events/score/screen/MilestoneRowView.h"
#include "events/score/screen/ScoreEventRows.h"
#include "events/score/screen/ScoreEventScrollerController.h"
#include "events/score/screen/ScoreEventScrollerRowFactory.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr float RefreshThreshold = 1, WobbleDelay = 0.3f, JumpSeconds = 0.8f;

}

void ScoreEventUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    buttonInfo->RegisterClick(*gameStateManager, GameAction::Info);
    buttonBackToTop->RegisterClick(*gameStateManager, GameAction::JumpToTop);
    buttonNextBigMilestone->RegisterClick(*gameStateManager, GameAction::GoToNextBigMilestone);
}

void ScoreEventUIController::Init(ScoreEventManager& event) {
    scoreEventManager = &event;
    const EventSkinningConfiguration& skinning = event.Configuration()->skinningConfiguration;
    backgroundImage->SetTexture(skinning.backgroundTexture->GetTexture());
    backgroundPatternImage->SetTexture(skinning.backgroundPatternTexture->GetTexture());
    backgroundPatternImage->SetEnabled(skinning.backgroundPatternTexture->IsReady());
    headerGradientImage->SetColour(skinning.headerColor);
    bottomScrollVignetteImage->SetColour(skinning.headerColor);
    bottomScrollVignetteImage->SetAlpha(0.85f);
    scoreText->SetText(L10n::GetText("score_event.score", ToText(event.GetCumulativeScore(), "#,0")));
    isIdle = false;

    RecyclingList& list = *scrollerController->scroller;
    list.onShown.Add(this, &ScoreEventUIController::OnCellViewVisibilityChanged);
    list.onRecycled.Add(this, &ScoreEventUIController::OnCellViewVisibilityChanged);
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Add(
        this, &ScoreEventUIController::OnVideoClipAvailabilityChange);
    FillScrollerList();
    PointAtNextBigMilestone(0);
}

void ScoreEventUIController::DeInit() {
    RecyclingList& list = *scrollerController->scroller;
    list.onShown.Remove(this, &ScoreEventUIController::OnCellViewVisibilityChanged);
    list.onRecycled.Remove(this, &ScoreEventUIController::OnCellViewVisibilityChanged);
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Remove(
        this, &ScoreEventUIController::OnVideoClipAvailabilityChange);
}

void ScoreEventUIController::FillScrollerList() {
    const ScoreEventConfigurationData& configuration = *scoreEventManager->Configuration();
    scrollerController->Init();
    ScoreEventScrollerRowFactory rows(*scrollerController, *gameStateManager);
    rows.GenerateHeaderRow(configuration.skinningConfiguration.headerTexture);
    rows.GenerateTimerRow(configuration.operationConfiguration.endTime);
    rows.GenerateFreePremiumLabelsRow();
    rows.GenerateMilestoneRows(configuration);
    rows.GenerateScrollEmptyFiller();
    scrollerController->Refresh();
}

void ScoreEventUIController::ShowProgress() {
    RecyclingList& list = *scrollerController->scroller;
    const float position = list.ScrollPosition();
    FillScrollerList();
    list.SetScrollPosition(position);
}

// Finding one's way

void ScoreEventUIController::SetScrollToElement(int milestoneIndex) {
    if (scoreEventManager->GetCurrentMilestoneIndex() == 0) return;
    scrollerController->scroller->JumpTo(ScoreEventRow::DataIndexOf(milestoneIndex), 0.5f, 0.5f);
    if (!scoreEventManager->AreRewardsClaimed(milestoneIndex)) StartRoutine(WobbleSoon(milestoneIndex));
}

Routine ScoreEventUIController::WobbleSoon(int milestoneIndex) {
    co_await Seconds(WobbleDelay);
    scrollerController->ActivateWobbleOnGetToClaimMilestone(milestoneIndex - 1);
}

void ScoreEventUIController::JumpToTop() {
    scrollerController->scroller->JumpTo(0, 0, 0, true, RecyclingList::Ease::Linear, JumpSeconds);
}

void ScoreEventUIController::JumpToNextBigMilestone() {
    const int rowBefore = ScoreEventRow::DataIndexOf(nextBigMilestoneIndex) - 1;
    scrollerController->scroller->JumpTo(rowBefore, 0, 0, true, RecyclingList::Ease::Linear, JumpSeconds);
}

void ScoreEventUIController::PointAtNextBigMilestone(int fromPosition) {
    const ScoreEventMilestoneData* milestone = scoreEventManager->GetNextNotClaimedBigMilestoneData(fromPosition);
    nextBigMilestoneIndex = milestone ? milestone->milestoneIndex : 0;
    if (!milestone) return;
    const MilestoneReward& reward = *milestone->premiumReward;
    ShowRewardPicture(*nextMilestoneImage, *reward.icon, reward.rewardData, *gameStateManager->uiManager);
    const char* key = reward.rewardData.skins.empty() ? "score_event.part_at" : "score_event.outfit_at";
    buttonNextBigMilestone->GetComponent<Piece>()->SetText(L10n::GetText(key, nextBigMilestoneIndex));
}

void ScoreEventUIController::OnCellViewVisibilityChanged(ListCell& cell) {
    const auto* row = dynamic_cast<MilestoneRowView*>(&cell);
    if (!row) return;
    const int index = row->GetMilestoneIndex();
    const bool isAtTop = scrollerController->ViewOfMilestone(1) != nullptr;
    if (index == 1) buttonBackToTop->GetObject().SetActive(!isAtTop);
    // A jump takes the rows on both sides away at once, so the list's position tells which way this one went.
    const bool isAhead = !row->active && scrollerController->scroller->FirstVisible() < row->dataIndex;
    if (isAtTop && (index == 1 || isAhead))
        PointAtNextBigMilestone(0); // the first may still show, beneath the foot
    else if (scoreEventManager->IsBigMilestone(index))
        PointAtNextBigMilestone(isAhead ? index - 2 : index);
}

// While it is shown

void ScoreEventUIController::CheckVideoClipAvailability() {
    const int index = scoreEventManager->GetFirstPossibleClaimableMilestoneIndex(true);
    if (MilestoneRowView* row = scrollerController->ViewOfMilestone(index)) row->OnVideoClipAvailabilityChange();
}

void ScoreEventUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    refreshTime += Clock::FrameStep();
    if (refreshTime >= RefreshThreshold) {
        refreshTime = 0;
        scrollerController->RefreshScrollView();
    }
    UpdateShine();
}

void ScoreEventUIController::OnLateUpdate() {
    constexpr float FadeDistance = 40;
    OffsetedUIController::OnLateUpdate();
    const float shown = Clamp01(1 + (scrollerController->scroller->ScrollPosition() - topStripPosition) / FadeDistance);
    topStrip->SetAlpha(shown);
    topStrip->takesTouches = shown > 0;
    // With the last row in sight it would lead nowhere.
    const RecyclingList& list = *scrollerController->scroller;
    buttonNextBigMilestone->GetObject().SetActive(nextBigMilestoneIndex > 0 && list.LastVisible() + 1 < list.Count());
}

void ScoreEventUIController::UpdateShine() {
    if (scrollerController->scroller->IsScrolling()) {
        shineTimer = 0;
        isIdle = false;
        return;
    }
    shineTimer += Clock::FrameStep();
    if (shineTimer > shineVFXTimeInterval && !std::exchange(isIdle, true))
        scrollerController->ActivateShineVFXOnPremiumVisibleCells(true);
}

void ScoreEventUIController::Register() {
    using This = ScoreEventUIController;
    Class<This, OffsetedUIController>("ScoreEventUIController")
        .Field("BackgroundImage", &This::backgroundImage)
        .Field("BackgroundPatternImage", &This::backgroundPatternImage)
        .Field("HeaderGradientImage", &This::headerGradientImage)
        .Field("BottomScrollVignetteImage", &This::bottomScrollVignetteImage)
        .Field("ScrollerController", &This::scrollerController)
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonInfo", &This::buttonInfo)
        .Field("ButtonBackToTop", &This::buttonBackToTop)
        .Field("ButtonNextBigMilestone", &This::buttonNextBigMilestone)
        .Field("NextMilestoneImage", &This::nextMilestoneImage)
        .Field("TopStrip", &This::topStrip)
        .Field("TopStripPosition", &This::topStripPosition)
        .Field("ScoreText", &This::scoreText)
        .Field("ShineVFXTimeInterval", &This::shineVFXTimeInterval);
}

}
