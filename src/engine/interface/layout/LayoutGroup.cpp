#include "engine/interface/layout/LayoutGroup.h"

#include "engine/interface/layout/LayoutElement.h"

namespace Engine {

Rectangle& LayoutGroup::GetRectangle() const {
    if (auto* rectangle = dynamic_cast<Rectangle*>(&GetTransform())) return *rectangle;
    throw InvalidOperationError(Name() + " needs a Rectangle for its layout group");
}

const std::vector<Rectangle*>& LayoutGroup::Elements() const {
    elements.clear();
    for (Transform* child : GetTransform().Children()) {
        auto* rectangle = dynamic_cast<Rectangle*>(child);
        if (!rectangle || !child->GetObject().ActiveSelf()) continue;
        auto* element = child->GetComponent<LayoutElement>();
        if (!element || !element->Enabled() || !element->IgnoresLayout()) elements.push_back(rectangle);
    }
    return elements;
}

float LayoutGroup::Start(int axis, float room) const {
    const float free = GetRectangle().SizeAlong(axis) - padding.Both(axis) - room;
    return padding.Before(axis) + free * (axis == 0 ? PartAcross(alignment) : PartDown(alignment));
}

void LayoutGroup::MarkLayout() { GetRectangle().MarkLayout(); }

void LayoutGroup::WhenEnabled() {
    GetRectangle().group = this;
    MarkLayout();
}

void LayoutGroup::WhenDisabled() {
    if (GetRectangle().group == this) GetRectangle().group = nullptr;
    MarkLayout();
}

}
