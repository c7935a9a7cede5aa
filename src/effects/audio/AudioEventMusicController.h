#pragma once

#include "sound/AudioEvent.h"

namespace Brenvik::Velmora {

class AnimationStateMachine;

/// Owns the music tracks and the stings over them, and starts either on the next bar of what is playing.
/// The states of its machine call its operations by name. An unknown track is ignored; a volume or pitch of -1 keeps
/// the one that the track has.
class AudioEventMusicController : public Engine::Component {
public:
    Engine::Ref<AnimationStateMachine> machine;
    int maxTracks = 3;

    void Init();

    /// Other music stops the track at once. The same music leaves it as it is.
    void MusicSetTrackData(int track, AbstractAudioEventData* data);
    AudioEvent* PrepareForTrack(int track, float volume, float pitch);
    void MusicPlay(int track, float volume, float pitch);
    /// Plays the second track right behind the first. `delay` is a time on the audio clock.
    void MusicPlayStitch(int track1, int track2, float volume, float pitch, float delay);
    void MusicTweak(int track, float volume, float pitch) { PrepareForTrack(track, volume, pitch); }
    void MusicStop(int track, bool immediate);
    void MusicStopAll(bool immediate);
    /// Does nothing while music without a tempo plays on the track to stop. Volume and pitch aren't applied.
    void MusicPlayOnMusicBeat(int trackToStop, bool stopMusic, bool stopMusicImmediate, int trackToPlay, float volume,
                              float pitch, bool resetplaymode);

    void StingPlay(AbstractAudioEventData* data, float volume, float pitch);
    /// Returns false if `track` was still waiting for its start: then it is cancelled and `prevTracks` gives the bar.
    bool StingPlayOnNextMusicBeat(AbstractAudioEventData* data, int track, int prevTracks, bool stopMusic,
                                  bool stopMusicImmediate, float volume, float pitch);
    void StopAllStings();
    bool IsStingPlaying(AbstractAudioEventData* data) const;

    void MixerMute(Engine::Mixer* mixer, const std::string& parameterName, bool mute);
    void SetMixerSnapshot(Engine::Mixer* mixer, const std::string& snapshot, float blendTime);
    /// Does nothing when name and value are those of the last call.
    void SetTrigger(const std::string& name, int parameter);

    static void Register();

private:
    AudioEvent* Track(int index) const;
    AudioEvent* CreateSting(AbstractAudioEventData& data, float volume, float pitch);
    void OnEventDestroyed(AudioEvent& sting);

    std::string currentlySetTrigger;
    int currentlySetParameter = 0;
    Engine::List<Engine::Ref<AudioEvent>> tracks, stings;
};

}
