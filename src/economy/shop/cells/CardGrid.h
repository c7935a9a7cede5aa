#pragma once

#include <algorithm>

#include "engine/objects/List.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

/// Rows of the shop that hold cards, three abreast below a heading. The measures are those of shop/parts/section.
namespace Brenvik::Velmora::CardGrid {

inline constexpr float HeadingHeight = 40;
inline constexpr float TallCardHeight = 222; // boxes and gadgets

inline float Height(int cards, float cardHeight) {
    constexpr int Columns = 3;
    constexpr float Gap = 12;
    const auto rows = static_cast<float>((cards + Columns - 1) / Columns);
    return std::max(rows * (cardHeight + Gap) - Gap, 0.0f);
}

/// Makes or destroys cards until there are so many.
template <class T> void Fit(Engine::List<Engine::Ref<T>>& cards, int count, const T& prefab, Engine::Transform& area) {
    while (cards.Count() < count) cards.push_back(&Engine::Instantiate(prefab, &area));
    while (cards.Count() > count) {
        Engine::Destroy(&cards.back()->GetObject());
        cards.pop_back();
    }
}

}
