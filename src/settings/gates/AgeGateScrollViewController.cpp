/*
 * Builds the years with a blank among them, and tracks which row stands in the middle. Swipes
 * report their row when they snap, while arrow steps set the row first and then let the list roll
 * to it. shouldWaitForFinish marks a step from its start until JumpComplete, which may begin the
 * next one for a held arrow.
 */
#include "settings/gates/AgeGateScrollViewController.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AgeGateScrollViewController::Init(int defaultDisplayAge, Callback<> onYearSelected, Callback<> onValueChanged) {
    const int thisYear = Clock::LocalNow().Year();
    data.clear();
    currentCenteredCellIndex = 0;
    for (int year = thisYear; year >= LowerYearLimit; --year) {
        data.push_back({year});
        if (thisYear - year != defaultDisplayAge) continue;
        // Rows count back from this year, so age 16 puts its year in row 16 and the blank, where
        // the picker begins, in row 17.
        currentCenteredCellIndex = static_cast<int>(data.size());
        data.push_back({AgeGateScrollerData::NoYear});
    }
    scroller->SetSource(this);
    scroller->Reload();
    scroller->JumpTo(currentCenteredCellIndex, 0.5f, 0.5f);
    scroller->onSnapped.Assign({this, &AgeGateScrollViewController::UpdateCurrentCenteredCellIndex});
    onSnapped = std::move(onYearSelected);
    onScrollValueChanged = std::move(onValueChanged);
}

int AgeGateScrollViewController::GetCurrentYear() const {
    // During a step the row is already the target, so its year counts at once; during a swipe it
    // is still the old one.
    const bool isRolling = !shouldWaitForFinish && scroller->IsScrolling();
    if (data.empty() || isRolling) return AgeGateScrollerData::NoYear;
    return data[static_cast<size_t>(currentCenteredCellIndex)].year;
}

void AgeGateScrollViewController::Step(int direction) {
    constexpr float StepSeconds = 0.15f;
    if (shouldWaitForFinish || data.empty()) return;
    shouldWaitForFinish = true;
    if (scroller->IsScrolling()) currentCenteredCellIndex = scroller->WatchedRow(); // a swipe rolls on
    const int count = static_cast<int>(data.size());
    // Adding count keeps the sum from going negative: of 125 rows, a step of -1 from row 0 ends in
    // row 124.
    currentCenteredCellIndex = (currentCenteredCellIndex + direction + count) % count;
    scroller->JumpTo(currentCenteredCellIndex, 0.5f, 0.5f, true, RecyclingList::Ease::Linear, StepSeconds,
                     Callback<>(this, &AgeGateScrollViewController::JumpComplete));
    onScrollValueChanged();
}

void AgeGateScrollViewController::JumpComplete() {
    // Must be cleared first, or the Step below would return at once.
    shouldWaitForFinish = false;
    // Both arrows held, or neither, end the run.
    if (isHoldingDownLeft != isHoldingDownRight) Step(isHoldingDownLeft ? -1 : 1);
}

void AgeGateScrollViewController::UpdateCurrentCenteredCellIndex(const RecyclingList::Snapped& snapped) {
    currentCenteredCellIndex = snapped.dataIndex;
    onSnapped();
}

ListCell& AgeGateScrollViewController::View(RecyclingList& list, int dataIndex, int) {
    auto& view = dynamic_cast<AgeGateCellView&>(list.GetView(*cellTemplate));
    view.SetData(data[static_cast<size_t>(dataIndex)], *container);
    return view;
}

void AgeGateScrollViewController::WhenDestroyed() {
    if (scroller) scroller->SetSource(nullptr);
}

void AgeGateScrollViewController::Register() {
    Class<AgeGateScrollViewController, Component>("AgeGateScrollViewController")
        .Field("CellTemplate", &AgeGateScrollViewController::cellTemplate)
        .Field("Container", &AgeGateScrollViewController::container)
        .Field("Scroller", &AgeGateScrollViewController::scroller);
}

}
