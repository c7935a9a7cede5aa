/*
 * Tests a moving box against a standing one by narrowing one span of time over up to fifteen axes:
 * three from each box, then nine from pairs of edges. `OBBOBBCollide` hands the same `SatInfo`
 * from axis to axis, and the first that leaves no common time proves a miss. Otherwise the start
 * of the span gives the distance, and the axis that last raised it gives the normal.
 */
#include "run/movement/collision/KvBoxcast.h"

#include "engine/maths/Maths.h"
#include "run/movement/collision/KvRaycast.h"

namespace Brenvik::Velmora::KvBoxcast {

using namespace Engine;

void ProjectOBBoxOnAxis_PosExt(Vector3 axis, const OrientedBox& box, float& pos, float& ext) {
    pos = Dot(box.position, axis);
    ext = std::abs(Dot(box.axes[0], axis)) * box.extents.x + std::abs(Dot(box.axes[1], axis)) * box.extents.y +
          std::abs(Dot(box.axes[2], axis)) * box.extents.z;
}

void ProjectOBBoxOnAxis_MinMax(Vector3 axis, const OrientedBox& box, float& min, float& max) {
    float pos = 0;
    float ext = 0;
    ProjectOBBoxOnAxis_PosExt(axis, box, pos, ext);
    min = pos - ext;
    max = pos + ext;
}

// With A at 0 and B at 5, both of half-size 1, and B moving by -4, the ray starts at 0, goes 4 and
// enters the span from 3 to 7 at time 0.75, a distance of 3.
SatInfo OBBOBBCollide_Axis(Vector3 axis, const OrientedBox& a, const OrientedBox& b, Vector3 directionB, SatInfo info) {
    float posA = 0;
    float extA = 0;
    ProjectOBBoxOnAxis_PosExt(axis, a, posA, extA);
    float minB = 0;
    float maxB = 0;
    ProjectOBBoxOnAxis_MinMax(axis, b, minB, maxB);

    // Seen from B, the centre of A is a ray against B grown by A's size.
    SatInfo result = KvRaycast::Raycast1D(posA, Dot(-directionB, axis), minB - extA, maxB + extA, info);
    // An equal time keeps the earlier axis, and boxes that overlap from the start never raise
    // `tFirst`, so their normal stays zero.
    if (result.tFirst != info.tFirst) result.normal = axis;
    return result;
}

std::optional<KvHitInfo> OBBOBBCollide(const OrientedBox& a, const OrientedBox& b, Vector3 directionB) {
    SatInfo info;
    auto separates = [&](Vector3 axis) {
        info = OBBOBBCollide_Axis(axis, a, b, directionB, info);
        return !info.continue_;
    };
    for (const Vector3& axis : a.axes)
        if (separates(axis)) return std::nullopt;
    for (const Vector3& axis : b.axes)
        if (separates(axis)) return std::nullopt;
    for (const Vector3& edgeA : a.axes) {
        for (const Vector3& edgeB : b.axes) {
            // Parallel edges give no axis. What rounding leaves of one would seem to stand still, and so to separate.
            const Vector3 axis = Cross(edgeA, edgeB);
            if (SquaredLength(axis) > 1e-10f && separates(axis)) return std::nullopt;
        }
    }

    // An axis has no side of its own, so the centres before the move decide its sign.
    const bool facesA = Dot(info.normal, a.position - b.position) > 0;
    return KvHitInfo{Zero, facesA ? -info.normal : info.normal, Length(directionB * info.tFirst)};
}

}
