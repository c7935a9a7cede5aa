#pragma once

#include "engine/interface/Rectangle.h"

namespace Engine {

/// One row of a recycling list. It is used again for other data.
class ListCell : public Component {
public:
    std::string kind;                 // cells of one kind replace each other; empty: those of one template do
    bool active = false;              // shown now
    int cellIndex = 0, dataIndex = 0; // equal unless the list loops
    /// Shows its data again.
    virtual void Refresh() {}

private:
    friend class RecyclingList;
    Ref<ListCell> madeFrom;
};

}
