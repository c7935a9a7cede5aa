#include "sequencer/animation/OrrinInterpolation.h"

#include "engine/maths/Maths.h"

namespace Pentaro::Orrin::OrrinInterpolation {

using Engine::Vector3;

Vector3 BezierCubicCurve(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
    const float c = Engine::Clamp01(t), a = 1 - c;
    return p3 * (c * c * c) + p2 * (3 * c * c * a) + p1 * (3 * c * a * a) + p0 * (a * a * a);
}

Vector3 BezierCubicTangent(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
    const Vector3 k3 = p3 - 3.0f * p2 + 3.0f * p1 - p0;
    const Vector3 k2 = 3.0f * p2 - 6.0f * p1 + 3.0f * p0;
    const Vector3 k1 = 3.0f * p1 - 3.0f * p0;
    return 3.0f * k3 * t * t + 2.0f * k2 * t + k1;
}

}
