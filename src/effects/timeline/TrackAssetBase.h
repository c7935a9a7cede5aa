#pragma once

#include "engine/animation/Timeline.h"

namespace Brenvik {

/// A field of a clip that names a scene object. Timelines are shared between copies of a template, so the clip holds
/// only a name, and each player's reference table says which object that is.
struct SceneReference {
    std::string name;
    const Engine::ValueType* kind = &Engine::ValueTypeOf<Engine::Ref<Engine::Object>>(); // what content may name

    template <class T> static SceneReference To(std::string defaultName = {}) {
        return {std::move(defaultName), &Engine::ValueTypeOf<Engine::Ref<T>>()};
    }
    /// Null if the table has no such name, or an object of another class.
    template <class T> T* Resolve(const Engine::TimelinePlayer& player) const {
        return dynamic_cast<T*>(player.Reference(name));
    }
};

/// The base of the library's clips. Every build of a timeline works on copies, so a clip may keep state.
class TimelineClipBase : public Engine::TimelineClipData {};

/// The base of the library's tracks. It tells the content reader what the track takes.
class TrackAssetBase : public Engine::TimelineTrack {
public:
    static constexpr double DefaultClipLength = 1; // seconds

    /// The reference type of its "target"; null if it has none.
    virtual const Engine::ValueType* BoundKind() const { return nullptr; }
    /// The class of its clips, or their common base.
    virtual const std::type_info& ClipKind() const = 0;
    /// Whether `hold` may be set.
    virtual bool CanHold() const { return false; }

    static void Register();
};

/// The base of the library's mixers. A mixer never outlives its player or its track.
template <class TrackKind, class ClipKind> class MixerBehaviourBase : public Engine::TimelineMixer {
public:
    using Inputs = std::span<Engine::TimelineInput>;

    MixerBehaviourBase(TrackKind& track, Engine::TimelinePlayer& player) : track(track), player(player) {}

protected:
    /// Throws InvalidCastError for a clip that doesn't belong on this track.
    static ClipKind& ClipOf(const Engine::TimelineInput& input) {
        auto* clip = dynamic_cast<ClipKind*>(input.data);
        if (!clip) throw Engine::InvalidCastError("the clip is of another kind than its track");
        return *clip;
    }
    static Engine::TimelineInput* FirstActive(Inputs inputs) {
        for (Engine::TimelineInput& input : inputs)
            if (input.weight > 0) return &input;
        return nullptr;
    }

    TrackKind& track;
    Engine::TimelinePlayer& player;
};

/// Declares the three things that most tracks have in common. `Bound` is void for a track without a target.
template <class Bound, class Clip, bool Holds = false> class TrackOf : public TrackAssetBase {
public:
    const Engine::ValueType* BoundKind() const override {
        if constexpr (std::is_void_v<Bound>)
            return nullptr;
        else
            return &Engine::ValueTypeOf<Engine::Ref<Bound>>();
    }
    const std::type_info& ClipKind() const override { return typeid(Clip); }
    bool CanHold() const override { return Holds; }
};

/// The straight line from (0, 0) to (1, 1).
std::shared_ptr<Engine::Curve> StraightLine();

}
