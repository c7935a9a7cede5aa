/*
 * Casts rays by cutting the time span from 0 to 1 down to the part that lies between each pair of
 * opposite faces. `RaycastOBB` takes the ray into the box's space, `RaycastAABB` goes through the
 * three axes with `Raycast1D`, and the time found is applied to the ray in world space.
 * `Raycast1D` also serves the box sweeps, one axis at a time.
 */
#include "run/movement/collision/KvRaycast.h"

#include "run/movement/collision/KvBoxCollider.h"

namespace Brenvik::Velmora::KvRaycast {

using namespace Engine;

SatInfo Raycast1D(float start, float dir, float min, float max, SatInfo info) {
    // Without movement along the axis there is nothing to divide by: the point is between the
    // limits all the time or never.
    if (std::abs(dir) < 1e-8f) {
        info.continue_ = info.continue_ && min <= start && start <= max;
        return info;
    }
    // From 0 by 10, limits 2 and 4 give 0.2 and 0.4. A negative `dir` swaps the two, hence the min
    // and max below.
    const float atMin = (min - start) / dir;
    const float atMax = (max - start) / dir;
    const float enter = std::min(atMin, atMax);
    const float leave = std::max(atMin, atMax);
    if (leave < info.tFirst || enter > info.tLast) {
        info.continue_ = false;
        return info;
    }
    info.tFirst = std::max(info.tFirst, enter);
    info.tLast = std::min(info.tLast, leave);
    return info;
}

SatInfo RaycastAABB(Vector3 start, Vector3 dir, Vector3 min, Vector3 max) {
    SatInfo info{.normal = One};
    for (int axis = 0; axis < 3; ++axis) {
        const float before = info.tFirst;
        info = Raycast1D(start[axis], dir[axis], min[axis], max[axis], info);
        if (!info.continue_) return info;
        if (info.tFirst != before) {
            info.normal = Zero;
            info.normal[axis] = 1;
        }
    }
    // The span still starts at 0 if the origin is inside the box or on it. As this is no hit, the
    // initial normal `One` never goes out with one.
    if (info.tFirst == 0) info.continue_ = false;
    return info;
}

std::optional<KvHitInfo> RaycastOBB(const KvRay& ray, const KvBoxCollider& boxCollider) {
    const Transform& place = boxCollider.GetTransform();
    const Vector3 extents = boxCollider.size * 0.5f;
    const SatInfo info = RaycastAABB(place.PointToLocal(ray.origin) - boxCollider.center,
                                     place.VectorToLocal(ray.scaledDirection), -extents, extents);
    if (!info.continue_) return std::nullopt;

    Vector3 normal = place.VectorToWorld(info.normal);
    if (Dot(normal, place.Position() - ray.origin) > 0) normal = -normal;
    const Vector3 way = ray.scaledDirection * info.tFirst;
    return KvHitInfo{ray.origin + way, normal, Length(way)};
}

}
