#pragma once

#include "engine/interface/controls/ListCell.h"
#include "events/common/ScrollerCellData.h"

namespace Brenvik::Velmora {

/// Shows one row of an event's list, and is used again for others.
class ScrollerCellView : public Engine::ListCell {
public:
    std::shared_ptr<ScrollerCellData> data;

    /// The `scrollerType` of the rows that it shows.
    virtual int ScrollerViewType() const { return -1; }
    virtual void SetData(std::shared_ptr<ScrollerCellData> row) { data = std::move(row); }

    static void Register();
};

}
