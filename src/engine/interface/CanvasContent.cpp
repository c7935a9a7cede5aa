/*
 * Flattens the tree below a canvas into one list in drawing order, parents before children. Of
 * walks the tree again only when the shared version has moved since its last walk, and Collect
 * goes down through active rectangles. Items hold plain pointers, so whatever removes an object or
 * component has to call Changed before the list is read again.
 */
#include "engine/interface/CanvasContent.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Mask.h"

namespace Engine {

void CanvasContent::Collect(Rectangle& rectangle, const Canvas* root) {
    const size_t first = items.size();
    Item own{.rectangle = &rectangle};
    bool needed = false;
    for (auto& component : rectangle.GetObject().Components()) {
        if (!component->Enabled() || component.get() == &rectangle) continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component.get())) {
            if (own.graphic)
                items.push_back({.rectangle = &rectangle, .graphic = graphic});
            else
                own.graphic = graphic;
        } else if (auto* fade = dynamic_cast<FadeGroup*>(component.get())) {
            own.fade = fade;
        } else if (auto* mask = dynamic_cast<Mask*>(component.get())) {
            own.mask = mask;
        } else if (auto* canvas = dynamic_cast<Canvas*>(component.get())) {
            // The canvas being collected isn't an inner one of itself, but its item stays.
            own.canvas = canvas == root ? nullptr : canvas;
        } else if (!dynamic_cast<SizeListener*>(component.get())) {
            continue;
        }
        needed = true;
    }
    // Further graphics of the same object lie on the first one, below what its children draw.
    for (size_t i = first; i < items.size(); ++i) items[i].end = i + 2;
    // The object's own item goes in front of its further graphics. Two of those at 4 and 5 were
    // given the ends 6 and 7; moved to 5 and 6, each ends right behind itself.
    if (needed) items.insert(items.begin() + static_cast<ptrdiff_t>(first), own);
    for (Transform* child : rectangle.Children())
        if (child->GetObject().ActiveSelf())
            if (auto* inner = dynamic_cast<Rectangle*>(child)) Collect(*inner, root);
    if (needed) items[first].end = items.size();
}

const std::vector<CanvasContent::Item>& CanvasContent::Of(const Canvas& root) {
    if (collectedAt != version) {
        collectedAt = version;
        items.clear();
        Collect(root.GetRectangle(), &root);
    }
    return items;
}

}
