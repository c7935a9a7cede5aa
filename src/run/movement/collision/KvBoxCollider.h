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

    // For a box in the static field, which never turns.

    /// Measures it for `BoundsOnTrack`.
    void Settle();
    /// Around it as it sits at `place` on the track. If it is turned or scaled there, it counts as everywhere.
    Engine::Bounds BoundsOnTrack(const Engine::Transform& place) const;

    static void Register();

private:
    Engine::Matrix settled{0};      // where it stood then
    Engine::Bounds aroundSettled{}; // from there
};

}
