/*
 * Makes the animation types known to the registry by name, with their fields and callable methods,
 * and hooks animation into content loading and the frame. Everything happens in one function,
 * which has to run before anything looks these types up or expects poses to move. The timeline
 * code depends on such entries itself: it copies clip data by walking the registered fields of its
 * type.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Model.h"
#include "engine/animation/Timeline.h"
#include "engine/content/Content.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Engine {

// TimelinePlayer names this function as a friend, which is what lets the frame callback below
// reach its private AdvanceAll.
void RegisterAnimation() {
    Enumeration<Clip::Wrap>("ClipWrap",
                            {{"Once", Clip::Wrap::Once}, {"Loop", Clip::Wrap::Loop}, {"Hold", Clip::Wrap::Hold}});
    Enumeration<Clip::Target>(
        "ClipTarget",
        {{"Position", Clip::Target::Position}, {"Rotation", Clip::Target::Rotation}, {"Scale", Clip::Target::Scale}});
    Enumeration<Clip::Steps>(
        "ClipSteps",
        {{"Linear", Clip::Steps::Linear}, {"Stepped", Clip::Steps::Stepped}, {"Cubic", Clip::Steps::Cubic}});
    // PoseMixer looks `path` up below its root, and an empty one means the root itself. In linear
    // tracks `times` and `values` run side by side, one value for each key.
    RecordClass<Clip::Track>("ClipTrack")
        .Field("path", &Clip::Track::path)
        .Field("target", &Clip::Track::target)
        .Field("steps", &Clip::Track::steps)
        .Field("times", &Clip::Track::times)
        .Field("values", &Clip::Track::values);
    RecordClass<Clip::Event>("ClipEvent")
        .Field("time", &Clip::Event::time)
        .Field("method", &Clip::Event::method)
        .Field("argument", &Clip::Event::argument);
    Class<Clip, Asset>("Clip")
        .Field("length", &Clip::length)
        .Field("frameRate", &Clip::frameRate)
        .Field("wrap", &Clip::wrap)
        .Field("tracks", &Clip::tracks)
        .Field("events", &Clip::events);
    Class<Model, Asset>("Model");
    Class<ClipPlayer, Component>("ClipPlayer")
        .Field("clip", &ClipPlayer::clip)
        .Field("clips", &ClipPlayer::clips)
        .Field("playAtStart", &ClipPlayer::playAtStart);

    RecordClass<AnimatorStates::Step>("AnimatorStep")
        .Field("to", &AnimatorStates::Step::to)
        .Field("flag", &AnimatorStates::Step::flag)
        .Field("value", &AnimatorStates::Step::value)
        .Field("afterEnd", &AnimatorStates::Step::afterEnd)
        .Field("fade", &AnimatorStates::Step::fade);
    RecordClass<AnimatorStates::State>("AnimatorState")
        .Field("name", &AnimatorStates::State::name)
        .Field("clip", &AnimatorStates::State::clip)
        .Field("speed", &AnimatorStates::State::speed)
        .Field("steps", &AnimatorStates::State::steps);
    Class<AnimatorStates, Asset>("AnimatorStates")
        .Field("triggers", &AnimatorStates::triggers)
        .Field("fromAnywhere", &AnimatorStates::fromAnywhere)
        .Field("states", &AnimatorStates::states);
    Class<Animator, Component>("Animator")
        .Field("states", &Animator::states)
        .Field("speed", &Animator::speed)
        .Call("SetTrigger", &Animator::SetTrigger)
        .Call("ResetTrigger", &Animator::ResetTrigger)
        .Call("SetFlag", &Animator::SetFlag);

    // Has no fields of its own. A timeline looks up the actual kind of its clip data, so a kind
    // needs its own entry to be copied; without one, players share the original.
    RecordClass<TimelineClipData>("TimelineClipData");
    RecordClass<TimelineClip>("TimelineClip")
        .Field("name", &TimelineClip::name)
        .Field("start", &TimelineClip::start)
        .Field("length", &TimelineClip::length)
        .Field("data", &TimelineClip::data);
    // `children` holds further tracks, so one entry describes a whole tree.
    RecordClass<TimelineTrack>("TimelineTrack")
        .Field("name", &TimelineTrack::name)
        .Field("muted", &TimelineTrack::muted)
        .Field("hold", &TimelineTrack::hold)
        .Field("clips", &TimelineTrack::clips)
        .Field("children", &TimelineTrack::children);
    Class<Timeline, Asset>("Timeline").Field("duration", &Timeline::duration).Field("tracks", &Timeline::tracks);
    // `track` is matched with a track's name, so renaming a track loses its target unless the
    // binding is renamed too.
    RecordClass<TimelinePlayer::Binding>("TimelineBinding")
        .Field("track", &TimelinePlayer::Binding::track)
        .Field("target", &TimelinePlayer::Binding::target);
    RecordClass<TimelinePlayer::NamedReference>("TimelineReference")
        .Field("name", &TimelinePlayer::NamedReference::name)
        .Field("target", &TimelinePlayer::NamedReference::target);
    // The current time and whether it plays aren't fields: enabling the player sets its time to
    // `initialTime`, and `playAtStart` decides whether it runs.
    Class<TimelinePlayer, Component>("TimelinePlayer")
        .Field("timeline", &TimelinePlayer::timeline)
        .Field("bindings", &TimelinePlayer::bindings)
        .Field("references", &TimelinePlayer::references)
        .Field("initialTime", &TimelinePlayer::initialTime)
        .Field("playAtStart", &TimelinePlayer::playAtStart)
        .Field("loop", &TimelinePlayer::loop)
        .Field("manual", &TimelinePlayer::manual)
        .Field("speed", &TimelinePlayer::speed)
        .Call("Play", &TimelinePlayer::Play)
        .Call("Pause", &TimelinePlayer::Pause)
        .Call("Stop", &TimelinePlayer::Stop);

    // Both forms of glTF, binary and text, go through the same preparer.
    for (const char* ending : {"glb", "gltf"}) Content::AddPreparer(ending, typeid(Model), &Model::Prepare);
    // All three get the same step, read once. Timelines come last, so what their mixers set
    // follows the work of clip players and animators in the same frame.
    Frame::OnPoses().Add(Callback<>([] {
        const float step = Clock::FrameStep();
        ClipPlayer::AdvanceAll(step);
        Animator::AdvanceAll(step);
        TimelinePlayer::AdvanceAll(step);
    }));
}

}
