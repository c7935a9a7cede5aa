#pragma once

#include <string>
#include <vector>

#include "engine/maths/Vectors.h"
#include "engine/objects/Asset.h"
#include "engine/registry/Value.h"

namespace Engine {

/// Movement of the transforms below an object, and calls at given times. From a model file, or authored.
class Clip : public Asset {
public:
    enum class Wrap : int { Once, Loop, Hold };
    struct Track {
        std::string path; // from the player's object: "hips/spine"
        enum class Target : uint8_t { Position, Rotation, Scale } target;
        enum class Steps : uint8_t { Linear, Stepped, Cubic } steps;
        std::vector<float> times;
        std::vector<Vector4> values; // rotations as x, y, z, w; cubic ones with a tangent before and after each
    };
    /// Calls a method by name on the components of the player's object.
    struct Event {
        float time = 0;
        std::string method;
        Value argument;
    };

    float length = 0;
    float frameRate = 30;
    Wrap wrap = Wrap::Once;
    std::vector<Track> tracks;
    List<Event> events;
};

}
