#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/interface/layout/LayoutSource.h"

namespace Engine {

/// Says by hand how large its rectangle wants to be in a group. After a change call `MarkLayout`.
class LayoutElement : public Component, public LayoutSource {
public:
    Vector2 least{-1}, preferred{-1}, flexible{-1}; // below 0: as the others say
    bool IgnoresLayout() const { return ignoreLayout; }
    void SetIgnoreLayout(bool value);
    void MarkLayout();

    float LeastSize(int axis) const override { return least[axis]; }
    float PreferredSize(int axis) const override { return preferred[axis]; }
    float FlexibleSize(int axis) const override { return flexible[axis]; }
    int LayoutPriority() const override { return 1; }

    void WhenEnabled() override { MarkLayout(); }
    void WhenDisabled() override { MarkLayout(); }

private:
    friend void RegisterInterface();
    bool ignoreLayout = false;
};

}
