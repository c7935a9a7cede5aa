#include "ui_toolkit/layout/EmbeddedContentSizeFitter.h"

#include "engine/interface/layout/LayoutSource.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void EmbeddedContentSizeFitter::SetHorizontalFit(bool value) {
    if (std::exchange(fitWidth, value) != value) SetDirty();
}

void EmbeddedContentSizeFitter::SetVerticalFit(bool value) {
    if (std::exchange(fitHeight, value) != value) SetDirty();
}

void EmbeddedContentSizeFitter::SetDirty() {
    if (ActiveAndEnabled()) MarkLayout();
}

void EmbeddedContentSizeFitter::LayOut(int axis) {
    if (!(axis == 0 ? fitWidth : fitHeight)) return;
    auto& rectangle = static_cast<Rectangle&>(GetTransform());
    float size = Layout::PreferredSize(rectangle, axis);
    if (size < 0) return;
    if (sizeTemplateRectTransform) size = std::min(size, sizeTemplateRectTransform->SizeAlong(axis));
    rectangle.SetSizeAlong(axis, size);
}

void EmbeddedContentSizeFitter::Register() {
    using Fitter = EmbeddedContentSizeFitter;
    Class<Fitter, SizeFitter>("EmbeddedContentSizeFitter")
        .Property("horizontalFit", &Fitter::HorizontalFit, &Fitter::SetHorizontalFit)
        .Property("verticalFit", &Fitter::VerticalFit, &Fitter::SetVerticalFit)
        .Field("SizeTemplateRectTransform", &Fitter::sizeTemplateRectTransform);
}

}
