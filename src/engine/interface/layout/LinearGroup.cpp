/*
 * Sizes and places children along a row or a column, and tells its own parent how much room they
 * need. Along its direction, `LayOut` first adds up all wishes and then places the elements by the
 * shares that follow from the sums. Across it, each element is sized alone against the whole room.
 */
#include "engine/interface/layout/LinearGroup.h"

namespace Engine {

// An element whose size isn't controlled, or that has no wish and isn't expanded, gets its present
// size as both least and preferred, so it neither shrinks nor grows.
LinearGroup::Wish LinearGroup::WishOf(const Rectangle& element, int axis) const {
    const bool expand = axis == 0 ? expandWidth : expandHeight;
    if (axis == 0 ? controlWidth : controlHeight) {
        const float preferred = Layout::PreferredSize(element, axis), flexible = Layout::FlexibleSize(element, axis);
        if (preferred >= 0 || flexible >= 0 || expand)
            return {std::max(Layout::LeastSize(element, axis), 0.0f), std::max(preferred, 0.0f),
                    std::max(flexible, expand ? 1.0f : 0.0f)};
    }
    const float own = element.SizeAlong(axis);
    return {own, own, 0};
}

float LinearGroup::Sum(int axis, float (*size)(const Rectangle&, int)) const {
    float sum = 0, largest = 0;
    const auto& elements = Elements();
    for (size_t i = 0; i < elements.size(); ++i) { // reading a size may fill the list anew
        const Rectangle& element = *elements[i];
        float controlled = (axis == 0 ? controlWidth : controlHeight) ? size(element, axis) : -1;
        if (controlled < 0 && (axis == 0 ? controlWidth : controlHeight) && Layout::PreferredSize(element, axis) >= 0)
            controlled = 0; // texts shrink
        const float room = controlled >= 0 ? controlled : element.SizeAlong(axis);
        sum += room;
        largest = std::max(largest, room);
    }
    const float gaps = elements.empty() ? 0 : spacing * static_cast<float>(elements.size() - 1);
    // The comparison holds along the group's own direction, where sizes and gaps add up; across it
    // the largest element decides.
    return padding.Both(axis) + (vertical == (axis == 1) ? sum + gaps : largest);
}

void LinearGroup::LayOut(int axis) {
    const auto& elements = Elements();
    if (elements.empty()) return;
    const float available = GetRectangle().SizeAlong(axis) - padding.Both(axis);

    if (vertical != (axis == 1)) {
        for (Rectangle* element : elements) {
            const Wish wish = WishOf(*element, axis);
            const float size = wish.flexible > 0 ? std::max(available, wish.least)
                                                 : std::max(std::min(available, wish.preferred), wish.least);
            element->PlaceFromEdge(axis, Start(axis, size), size);
        }
        return;
    }

    const float gaps = spacing * static_cast<float>(elements.size() - 1);
    // The gaps stand in both sums, so they cancel out in the shrinking below and keep their full
    // width.
    Wish sum{gaps, gaps, 0};
    for (Rectangle* element : elements) {
        const Wish wish = WishOf(*element, axis);
        sum = {sum.least + wish.least, sum.preferred + wish.preferred, sum.flexible + wish.flexible};
    }
    // With too little room all shrink towards their least sizes; what is left over goes to the flexible ones.
    const float part =
        sum.preferred > sum.least ? std::clamp((available - sum.least) / (sum.preferred - sum.least), 0.0f, 1.0f) : 1;
    // Least 20 and preferred 80 for each of two elements in 100 without gaps: part is (100 - 40) /
    // (160 - 40) = 0.5 and each gets 50. In 200, one of them with flexible 1 takes the 40 left
    // over and gets 120.
    const float share = sum.flexible > 0 ? std::max(available - sum.preferred, 0.0f) / sum.flexible : 0;
    float at = Start(axis, share > 0 ? available : sum.least + (sum.preferred - sum.least) * part);
    for (size_t i = 0; i < elements.size(); ++i) {
        Rectangle& element = *elements[reverse ? elements.size() - 1 - i : i];
        const Wish wish = WishOf(element, axis);
        const float size = wish.least + (wish.preferred - wish.least) * part + wish.flexible * share;
        element.PlaceFromEdge(axis, at, size);
        at += size + spacing;
    }
}

}
