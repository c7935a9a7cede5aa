#pragma once

#include "engine/content/Held.h"
#include "engine/maths/Curve.h"
#include "engine/sound/Sound.h"

namespace Brenvik {

enum class EPlayMode : int { Sequential, Probability, RandomNoRepeat, UserDefined, Custom, RandomNoRepeatGlobal };
enum class ELoopMode : int {
    OneShot,
    LoopSingle, // one clip, again and again
    LoopCycle   // clip after clip, joined to the sample
};
enum class EPriority : int { Low, Normal, High, Epic };
enum class StealInstance : int { Dont, StealOldest, StealNewest };
enum class EAudioEventDataAttributes : int { None, StopOnSceneChange };

/// A factor that is drawn anew each time; the limits are the bounds that authors keep to.
struct AudioMinMax {
    float minLimit = 0, maxLimit = 1, min = 1, max = 1;
    float Value() const;
};

struct AudioEventDataFade {
    AudioMinMax fadeInTime{0, 10, 0, 0}, fadeOutTime{0, 10, 0, 0}; // seconds
    std::shared_ptr<Engine::Curve> fadeInCurve, fadeOutCurve;
    AudioEventDataFade();
};

/// What an event's sources are set to.
struct AudioSourceData {
    Engine::Ref<Engine::Mixer> mixer;
    std::string mixerGroup;
    bool bypassEffects = false, bypassListenerEffects = false, bypassReverbZones = false;
    float dopplerLevel = 0, panStereo = 0, spatialBlend = 0, spread = 0, reverbZoneMix = 0.5f;
    float minDistance = 0, maxDistance = 100;
    Engine::SoundSource::RollOff rolloffMode = Engine::SoundSource::RollOff::Linear;
    std::shared_ptr<Engine::Curve> rolloffCurve, reverbZoneMixCurve, spatialBlendCurve, spreadCurve; // change nothing
    AudioSourceData();
    void CopyTo(Engine::SoundSource& source) const;
};

struct AudioEventDataClip {
    Engine::AssetReference<Engine::Sound> clipReference;
    float probability = 100, volume = 1, pitch = 1;
    Engine::List<float> startPoints; // seconds
    float beatsPerMinute = 0;
    float leadInLength = 0, leadOutLength = 0; // seconds before and after what counts as the clip

    Engine::Sound* Clip() { return clipReference.Load(); }
    float GetRandomStartPoint() const;
    float GetBeatsPerMinuteTimer() const { return 60 / beatsPerMinute * 4; } // a bar of four
};

/// One step of a custom play mode: a number of plays, or the clip of a user-defined one. A negative value stays for
/// good.
struct CustomPlayModeEntry {
    EPlayMode playMode = EPlayMode::Sequential;
    int value = 0;
};

class AudioEventData;

/// What holders of a sound name; it tells which event to play.
class AbstractAudioEventData : public Engine::Asset {
public:
    virtual AudioEventData& GetAudioEventData() = 0;
};

/// A sound of the game: its clips, how one is chosen, how it loops, fades and stands back for others.
class AudioEventData : public AbstractAudioEventData {
public:
    AudioEventData& GetAudioEventData() override { return *this; }

    Engine::List<AudioEventDataClip> audioDefinitions; // up to 255 for the modes without repeats
    AudioSourceData sourceData;
    EPlayMode playMode = EPlayMode::Sequential;
    ELoopMode loopMode = ELoopMode::OneShot;
    EPriority priority = EPriority::Normal;
    int instanceLimit = 0; // 0 or less: none
    StealInstance stealInstance = StealInstance::Dont;
    Engine::List<CustomPlayModeEntry> customPlayModeList;
    float overlappingLimitRelativeLength = 0; // a new one waits until the others have played this part of their clip
    AudioMinMax volume, pitch;
    AudioEventDataFade fadeInOut, crossFade;
    EAudioEventDataAttributes attributes = EAudioEventDataAttributes::None;

    int InstanceCounter() const { return instanceCounter; }
    void SetInstanceCounter(int value) { instanceCounter = value; }

private:
    int instanceCounter = 0;
};

/// Sounds that animation events pick by index.
class AudioEventDataArray : public Engine::Asset {
public:
    Engine::List<Engine::Ref<AudioEventData>> dataArray;
};

namespace AudioEventConstants {
inline double StichingOverlappingOffset = 0; // seconds the next clip of a chain without leads starts early
inline double FadeCompensation = 0;          // seconds added to the fade of a delayed stop
}

}
