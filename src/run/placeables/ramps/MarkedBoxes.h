#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/List.h"
#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class KvBoxCollider;

/// The boxes of a template that have one role. Hooks are told of the collision controller's boxes, so these are known
/// by their centre and size, in which a template's boxes of different roles have to differ.
struct MarkedBoxes {
    Engine::List<Engine::Ref<KvBoxCollider>> boxes;

    /// Has to come before a pooled copy loses its boxes.
    void SaveColliderData();
    bool Contains(const KvBoxCollider* box) const;

    static void Register();

private:
    struct Saved {
        Engine::Vector3 center, size;
    };
    std::vector<Saved> saved;
};

}
