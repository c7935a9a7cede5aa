#pragma once

#include "sequencer/animation/OrrinValueInterpolator.h"

namespace Pentaro::Orrin {

/// The rules of all fourteen types stand in OrrinValueInterpolators.cpp.
template <class T> class OrrinValueInterpolator final : public OrrinValueInterpolatorBase<T> {
public:
    static OrrinValueInterpolator& Default() {
        static OrrinValueInterpolator instance;
        return instance;
    }
    T Interpolate(const T& start, const T& end, double t) const override;
    T Add(const T& value, const T& addValue) const override;
    T Multiply(const T& value, const T& multiplyValue) const override;
    T MultiplyScalar(const T& value, double scalar) const override;
    T Random(const T& min, const T& max) const override;
};

using OrrinValueInterpolatorBool = OrrinValueInterpolator<bool>;
using OrrinValueInterpolatorInt = OrrinValueInterpolator<int>;
using OrrinValueInterpolatorFloat = OrrinValueInterpolator<float>;
using OrrinValueInterpolatorDouble = OrrinValueInterpolator<double>;
using OrrinValueInterpolatorVector2 = OrrinValueInterpolator<Engine::Vector2>;
using OrrinValueInterpolatorVector3 = OrrinValueInterpolator<Engine::Vector3>;
using OrrinValueInterpolatorVector4 = OrrinValueInterpolator<Engine::Vector4>;
using OrrinValueInterpolatorQuaternion = OrrinValueInterpolator<Engine::Rotation>;
using OrrinValueInterpolatorColor = OrrinValueInterpolator<Engine::Colour>;
using OrrinValueInterpolatorRect = OrrinValueInterpolator<Engine::Rect>;
using OrrinValueInterpolatorGradient = OrrinValueInterpolator<GradientValue>;
using OrrinValueInterpolatorSprite = OrrinValueInterpolator<SpriteValue>;
using OrrinValueInterpolatorMinMaxGradient = OrrinValueInterpolator<Engine::ParticleColour>;
using OrrinValueInterpolatorMaterial = OrrinValueInterpolator<MaterialValue>;

}
