#pragma once

#include "engine/interface/controls/RecyclingList.h"
#include "settings/gates/AgeGateCellView.h"

namespace Brenvik::Velmora {

/// A looping row of years, from this one back to 1900. It begins on a blank, so that no year is chosen for the player.
class AgeGateScrollViewController : public Engine::Component, public Engine::ListSource {
public:
    static constexpr int LowerYearLimit = 1900;

    /// The blank comes behind the year of those who have that age. One callback follows a swipe that has come to
    /// rest, the other each step by an arrow.
    void Init(int defaultDisplayAge, Engine::Callback<> onYearSelected, Engine::Callback<> onValueChanged);
    int GetCurrentYear() const; // none while a swipe rolls on: the player sees other years than the last one

    // Ignored while a step is under way. While one arrow is held, its step repeats.
    void ScrollLeft() { Step(-1); }
    void ScrollRight() { Step(1); }
    void SetHoldingScrollLeft(bool value) { isHoldingDownLeft = value; }
    void SetHoldingScrollRight(bool value) { isHoldingDownRight = value; }

    int Count(Engine::RecyclingList&) override { return static_cast<int>(data.size()); }
    float Size(Engine::RecyclingList&, int) override { return AgeGateCellView::Width; }
    Engine::ListCell& View(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;
    void WhenDestroyed() override;

    static void Register();

private:
    void Step(int direction);
    void JumpComplete();
    void UpdateCurrentCenteredCellIndex(const Engine::RecyclingList::Snapped& snapped);

    Engine::Ref<AgeGateCellView> cellTemplate;
    Engine::Ref<Engine::Transform> container; // its origin is the middle
    Engine::Ref<Engine::RecyclingList> scroller;

    std::vector<AgeGateScrollerData> data;
    int currentCenteredCellIndex = 0;
    bool isHoldingDownLeft = false;
    bool isHoldingDownRight = false;
    bool shouldWaitForFinish = false;
    Engine::Callback<> onSnapped, onScrollValueChanged;
};

}
