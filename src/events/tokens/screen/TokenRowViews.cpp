/*
 * Fills the views of the event's list from the data of their rows. A SetData here first passes the
 * row to the base class and then casts it to the struct it expects; the cast is to a reference, so
 * a row of another kind throws. Rows must have their game state manager before they arrive, as
 * token sprites and clicks are taken from it. Between fills, Refresh keeps the timer current and
 * ActivateWobble shakes a row.
 */
#include "events/tokens/screen/TokenRowViews.h"

#include "core/localisation/L10n.h"
#include "engine/interface/Image.h"
#include "engine/interface/RawImage.h"
#include "engine/interface/Text.h"
#include "engine/interface/VertexEffect.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "events/tokens/screen/CellController.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// The foreground is the text's colour, the background that of its outline.
void ColourText(Text& text, const std::optional<ColorPairData>& colours) {
    // Missing colours leave what the text and its outline have.
    if (!colours) return;
    if (colours->foreground) text.SetColour(*colours->foreground);
    if (auto* outline = text.GetComponent<Outline>(); outline && colours->background)
        outline->SetColour(*colours->background);
}

Sprite* TokenSpriteOf(const ScrollerCellData& row) {
    return row.vqGameStateManager->uiManager->GetSpriteForRewardType(RewardType::SeasonalTokens);
}

void ReplaceMarker(std::string& text, std::string_view marker, std::string_view by) {
    // Changes the first occurrence only, and leaves a text without the marker as it is.
    if (const size_t at = text.find(marker); at != std::string::npos) text.replace(at, marker.size(), by);
}

// Only the minutes are padded, so five past nine is "9:05".
std::string TimeOfDayText(TimeSpan time) { return Format("{0}:{1:D2}", time.Hours(), time.Minutes()); }

}

void HeaderView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(row);
    headerImage->SetTexture(dynamic_cast<HeaderRowData&>(*row).headerTexture->GetTexture());
    // Comes after SetTexture, because the size is that of the texture.
    headerImage->SetNativeSize();
    GetTransform().SetSiblingIndex(0);
}

void TimerRowView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(row);
    const auto& timer = dynamic_cast<TimerRowData&>(*row);
    expirationTime = timer.time;
    // The view may have last shown an event that ended, and with the flag still set Refresh would
    // return at once.
    eventExpired = false;
    Refresh();
    ColourText(*eventExpiredPanel->label, timer.textColor);
}

void TimerRowView::Refresh() {
    if (eventExpired) return;
    // The expiry is compared with the local clock, so it must be a local time too.
    const TimeSpan left = expirationTime - Clock::LocalNow();
    // The last second counts as over: 1.5 seconds left still show the timer, 1 second shows the
    // expired panel. After that, Refresh does nothing until the next SetData.
    eventExpired = left.TotalSeconds() <= 1;
    timerPanel->GetObject().SetActive(!eventExpired);
    eventExpiredPanel->GetObject().SetActive(eventExpired);
    if (!eventExpired) timerPanel->SetText(TimerTextHelper::GetFormattedTimerText(left));
}

void WobblingRowView::ActivateWobble() { wobbleAnimator->Play("Wobble", false); }

void DoubleRowView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(row);
    const auto& deals = dynamic_cast<DoubleRowData&>(*row);
    // Runs over the view's cards, not the deals, so that a row with one deal hides the second
    // card.
    for (int slot = 0; slot < cells.Count(); ++slot) {
        const bool isUsed = slot < deals.cellsDealData.Count();
        cells[slot]->GetObject().SetActive(isUsed);
        if (isUsed)
            cells[slot]->Init(deals.cellsDealData[slot], deals.priceColors.value_or(ColorPairData()),
                              deals.spriteOffset, *deals.vqGameStateManager);
    }
}

bool DoubleRowView::LeadsToMoreTokens() const {
    // The first deal speaks for the row, as deals that sell seasonal tokens are grouped apart from
    // the rest. There is a first deal, because GenerateSegment adds one before it looks for a
    // second.
    return dynamic_cast<DoubleRowData&>(*data).cellsDealData[0].deal->GivesSeasonalTokens();
}

void DoubleRowView::ActivateWobble() {
    // Counts the deals this time, so hidden cards are left alone. The view needs at least as many
    // cards as the row has deals.
    for (int slot = 0; slot < dynamic_cast<DoubleRowData&>(*data).cellsDealData.Count(); ++slot)
        cells[slot]->ActivateWobble();
}

void TextView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(row);
    const auto& heading = dynamic_cast<TextRowData&>(*row);
    icon->SetSprite(TokenSpriteOf(heading));
    text->SetText(L10n::GetText(heading.localizerText));
    ColourText(*text->label, heading.textColor);
}

void VideoRowView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(row);
    tokenIcon->SetSprite(TokenSpriteOf(*row));
    button->GetObject().SetActive(dynamic_cast<VideoRowData&>(*row).videoAvailable);
    button->RegisterClick(*row->vqGameStateManager, GameAction::WatchVideo);
}

void DoubleUpView::SetData(std::shared_ptr<ScrollerCellData> row) {
    ScrollerCellView::SetData(row);
    const auto& doubleUp = dynamic_cast<DoubleUpData&>(*row);
    tokenIcon->SetSprite(TokenSpriteOf(doubleUp));
    ColourText(*titleText, doubleUp.titleColor);
    ColourText(*descriptionText, doubleUp.descriptionColor);
    ColourText(*multiplierIcon, doubleUp.multiplierIconColor);

    std::string description = L10n::GetText("tokenevent.double_up_times");
    // Must come before "[2]" is replaced: the turned marker doesn't contain that text, so the end
    // time would be left out.
    if (L10n::IsArabicLanguage()) ReplaceMarker(description, "][2!", "![2]"); // turned round with the text
    // With 18:00 and 20:30, "[1] - [2]" becomes "18:00 - 20:30".
    ReplaceMarker(description, "[1]", TimeOfDayText(doubleUp.doubleUpStartTime));
    ReplaceMarker(description, "[2]", TimeOfDayText(doubleUp.doubleUpEndTime));
    descriptionText->SetText(description);
}

void RegisterTokenRowViews() {
    Class<OffsetRowView, ScrollerCellView>("OffsetRowView");
    Class<HeaderView, ScrollerCellView>("HeaderView").Field("HeaderImage", &HeaderView::headerImage);
    Class<TimerRowView, ScrollerCellView>("TimerRowView")
        .Field("TimerPanel", &TimerRowView::timerPanel)
        .Field("EventExpiredPanel", &TimerRowView::eventExpiredPanel);
    Class<DoubleRowView, ScrollerCellView>("DoubleRowView").Field("Cells", &DoubleRowView::cells);
    // The name in Uses is the one that ActivateWobble plays, so the two must change together.
    Class<WobblingRowView, ScrollerCellView>("WobblingRowView")
        .Field("WobbleAnimator", &WobblingRowView::wobbleAnimator)
        .Uses({"Wobble"});
    Class<TextView, WobblingRowView>("TextView").Field("Icon", &TextView::icon).Field("Text", &TextView::text);
    Class<VideoRowView, WobblingRowView>("VideoRowView")
        .Field("TokenIcon", &VideoRowView::tokenIcon)
        .Field("Button", &VideoRowView::button);
    Class<DoubleUpView, ScrollerCellView>("DoubleUpView")
        .Field("TokenIcon", &DoubleUpView::tokenIcon)
        .Field("TitleText", &DoubleUpView::titleText)
        .Field("DescriptionText", &DoubleUpView::descriptionText)
        .Field("MultiplierIcon", &DoubleUpView::multiplierIcon);
}

}
