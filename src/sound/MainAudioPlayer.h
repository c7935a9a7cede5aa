#pragma once

#include <array>

#include "engine/sound/Sound.h"

namespace Brenvik {

/// A plain player of clips, without audio events: background music, up to eight one-shots, and two layers of animation
/// sounds that fade into one another. It outlives scene loads. While the app is paused nothing starts.
class MainAudioPlayer : public Engine::Component {
public:
    using Sound = Engine::Sound;
    using Names = Engine::List<std::string>;
    using Clips = Engine::List<Engine::Ref<Sound>>;

    /// A clip, or its path in the content pack.
    struct ClipOrName {
        ClipOrName(Sound* clip) : clip(clip) {}
        ClipOrName(const std::string& name) : clip(LoadAudioClip(name)) {}
        ClipOrName(const char* name) : clip(LoadAudioClip(name)) {}
        Sound* clip;
    };
    static Sound* LoadAudioClip(std::string_view name);

    float BackgroundMusicVolume() const {
        return backgroundMusic.audioSource ? backgroundMusic.audioSource->volume : -1;
    }
    void SetBackgroundMusicVolume(float volume);
    float BackgroundMusicPitch() const { return backgroundMusic.audioSource ? backgroundMusic.audioSource->pitch : -1; }
    void SetBackgroundMusicPitch(float pitch);
    bool MuteMusic() const { return muteMusic; }
    void SetMuteMusic(bool mute);
    bool MuteSfx() const { return muteSfx; }
    void SetMuteSfx(bool mute);

    // Of a list, one is picked at random.
    void PlayBackgroundMusic(ClipOrName music, bool loop, bool resumeIfPaused = false, bool stopOnSceneChange = true,
                             float startAtTime = 0);
    void PlayBackgroundMusic(const Names& names, bool loop, bool resumeIfPaused = false, bool stopOnSceneChange = true);
    void PlayBackgroundMusic(const Clips& clips, bool loop);
    void PauseBackgroudMusic() { backgroundMusic.Pause(); }
    /// Also cancels delayed one-shots. Unless forced, it stops only if `sceneChanged` is what it was played for.
    void StopBackgroundMusic(bool force = true, bool sceneChanged = false);

    void PlayOneShotSoundSFX(ClipOrName sound, float pitch = 1, bool stopOnSceneChange = true, float volume = 1);
    void PlayOneShotSoundSFX(ClipOrName sound, bool stopOnSceneChange);
    void PlayOneShotSoundSFX(ClipOrName sound, float pitch, float delay);
    void PlayOneShotSoundSFX(const Names& names, bool stopOnSceneChange = true);
    void PlayOneShotSoundSFX(const Names& names, float delay);
    void PlayOneShotSoundSFX(const Clips& clips);
    void StopAllSfx(bool forceStop = true, bool sceneChanged = false);

    // An unknown layer throws IndexError.
    void AnimationSoundPlay(ClipOrName sound, bool loop, float fadeInTime = 0, size_t layer = 0);
    void AnimationSoundPause(size_t layer = 0);
    void AnimationSoundResume(size_t layer = 0);
    void AnimationSoundStop(float fadeOutTime = 0, size_t layer = 0) { layers[layer].Stop(fadeOutTime); }
    void AnimationSoundSetVolume(float volume, size_t layer = 0) { layers[layer].userVolume = volume; }
    void AnimationSoundSetPitch(float pitch, size_t layer = 0) { layers[layer].Current().pitch = pitch; }
    bool AnimationSoundIsPlaying(size_t layer = 0) const { return layers[layer].Current().IsPlaying(); }
    bool AnimationSoundIsPlayingClip(const Sound* clip, size_t layer = 0) const;
    void AnimationSoundStopAllLayers();

    bool IsPlayingSfx() const;
    bool IsPlayingSfxClip(const Sound* clip) const;
    bool IsPlayingBackgroundMusic() const { return backgroundMusic.IsPlaying(); }
    bool IsPlaying() const;
    void StopAllSounds();
    void StopSfxAndBackgroundSoundsOnSceneChange();

    void WhenCreated() override;
    void EachLateFrame() override;
    void WhenAppPaused(bool paused) override { appPaused = paused; }
    static void Register();

private:
    struct KvAudioSource {
        Engine::Ref<Engine::SoundSource> audioSource;
        float pauseTime = 0;
        bool stopOnSceneChange = false;

        bool IsPlaying() const { return audioSource && audioSource->IsPlaying(); }
        void Play(bool resumePlaying, bool stopsOnSceneChange, float startAtTime);
        void Pause();
        void StopIf(bool force, bool sceneChanged);
    };

    /// Two sources take turns, so that one can fade out under the next.
    struct AudioLayer {
        std::array<Engine::Ref<Engine::SoundSource>, 2> audioSources;
        size_t index = 0;
        float volume = 1, userVolume = 1;
        float fadeInSpeed = 0, fadeOutSpeed = 0; // per second
        bool paused = false;

        Engine::SoundSource& Current() const { return *audioSources[index]; }
        void Play(Sound* clip, bool loop, float fadeInTime);
        void Stop(float fadeOutTime);
        void Update(float deltaTime);
        bool IsPlaying() const;
    };

    // What content calls.
    void PlayLoopingMusic(Sound* clip) { PlayBackgroundMusic(clip, true); }
    void PlayClip(Sound* clip) { PlayOneShotSoundSFX(clip); }

    KvAudioSource TakeSfxSource();
    Engine::Routine PlayClipLater(Engine::Ref<Sound> clip, float pitch, float delay);
    Engine::Routine PlayAnyLater(Names names, float delay);

    inline static bool appPaused = false;
    Engine::List<KvAudioSource> sfxSounds; // the most recently used first
    Engine::List<AudioLayer> layers;
    KvAudioSource backgroundMusic;
    bool muteSfx = false, muteMusic = false;
};

}
