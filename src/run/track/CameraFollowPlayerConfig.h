#pragma once

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

/// How the camera frames the runner. Offsets count from the point that it follows.
struct CameraConfig {
    float fov = 48; // vertical, in degrees, of the 9:16 picture
    Engine::Vector3 lookAtOffset{0, 3.09f, 0};
    Engine::Vector3 positionOffset{0, 3.95f, -8.6f};
    Engine::Vector2 cameraClamp{-0.55f, 0.55f}; // the least and the greatest x of the point that it follows
};

/// A world's framing.
struct CameraFollowPlayerConfig {
    CameraConfig normalConfig;

    static void Register();
};

}
