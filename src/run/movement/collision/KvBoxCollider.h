#pragma once

#include "engine/maths/Maths.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class KvCollider : public Engine::Component {
public:
    /// Tells the boxes apart on a collidable that is both a trigger and solid.
    bool isTrigger = false;
};

/// A box on a placeable's template, in its object's space. Sweeps take no account of the object's scale.
class KvBoxCollider : public KvCollider {
public:
    Engine::Vector3 center{0};
    Engine::Vector3 size{1};

    /// The smallest box along the world's axes that holds it.
    Engine::Bounds Bounds() const;

    static void Register();
};

}
