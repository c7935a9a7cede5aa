#pragma once

#include <string_view>

#include "engine/maths/Gradient.h"
#include "engine/objects/Callbacks.h"
#include "sequencer/OrrinEventTriggerPoint.h"
#include "sequencer/OrrinParameter.h"

namespace Pentaro::Orrin {

class OrrinBookmarkEvent;
class OrrinBookmarkTrack;
class OrrinContinuousEvent;
class OrrinPropertyComponent;
class OrrinTrackGroup;

enum class OrrinSequencePlayFlags : int {
    kNone = 0,
    kPlayIfDisabled = 1,  // also while its object is inactive
    kPersistOnDisable = 2 // goes on when it is disabled
};
inline bool Contains(OrrinSequencePlayFlags flags, OrrinSequencePlayFlags flag) {
    return (static_cast<int>(flags) & static_cast<int>(flag)) != 0;
}

/// Plays an authored timeline frame by frame: events call game members and animate values on the way.
///
///     sequence->onEndDelegate.Assign({this, &Shop::WhenShown});
///     sequence->Play("Show", false);
///
/// Its operations stand in several sources: the player in OrrinSequence.cpp, what happens on a frame in
/// OrrinSequenceEvaluation.cpp, the tables behind it in OrrinSequenceWarmup.cpp, and OrrinSequenceParameters.cpp.
class OrrinSequence : public SceneObjectComponent {
public:
    static constexpr int FrameOrder = Engine::FrameOrders::Sequences;
    static constexpr const char* Tag = "Orrin";

    // Authored.
    bool loop = false;
    bool playOnAwake = false, playOnEnable = false;
    double duration = 2; // seconds
    double timeScale = 1;
    int fps = 30;
    OrrinSequencePlayFlags playFlagsSerialized = OrrinSequencePlayFlags::kNone;
    double delay = 0; // for whoever asks; playing doesn't wait for it
    Engine::List<Engine::Ref<OrrinBookmarkEvent>> sortedBookmarks; // by start frame
    Engine::List<Engine::Ref<OrrinEvent>> sortedEvents;            // by start frame, bookmarks too
    Engine::List<OrrinParameter> parameters;                       // stays as it is once the sequence is created
    Engine::List<Engine::Ref<OrrinTrackGroup>> sortedTrackGroups;  // group k owns the tracks 2k and 2k + 1
    Engine::Ref<OrrinBookmarkTrack> bookmarkTrack;
    std::string customName; // sequences of one name share their count of plays

    /// Called whenever playing stops: at the end, by `Stop` and by `Pause`.
    Engine::CallbackList<OrrinSequence&> onEndDelegate;

    bool Playing() const { return playing; }
    bool PausedThisFrame() const { return pausedThisFrame; }
    double CurrentTime() const { return currentTime; }
    double FrameDuration() const { return frameDuration; }
    double Duration() const { return duration; }
    double Delay() const { return delay; }
    bool Loop() const { return loop; }
    void SetLoop(bool value) { loop = value; }
    bool PlayOnAwake() const { return playOnAwake; }
    void SetPlayOnAwake(bool value) { playOnAwake = value; }
    bool PlayOnEnable() const { return playOnEnable; }
    void SetPlayOnEnable(bool value) { playOnEnable = value; }
    double TimeScale() const { return timeScale; }
    void SetTimeScale(double value) { timeScale = value; }
    OrrinSequencePlayFlags PlayFlags() const { return playFlagsSerialized; }
    void SetPlayFlags(OrrinSequencePlayFlags value) { playFlagsSerialized = value; }
    const std::string& Name() const override { return customName; }
    void SetName(std::string value) override { customName = std::move(value); }
    const Engine::List<Engine::Ref<OrrinTrackGroup>>& TrackGroups() const { return sortedTrackGroups; }

    int64_t GetFrameForTime(double time) const;
    int GetCurrentFrame() const;
    int GetPreviousFrame() const;
    double GetFrameInterpolationTime() const; // 0 to 1: how much of the current frame is over
    double GetTimeForFrame(int frame) const { return frameDuration * frame; }

