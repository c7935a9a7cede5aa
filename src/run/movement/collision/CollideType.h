#pragma once

#include <functional>

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

class CollidableObject;
class KvBoxCollider;
struct KvHitInfo;

/// What came of the character's move. A wall is a surface whose normal has a y of less than 0.2 either way.
enum class CollideType : int {
    None,
    Side,          // a wall stopped the sideways move
    Front,         // a wall that is too high to step onto stopped the forward move
    SlideSide,     // after `ClipUp` or `ClipFront` it slid sideways and went on
    ClipUp,        // something stopped the upward move
    ClipFront,     // it stepped onto a low wall ahead
    ClipSideLeft,  // it dodged a wall ahead to the left and went on
    ClipSideRight, // the same to the right
    ClipSideStep   // it stepped onto a low wall beside it
};

enum class CollideDelegateType : int {
    AnyContact,     // a sweep touches a box; answer false to pass through it
    ClosestContact, // the nearest box of a finished sweep
    Resolve         // a move has stopped at a box; there is no collider
};

/// Hears of the contacts of a sweep. A normal that it changes at the closest contact or the stop is kept.
using OnCollideDelegate =
    std::function<bool(CollidableObject* collidableObject, KvBoxCollider* collider, KvHitInfo& hit,
                       Engine::Vector3 position, Engine::Vector3 movementDirection, CollideDelegateType contactType)>;

}
