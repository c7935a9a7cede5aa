#include "events/score/screen/ScoreEventScrollerRowFactory.h"

#include "engine/interface/Rectangle.h"
#include "events/common/ScrollerCellView.h"
#include "events/common/TokenEventUtils.h"
#include "events/score/ScoreEventConfigurationData.h"
#include "events/score/screen/ScoreEventRows.h"
#include "events/score/screen/ScoreEventScrollerController.h"

namespace Brenvik::Velmora {

template <class Row> Row& ScoreEventScrollerRowFactory::Append(int type) {
    const auto row = std::make_shared<Row>();
    row->vqGameStateManager = &game;
    row->scrollerType = type;
    const auto& shape = dynamic_cast<const Engine::Rectangle&>(scroller.TemplateOf(type).GetTransform());
    row->cellSize = static_cast<int>(shape.SizeDelta().y);
    scroller.AddCellData(row);
    return *row;
}

void ScoreEventScrollerRowFactory::GenerateHeaderRow(std::shared_ptr<CachedImage> picture) {
    Append<HeaderRowData>(ScoreEventRow::Header).headerTexture = std::move(picture);
}

void ScoreEventScrollerRowFactory::GenerateTimerRow(Engine::DateTime end) {
    TimerRowData& row = Append<TimerRowData>(ScoreEventRow::Timer);
    row.time = end;
    row.textColor = {TokenEventUtils::ParseHexColor("#FFE22D"), TokenEventUtils::ParseHexColor("#990000")};
}

void ScoreEventScrollerRowFactory::GenerateFreePremiumLabelsRow() { Append<LabelsRowData>(ScoreEventRow::Labels); }

void ScoreEventScrollerRowFactory::GenerateMilestoneRows(const ScoreEventConfigurationData& configuration) {
    for (const auto& milestone : configuration.contentConfiguration.milestones) {
        const int type = milestone->milestoneIndex == 1 ? ScoreEventRow::FirstMilestone : ScoreEventRow::Milestone;
        Append<MilestoneRowData>(type).milestoneRewards = milestone;
    }
}

void ScoreEventScrollerRowFactory::GenerateScrollEmptyFiller() { Append<ScrollFillerData>(ScoreEventRow::Filler); }

}
