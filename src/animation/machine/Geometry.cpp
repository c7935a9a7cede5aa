/*
 * Finds the place in a triangle that is nearest to a point by minimising the squared distance over
 * two barycentric coordinates, then turns these back into a position.
 */
#include "animation/machine/Geometry.h"

#include "engine/maths/Maths.h"

namespace Brenvik::Velmora::Animation {

using namespace Engine;

Vector3 Geometry::GetClosestPointOnTriangle(Vector3 v0, Vector3 v1, Vector3 v2, Vector3 point, Vector2& bc) {
    const Vector3 edge0 = v1 - v0, edge1 = v2 - v0, away = v0 - point;
    const float a = Dot(edge0, edge0), b = Dot(edge0, edge1), c = Dot(edge1, edge1);
    const float d = Dot(edge0, away), e = Dot(edge1, away);
    const float det = std::abs(a * c - b * b), s = b * e - c * d, t = b * d - a * e;

    // The nearest place on each of the three edges.
    const Vector2 onEdge0(Clamp01(-d / a), 0), onEdge1(0, Clamp01(-e / c));
    const float alongFarEdge = Clamp01((c + e - b - d) / (a - 2 * b + c));
    const Vector2 onFarEdge(alongFarEdge, 1 - alongFarEdge);

    // Inside the triangle the coordinates are s / det and t / det; outside, the signs and the sum
    // tell which edges to consider. Corners (0, 0), (1, 0), (0, 1) and the point (1, 1) give s = t
    // = det = 1, hence the far edge and (0.5, 0.5).
    if (s + t <= det) {
        if (s < 0)
            bc = t < 0 && d < 0 ? onEdge0 : onEdge1;
        else if (t < 0)
            bc = onEdge0;
        else
            bc = det > 0 ? Vector2(s, t) / det : onEdge0;
    } else if (s < 0) {
        bc = c + e > b + d ? onFarEdge : onEdge1;
    } else if (t < 0) {
        bc = a + d > b + e ? onFarEdge : onEdge0;
    } else {
        bc = onFarEdge;
    }
    return GetPositionFromBarycentric(v0, v1, v2, bc);
}

Vector3 Geometry::GetPositionFromBarycentric(Vector3 v0, Vector3 v1, Vector3 v2, Vector2 bc) {
    return v0 + bc.x * (v1 - v0) + bc.y * (v2 - v0);
}

}
