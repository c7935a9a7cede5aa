#include "engine/sound/Sound.h"

#include "engine/content/Content.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "engine/sound/SoundOutput.h"
#include "engine/time/Clock.h"

namespace Engine {

std::unique_ptr<Sound> Sound::FromSamples(int channels, int rate, const std::vector<float>& interleaved) {
    if (channels < 1 || rate < 1) throw ArgumentError("a sound needs a channel and a rate");
    auto sound = std::make_unique<Sound>();
    sound->samples = SoundSamples::FromLevels(channels, rate, interleaved);
    return sound;
}

int Sound::Rate() const { return samples ? samples->Rate() : SoundClock::Rate; }
int64_t Sound::Frames() const { return samples ? samples->Frames() : 0; }

std::unique_ptr<Sound> Sound::Read(const std::vector<uint8_t>& file, std::string_view name) {
    return Prepare(file, name)();
}

std::function<std::unique_ptr<Sound>()> Sound::Prepare(const std::vector<uint8_t>& file, std::string_view name) {
    try {
        return [samples = SoundSamples::Read(file)] {
            auto sound = std::make_unique<Sound>();
            sound->samples = samples;
            return sound;
        };
    } catch (const FormatError& error) {
        throw ContentError(std::string(name) + ": no sound that can be read: " + error.what());
    }
}

void RegisterSound() {
    Class<Sound, Asset>("Sound");
    RecordClass<Mixer::Group>("MixerGroup")
        .Field("name", &Mixer::Group::name)
        .Field("parent", &Mixer::Group::parent)
        .Field("volume", &Mixer::Group::volume)
        .Field("exposed", &Mixer::Group::exposed);
    RecordClass<Mixer::Setting>("MixerSetting")
        .Field("name", &Mixer::Setting::name)
        .Field("volume", &Mixer::Setting::volume);
    RecordClass<Mixer::Snapshot>("MixerSnapshot")
        .Field("name", &Mixer::Snapshot::name)
        .Field("settings", &Mixer::Snapshot::settings);
    Class<Mixer, Asset>("Mixer").Field("groups", &Mixer::groups).Field("snapshots", &Mixer::snapshots);
    Enumeration<SoundSource::RollOff>("RollOff", {{"Logarithmic", SoundSource::RollOff::Logarithmic},
                                                  {"Linear", SoundSource::RollOff::Linear},
                                                  {"Custom", SoundSource::RollOff::Custom}});
    Class<SoundSource, Component>("SoundSource")
        .Field("clip", &SoundSource::clip)
        .Field("mixer", &SoundSource::mixer)
        .Field("group", &SoundSource::group)
        .Field("volume", &SoundSource::volume)
        .Field("pitch", &SoundSource::pitch)
        .Field("mute", &SoundSource::mute)
        .Field("loop", &SoundSource::loop)
        .Field("playAtStart", &SoundSource::playAtStart)
        .Field("pan", &SoundSource::pan)
        .Field("spatialBlend", &SoundSource::spatialBlend)
        .Field("spread", &SoundSource::spread)
        .Field("doppler", &SoundSource::doppler)
        .Field("leastDistance", &SoundSource::leastDistance)
        .Field("mostDistance", &SoundSource::mostDistance)
        .Field("rollOff", &SoundSource::rollOff)
        .Field("reverbMix", &SoundSource::reverbMix)
        .Field("bypassEffects", &SoundSource::bypassEffects)
        .Field("bypassListenerEffects", &SoundSource::bypassListenerEffects)
        .Field("bypassReverbZones", &SoundSource::bypassReverbZones)
        .Field("rollOffCurve", &SoundSource::rollOffCurve)
        .Field("spatialCurve", &SoundSource::spatialCurve)
        .Field("spreadCurve", &SoundSource::spreadCurve)
        .Field("reverbCurve", &SoundSource::reverbCurve)
        .Call("Play", &SoundSource::Play)
        .Call("Stop", &SoundSource::Stop);
    Class<SoundListener, Component>("SoundListener");
    Class<ReverbZone, Component>("ReverbZone").Field("mostDistance", &ReverbZone::mostDistance);

    for (const char* ending : {"ogg", "wav"}) Content::AddPreparer(ending, typeid(Sound), &Sound::Prepare);

    SoundOutput& output = SoundOutput::The();
    Frame::OnDraw().Add(Callback<>([&output] {
        const float step = Clock::FrameStep();
        for (SoundSource* source : SoundSource::Enabled()) source->Follow(step);
        output.EachFrame();
    }));
    Frame::OnPaused().Add(Callback<bool>([&output](bool paused) { output.SetPaused(paused); }));
}

}
