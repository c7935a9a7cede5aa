#include "events/score/screen/ScoreEventScrollerController.h"

#include "engine/registry/Class.h"
#include "events/score/screen/MilestoneRowView.h"
#include "events/score/screen/ScoreEventRows.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ScoreEventScrollerController::Init() {
    constexpr size_t UsualMostRows = 250;
    scrollerCellDataList.clear();
    scrollerCellDataList.reserve(UsualMostRows);
    scroller->SetSource(this);
}

ScrollerCellView& ScoreEventScrollerController::TemplateOf(int scrollerType) const {
    for (const auto& view : cellViewTemplates)
        if (view->ScrollerViewType() == scrollerType) return *view;
    throw ArgumentError("ScrollerCell type not supported");
}

float ScoreEventScrollerController::Size(RecyclingList&, int dataIndex) {
    return static_cast<float>(scrollerCellDataList[static_cast<size_t>(dataIndex)]->cellSize);
}

ListCell& ScoreEventScrollerController::View(RecyclingList& list, int dataIndex, int) {
    const auto& row = scrollerCellDataList[static_cast<size_t>(dataIndex)];
    auto& view = static_cast<ScrollerCellView&>(list.GetView(TemplateOf(row->scrollerType)));
    view.SetData(row);
    return view;
}

MilestoneRowView* ScoreEventScrollerController::ViewOfMilestone(int index) const {
    return dynamic_cast<MilestoneRowView*>(scroller->ViewOf(ScoreEventRow::DataIndexOf(index)));
}

void ScoreEventScrollerController::ActivateWobbleOnGetToClaimMilestone(int position) {
    if (MilestoneRowView* row = ViewOfMilestone(position + 1)) row->ActivateWobble();
}

void ScoreEventScrollerController::ActivateShineVFXOnPremiumVisibleCells(bool enable) {
    for (int dataIndex = scroller->FirstVisible(); dataIndex <= scroller->LastVisible(); ++dataIndex)
        if (auto* row = dynamic_cast<MilestoneRowView*>(scroller->ViewOf(dataIndex))) row->ActivateShineVFX(enable);
}

void ScoreEventScrollerController::Register() {
    using This = ScoreEventScrollerController;
    Class<This, Component>("ScoreEventScrollerController")
        .Field("Scroller", &This::scroller)
        .Field("CellViewTemplates", &This::cellViewTemplates)
        .Call("Refresh", &This::Refresh)
        .Call("RefreshScrollView", &This::RefreshScrollView);
}

}
