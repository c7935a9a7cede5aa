#pragma once

#include "engine/interface/controls/RecyclingList.h"
#include "events/common/ScrollerCellView.h"

namespace Brenvik::Velmora {

/// Holds the rows of the token event's screen, and gives each the view of its type.
class SeasonalTokenEventScrollerController : public Engine::Component, public Engine::ListSource {
public:
    Engine::Ref<Engine::RecyclingList> scroller;
    Engine::List<Engine::Ref<ScrollerCellView>> cellViewTemplates; // by `TokenRowType`

    /// Forgets the rows. Add the new ones and call `RefreshList` in the same frame.
    void InitList();
    void AddCellData(std::shared_ptr<ScrollerCellData> row) { data.push_back(std::move(row)); }
    void AddVqGameStateManagerToAllData(VqGameStateManager& gameStateManager);
    void RefreshList() { scroller->ReloadInPlace(); }
    void RefreshScrollView() { scroller->RefreshActive(); }
    /// Shakes the visible rows that lead to more tokens.
    void ActivateWobbleOnGetMoreOffers();

    int Count(Engine::RecyclingList&) override { return data.Count(); }
    float Size(Engine::RecyclingList& list, int dataIndex) override;
    Engine::ListCell& View(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;

    void WhenDestroyed() override;
    static void Register();

private:
    static constexpr float UnitsOfCellSize = 0.38f; // makes the rows as high as the kit's cards and tickets

    Engine::List<std::shared_ptr<ScrollerCellData>> data;
};

}
