#pragma once

#include <algorithm>
#include <climits>
#include <functional>

#include "engine/maths/Random.h"

namespace Brenvik::Velmora {

/// Draws one of the entries in proportion to its weight. Those without a positive weight are never drawn; if there are
/// no others, the result is null.
template <class Entries, class WeightOf>
const typename Entries::value_type* DrawByWeight(const Entries& entries, WeightOf weightOf) {
    int64_t total = 0;
    for (const auto& entry : entries) total += std::max(0, std::invoke(weightOf, entry));
    if (total == 0) return nullptr;
    int rest = Engine::Random::Range(0, static_cast<int>(std::min<int64_t>(total, INT_MAX)));
    for (const auto& entry : entries) {
        rest -= std::max(0, std::invoke(weightOf, entry));
        if (rest < 0) return &entry;
    }
    return nullptr;
}

}
