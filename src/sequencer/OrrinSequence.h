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

/// Which parameter of a sequence: its index in the list, or its name.
class ParameterKey {
public:
    ParameterKey(int index) : index(index) {}
    template <std::convertible_to<std::string_view> T> ParameterKey(const T& name) : name(name) {}

private:
    friend class OrrinSequence;
    int index = -1;
    std::optional<std::string_view> name;
};

/// Plays an authored timeline frame by frame: events call game members and animate values on the way.
///
///     sequence->onEndDelegate.Assign({this, &Shop::OnShown});
///     sequence->Play("Show", false);
///
/// Its operations stand in several sources: the player in OrrinSequence.cpp, what happens on a frame in
/// OrrinSequenceEvaluation.cpp, the tables behind it in OrrinSequenceWarmup.cpp, and OrrinSequenceParameters.cpp.
class OrrinSequence : public SceneObjectComponent {
public:
    ~OrrinSequence() override;

    static constexpr int FrameOrder = Engine::FrameOrders::Sequences;
    static constexpr const char* Tag = "Orrin";

    // Authored.
    bool loop = false;
    bool playOnAwake = false, playOnEnable = false;
    double duration = 2; // seconds
    double timeScale = 1;
    int fps = 30;
    OrrinSequencePlayFlags playFlagsSerialized = OrrinSequencePlayFlags::kNone;
    double delay = 0;                                              // for whoever asks; playing doesn't wait for it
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
    const std::string& Name() const override { return customName.empty() ? SceneObjectComponent::Name() : customName; }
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
    template <class... A> void Play(const char* bookmarkName, A... rest) { // a literal would rather become a bool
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
    /// Late in a frame: what was played since the sequences had their step shows its first frame now. Otherwise one
    /// would see for a moment how all will end.
    static void BeginStarted();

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

    void SetBoolParameter(ParameterKey key, bool value);
    void SetIntParameter(ParameterKey key, int value);
    void SetFloatParameter(ParameterKey key, float value);
    void SetVectorParameter(ParameterKey key, Engine::Vector4 value);
    void SetColorParameter(ParameterKey key, Engine::Colour value);
    void SetObjectParameter(ParameterKey key, Engine::Object* value);
    /// From now on what the parameter is bound to moves these objects, and not what it was authored for.
    void SetActorListParameter(ParameterKey key, const ActorList& value);
    void SetActorParameter(ParameterKey key, Engine::SceneObject* value);
    void ClearActorListParameter(ParameterKey key);

    bool GetBoolParameter(ParameterKey key) const;
    int GetIntParameter(ParameterKey key) const;
    float GetFloatParameter(ParameterKey key) const;
    Engine::Vector4 GetVectorParameter(ParameterKey key) const;
    Engine::Colour GetColorParameter(ParameterKey key) const;
    Engine::Object* GetObjectParameter(ParameterKey key) const;
    const ActorList* GetActorListParameter(ParameterKey key) const;
    std::shared_ptr<Engine::Gradient> GetGradientParameter(ParameterKey key) const;

    /// Fills actor lists with the objects below that carry an OrrinAutoRegisterComponent.
    void RegisterOrrinComponents(Engine::SceneObject& targetParent);

    void OnPreUpdate(float deltaTime) override { CustomUpdate(deltaTime); }
    void WhenCreated() override;
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;

    static void Register();

    using PropertyComponentList = std::vector<Engine::Ref<OrrinPropertyComponent>>;
    struct IgnoredEventEntry {
        Engine::Ref<OrrinEvent> event;
        int ignoreCount = 0; // passes during which it is still skipped

        void Initialize(OrrinEvent* evnt, int count) {
            event = evnt;
            ignoreCount = count;
        }
        void Reset() { Initialize(nullptr, 0); }
    };

private:
    void SetPlaying(bool value);
    void NoteStart();
    void SetTimeInternal(double time, bool calculateOverflow = true);

    // Evaluation.
    void Evaluate();
    void EvaluatePass();
    void ProcessFrames(int startFrame, bool sameFrame);
    void ReachEnd();
    void ProcessEvents(int frame, bool isSameFrame, bool isCurrentFrame, double frameInterpolationTime);
    void ProcessTriggerPoint(const OrrinEventTriggerPoint& point, bool isSameFrame, bool isCurrentFrame,
                             double frameInterpolationTime);
    void ReportError(const OrrinEvent& event) const; // the one being handled
    void Fail(OrrinEvent& event);
    void EndContinuousEvents(int currentFrame, int jumpFrame, bool forceEnd);
    void PauseContinuousEvents(int pauseFrame);
    void TellContinuousEvents(TriggerPointList* points, void (OrrinContinuousEvent::*tell)(int));
    void AddIgnoredEvent(OrrinEvent* evnt, int ignoreUpdateCount);
    bool IsIgnored(const OrrinEvent& event) const;
    void ClearPause() {
        pausedTriggerPointIndex = 0;
        pausedThisFrame = false;
    }
    void RemoveIgnoredEvents();

    // Warm-up.
    void UpdateWarmup();
    bool ShouldWarmup() const { return lastWarmupFrame < totalFrameCount; }
    int GetAllocatedWarmupFrames();
    TriggerPointList* GetTriggerPointsForFrame(int frame, int& startIndex);
    bool Initialize(OrrinEvent& event);
    static int BinarySearchIndexOfFirst(const Engine::List<Engine::Ref<OrrinEvent>>& list, int frame);

    // Parameters.
    void InitializeParameters();
    void DeinitializeParameters();
    void CreateParameterIndexToPropertyMap();
    void UpdatePropertiesWithParameters();
    void ProcessPropertyParameters(OrrinPropertyComponent* property, int overrideParameterIndex);
    void OnSetActorList(int parameterIndex);
    int IndexOf(const ParameterKey& key) const; // -1, and a line in the log, for an unknown name
    OrrinParameter* Find(const ParameterKey& key);
    const OrrinParameter* Find(const ParameterKey& key) const { return const_cast<OrrinSequence*>(this)->Find(key); }

    /// On creation, or at the first use if that comes earlier. Further calls do nothing.
    void Initialize();

    bool initialized = false;
    bool pausing = false;         // its events are being told of a pause
    bool playing = false;         // also while a delay counts down
    bool awaitsFirstStep = false; // since it was played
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
    bool pausedThisFrame = false;                                     // the paused frame isn't finished
    int pausedTriggerPointIndex = 0;                                  // where it goes on
    OrrinSequencePlayFlags playFlags = OrrinSequencePlayFlags::kNone; // of the current play
    double playDelayLeft = 0;

    Engine::List<TriggerPointList*> triggerPoints; // by frame, and one more for the end; none: nothing happens
    std::vector<IgnoredEventEntry*> ignoredEvents;
    std::vector<Engine::Ref<OrrinContinuousEvent>> activeContinuousEvents; // in order of entry
    Engine::Ref<OrrinEvent> currentProcessingEvent;
    Engine::CallbackList<OrrinSequence&> internalOnEndDelegate, internalOnLoopDelegate;

    Engine::List<PropertyComponentList*> parameterIndexToPropertyMap; // what each actor list retargets
    std::vector<bool> autoRegisteredParameters;

    int lastWarmupFrame = 0; // frames whose trigger points are known
    bool forceWarmup = false;
    std::vector<Engine::Ref<OrrinContinuousEvent>> cachedContinuousEventsForSearch; // open while the table is built
};

}
