#pragma once

#include <memory>

#include "engine/maths/Gradient.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Material;
class Sprite;
struct ParticleColour;
}

namespace Pentaro::Orrin {

// Values are bool, int, float, double, the engine's vectors, Rotation, Colour, Rect and ParticleColour, and:
using GradientValue = std::shared_ptr<Engine::Gradient>;
using SpriteValue = Engine::Ref<Engine::Sprite>;
using MaterialValue = Engine::Ref<Engine::Material>;

/// The arithmetic of one type of animated value. It changes no operand.
template <class T> class OrrinValueInterpolatorBase {
public:
    virtual T Interpolate(const T& start, const T& end, double t) const = 0;
    virtual T Add(const T& value, const T& addValue) const = 0;
    virtual T Multiply(const T& value, const T& multiplyValue) const = 0;
    virtual T MultiplyScalar(const T& value, double scalar) const = 0;
    virtual T Random(const T& min, const T& max) const = 0;

protected:
    ~OrrinValueInterpolatorBase() = default;
};

}
