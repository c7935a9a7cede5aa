/*
 * Measures boxes along the world's axes, either afresh from the transform or from what `Settle`
 * stored once, to which `BoundsOnTrack` merely adds the place's translation.
 */
#include "run/movement/collision/KvBoxCollider.h"

#include <limits>

#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

Engine::Bounds KvBoxCollider::Bounds() const {
    return Engine::Bounds{center, size * 0.5f}.Transformed(GetTransform().LocalToWorld());
}

void KvBoxCollider::Settle() {
    const glm::mat3 axes = glm::mat3_cast(GetTransform().WorldRotation());
    settled = GetTransform().LocalToWorld();
    // Only the rotation goes in: scale doesn't count in sweeps, and the translation is left for
    // `BoundsOnTrack` to add.
    aroundSettled = Engine::Bounds{center, size * 0.5f}.Transformed(Matrix(axes));
}

Engine::Bounds KvBoxCollider::BoundsOnTrack(const Transform& place) const {
    const Matrix& there = place.LocalToWorld();
    // The first three columns hold rotation and scale. Before `Settle` they are zero in `settled`,
    // so an ordinary place doesn't match and gets infinite extents.
    const bool isAsSettled = there[0] == settled[0] && there[1] == settled[1] && there[2] == settled[2];
    if (!isAsSettled) return {Zero, Vector3(std::numeric_limits<float>::infinity())};
    return {aroundSettled.centre + Vector3(there[3]), aroundSettled.extents};
}

void KvBoxCollider::Register() {
    Class<KvCollider, Component>("KvCollider").Field("IsTrigger", &KvCollider::isTrigger);
    Class<KvBoxCollider, KvCollider>("KvBoxCollider")
        .Field("Center", &KvBoxCollider::center)
        .Field("Size", &KvBoxCollider::size);
}

}
