#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Curve.h"
#include "engine/objects/Asset.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {

class SoundSamples;

/// An Ogg or WAV file. A worker unpacks it, so that new music costs no frame.
class Sound : public Asset {
public:
    /// Throws ContentError that names the file for anything that is no sound.
    static std::unique_ptr<Sound> Read(const std::vector<uint8_t>& file, std::string_view name);
    /// The longer part of `Read`, on any thread. What it gives makes the sound, on the main thread.
    static std::function<std::unique_ptr<Sound>()> Prepare(const std::vector<uint8_t>& file, std::string_view name);
    static std::unique_ptr<Sound> FromSamples(int channels, int rate, const std::vector<float>& interleaved);

    int Rate() const;
    int64_t Frames() const;
    double Length() const { return static_cast<double>(Frames()) / Rate(); }

private:
    friend class SoundSource;
    std::shared_ptr<SoundSamples> samples; // shared with voices that still sound when the asset goes
};

/// Groups in dB with values that go by name, and snapshots of them.
class Mixer : public Asset {
public:
    struct Group {
        std::string name;
        std::string parent;  // empty: straight to the output
        float volume = 0;    // dB; -80 is silence, 0 full
        std::string exposed; // the name its volume goes by
    };
    struct Setting {
        std::string name; // of a group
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
    bool MoveTo(std::string_view snapshot, float seconds);

    /// How loud a group is with all above it, as a factor; 1 for a group that isn't there.
    float Gain(std::string_view group) const;

private:
    struct Volume {
        float from = 0, to = 0;
        double since = 0, seconds = 0; // frame clock
        std::optional<float> set;      // by SetFloat
        float Now() const;
    };
    Volume& VolumeOf(const Group& group);
    const Group* Exposed(std::string_view name) const;
    std::map<std::string, Volume, std::less<>> volumes; // of groups that ever changed
};

/// What plays one clip at a time. Its fields count from the next frame on.
class SoundSource : public Component {
public:
    SoundSource();
    ~SoundSource() override;

    Sound* GetClip() const { return clip; }
    void SetClip(Sound* value); // stops what plays
    Ref<Mixer> mixer;
    std::string group;

    void Play();
    void Stop();
    void Pause();
    void Resume();
    /// On the sample clock, in its seconds. A position set right afterwards counts for that start.
    void PlayAt(double time);
    void EndAt(double time);
    double ClipEnd() const; // when the clip is over, at the pitch it has now
    /// True from the moment a start is set until the clip or the set end is over; not while paused.
    bool IsPlaying() const;
    float Position() const; // seconds
    void SetPosition(float seconds);

    float volume = 1, pitch = 1; // pitch 0 to 5
    bool mute = false, loop = false, playAtStart = false;
    float pan = 0;          // -1 left, 1 right
    float spatialBlend = 0; // 0: everywhere alike, 1: from where the object stands
    float spread = 0, doppler = 1, reverbMix = 1;
    float leastDistance = 1, mostDistance = 500;
    enum class RollOff : int { Logarithmic, Linear, Custom } rollOff = RollOff::Linear;
    bool bypassEffects = false, bypassListenerEffects = false, bypassReverbZones = false;
    std::shared_ptr<Curve> rollOffCurve, spatialCurve, spreadCurve, reverbCurve; // stored; they change nothing

    void WhenEnabled() override;
    void WhenDisabled() override;

    struct Voice;

private:
    friend void MixSound(float* stereo, int frames);
    friend void RegisterSound();
    static const List<SoundSource*>& Enabled();
    void Start(double time);
    void Follow(float step); // hands the fields to the voice
    std::shared_ptr<Voice> voice;
    Ref<Sound> clip;
    float lastDistance = -1;
};

/// Where the player hears from: on the world camera.
class SoundListener : public Component {
public:
    static SoundListener* Current(); // the first that is enabled
    void WhenEnabled() override;
    void WhenDisabled() override;
};

/// Only tells how far it reaches.
class ReverbZone : public Component {
public:
    float mostDistance = 15;
};

/// Counts the samples that were mixed. Stands still while the app is paused.
namespace SoundClock {
double Now(); // seconds
inline constexpr int Rate = 48000;
}

/// Plays through the sound card from now on. Without one, and until then, sound runs on silently with the frames.
void OpenSoundCard();
void CloseSoundCard();

/// Mixes the next samples, left and right in turn: what tests do instead of a card.
void MixSound(float* stereo, int frames);

void RegisterSound();

}
