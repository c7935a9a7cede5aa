#pragma once

#include "engine/maths/Maths.h"
#include "engine/objects/Transform.h"

namespace Brenvik::Velmora {

/// A raccoon's straight way from one place in the world to another.
class Shove {
public:
    void Start(const Engine::Transform& body, Engine::Vector3 by) {
        start = body.Position();
        way = by;
        percentage = 0;
        running = true;
    }
    void Stop() { running = false; }
    bool IsRunning() const { return running; }
    bool HasArrived() const { return percentage >= 1; }

    /// Moves the body so many units on, and no further than the end.
    void Advance(Engine::Transform& body, float units) {
        const float length = Engine::Length(way);
        percentage = length > 0 ? Engine::Clamp01(percentage + units / length) : 1;
        body.SetPosition(start + way * percentage);
    }
    void OffsetWorld(Engine::Vector3 offset) { start += offset; }

private:
    Engine::Vector3 start{0};
    Engine::Vector3 way{0};
    float percentage = 0;
    bool running = false;
};

}
