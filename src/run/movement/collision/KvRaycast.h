#pragma once

#include <optional>

#include "run/movement/collision/KvHitInfo.h"

namespace Brenvik::Velmora {

class KvBoxCollider;

struct KvRay {
    Engine::Vector3 origin{0};
    Engine::Vector3 scaledDirection{0}; // as long as the ray
};

/// Rays against boxes, by slabs. A ray that starts inside a box or on it doesn't hit it.
namespace KvRaycast {

/// Narrows `info` to the times at which a point that moves from `start` by `dir` lies between `min` and `max`.
SatInfo Raycast1D(float start, float dir, float min, float max, SatInfo info);
SatInfo RaycastAABB(Engine::Vector3 start, Engine::Vector3 dir, Engine::Vector3 min, Engine::Vector3 max);
std::optional<KvHitInfo> RaycastOBB(const KvRay& ray, const KvBoxCollider& boxCollider);

}

}
