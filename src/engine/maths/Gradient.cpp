/*
 * Evaluates colour and alpha separately, each from its own sorted keys, through one template that
 * takes the field to read. `SetKeys` does the sorting that its binary search needs.
 */
#include "engine/maths/Gradient.h"

#include <algorithm>

#include "engine/maths/Maths.h"

namespace Engine {
namespace {

template <class Key, class T>
T GradientPart(const std::vector<Key>& keys, T Key::* part, float time, Gradient::Mode mode, T otherwise) {
    if (keys.empty()) return otherwise;
    auto next = std::lower_bound(keys.begin(), keys.end(), time, [](const Key& key, float t) { return key.time < t; });
    if (next == keys.end()) return keys.back().*part;
    // A time exactly on a key finds that key, not the one behind it.
    if (next == keys.begin() || mode == Gradient::Mode::Fixed) return (*next).*part;
    const Key& before = *(next - 1);
    // The key before is strictly earlier, so the divisor is above 0. Keys at 0 and 0.5 give part
    // 0.25 at time 0.125.
    return LerpUnclamped(before.*part, (*next).*part, (time - before.time) / (next->time - before.time));
}

}

Gradient::Gradient(std::vector<ColourKey> colours, std::vector<AlphaKey> alphas, Mode mode) : mode(mode) {
    SetKeys(std::move(colours), std::move(alphas));
}

void Gradient::SetKeys(std::vector<ColourKey> colours, std::vector<AlphaKey> alphas) {
    auto earlier = [](const auto& a, const auto& b) { return a.time < b.time; };
    std::stable_sort(colours.begin(), colours.end(), earlier);
    std::stable_sort(alphas.begin(), alphas.end(), earlier);
    colourKeys = std::move(colours);
    alphaKeys = std::move(alphas);
}

Colour Gradient::Evaluate(float time) const {
    time = Clamp01(time);
    Colour colour = GradientPart(colourKeys, &ColourKey::colour, time, mode, White);
    // Replaces whatever alpha the colour keys carried.
    colour.a = GradientPart(alphaKeys, &AlphaKey::alpha, time, mode, 1.0f);
    return colour;
}

}
