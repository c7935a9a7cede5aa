#pragma once

#include "engine/maths/Maths.h"

namespace Engine {

/// A corner of triangles that are made anew each frame: texts, pictures of the interface, sprites, trails, particles.
struct Vertex {
    Vector3 position;
    Colour32 colour;
    Vector2 uv, uv2;
};

}
