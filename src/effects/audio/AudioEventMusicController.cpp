/*
 * Plays music on a fixed set of tracks and short stings over them, timed on the audio clock. Init
 * creates the tracks, MusicSetTrackData loads one, and the play methods start it at once, behind
 * another track or on a bar line. For a bar line, WaitForBar gives the seconds left; the old music
 * is stopped at that moment and the new sound starts earlier by its lead-in. Stings live in a list
 * of their own and leave it when they are destroyed.
 */
#include "effects/audio/AudioEventMusicController.h"

#include "animation/AnimationStateMachine.h"
#include "engine/registry/Class.h"
#include "sound/AudioEventManager.h"
#include "sound/AudioMixerExtension.h"

namespace Brenvik::Velmora {
namespace {

// Each level is judged alone: volume 0.5 with pitch -1 sets the volume and leaves the pitch. Zero
// is a real value and is applied.
void ApplyLevels(AudioEvent& instance, float volume, float pitch) {
    if (volume > -1) instance.SetVolume(volume);
    if (pitch > -1) instance.SetPitch(pitch);
}

/// Seconds until the next bar line of this music; none if it has no tempo.
std::optional<double> WaitForBar(const AudioEvent& music) {
    constexpr double LongestWait = 100;
    const double bar = music.GetActiveAudioEventDataClip().GetBeatsPerMinuteTimer();
    const double time = music.GetSourceTime();
    // Rounds up to the next bar. With bars of 2 seconds and the music at 5, floor(2.5) + 1 is 3,
    // so the bar line is at 6 and the wait is 1. Exactly on a bar line, at 4, the wait is a full
    // bar of 2, not zero.
    const double wait = bar * (std::floor(time / bar) + 1) - time;
    // A bar length of zero makes the division yield infinity or NaN; this test turns it into no
    // result. It also drops waits that are negative or too long.
    if (bar > 0 && wait >= 0 && wait <= LongestWait) return wait;
    return std::nullopt;
}

}

// Only fills up to `maxTracks`, so a second call adds nothing. Before the first call each index
// counts as unknown.
void AudioEventMusicController::Init() {
    while (tracks.Count() < maxTracks) tracks.push_back(&AudioEventManager::CreateAudioEventInstance());
}

// The one place where an index is checked. With three tracks, 0 to 2 are valid; -1 and 3 give
// null, which callers take as nothing to do.
AudioEvent* AudioEventMusicController::Track(int index) const {
    return index >= 0 && index < tracks.Count() ? tracks[static_cast<size_t>(index)].Get() : nullptr;
}

void AudioEventMusicController::MusicSetTrackData(int track, AbstractAudioEventData* data) {
    AudioEvent* instance = Track(track);
    if (!instance || !data) return;
    AudioEventData& music = data->GetAudioEventData();
    // Compares the data behind the argument, not the argument itself, so two assets that lead to
    // the same AudioEventData count as the same music.
    if (instance->EventData() == &music) return;
    instance->Stop(true);
    instance->Initialize(music);
}

// Levels are applied even when the track has no music yet. MusicTweak uses just this effect and
// drops the result.
AudioEvent* AudioEventMusicController::PrepareForTrack(int track, float volume, float pitch) {
    AudioEvent* instance = Track(track);
    if (instance) ApplyLevels(*instance, volume, pitch);
    return instance;
}

void AudioEventMusicController::MusicPlay(int track, float volume, float pitch) {
    AudioEvent* instance = PrepareForTrack(track, volume, pitch);
    if (instance && instance->EventData()) instance->Play();
}

void AudioEventMusicController::MusicPlayStitch(int track1, int track2, float volume, float pitch, float delay) {
    // One instance can't follow itself, hence the test for equal tracks. The other two tests let
    // the lines below dereference without asking again.
    if (track1 == track2 || !Track(track1) || !Track(track2)) return;
    AudioEvent& first = *PrepareForTrack(track1, volume, pitch);
    AudioEvent& second = *PrepareForTrack(track2, volume, pitch);
    // A start in the past is moved to now: with `delay` 10 and the clock at 12, the first track
    // starts at 12. If it lasts 30 seconds, the second is set for 42.
    const double start = std::max<double>(delay, AudioEvent::DspTime());
    first.PlayFullArg(true, 0, nullptr, start, true, false);
    second.PlayFullArg(false, 0, nullptr, start + first.GetSourceLength(), true, false);
}

void AudioEventMusicController::MusicStop(int track, bool immediate) {
    if (AudioEvent* instance = Track(track)) instance->Stop(immediate);
}

void AudioEventMusicController::MusicStopAll(bool immediate) {
    for (int track = 0; track < tracks.Count(); ++track) MusicStop(track, immediate);
}

// Finds the bar line on the audio clock, ends the old music there and schedules the next to meet
// it. The next track must have been loaded with MusicSetTrackData, or nothing happens. If the old
// track isn't playing, the bar line is simply now.
void AudioEventMusicController::MusicPlayOnMusicBeat(int trackToStop, bool stopMusic, bool stopMusicImmediate,
                                                     int trackToPlay, float, float, bool resetplaymode) {
    AudioEvent* ending = Track(trackToStop);
    AudioEvent* next = Track(trackToPlay);
    if (!ending || !next || !next->EventData()) return;
    double barLine = AudioEvent::DspTime();
    if (ending->IsPlaying() && !ending->IsStopping()) { // music that is fading away has no bar to wait for
        const std::optional<double> wait = WaitForBar(*ending);
        // Leaves before anything is stopped, so the old music plays on untouched.
        if (!wait) return;
        // Music that hasn't begun gives its place to the next, or the road would be silent for a bar.
        barLine = ending->IsWaitingToStart() ? ending->StartTime() + ending->LeadInLength() : barLine + *wait;
        // Music that is still waiting has made no sound and can be dropped at once; sounding music
        // runs on to the bar line. Without `stopMusic` the old track goes on beside the next.
        if (stopMusic && ending->IsWaitingToStart())
            ending->Stop(true);
        else if (stopMusic)
            ending->StopDelayed(barLine, stopMusicImmediate);
    }
    next->PrepareMainClip(0, resetplaymode);
    // The lead-in is played before the bar line, so that the main part falls on it: a bar line at
    // 20 with a lead-in of 0.5 seconds gives a start at 19.5.
    next->PlayFullArg(!stopMusicImmediate, 0, nullptr, barLine - next->LeadInLength(), resetplaymode, true);
}

AudioEvent* AudioEventMusicController::CreateSting(AbstractAudioEventData& data, float volume, float pitch) {
    AudioEvent* sting =
        AudioEventManager::CreateAudioEvent(&data.GetAudioEventData(), nullptr, EAudioEventAttributes::AutoDelete);
    if (!sting) return nullptr;
    ApplyLevels(*sting, volume, pitch);
    // The sting is created to delete itself, so the list has to hear of its end. Otherwise
    // StopAllStings and IsStingPlaying would reach for an event that is gone.
    sting->onEventDestroy.Add(this, &AudioEventMusicController::OnEventDestroyed);
    stings.push_back(sting);
    return sting;
}

void AudioEventMusicController::OnEventDestroyed(AudioEvent& sting) {
    stings.Remove(&sting);
    sting.onEventDestroy.Remove(this, &AudioEventMusicController::OnEventDestroyed);
}

void AudioEventMusicController::StingPlay(AbstractAudioEventData* data, float volume, float pitch) {
    if (AudioEvent* sting = data ? CreateSting(*data, volume, pitch) : nullptr) sting->Play();
}

// Works like MusicPlayOnMusicBeat, but with a new sting in place of a loaded track. False is also
// returned for an unknown track, for null data and for music without a tempo. True doesn't tell
// that a sting could be created.
bool AudioEventMusicController::StingPlayOnNextMusicBeat(AbstractAudioEventData* data, int track, int prevTracks,
                                                         bool stopMusic, bool stopMusicImmediate, float volume,
                                                         float pitch) {
    AudioEvent* music = Track(track);
    if (!music || !data) return false;
    bool onItsTrack = true;
    double barLine = AudioEvent::DspTime();
    if (music->IsPlaying()) {
        AudioEvent* previous = Track(prevTracks);
        // The track has been scheduled but isn't heard yet, while the previous one still sounds.
        // The sting must fit what the player hears, so the bar is taken from the previous track
        // and the scheduled one is cancelled.
        if (music->IsWaitingToStart() && previous && previous->IsPlaying()) {
            music->Stop(true);
            music = previous;
            onItsTrack = false;
        }
        const std::optional<double> wait = WaitForBar(*music);
        if (!wait) return false;
        barLine += *wait;
        if (stopMusic) music->StopDelayed(barLine, stopMusicImmediate);
    }
    if (AudioEvent* sting = CreateSting(*data, volume, pitch)) {
        sting->PrepareMainClip(0, true);
        // As with music, the start is moved forward by the lead-in: for a bar line at 8 and a
        // lead-in of 1 it is 7.
        sting->PlayFullArg(!stopMusicImmediate, 0, nullptr, barLine - sting->LeadInLength(), false, true);
    }
    return onItsTrack;
}

void AudioEventMusicController::StopAllStings() {
    for (AudioEvent* sting : stings)
        if (sting) sting->Stop(true);
}

bool AudioEventMusicController::IsStingPlaying(AbstractAudioEventData* data) const {
    for (AudioEvent* sting : stings)
        if (sting && sting->EventData() == data) return sting->IsPlaying();
    return false;
}

void AudioEventMusicController::MixerMute(Engine::Mixer* mixer, const std::string& parameterName, bool mute) {
    if (mixer) AudioMixerExtension::Mute(*mixer, parameterName, mute, false);
}

void AudioEventMusicController::SetMixerSnapshot(Engine::Mixer* mixer, const std::string& snapshot, float blendTime) {
    if (mixer) mixer->MoveTo(snapshot, blendTime);
}

// The pair is remembered only after the machine knew the name, so an unknown name is looked up
// again next time. Triggers set on the machine directly, as in
// GameAudioEventManager::SetMusicState, don't change the remembered pair.
void AudioEventMusicController::SetTrigger(const std::string& name, int parameter) {
    if (name == currentlySetTrigger && parameter == currentlySetParameter) return;
    const int index = machine->FindParameterIndex(name);
    if (index < 0) return;
    machine->SetIntTriggerParameter(index, parameter);
    currentlySetTrigger = name;
    currentlySetParameter = parameter;
}

void AudioEventMusicController::Register() {
    using This = AudioEventMusicController;
    // The machine's states find these operations by the quoted names. A method can be renamed in
    // the code, but its quoted name has to stay as content has it.
    Engine::Class<This, Component>("AudioEventMusicController")
        .Field("Machine", &This::machine)
        .Field("MaxTracks", &This::maxTracks)
        .Call("MusicSetTrackData", &This::MusicSetTrackData)
        .Call("MusicPlay", &This::MusicPlay)
        .Call("MusicPlayStitch", &This::MusicPlayStitch)
        .Call("MusicTweak", &This::MusicTweak)
        .Call("MusicStop", &This::MusicStop)
        .Call("MusicStopAll", &This::MusicStopAll)
        .Call("MusicPlayOnMusicBeat", &This::MusicPlayOnMusicBeat)
        .Call("StingPlay", &This::StingPlay)
        .Call("StingPlayOnNextMusicBeat", &This::StingPlayOnNextMusicBeat)
        .Call("StopAllStings", &This::StopAllStings)
        .Call("IsStingPlaying", &This::IsStingPlaying)
        .Call("MixerMute", &This::MixerMute)
        .Call("SetMixerSnapshot", &This::SetMixerSnapshot)
        .Call("SetTrigger", &This::SetTrigger);
}

}
