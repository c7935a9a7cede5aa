#pragma once

#include <unordered_map>
#include <vector>

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {
class RunnerController;
}

namespace Journey {

/// One collider on the track, as a box along the world's axes.
struct Thing {
    enum class Kind {
        Solid,  // it is passed, jumped or stood on
        Bar,    // the same, and a ducking hero slides through it
        Deadly, // it must not be touched at all
        Prize,  // touching it gains `worth`, which may be negative
    };
    Kind kind = Kind::Solid;
    float worth = 0; // in coins
    Engine::Vector3 min{0};
    Engine::Vector3 max{0};
    float nearTop = 0;      // the height of its near edge, which is below `max.y` on a ramp
    float speed = 0;        // along z
    bool isLedOnto = false; // the hero gets onto it by running on: it is a ramp, or goes on from a ramp or its like

    float TopAt(float z) const;
};

/// What the hero's way of getting along allows.
struct Gait {
    bool jumps = true;
    bool ducks = true;
    bool falls = true; // otherwise the hero keeps its height
    float jumpHeight = 0;
    float jumpSeconds = 0; // to the top
    float floor = 0;       // the hero gets no lower than this
};

/// What a player sees at one moment.
struct View {
    // The hero.
    Engine::Vector3 feet{0};
    Engine::Vector3 size{0};
    int lane = 1;
    float laneWidth = 0;
    float speed = 0;
    float timeScale = 1;
    float riseSpeed = 0;
    float slamSpeed = 0;
    float duckedFor = -1; // seconds, or -1 while it is upright
    bool isJumping = false;
    Gait gait;

    // The track.
    std::vector<Thing> things;
    float abyss = -1; // among rooftops, a hero who gets below this height has fallen
    float end = 0;    // the z from which the game carries the hero, up to the roofs or down from them
};

/// Reads the live placeables and their colliders. What it is told about special kinds stands in `Lessons.cpp`.
class Sight {
public:
    using Run = Brenvik::Velmora::RunnerController;

    /// Call it before every frame, since speeds are taken from what has moved.
    void Follow(const Run& run);
    /// Things further than `seconds` ahead are left out. The view is valid until the next call.
    const View& Look(const Run& run, float seconds);
    /// How far the hero has run while it was followed.
    double Distance() const { return distance; }

private:
    void LookAtHero(const Run& run);
    void LookAtTrack(const Run& run, float seconds);

    View view;
    Engine::Vector3 feet{0};
    float riseSpeed = 0;
    float duckedFor = -1;
    double distance = 0;

    using Places = std::unordered_map<const void*, float>;
    Places placesBefore; // the z of each solid collider at the last look
    Places places;
    float timeOfLastLook = 0;
};

}
