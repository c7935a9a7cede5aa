#pragma once

#include "engine/interface/controls/RecyclingList.h"
#include "events/common/ScrollerCellView.h"

namespace Brenvik::Velmora {

class MilestoneRowView;

/// Holds the rows of the score event's list, and gives the list a view for each.
class ScoreEventScrollerController : public Engine::Component, public Engine::ListSource {
public:
    Engine::Ref<Engine::RecyclingList> scroller;
    Engine::List<Engine::Ref<ScrollerCellView>> cellViewTemplates;

    /// Begins an empty list. `Refresh` shows it once it is filled.
    void Init();
    void AddCellData(std::shared_ptr<ScrollerCellData> row) { scrollerCellDataList.push_back(std::move(row)); }
    void Refresh() { scroller->Reload(); }
    void RefreshScrollView() { scroller->RefreshActive(); }
    /// Throws if no template shows rows of that type.
    ScrollerCellView& TemplateOf(int scrollerType) const;
    /// None unless that milestone's row is on the screen.
    MilestoneRowView* ViewOfMilestone(int index) const;

    /// Takes the milestone's position, which counts from 0.
    void ActivateWobbleOnGetToClaimMilestone(int position);
    void ActivateShineVFXOnPremiumVisibleCells(bool enable);

    int Count(Engine::RecyclingList&) override { return static_cast<int>(scrollerCellDataList.size()); }
    float Size(Engine::RecyclingList&, int dataIndex) override;
    Engine::ListCell& View(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;

    static void Register();

private:
    Engine::List<std::shared_ptr<ScrollerCellData>> scrollerCellDataList;
};

}
