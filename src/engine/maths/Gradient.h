#pragma once

#include <vector>

#include "engine/maths/Vectors.h"

namespace Engine {

/// Colours and alphas over 0 to 1, each with keys of its own. An object, like a curve.
/// Fixed gradients show each key's colour from the key before up to its own time.
class Gradient {
public:
    enum class Mode : int { Blend, Fixed };
    struct ColourKey {
        Colour colour;
        float time = 0;
        friend bool operator==(const ColourKey&, const ColourKey&) = default;
    };
    struct AlphaKey {
        float alpha = 1, time = 0;
        friend bool operator==(const AlphaKey&, const AlphaKey&) = default;
    };

    Gradient() : colourKeys{{White, 0}, {White, 1}}, alphaKeys{{1, 0}, {1, 1}} {}
    Gradient(std::vector<ColourKey> colours, std::vector<AlphaKey> alphas, Mode mode = Mode::Blend);

    Colour Evaluate(float time) const;

    const std::vector<ColourKey>& ColourKeys() const { return colourKeys; }
    const std::vector<AlphaKey>& AlphaKeys() const { return alphaKeys; }
    void SetKeys(std::vector<ColourKey> colours, std::vector<AlphaKey> alphas); // sorts them by time
    Mode mode = Mode::Blend;

    friend bool operator==(const Gradient&, const Gradient&) = default;

private:
    std::vector<ColourKey> colourKeys;
    std::vector<AlphaKey> alphaKeys;
};

}
