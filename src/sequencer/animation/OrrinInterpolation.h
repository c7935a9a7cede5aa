#pragma once

#include "engine/maths/Vectors.h"

namespace Pentaro::Orrin::OrrinInterpolation {

Engine::Vector3 BezierCubicCurve(Engine::Vector3 p0, Engine::Vector3 p1, Engine::Vector3 p2, Engine::Vector3 p3,
                                 float t);
/// Its derivative; `t` isn't clamped.
Engine::Vector3 BezierCubicTangent(Engine::Vector3 p0, Engine::Vector3 p1, Engine::Vector3 p2, Engine::Vector3 p3,
                                   float t);

}
