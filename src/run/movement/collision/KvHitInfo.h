#pragma once

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

struct KvHitInfo {
    Engine::Vector3 point{0};  // only rays report one
    Engine::Vector3 normal{0}; // zero for boxes that overlapped from the start
    float distance = 0;
};

/// What the axes tested so far say about a contact. Times are parts of the displacement, from 0 to 1.
struct SatInfo {
    bool continue_ = true; // they may still touch
    float tFirst = 0;
    float tLast = 1;
    Engine::Vector3 normal{0}; // the axis that set `tFirst`
};

}