    // Playing. Instantly means: everything up to the end happens inside the call.
    void Play(bool fromStart, bool instant);
    void Play(bool fromStart, bool instant, OrrinSequencePlayFlags flags, double delay = 0);
    /// An unknown bookmark throws ArgumentError.
    void Play(std::string_view bookmarkName, bool instant);
    void Play(std::string_view bookmarkName, bool instant, OrrinSequencePlayFlags flags, double delay = 0);
    template <class... A>
    void Play(const char* bookmarkName, A... rest) { // a literal would rather become a bool
        Play(std::string_view(bookmarkName), rest...);
    }
    void Stop();
    void Pause();
    void Resume();

    void JumpToTime(double time);
    void JumpToFrame(int frame);
    void GoToBookmark(std::string_view bookmarkName);
    bool BookmarkExists(std::string_view bookmarkName) const;
    const std::string* FindFirstBookmarkBefore(int frame) const; // its name, or none
    const std::string* FindFirstBookmarkAfter(int frame) const;

    /// One step, for screens that advance their sequences themselves.
    void CustomUpdate(double deltaTime);

    // For the sequencer's own events.
    using Delegate = Engine::Callback<OrrinSequence&>;
    void AddInternalDelegate(Delegate callback) { internalOnEndDelegate.Add(std::move(callback)); }
    void RemoveInternalDelegate(const Delegate& callback) { internalOnEndDelegate.Remove(callback); }
    void AddInternalLoopDelegate(Delegate callback) { internalOnLoopDelegate.Add(std::move(callback)); }
    void RemoveInternalLoopDelegate(const Delegate& callback) { internalOnLoopDelegate.Remove(callback); }

    // Parameters, by index or by name. An index outside the list throws; for an unknown name setters do nothing and
    // getters give 0, no or none.
    int FindParameterIndexByName(std::string_view name) const; // -1: none
    OrrinParameter* GetParameterAtIndex(int index);            // none outside the list

    void SetBoolParameter(int index, bool value);
    void SetIntParameter(int index, int value);
    void SetFloatParameter(int index, float value);
    void SetVectorParameter(int index, Engine::Vector4 value);
    void SetColorParameter(int index, Engine::Colour value);
    void SetObjectParameter(int index, Engine::Object* value);
    /// What the sequence was authored to move gives way to these objects, for good.
    void SetActorListParameter(int index, const ActorList& value);
    void SetActorParameter(int index, Engine::SceneObject* value);
    void ClearActorListParameter(int index);
    void SetBoolParameter(std::string_view name, bool value);
    void SetIntParameter(std::string_view name, int value);
    void SetFloatParameter(std::string_view name, float value);
    void SetVectorParameter(std::string_view name, Engine::Vector4 value);
    void SetColorParameter(std::string_view name, Engine::Colour value);
    void SetObjectParameter(std::string_view name, Engine::Object* value);
    void SetActorListParameter(std::string_view name, const ActorList& value);
    void SetActorParameter(std::string_view name, Engine::SceneObject* value);
    void ClearActorListParameter(std::string_view name);

    bool GetBoolParameter(int index) const;
    int GetIntParameter(int index) const;
    float GetFloatParameter(int index) const;
    Engine::Vector4 GetVectorParameter(int index) const;
    Engine::Colour GetColorParameter(int index) const;
    Engine::Object* GetObjectParameter(int index) const;
    const ActorList* GetActorListParameter(int index) const;
    std::shared_ptr<Engine::Gradient> GetGradientParameter(int index) const;
    bool GetBoolParameter(std::string_view name) const;
    int GetIntParameter(std::string_view name) const;
    float GetFloatParameter(std::string_view name) const;
    Engine::Vector4 GetVectorParameter(std::string_view name) const;
    Engine::Colour GetColorParameter(std::string_view name) const;
    Engine::Object* GetObjectParameter(std::string_view name) const;
    const ActorList* GetActorListParameter(std::string_view name) const;
    std::shared_ptr<Engine::Gradient> GetGradientParameter(std::string_view name) const;

