#pragma once

#include <memory>
#include <string>

#include "engine/objects/Asset.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "engine/registry/ValueType.h"

namespace Engine {

class TimelinePlayer;

/// The data of one clip on a track; its kind decides what it does. Fresh copies are made when a timeline is built.
class TimelineClipData : public SharedRecord {};

struct TimelineClip {
    std::string name;
    double start = 0, length = 0;
    std::shared_ptr<TimelineClipData> data;
};

/// What a mixer gets for each clip of its track.
struct TimelineInput {
    TimelineClipData* data = nullptr;
    float weight = 0; // above 0 while active, and beside it where its kind holds the value
    double time = 0;  // since the clip's start
    double start = 0, length = 0;

    /// How much of the clip is over, from 0 to 1.
    float Progress() const { return length > 0 ? static_cast<float>(time / length) : 0; }
};

/// Evaluates one track. Hooks come in this order: start, stop, created, destroyed, play, pause, prepare, mix.
class TimelineMixer {
public:
    virtual ~TimelineMixer() = default;
    virtual void OnGraphStart() {}
    virtual void OnGraphStop() {}
    virtual void OnCreated() {}
    virtual void OnDestroyed() {}
    virtual void OnPlay() {}
    virtual void OnPause() {}
    virtual void Prepare(double step) { (void)step; }
    /// `step` is 0 or less when nothing advances.
    virtual void Mix(std::span<TimelineInput> inputs, Object* bound, double step) = 0;
};

class TimelineTrack : public SharedRecord {
public:
    std::string name;
    bool muted = false; // counts from the next build on
    List<TimelineClip> clips;
    List<std::shared_ptr<TimelineTrack>> children;
    bool hold = false; // its clips keep their value before and after their time
    virtual std::unique_ptr<TimelineMixer> MakeMixer(TimelinePlayer& player) {
        (void)player;
        return nullptr;
    }
};

class Timeline : public Asset {
public:
    double duration = 0; // 0: the end of its last clip
    List<std::shared_ptr<TimelineTrack>> tracks;
    double Duration() const;
};

class TimelinePlayer : public Component {
public:
    struct Binding {
        std::string track; // its name
        Ref<Object> target;
    };
    struct NamedReference {
        std::string name;
        Ref<Object> target;
    };
    Ref<Timeline> timeline;
    List<Binding> bindings;
    List<NamedReference> references;
    double initialTime = 0;
    bool playAtStart = false, loop = false, manual = false; // manual: moves only when its time is set
    float speed = 1;

    double Time() const { return time; }
    void SetTime(double value) { time = value; }
    double Duration() const;
    bool IsPlaying() const { return playing; }
    void Play();
    void Pause();
    void Stop();
    /// Applies its time now. `step` is for whoever moves a manual player: how far tracks are told that it has come.
    void Evaluate(double step = 0);
    void Rebuild();
    Object* Bound(const TimelineTrack& track) const;
    void Bind(std::string track, Object* target);
    Object* Reference(std::string_view name) const;
    void SetReference(std::string name, Object* target);

    CallbackList<TimelinePlayer&> onStopped; // at its end and by `Stop`; not when its screen goes

    void WhenEnabled() override;
    void WhenDisabled() override;

    ~TimelinePlayer() override;

private:
    friend void RegisterAnimation();
    /// One track that isn't muted, with copies of its clips of its own.
    struct Built {
        std::shared_ptr<TimelineTrack> track;
        std::vector<TimelineClip> clips;
        std::vector<TimelineInput> inputs;
        std::unique_ptr<TimelineMixer> mixer;
    };
    static void AdvanceAll(float step); // step 4 of the frame
    void Advance(double step);
    void Mix(double step);
    void MixTracks(double step);
    void WeighClips(Built& each, double now, double step) const;
    void Build();
    void TearDown();
    void Tell(void (TimelineMixer::*hook)());

    double time = 0, mixedTime = 0;
    bool playing = false, mixing = false, tearDownLater = false;
    std::vector<Built> built;
    Ref<Timeline> builtFrom;
};

}
