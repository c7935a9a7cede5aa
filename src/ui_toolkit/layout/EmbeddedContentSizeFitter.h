#pragma once

#include "engine/interface/layout/SizeFitter.h"

namespace Brenvik {

/// A size fitter that never grows beyond the size of another rectangle.
class EmbeddedContentSizeFitter : public Engine::SizeFitter, public Engine::SizeListener {
public:
    Engine::Ref<Engine::Rectangle> sizeTemplateRectTransform; // without one there is no limit

    bool HorizontalFit() const { return fitWidth; }
    bool VerticalFit() const { return fitHeight; }
    void SetHorizontalFit(bool value);
    void SetVerticalFit(bool value);
    void SetDirty();

    void LayOut(int axis) override;
    void WhenSizeChanged() override { SetDirty(); }

    static void Register();
};

}
