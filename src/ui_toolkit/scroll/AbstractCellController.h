#pragma once

#include "engine/objects/Component.h"
#include "ui_toolkit/scroll/AbstractCellData.h"

namespace Brenvik {

/// The view of one item of a scroll view. It is used for one item after another, so it sets all that it shows.
class AbstractCellController : public Engine::Component {
public:
    std::shared_ptr<AbstractCellData> data;

    /// Takes the item. Subclasses call this first and then fill their view.
    virtual void UpdateCell(std::shared_ptr<AbstractCellData> item);
    /// Shows its item again, if it has one.
    void UpdateCell();

    static void Register();
};

}
