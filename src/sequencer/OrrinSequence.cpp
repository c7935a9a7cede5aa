#include "sequencer/OrrinSequence.h"

#include <bit>

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/time/ObjectClock.h"
#include "sequencer/OrrinOverseer.h"
#include "sequencer/events/OrrinBookmarkEvent.h"
#include "sequencer/events/OrrinContinuousEvent.h"
#include "sequencer/events/OrrinTrackGroup.h"
#include "sequencer/util/OrrinAssert.h"

namespace Pentaro::Orrin {

template <class T> static void RemoveMissing(Engine::List<Engine::Ref<T>>& list) {
    std::erase_if(list, [](const Engine::Ref<T>& item) { return !item; });
}

void OrrinSequence::WhenCreated() {
    Initialize();
    if (playOnAwake) Play(true, false);
}

void OrrinSequence::Initialize() {
    if (initialized) return;
    OrrinOverseer::RegisterSequence(*this);
    initialized = true;
    frameDuration = 1.0 / std::max(fps, 1);
    totalFrameCount = duration > 0 && fps > 0 ? Engine::ToInt(std::ceil(duration * fps)) : 0;
    triggerPoints.reserve(static_cast<size_t>(totalFrameCount) + 1);
    if (totalFrameCount == 0) triggerPoints.push_back(nullptr); // it ends at once
    // Playing takes no memory unless there is more than this at a time.
    activeContinuousEvents.reserve(64);
    cachedContinuousEventsForSearch.reserve(64);
    ignoredEvents.reserve(4);

    RemoveMissing(sortedBookmarks);
    RemoveMissing(sortedEvents);
    InitializeParameters();
    for (auto& group : sortedTrackGroups)
        if (group) group->Initialize(*this);
    lastProcessedFrame = -1;
    ClearPause();
}

void OrrinSequence::WhenEnabled() {
    if (playOnEnable) Play(true, false);
}

void OrrinSequence::EachFrame() {
    // Most of them rest, and needn't ask how fast time passes for them.
    OnPreUpdate(playing ? Engine::ObjectClock::FrameStep(*this) : Engine::Clock::FrameStep());
}

void OrrinSequence::WhenDisabled() {
    if (!Contains(playFlags, OrrinSequencePlayFlags::kPersistOnDisable)) Stop();
}

OrrinSequence::~OrrinSequence() {
    if (initialized) OrrinSequence::WhenDestroyed(); // it was used, but its object never became active
}

void OrrinSequence::WhenDestroyed() {
    for (TriggerPointList* list : triggerPoints) OrrinOverseer::PushTriggerPointList(list);
    triggerPoints.clear();
    for (IgnoredEventEntry* entry : ignoredEvents) OrrinOverseer::PushIgnoredEventEntry(entry);
    ignoredEvents.clear();
    DeinitializeParameters();
    activeContinuousEvents.clear();
    initialized = false;
    OrrinOverseer::UnregisterSequence(*this);
}

int64_t OrrinSequence::GetFrameForTime(double time) const {
    // The next number above the quotient: a time that lies a rounding error before a frame belongs to that frame.
    return Engine::ToInt64(std::bit_cast<double>(std::bit_cast<uint64_t>(time / frameDuration) + 1));
}
int OrrinSequence::GetCurrentFrame() const { return static_cast<int>(GetFrameForTime(currentTime)); }
int OrrinSequence::GetPreviousFrame() const { return static_cast<int>(GetFrameForTime(previousTime)); }
double OrrinSequence::GetFrameInterpolationTime() const {
    return (currentTime - frameDuration * GetCurrentFrame()) / frameDuration;
}

void OrrinSequence::Play(bool fromStart, bool instant) { Play(fromStart, instant, playFlagsSerialized); }

void OrrinSequence::Play(bool fromStart, bool instant, OrrinSequencePlayFlags flags, double waitFor) {
    Initialize();
    playFlags = flags;
    playDelayLeft = waitFor;
    if (fromStart) SetTimeInternal(0);
    if (instant || GetObject().ActiveInTree() || Contains(flags, OrrinSequencePlayFlags::kPlayIfDisabled))
        SetPlaying(true);
    if (!instant) return NoteStart();
    playingInstantly = true;
    currentTime = duration;
    if (waitFor <= 0) Evaluate();
}

void OrrinSequence::Play(std::string_view bookmarkName, bool instant) {
    Play(bookmarkName, instant, playFlagsSerialized);
}

void OrrinSequence::Play(std::string_view bookmarkName, bool instant, OrrinSequencePlayFlags flags, double waitFor) {
    GoToBookmark(bookmarkName);
    Play(false, instant, flags, waitFor);
}

static std::vector<Engine::Ref<OrrinSequence>>& Started() {
    static std::vector<Engine::Ref<OrrinSequence>> started;
    return started;
}

void OrrinSequence::NoteStart() {
    if (!playing || playDelayLeft > 0 || awaitsFirstStep) return;
    awaitsFirstStep = true;
    Started().emplace_back(this);
}

void OrrinSequence::BeginStarted() {
    constexpr int MostStartsInAFrame = 10;
    auto& started = Started();
    for (size_t i = 0; i < started.size(); ++i) { // they play others
        OrrinSequence* sequence = started[i];
        // One that was stopped in the meantime has to be noted again when it is played.
        if (!sequence || !std::exchange(sequence->awaitsFirstStep, false)) continue;
        // Those that play each other again and again go on in the next frame.
        if (std::count(started.begin(), started.begin() + i, started[i]) < MostStartsInAFrame)
            Engine::Guarded("a sequence's first frame", [&] { sequence->CustomUpdate(0); });
    }
    started.clear();
}

void OrrinSequence::SetPlaying(bool value) {
    if (value == playing) return;
    playing = value;
    if (value) {
        forceWarmup = true;
        OrrinOverseer::RegisterSequencePlay(*this, ShouldWarmup());
        UpdateWarmup();
        OrrinAssert::IsTrue(lastWarmupFrame == totalFrameCount, "Warmup not finished! {0}/{1}", lastWarmupFrame,
                            totalFrameCount);
    } else {
        stopProcessing = true;
        playingInstantly = false;
        internalOnEndDelegate.RaiseGuarded("end of a sequence", *this);
        onEndDelegate.RaiseGuarded("end of a sequence", *this);
    }
}

void OrrinSequence::Stop() {
    if (!playing) return;
    EndContinuousEvents(0, lastProcessedFrame, true);
    SetTimeInternal(0, false);
    lastProcessedFrame = -1;
    SetPlaying(false);
}

void OrrinSequence::Pause() {
    if (!playing || std::exchange(pausing, true)) return; // an event that is told of it may call this again
    PauseContinuousEvents(lastProcessedFrame);
    pausing = false;
    pausedThisFrame = true;
    SetPlaying(false);
}

void OrrinSequence::Resume() { Play(false, false); }

/// A jump: the pass that runs ends, and the next one begins there.
void OrrinSequence::SetTimeInternal(double time, bool calculateOverflow) {
    // The part of the step that is left goes on behind the target. Of several jumps only the first one knows it.
    if (!calculateOverflow)
        jumpFrameTimeOverflow = 0;
    else if (!jumpedFrame)
        jumpFrameTimeOverflow = std::max(0.0, currentTime - frameDuration * lastProcessedFrame);
    currentTime = previousTime = jumpFrameTime = time;
    jumpedFrame = stopProcessing = true;
    ++jumps;
    ClearPause();
}

void OrrinSequence::JumpToTime(double time) { SetTimeInternal(time); }
void OrrinSequence::JumpToFrame(int frame) {
    Initialize();
    SetTimeInternal(GetTimeForFrame(frame));
}

void OrrinSequence::GoToBookmark(std::string_view bookmarkName) {
    Initialize();
    for (auto& bookmark : sortedBookmarks) {
        if (bookmark->bookmarkName != bookmarkName) continue;
        SetTimeInternal(GetTimeForFrame(bookmark->startFrame));
        AddIgnoredEvent(bookmark, 1); // it doesn't act on who lands on it
        return;
    }
    OrrinAssert::IsTrue(false, "Bookmark {0} not found in sequence!", bookmarkName);
}

bool OrrinSequence::BookmarkExists(std::string_view bookmarkName) const {
    return std::ranges::any_of(sortedBookmarks, [&](auto& bookmark) { return bookmark->bookmarkName == bookmarkName; });
}

const std::string* OrrinSequence::FindFirstBookmarkBefore(int frame) const {
    for (size_t i = sortedBookmarks.size(); i-- > 0;)
        if (sortedBookmarks[i]->startFrame < frame) return &sortedBookmarks[i]->bookmarkName;
    return nullptr;
}

const std::string* OrrinSequence::FindFirstBookmarkAfter(int frame) const {
    for (auto& bookmark : sortedBookmarks)
        if (bookmark->startFrame > frame) return &bookmark->bookmarkName;
    return nullptr;
}

void OrrinSequence::CustomUpdate(double deltaTime) {
    if (!playing) return UpdateWarmup();
    if (playDelayLeft > 0) {
        playDelayLeft -= deltaTime;
        if (playDelayLeft > 0) return;
        if (playingInstantly) return Evaluate();
        currentTime -= playDelayLeft; // the part of the step that is left
    }
    const double scale = timeScale;
    Evaluate();
    if (!stopProcessing) currentTime = std::min(currentTime + scale * deltaTime, duration);
}

void OrrinSequence::Register() {
    using Flags = OrrinSequencePlayFlags;
    Engine::Enumeration<Flags>("OrrinSequencePlayFlags", {{"kNone", Flags::kNone},
                                                          {"kPlayIfDisabled", Flags::kPlayIfDisabled},
                                                          {"kPersistOnDisable", Flags::kPersistOnDisable}});
    Engine::Class<OrrinSequence, SceneObjectComponent>("OrrinSequence")
        .Field("loop", &OrrinSequence::loop)
        .Field("playOnAwake", &OrrinSequence::playOnAwake)
        .Field("playOnEnable", &OrrinSequence::playOnEnable)
        .Field("duration", &OrrinSequence::duration)
        .Field("timeScale", &OrrinSequence::timeScale)
        .Field("fps", &OrrinSequence::fps)
        .Field("playFlags", &OrrinSequence::playFlagsSerialized)
        .Field("delay", &OrrinSequence::delay)
        .Field("sortedBookmarks", &OrrinSequence::sortedBookmarks)
        .Field("sortedEvents", &OrrinSequence::sortedEvents)
        .Field("parameters", &OrrinSequence::parameters)
        .Field("sortedTrackGroups", &OrrinSequence::sortedTrackGroups)
        .Field("bookmarkTrack", &OrrinSequence::bookmarkTrack)
        .Field("customName", &OrrinSequence::customName)
        .Call("Play", static_cast<void (OrrinSequence::*)(std::string_view, bool)>(&OrrinSequence::Play),
              17897078767065309686u)
        .Call("Play", static_cast<void (OrrinSequence::*)(bool, bool)>(&OrrinSequence::Play), 8629492074281725391u)
        .Call("Stop", &OrrinSequence::Stop)
        .Call("Pause", &OrrinSequence::Pause)
        .Call("Resume", &OrrinSequence::Resume);
}

}
