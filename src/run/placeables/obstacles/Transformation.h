#pragma once

#include "engine/maths/Curve.h"
#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

enum class TransformationType : int { Position, Rotation, Scale };
enum class LoopType : int { None, Loop, PingPong };

/// One authored move, turn or change of size along a curve.
struct Transformation {
    TransformationType transformationType = TransformationType::Position;
    /// What is added where the curve is 0 and where it is 1. A rotation is in degrees.
    Engine::Vector3 transformationStart{0};
    Engine::Vector3 transformationEnd{0};
    /// Its window in seconds. Without an end it takes as long as the whole movement.
    float transformationStartTime = 0;
    float transformationEndTime = 0;
    /// A straight line, unless content gives one. It may overshoot.
    std::shared_ptr<Engine::Curve> transformationCurve;

    /// `t` is the part of its time that is over.
    Engine::Vector3 MoveOrScale(float t) const;
    Engine::Rotation Rotate(float t) const;

    static void Register();

private:
    float Factor(float t) const { return transformationCurve ? transformationCurve->Evaluate(t) : t; }
};

}
