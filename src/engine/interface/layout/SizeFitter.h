#pragma once

#include "engine/interface/Rectangle.h"

namespace Engine {

/// Gives its rectangle the preferred size of what it holds. After a change call `MarkLayout`.
class SizeFitter : public Component {
public:
    bool fitWidth = false, fitHeight = false;
    Vector2 most{0}; // 0: no limit

    virtual void LayOut(int axis);
    void MarkLayout();
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}
