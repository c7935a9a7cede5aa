#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/maths/Vectors.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"
#include "engine/registry/Value.h"

namespace Engine {

/// Movement of the transforms below an object, and calls at given times. From a model file, or authored.
class Clip : public Asset {
public:
    enum class Wrap : int { Once, Loop, Hold };
    enum class Target : int { Position, Rotation, Scale };
    enum class Steps : int { Linear, Stepped, Cubic };
    /// Values over time of one part of one transform. Rotations stand as x, y, z, w; a cubic value has a tangent before
    /// and one after it.
    struct Track {
        std::string path; // from the player's object: "hips/spine"
        Target target = Target::Position;
        Steps steps = Steps::Linear;
        List<float> times;
        List<Vector4> values;

        /// `hint` remembers where the last time was.
        Vector4 Evaluate(float time, int& hint) const;
        bool IsSound() const; // as many values as times need, in order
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
    List<Track> tracks;
    List<Event> events;

    void WhenLoaded() override;

    /// Calls the events that are passed on the way from one time to a later one. A clip that loops goes round its end.
    void CallEvents(float from, float to, bool loops, const class SceneObject& target) const;

private:
    static void Call(const Event& event, const Ref<SceneObject>& object);
};

}
