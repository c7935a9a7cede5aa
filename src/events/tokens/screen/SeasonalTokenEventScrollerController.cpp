/*
 * Supplies a recycling list with its rows, answering for an index with a height and a filled view.
 * The rows must be complete, with their game state manager, before the list reloads, because views
 * read both when they are filled.
 */
#include "events/tokens/screen/SeasonalTokenEventScrollerController.h"

#include "engine/registry/Class.h"
#include "events/tokens/screen/TokenRowViews.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SeasonalTokenEventScrollerController::InitList() {
    data.clear();
    scroller->SetSource(this);
}

void SeasonalTokenEventScrollerController::AddVqGameStateManagerToAllData(VqGameStateManager& gameStateManager) {
    for (const auto& row : data) row->vqGameStateManager = &gameStateManager;
}

void SeasonalTokenEventScrollerController::ActivateWobbleOnGetMoreOffers() {
    // Rows without a view and views of other kinds both come out of the cast as null and are
    // skipped.
    for (int index = 0; index < data.Count(); ++index)
        if (auto* view = dynamic_cast<WobblingRowView*>(scroller->ViewOf(index)); view && view->LeadsToMoreTokens())
            view->ActivateWobble();
}

float SeasonalTokenEventScrollerController::Size(RecyclingList&, int dataIndex) {
    // A cell size of 590 gives a height of 224.2.
    return static_cast<float>(data[dataIndex]->cellSize) * UnitsOfCellSize;
}

ListCell& SeasonalTokenEventScrollerController::View(RecyclingList& list, int dataIndex, int) {
    const auto& row = data[dataIndex];
    auto& view = static_cast<ScrollerCellView&>(list.GetView(*cellViewTemplates[row->scrollerType]));
    view.SetData(row);
    return view;
}

void SeasonalTokenEventScrollerController::WhenDestroyed() {
    // The list must not call a source that is gone.
    if (scroller) scroller->SetSource(nullptr);
}

void SeasonalTokenEventScrollerController::Register() {
    using This = SeasonalTokenEventScrollerController;
    Class<This, Component>("SeasonalTokenEventScrollerController")
        .Field("Scroller", &This::scroller)
        .Field("CellViewTemplates", &This::cellViewTemplates);
}

}
