#pragma once

#include "sequencer/animation/OrrinValueInterpolator.h"

namespace Pentaro::Orrin {

/// For code that needs the rules of one type without asking OrrinInterpolatorOverseer, which may know others by then.
class OrrinValueInterpolatorVector3 final : public OrrinValueInterpolatorBase<Engine::Vector3> {
public:
    static OrrinValueInterpolatorVector3& Default();

    Engine::Vector3 Interpolate(const Engine::Vector3& start, const Engine::Vector3& end, double t) const override;
    Engine::Vector3 Add(const Engine::Vector3& value, const Engine::Vector3& addValue) const override;
    Engine::Vector3 Multiply(const Engine::Vector3& value, const Engine::Vector3& multiplyValue) const override;
    Engine::Vector3 MultiplyScalar(const Engine::Vector3& value, double scalar) const override;
    Engine::Vector3 Random(const Engine::Vector3& min, const Engine::Vector3& max) const override;
};

}
