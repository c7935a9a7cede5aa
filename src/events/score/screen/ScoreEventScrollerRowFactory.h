#pragma once

#include "events/common/ScrollerCellData.h"

namespace Brenvik::Velmora {

class ScoreEventScrollerController;
struct ScoreEventConfigurationData;

/// Appends rows to the score event's list. Each is as high as its template.
class ScoreEventScrollerRowFactory {
public:
    ScoreEventScrollerRowFactory(ScoreEventScrollerController& scroller, VqGameStateManager& game)
        : scroller(scroller), game(game) {}

    void GenerateHeaderRow(std::shared_ptr<CachedImage> picture);
    void GenerateTimerRow(Engine::DateTime end);
    void GenerateFreePremiumLabelsRow();
    void GenerateMilestoneRows(const ScoreEventConfigurationData& configuration);
    void GenerateScrollEmptyFiller();

private:
    template <class Row> Row& Append(int type);

    ScoreEventScrollerController& scroller;
    VqGameStateManager& game;
};

}
