#pragma once

#include "sound/AudioEventFade.h"

namespace Engine {
class Text;
}

namespace Brenvik {

enum class EAudioEventAttributes : int { None = 0, AutoDelete = 1, StopOnSceneChange = 2 };
enum class EAudioEventState : int {
    Stopped = 0,
    Playing = 1,
    Paused = 2,
    Stopping = 4,
    DelayedPlay = 8,
    DelayedStop = 16,
    DelayedFade = 32,
    CrossFade = 64
};

/// Mirrors what an instance does, for whoever started it.
struct AudioEventInfo {
    EAudioEventState eventState = EAudioEventState::Stopped;
    Engine::Ref<Engine::Sound> currentClip;
};

/// One playing instance of a sound. `AudioEventManager` makes them, hands them out and takes them back.
///
/// Clips start and end on the sample clock, so that they join without a gap at any frame rate; two sources change
/// places at each step of a chain.
class AudioEvent : public Engine::Component {
public:
    void SetSources(Engine::SoundSource& main, Engine::SoundSource& aux);
    void Initialize(AudioEventData& data);
    void ResetForPool();

    void Play() { PlayFullArg(true, 0, nullptr, 0, true, false); }
    /// `dspDelay` is a time on the sample clock; one that is over starts at once.
    void PlayFullArg(bool withfade, int playmodeindex, std::shared_ptr<AudioEventInfo> outinfo, double dspDelay,
                     bool resetplaymode, bool clipalreadyset);
    void PrepareMainClip(int playmodeindex, bool resetplaymode);
    void Stop(bool immediate = false);
    void StopDelayed(double dspDelay, bool immediate = false);
    void Pause(bool pause);
    void Release(); // the pool takes it back once it stops
    void OnUpdate(float deltaTime, bool updateLoop);

    AudioEventData* EventData() const { return eventData; }
    const AudioEventDataClip& GetActiveAudioEventDataClip() const;
    float GetSourceTime() const;
    float GetSourceLength() const;
    float LeadInLength() const { return clipDataMain ? clipDataMain->leadInLength : 0; }
    bool IsWaitingToStart() const { return Has(EAudioEventState::DelayedPlay); }
    double StartTime() const { return startDelayDspTime; } // on the sample clock

    float Volume() const { return volume; }
    void SetVolume(float value);
    float Pitch() const { return pitch; }
    void SetPitch(float value);
    void SetMute(bool value);

    EAudioEventState EventState() const { return static_cast<EAudioEventState>(state); }
    bool IsPlaying() const { return Has(EAudioEventState::Playing); }
    bool IsStopping() const { return Has(EAudioEventState::Stopping); }
    bool IsStoppingOrStopped() const { return state == 0 || IsStopping(); }
    bool IsAutoDelete() const;
    EFadeDirection EventFadeStatus() const { return fadeMain.FadeDirection(); }
    void SetAttributes(EAudioEventAttributes value) { attributes = static_cast<int>(value); }
    static double DspTime() { return Engine::SoundClock::Now(); }

    /// Called when the pool takes it back or its object goes. Each subscriber removes itself when it is called.
    Engine::CallbackList<AudioEvent&> onEventDestroy;

    std::string ToString() const;
    /// Shows its state in a box of the debug overlay: all of it, or just its name.
    void RenderDebugGui(bool full, Engine::Text& box) const;

    static void Register();

    void WhenEnabled() override;
    void WhenDestroyed() override;

private:
    friend class AudioEventHandle;
    friend class AudioEventManager;
    bool Has(EAudioEventState flag) const { return state & static_cast<int>(flag); }
    void Set(EAudioEventState flag, bool value);
    void ResetPlayMode();
    void InitClipFromPlayMode(int playmodeindex, Engine::SoundSource& source, AudioEventDataClip*& record);
    bool ChooseClip(EPlayMode mode, int playmodeindex);
    void RefillPlayModePool();
    void UpdateChain();
    void ScheduleNextClip();
    void UpdateDelayedStop(double now);
    void SetLevels();
    void Mirror();

    Engine::Wired<Engine::SoundSource> sourceMain, sourceAux;
    int attributes = 0, state = 0;
    Engine::Ref<AudioEventData> eventData;
    float volumeInitial = 1, volume = 1, pitchInitial = 1, pitch = 1;
    AudioEventDataClip *clipDataMain = nullptr,
                       *clipDataAux = nullptr; // records of the data, which outlives what plays
    int playModeIndex = 0;
    std::vector<uint8_t> playModeIndexPool;
    int customPlayModeIndex = 0, customPlayModeValue = 0;
    float startPoint = 0, scheduledPitch = 1;
    AudioEventFade fadeMain, crossFadeMain, crossFadeAux;
    double startDelayDspTime = 0, stopDelayDspTime = 0;
    std::shared_ptr<AudioEventInfo> outInfo;
    uint32_t timesPooled = 0;
    bool isBeingDeleted = false;
};

/// Holds an instance until the pool takes it back, and reads as none from then on. A plain reference would come to
/// name whichever sound got the instance next.
class AudioEventHandle {
public:
    AudioEventHandle(AudioEvent* sound = nullptr) : instance(sound), timesPooled(sound ? sound->timesPooled : 0) {}

    AudioEvent* Get() const { return instance && instance->timesPooled == timesPooled ? instance.Get() : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    AudioEvent* operator->() const { return Engine::Ref<AudioEvent>(Get()).operator->(); }

private:
    Engine::Ref<AudioEvent> instance;
    uint32_t timesPooled;
};

}
