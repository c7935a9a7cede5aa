#include "run/movement/collision/KvBoxCollider.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

Engine::Bounds KvBoxCollider::Bounds() const {
    return Engine::Bounds{center, size * 0.5f}.Transformed(GetTransform().LocalToWorld());
}

void KvBoxCollider::Register() {
    Class<KvCollider, Component>("KvCollider").Field("IsTrigger", &KvCollider::isTrigger);
    Class<KvBoxCollider, KvCollider>("KvBoxCollider")
        .Field("Center", &KvBoxCollider::center)
        .Field("Size", &KvBoxCollider::size);
}

}
