#pragma once

#include "Sight.h"

namespace Brenvik::Velmora {
class CharacterPathKinematics;
class CollidableObject;
class KvBoxCollider;
}

// All that the autopilot knows about particular things and ways of moving. A new solid obstacle needs no lesson.

namespace Journey {

/// The kind and worth of one of the object's colliders. A prize worth nothing is overlooked.
Thing Judge(const Brenvik::Velmora::CollidableObject& object, const Brenvik::Velmora::KvBoxCollider& collider,
            const Brenvik::Velmora::CharacterPathKinematics& hero);

Gait GaitOf(const Brenvik::Velmora::CharacterPathKinematics& hero);

/// Whether the game moves the hero by itself, so that swipes are of no use.
bool IsCarried(const Brenvik::Velmora::RunnerController& run);

/// Whether the game asks for taps instead of swipes.
bool WantsTaps(const Brenvik::Velmora::RunnerController& run);

}
