#pragma once

#include "events/tokens/screen/TokenRowData.h"

namespace Brenvik::Velmora {

class SeasonalTokenEventScrollerController;

/// Appends rows to the token event's list, each with its height and its colours.
class SeasonalTokenEventScrollerRowFactory {
public:
    SeasonalTokenEventScrollerRowFactory(SeasonalTokenEventScrollerController& scrollerController,
                                         const SeasonalTokenEvent::Config& config)
        : scrollerController(scrollerController), config(config) {}

    void GenerateNotchOffsetRow(float notchHeight);
    void GenerateHeaderRow();
    void GenerateTimerRow(Engine::DateTime time);
    /// Two deals to a row.
    void GenerateSegment(const Engine::List<DealCellData>& cells);
    void GenerateGetMoreRow();
    void GenerateVideoRow(bool videoAvailable);
    /// The event must have both times.
    void GenerateDoubleUpRow();

private:
    template <class Row> Row& Add(TokenRowType type, int cellSize);

    SeasonalTokenEventScrollerController& scrollerController;
    const SeasonalTokenEvent::Config& config;
};

}
