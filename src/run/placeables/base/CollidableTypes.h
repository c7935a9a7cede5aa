#pragma once

namespace Brenvik::Velmora {

/// What kind of thing the runner meets. Movement, clearing and the camera each react to it in their own way.
enum class CollidableTypes : int {
    Indestructible,
    Climb,
    NonClimb,
    Slide,
    Ramp,
    Tunnel,
    Barrier,
    Portal,
    Trigger,
    Rooftop,
    Raccoon,
    AudioTrigger,
    Moving,
    Ropes,
    Projectile
};

}
