#include "events/score/screen/ScoreEventRowViews.h"

#include "core/platform/BuildStore.h"
#include "engine/interface/RawImage.h"
#include "engine/interface/VertexEffect.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "events/score/pass/BattlePassPrice.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik::Velmora {

using namespace Engine;

void MilestoneHeaderRow::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(std::move(row));
    VqGameStateManager& game = *data->vqGameStateManager;
    if (const auto* header = dynamic_cast<const HeaderRowData*>(data.get()))
        headerImage->SetTexture(header->headerTexture->GetTexture());
    buyBattlePassButton->RegisterClick(game, GameAction::Buy);
    Refresh();
}

/// The screen may have opened before the store has told its prices, and may stay open beyond the event's end.
void MilestoneHeaderRow::Refresh() {
    ScoreEventManager& event = data->vqGameStateManager->liveOpsManager->GetScoreEventManager();
    const bool hasPass = event.HasPurchasedPass(), isSold = !hasPass && event.IsActive();
    buyBattlePassGO->SetActive(isSold);
    passBoughtGO->SetActive(hasPass);
    passGoneGO->SetActive(!hasPass && !isSold);
    if (isSold) BattlePassPrice::ShowOn(*buyBattlePassButton->GetComponent<Piece>(), *data->vqGameStateManager);
}

void EventRemainingTimeRowView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(std::move(row));
    const auto* timer = dynamic_cast<const TimerRowData*>(data.get());
    if (!timer) return;
    expirationTime = timer->time;
    if (textOutline && timer->textColor && timer->textColor->background)
        textOutline->SetColour(*timer->textColor->background);
    isEventTimerUpAndRunning = true;
    Refresh();
}

void EventRemainingTimeRowView::Refresh() {
    if (!isEventTimerUpAndRunning) return;
    const TimeSpan left = expirationTime - Clock::LocalNow();
    isEventTimerUpAndRunning = left > TimeSpan::FromSeconds(1);
    timerPanel->SetActive(isEventTimerUpAndRunning);
    eventExpiredPanel->SetActive(!isEventTimerUpAndRunning);
    timerText->SetText(TimerTextHelper::GetFormattedTimerText(left));
}

void LabelsRowView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(std::move(row));
    if (!dynamic_cast<const LabelsRowData*>(data.get())) return;
    buyButton->RegisterClick(*data->vqGameStateManager, GameAction::Buy);
    Refresh();
}

void LabelsRowView::Refresh() {
    ScoreEventManager& event = data->vqGameStateManager->liveOpsManager->GetScoreEventManager();
    const bool isSold = !event.HasPurchasedPass() && event.IsActive();
    buyButton->GetObject().SetActive(isSold && BuildStore::Group() != StoreGroup::China);
}

void RegisterScoreEventRowViews() {
    Class<MilestoneHeaderRow, ScrollerCellView>("MilestoneHeaderRow")
        .Field("HeaderImage", &MilestoneHeaderRow::headerImage)
        .Field("buyBattlePassGO", &MilestoneHeaderRow::buyBattlePassGO)
        .Field("passBoughtGO", &MilestoneHeaderRow::passBoughtGO)
        .Field("passGoneGO", &MilestoneHeaderRow::passGoneGO)
        .Field("buyBattlePassButton", &MilestoneHeaderRow::buyBattlePassButton);
    Class<EventRemainingTimeRowView, ScrollerCellView>("EventRemainingTimeRowView")
        .Field("TimerText", &EventRemainingTimeRowView::timerText)
        .Field("TimerPanel", &EventRemainingTimeRowView::timerPanel)
        .Field("EventExpiredPanel", &EventRemainingTimeRowView::eventExpiredPanel)
        .Field("TextOutline", &EventRemainingTimeRowView::textOutline);
    Class<LabelsRowView, ScrollerCellView>("LabelsRowView").Field("BuyButton", &LabelsRowView::buyButton);
    Class<ScrollFillerView, ScrollerCellView>("ScrollFillerView");
}

}
