/*
 * Evaluates animation tracks and calls a clip's events on the components of an object. WhenLoaded
 * prepares what the rest relies on: it drops tracks with unusable data, stretches the length to
 * the last key and event, and sorts the events. Evaluate then gives a track's value at a time, and
 * CallEvents calls what lies between two times.
 */
#include "engine/animation/Clip.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Registry.h"

namespace Engine {

bool Clip::Track::IsSound() const {
    // A cubic track has three values for each key, so 4 keys need 12.
    return !times.empty() && std::is_sorted(times.begin(), times.end()) &&
           values.size() == times.size() * (steps == Steps::Cubic ? 3 : 1);
}

Vector4 Clip::Track::Evaluate(float time, int& hint) const {
    const int last = static_cast<int>(times.size()) - 1;
    const float* at = times.data();
    const Vector4* value = values.data();
    // The hint is the key found last time, so playing forwards passes only a few keys; going back
    // starts again from the first.
    if (hint > last) hint = 0;
    if (time < at[hint]) hint = 0;
    while (hint < last && at[hint + 1] <= time) ++hint;

    const bool cubic = steps == Steps::Cubic;
    // A cubic key holds the arriving slope, the value and the leaving slope in this order, hence
    // the 1.
    const Vector4 from = value[cubic ? 3 * hint + 1 : hint];
    if (hint == last || time <= at[hint] || steps == Steps::Stepped) return from;
    const float length = at[hint + 1] - at[hint], t = (time - at[hint]) / length;
    if (cubic) {
        const Vector4 leaving = value[3 * hint + 2] * length, arriving = value[3 * hint + 3] * length;
        const Vector4 to = value[3 * hint + 4];
        const float t2 = t * t, t3 = t2 * t;
        return from * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) +
               arriving * (t3 - t2);
    }
    const Vector4 to = value[hint + 1];
    // Keys stand close together, so the straight way between two rotations is good enough.
    if (target == Target::Rotation && Dot(from, to) < 0) return from - (to + from) * t;
    return from + (to - from) * t;
}

void Clip::WhenLoaded() {
    std::erase_if(tracks, [this](const Track& track) {
        if (track.IsSound()) return false;
        Log::Error(Path() + ": a track of " + Name() + " for " + track.path +
                   " needs times in order and a value for each");
        return true;
    });
    // This has to follow the erasure, since back() needs at least one key.
    for (const Track& track : tracks) length = std::max(length, track.times.back());
    for (const Event& event : events) length = std::max(length, event.time); // a screen may wait for it
    std::stable_sort(events.begin(), events.end(), [](const Event& a, const Event& b) { return a.time < b.time; });
}

void Clip::CallEvents(float from, float to, bool loops, const SceneObject& target) const {
    if (events.empty() || to <= from) return;
    float after = from == 0 ? -1 : from; // what stands at time 0 is due when it starts
    if (loops && length > 0) {
        // With a length of 2, a step from 1.9 to 2.1 takes events after 1.9 or up to 0.1. A step
        // of a whole round or more goes through the clip just once.
        const bool isWholeRound = to - from >= length;
        after = isWholeRound || from == 0 ? -1 : Repeat(from, length);
        to = isWholeRound ? length : Repeat(to, length);
    }
    // A handler may destroy the object or take the clip away.
    const Ref<Clip> self = this;
    const Ref<SceneObject> object = &target;
    for (size_t i = 0; self && object && i < events.size(); ++i) {
        const float time = events.data()[i].time;
        if (after <= to ? time > after && time <= to : time > after || time <= to) Call(events.data()[i], object);
    }
}

void Clip::Call(const Event& event, const Ref<SceneObject>& object) {
    // Copies, since a handler may take the clip away. A string would go to the heap for a long name.
    fmt::memory_buffer letters;
    letters.append(event.method);
    const std::string_view method(letters.data(), letters.size());
    const Value argument = event.argument;
    for (size_t i = 0; object && i < object->Components().size();) {
        const Ref<Component> component = object->Components()[i].get();
        Guarded(method, [&] {
            // One that takes no argument hears it too.
            if (!Registry::CallByName(*component, method, std::span(&argument, 1)) && component)
                Registry::CallByName(*component, method);
        });
        // If the handler removed the component, the next one has moved into its place, so the
        // index stays.
        if (object && i < object->Components().size() && object->Components()[i].get() == component.Get()) ++i;
    }
}

}
