#include "engine/interface/layout/LayoutElement.h"

namespace Engine {

void LayoutElement::SetIgnoreLayout(bool value) {
    if (ignoreLayout == value) return;
    ignoreLayout = value;
    MarkLayout();
}

void LayoutElement::MarkLayout() {
    if (auto* rectangle = dynamic_cast<Rectangle*>(&GetTransform())) rectangle->MarkLayout();
}

}
