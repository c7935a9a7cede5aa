#pragma once

#include <functional>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/objects/Transform.h"

namespace Engine {

/// Mixes clips into one pose of the transforms below a root. Clips come in groups, the highest first: inside a group
/// they count by their share, and the group covers min(1, sum of its weights) of what higher ones left. What nobody
/// covers is the pose that the transforms had when they were first bound.
class PoseMixer {
public:
    /// A clip's tracks, found in this root.
    struct Binding {
        Ref<Clip> clip;
        struct Track {
            int channel = -1; // none: the clip's path isn't there, or a mask leaves it out
            int hint = 0, hintAtStart = 0;
        };
        std::vector<Track> tracks;
    };

    void SetRoot(Transform& value);
    Binding Bind(Clip& clip, const std::function<bool(const Transform&)>& takesPart = {});

    void Begin();
    void Add(Binding& binding, float time, float weight);
    void EndGroup();
    /// Its difference to its own pose at time 0, on top of everything.
    void AddOnTop(Binding& binding, float time, float weight);
    void Write();
    /// Puts everything back that any clip ever moved.
    void WriteRest();

private:
    /// Four floats that the processor works on at once, which compilers don't make of a `Vector4`.
    using Lanes = float __attribute__((vector_size(16)));
    struct Channel {
        Lanes rest{}, pose{}, group{};
        Ref<Transform> transform;
        float left = 1, groupWeight = 0; // `left` is below 1 once a clip has moved it
        Clip::Target target;
    };
    static Lanes Sample(const Clip::Track& track, float time, int& hint);
    template <class F> void EachTrack(Binding& binding, F&& mix);
    int FindChannel(const Clip::Track& track, const std::function<bool(const Transform&)>& takesPart);
    static void Put(const Channel& channel, Lanes value);

    Ref<Transform> root;
    std::vector<Channel> channels;
    bool groupHasClips = false;
};

}
