#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Curve.h"
#include "engine/objects/Asset.h"
#include "engine/objects/Component.h"

namespace Engine {

/// Samples of an Ogg or WAV file.
class Sound : public Asset {
public:
    static std::unique_ptr<Sound> Read(const std::vector<uint8_t>& file, std::string_view name);
    int Channels() const { return channels; }
    int Rate() const { return rate; }
    int64_t Frames() const { return channels ? static_cast<int64_t>(samples.size()) / channels : 0; }
    double Length() const { return rate ? static_cast<double>(Frames()) / rate : 0; }
    int channels = 0, rate = 0;
    std::vector<float> samples; // interleaved
};

/// Groups in dB with values that go by name, and snapshots of them.
class Mixer : public Asset {
public:
    struct Group {
        std::string name;
        std::string parent;    // empty: straight to the output
        float volume = 0;      // dB; -80 is silence, 0 full
        std::string exposed;   // the name its volume goes by
    };
    struct Setting {
        std::string name;      // of a group
        float volume = 0;
    };
    struct Snapshot {
        std::string name;
        List<Setting> settings;
    };
    List<Group> groups;
    List<Snapshot> snapshots;

    /// False when there is no such name.
    bool SetFloat(std::string_view name, float decibels);
    bool GetFloat(std::string_view name, float& decibels) const;
    bool ClearFloat(std::string_view name); // snapshots rule it again
    bool MoveTo(std::string_view snapshot, float seconds);
    int FindGroup(std::string_view name) const;
};

/// One voice.
class SoundSource : public Component {
public:
    Sound* GetClip() const { return clip; }
    void SetClip(Sound* value);
    void SetOutput(Mixer* mixer, std::string_view group);

    void Play();
    void Stop();
    void Pause();
    void Resume();
    /// On the sample clock, in its seconds. A position set right afterwards counts for that start.
    void PlayAt(double time);
    void EndAt(double time);
    /// From the moment a start is set until the clip or the set end is over.
    bool IsPlaying() const;
    float Position() const;       // seconds
    void SetPosition(float seconds);
    int64_t SamplePosition() const;
    void SetSamplePosition(int64_t frame);

    float volume = 1, pitch = 1;  // pitch 0 to 5
    bool mute = false, loop = false, playAtStart = false;
    float pan = 0, spatialBlend = 0, spread = 0, doppler = 1, reverbMix = 1;
    float leastDistance = 1, mostDistance = 500;
    enum class RollOff : int { Logarithmic, Linear, Custom } rollOff = RollOff::Linear;
    bool bypassEffects = false, bypassListenerEffects = false, bypassReverbZones = false;
    std::shared_ptr<Curve> rollOffCurve, spatialCurve, spreadCurve, reverbCurve; // stored, they change nothing

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    ~SoundSource() override;

private:
    friend class SoundOutput;
    friend void RegisterSound();
    struct Voice;
    std::shared_ptr<Voice> voice;
    Ref<Sound> clip;
    Ref<Mixer> mixer;
    std::string group;
};

/// Where the player hears from: on the world camera.
class SoundListener : public Component {
public:
    static SoundListener* Current();
};

/// Only tells how far it reaches.
class ReverbZone : public Component {
public:
    float mostDistance = 15;
};

/// The one stream to the sound card; without a card it runs on silently and in time.
namespace SoundClock {
double Now(); // seconds, to the sample; stands still while the app is paused
int Rate();
}

/// Mixes the next samples: for tests and recorded runs, instead of the card.
void MixSound(float* stereo, int frames);

void RegisterSound();

}
