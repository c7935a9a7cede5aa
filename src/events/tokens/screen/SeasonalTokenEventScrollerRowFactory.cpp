/*
 * Makes the rows of the event's list one at a time and appends each to the scroller's data, so the
 * order of calls is the order of the rows. The generators all go through Add, which hands back the
 * stored row so that the caller can still fill in its times, texts and colours from the config.
 */
#include "events/tokens/screen/SeasonalTokenEventScrollerRowFactory.h"

#include "events/tokens/screen/SeasonalTokenEventScrollerController.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Row must be the struct that the view of this type casts to, since a failed cast to a reference
// throws when the row is shown.
template <class Row> Row& SeasonalTokenEventScrollerRowFactory::Add(TokenRowType type, int cellSize) {
    const auto row = std::make_shared<Row>();
    row->scrollerType = static_cast<int>(type);
    row->cellSize = cellSize;
    scrollerController.AddCellData(row);
    return *row;
}

void SeasonalTokenEventScrollerRowFactory::GenerateNotchOffsetRow(float notchHeight) {
    // The cell size drops the fraction, while height keeps it.
    Add<OffsetRowData>(TokenRowType::Offset, static_cast<int>(notchHeight)).height = notchHeight;
}

void SeasonalTokenEventScrollerRowFactory::GenerateHeaderRow() {
    Add<HeaderRowData>(TokenRowType::Header, 590).headerTexture = config.headerTexture;
}

void SeasonalTokenEventScrollerRowFactory::GenerateTimerRow(DateTime time) {
    auto& row = Add<TimerRowData>(TokenRowType::Timer, 100);
    row.time = time;
    row.textColor = config.eventFinishedColor ? config.eventFinishedColor : config.doubleUpTitleTextColor;
}

void SeasonalTokenEventScrollerRowFactory::GenerateSegment(const List<DealCellData>& cells) {
    // Five deals make three rows, the last with one card.
    for (size_t left = 0; left < cells.size(); left += 2) {
        auto& row = Add<DoubleRowData>(TokenRowType::Deals, 580);
        row.cellsDealData.push_back(cells[left]);
        if (left + 1 < cells.size()) row.cellsDealData.push_back(cells[left + 1]);
        row.priceColors = config.dealTextColor;
        row.spriteOffset = config.spriteOffset;
    }
}

void SeasonalTokenEventScrollerRowFactory::GenerateGetMoreRow() {
    auto& row = Add<TextRowData>(TokenRowType::GetMore, 80);
    row.textColor = config.moreTextColor;
    row.localizerText = "tokenevent.get_more";
}

void SeasonalTokenEventScrollerRowFactory::GenerateVideoRow(bool videoAvailable) {
    Add<VideoRowData>(TokenRowType::Video, 330).videoAvailable = videoAvailable;
}

void SeasonalTokenEventScrollerRowFactory::GenerateDoubleUpRow() {
    auto& row = Add<DoubleUpData>(TokenRowType::DoubleUp, 300);
    // A missing time throws here, so GenerateList asks HasDoubleUp first.
    row.doubleUpStartTime = config.doubleUpStartTime.value();
    row.doubleUpEndTime = config.doubleUpEndTime.value();
    row.titleColor = config.doubleUpTitleTextColor;
    row.descriptionColor = config.doubleUpDescriptionTextColor;
    row.multiplierIconColor = config.doubleUpMultiplierIconColor;
}

}