    /// Fills actor lists with the objects below that carry an OrrinAutoRegisterComponent.
    void RegisterOrrinComponents(Engine::SceneObject& targetParent);

    void OnPreUpdate(float deltaTime) override { CustomUpdate(deltaTime); }
    void WhenCreated() override;
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;

    static void Register();

    struct IgnoredEventEntry {
        Engine::Ref<OrrinEvent> event;
        int ignoreCount = 0; // passes during which it is still skipped

        void Initialize(OrrinEvent* evnt, int count) { event = evnt, ignoreCount = count; }
        void Reset() { Initialize(nullptr, 0); }
    };

private:
    void SetPlaying(bool value);
    void SetTimeInternal(double time, bool calculateOverflow = true);

    // Evaluation.
    void Evaluate();
    void EvaluatePass();
    void ProcessEvents(int frame, bool isSameFrame, bool isCurrentFrame, double frameInterpolationTime);
    void ProcessTriggerPoint(const OrrinEventTriggerPoint& point, bool isSameFrame, bool isCurrentFrame,
                             double frameInterpolationTime);
    void EndContinuousEvents(int currentFrame, int jumpFrame, bool forceEnd);
    void PauseContinuousEvents(int pauseFrame);
    void AddIgnoredEvent(OrrinEvent* evnt, int ignoreUpdateCount);
    bool IsIgnored(const OrrinEvent& event) const;
    void ClearPause() { pausedTriggerPointIndex = 0, pausedThisFrame = false; }
    void Clear() { ClearPause(), lastProcessedFrame = -1; }

    // Warm-up.
    void UpdateWarmup();
    bool ShouldWarmup() const { return lastWarmupFrame < totalFrameCount; }
    int GetAllocatedWarmupFrames();
    TriggerPointList* GetTriggerPointsForFrame(int frame, int& startIndex);
    static int BinarySearchIndexOfFirst(const Engine::List<Engine::Ref<OrrinEvent>>& list, int frame);

    // Parameters.
    void InitializeParameters();
    void DeinitializeParameters();
    void CreateParameterIndexToPropertyMap();
    void UpdatePropertiesWithParameters();
    void ProcessPropertyParameters(OrrinPropertyComponent* property, int overrideParameterIndex);
    void OnSetActorList(int parameterIndex, const ActorList& list);
    int IndexOf(std::string_view name) const; // logs when there is none

    bool initialized = false;
    bool playing = false; // also while a delay counts down
    int totalFrameCount = 0;
    int lastProcessedFrame = -1;
    double frameDuration = 0;
    double currentTime = 0;
    double previousTime = 0; // where the next pass begins
    double jumpFrameTime = 0, jumpFrameTimeOverflow = 0;
    bool jumpedFrame = false;    // since the current pass began
    bool stopProcessing = false; // the pass ends after the trigger point at work
    uint32_t jumps = 0;          // ever made
    bool playingInstantly = false;
    bool pausedThisFrame = false;     // the paused frame isn't finished
    int pausedTriggerPointIndex = -1; // where it goes on
    OrrinSequencePlayFlags playFlags = OrrinSequencePlayFlags::kNone; // of the current play
    double playDelayLeft = 0;

    std::vector<TriggerPointList*> triggerPoints; // by frame, and one more for the end; none: nothing happens
    std::vector<IgnoredEventEntry*> ignoredEvents;
    std::vector<Engine::Ref<OrrinContinuousEvent>> activeContinuousEvents; // in order of entry
    Engine::Ref<OrrinEvent> currentProcessingEvent;
    Engine::CallbackList<OrrinSequence&> internalOnEndDelegate, internalOnLoopDelegate;

    std::vector<std::vector<OrrinPropertyComponent*>*> parameterIndexToPropertyMap;
    std::vector<bool> autoRegisteredParameters;

    int lastWarmupFrame = 0; // frames whose trigger points are known
    bool forceWarmup = false;
    TriggerPointList tempTriggerPointSortListForSearch;
    std::vector<Engine::Ref<OrrinContinuousEvent>> cachedContinuousEventsForSearch; // open while the table is built
};

}
