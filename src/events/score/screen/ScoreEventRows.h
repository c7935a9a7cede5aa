#pragma once

#include "events/common/ScrollerCellData.h"
#include "events/score/ScoreEventMilestoneData.h"

namespace Brenvik::Velmora {

/// The `scrollerType`s of the score event's list.
namespace ScoreEventRow {
constexpr int Header = 0, Timer = 1, Milestone = 2, FirstMilestone = 6, Labels = 7, Filler = 8;
/// Header, timer and labels come before the first milestone.
constexpr int NonMilestoneCells = 3;
constexpr int DataIndexOf(int milestoneIndex) { return milestoneIndex - 1 + NonMilestoneCells; }
}

struct MilestoneRowData : ScrollerCellData {
    std::shared_ptr<ScoreEventMilestoneData> milestoneRewards;

    bool HasSkinRelatedReward() const { return milestoneRewards->premiumReward->MilestoneIsSkinOrSkinPart(); }
};

struct ScrollFillerData : ScrollerCellData {};

}
