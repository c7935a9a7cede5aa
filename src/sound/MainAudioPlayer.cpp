/*
 * Plays music, one-shot effects and animation sounds through sources on its own object. Music has
 * one source, effects share up to eight, and each animation layer has two, so that one sound can
 * fade out while the next plays. WhenCreated makes the music and layer sources and must run before
 * these are used; effect sources are added on demand. EachLateFrame advances the layer fades.
 * While appPaused is set, requests to start a sound are dropped.
 */
#include "sound/MainAudioPlayer.h"

#include "core/util/StaticRandom.h"
#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using Engine::SoundSource;

namespace {

constexpr size_t MostSfxSources = 8, ReusedSfxSource = 6;

void Silence(SoundSource& source) {
    source.SetClip(nullptr);
    source.volume = 0;
}

}

Engine::Sound* MainAudioPlayer::LoadAudioClip(std::string_view name) { return Engine::Content::Load<Sound>(name); }

void MainAudioPlayer::WhenCreated() {
    Engine::Scene::Keep(GetObject());
    backgroundMusic.audioSource = &GetObject().AddComponent<SoundSource>();
    layers.resize(2);
    for (AudioLayer& layer : layers)
        for (auto& source : layer.audioSources) source = &GetObject().AddComponent<SoundSource>();
    SetMuteSfx(muteSfx); // content sets the flag before there are sources
}

void MainAudioPlayer::EachLateFrame() {
    for (AudioLayer& layer : layers) layer.Update(Engine::Clock::SmoothFrameStep());
}

void MainAudioPlayer::SetBackgroundMusicVolume(float volume) {
    if (backgroundMusic.audioSource) backgroundMusic.audioSource->volume = volume;
}

void MainAudioPlayer::SetBackgroundMusicPitch(float pitch) {
    if (backgroundMusic.audioSource) backgroundMusic.audioSource->pitch = pitch;
}

void MainAudioPlayer::SetMuteMusic(bool mute) {
    muteMusic = mute;
    if (backgroundMusic.audioSource) backgroundMusic.audioSource->mute = mute;
}

void MainAudioPlayer::SetMuteSfx(bool mute) {
    muteSfx = mute;
    for (KvAudioSource& sound : sfxSounds) sound.audioSource->mute = mute;
    for (AudioLayer& layer : layers)
        for (auto& source : layer.audioSources) source->mute = mute;
}

bool MainAudioPlayer::IsPlaying() const {
    return IsPlayingSfx() || std::ranges::any_of(layers, &AudioLayer::IsPlaying) || IsPlayingBackgroundMusic();
}

void MainAudioPlayer::StopAllSounds() {
    StopBackgroundMusic();
    StopAllSfx();
    AnimationSoundStopAllLayers();
}

void MainAudioPlayer::StopSfxAndBackgroundSoundsOnSceneChange() {
    StopAllSfx(false, true);
    StopBackgroundMusic(false, true);
}

// Background music ----------------------------------------------------------------------------------------------------

void MainAudioPlayer::PlayBackgroundMusic(ClipOrName music, bool loop, bool resumeIfPaused, bool stopOnSceneChange,
                                          float startAtTime) {
    if (appPaused) return;
    SoundSource& source = *backgroundMusic.audioSource;
    // Clips are compared by name, so another object for the same music still counts as the same.
    // After a stop the source has no clip, and the music starts afresh.
    const bool resumes =
        resumeIfPaused && source.GetClip() && music.clip && source.GetClip()->Name() == music.clip->Name();
    if (!resumes) source.SetClip(music.clip);
    source.loop = loop;
    source.mute = muteMusic;
    backgroundMusic.Play(resumes, stopOnSceneChange, startAtTime);
}

void MainAudioPlayer::PlayBackgroundMusic(const Names& names, bool loop, bool resumeIfPaused, bool stopOnSceneChange) {
    PlayBackgroundMusic(StaticRandom::NextElement(names), loop, resumeIfPaused, stopOnSceneChange);
}

void MainAudioPlayer::PlayBackgroundMusic(const Clips& clips, bool loop) {
    PlayBackgroundMusic(StaticRandom::NextElement(clips).Get(), loop);
}

void MainAudioPlayer::StopBackgroundMusic(bool force, bool sceneChanged) {
    StopRoutines();
    backgroundMusic.StopIf(force, sceneChanged);
}

void MainAudioPlayer::KvAudioSource::Play(bool resumePlaying, bool stopsOnSceneChange, float startAtTime) {
    stopOnSceneChange = stopsOnSceneChange;
    // Music that is still running is not restarted; only its scene flag has changed by now.
    if (resumePlaying && IsPlaying()) return;
    audioSource->Play();
    // Music paused at 12 s goes on at 12 s. With no pause on record it begins at startAtTime.
    audioSource->SetPosition(resumePlaying && pauseTime > 0 ? pauseTime : startAtTime);
    pauseTime = 0;
}

void MainAudioPlayer::KvAudioSource::Pause() {
    if (!IsPlaying()) return;
    // Must be read before the stop. The source is really stopped, so pauseTime is what a later
    // resume relies on.
    pauseTime = audioSource->Position();
    audioSource->Stop();
}

void MainAudioPlayer::KvAudioSource::StopIf(bool force, bool sceneChanged) {
    // On a scene change without force, only sounds started with stopOnSceneChange are stopped; the
    // others play on into the next scene.
    if (audioSource && (force || sceneChanged == stopOnSceneChange)) audioSource->SetClip(nullptr);
}

// One-shots -----------------------------------------------------------------------------------------------------------

MainAudioPlayer::KvAudioSource MainAudioPlayer::TakeSfxSource() {
    // An idle source is preferred, and a new one is added only when all are busy and there are
    // fewer than eight.
    auto taken = std::ranges::find_if_not(sfxSounds, &KvAudioSource::IsPlaying);
    if (taken == sfxSounds.end()) {
        if (sfxSounds.size() < MostSfxSources) return {.audioSource = &GetObject().AddComponent<SoundSource>()};
        // With all eight busy, the sound at index 6 is cut off for the new one. The list is full
        // at this point, so the index exists.
        taken = sfxSounds.begin() + ReusedSfxSource;
    }
    const KvAudioSource source = *taken;
    // The entry is taken out here and the caller puts it back at the front, which keeps the list
    // ordered by start, the newest first.
    sfxSounds.erase(taken);
    return source;
}

void MainAudioPlayer::PlayOneShotSoundSFX(ClipOrName sound, float pitch, bool stopOnSceneChange, float volume) {
    if (appPaused) return;
    const KvAudioSource taken = TakeSfxSource();
    sfxSounds.insert(sfxSounds.begin(), taken);
    SoundSource& source = *taken.audioSource;
    source.SetClip(sound.clip);
    source.mute = muteSfx;
    source.pitch = pitch;
    source.volume = volume;
    sfxSounds.front().Play(false, stopOnSceneChange, 0);
}

void MainAudioPlayer::PlayOneShotSoundSFX(ClipOrName sound, bool stopOnSceneChange) {
    PlayOneShotSoundSFX(sound, 1, stopOnSceneChange);
}

void MainAudioPlayer::PlayOneShotSoundSFX(ClipOrName sound, float pitch, float delay) {
    // The clip is settled now, but whether the app is paused is looked at only when the delay is
    // over.
    StartRoutine(PlayClipLater(sound.clip, pitch, delay));
}

void MainAudioPlayer::PlayOneShotSoundSFX(const Names& names, bool stopOnSceneChange) {
    PlayOneShotSoundSFX(StaticRandom::NextElement(names), stopOnSceneChange);
}

void MainAudioPlayer::PlayOneShotSoundSFX(const Names& names, float delay) { StartRoutine(PlayAnyLater(names, delay)); }

void MainAudioPlayer::PlayOneShotSoundSFX(const Clips& clips) {
    PlayOneShotSoundSFX(StaticRandom::NextElement(clips).Get(), false);
}

Engine::Routine MainAudioPlayer::PlayClipLater(Engine::Ref<Sound> clip, float pitch, float delay) {
    co_await Engine::Seconds(delay);
    PlayOneShotSoundSFX(clip.Get(), pitch);
}

// The names are taken by value because the routine outlives the call: a reference could point to a
// list that is gone after the wait. The random choice is also made only then.
Engine::Routine MainAudioPlayer::PlayAnyLater(Names names, float delay) {
    co_await Engine::Seconds(delay);
    PlayOneShotSoundSFX(names);
}

void MainAudioPlayer::StopAllSfx(bool forceStop, bool sceneChanged) {
    // Delayed one-shots are still waiting as routines and would sound after the stop if they were
    // not dropped here. This happens without force as well.
    StopRoutines();
    for (KvAudioSource& sound : sfxSounds) sound.StopIf(forceStop, sceneChanged);
}

bool MainAudioPlayer::IsPlayingSfx() const { return std::ranges::any_of(sfxSounds, &KvAudioSource::IsPlaying); }

bool MainAudioPlayer::IsPlayingSfxClip(const Sound* clip) const {
    return std::ranges::any_of(sfxSounds, [clip](const KvAudioSource& sound) {
        return sound.IsPlaying() && sound.audioSource->GetClip() == clip;
    });
}

// Animation sounds ----------------------------------------------------------------------------------------------------

void MainAudioPlayer::AnimationSoundPlay(ClipOrName sound, bool loop, float fadeInTime, size_t layer) {
    // The layer must be 0 or 1, since WhenCreated makes two.
    if (!appPaused) layers[layer].Play(sound.clip, loop, fadeInTime);
}

void MainAudioPlayer::AnimationSoundPause(size_t layer) {
    // Update takes the clip away from a current source that is not playing, and this flag is what
    // keeps it for AnimationSoundResume.
    layers[layer].paused = true;
    layers[layer].Current().Pause();
}

void MainAudioPlayer::AnimationSoundResume(size_t layer) {
    if (appPaused) return;
    layers[layer].paused = false;
    layers[layer].Current().Resume();
}

bool MainAudioPlayer::AnimationSoundIsPlayingClip(const Sound* clip, size_t layer) const {
    return AnimationSoundIsPlaying(layer) && layers[layer].Current().GetClip() == clip;
}

void MainAudioPlayer::AnimationSoundStopAllLayers() {
    for (AudioLayer& layer : layers)
        for (auto& source : layer.audioSources) Silence(*source);
}

void MainAudioPlayer::AudioLayer::Play(Sound* clip, bool loop, float fadeInTime) {
    // A fade of 0.5 s gives a speed of 2, so the volume is 0.5 after 0.25 s. Without a fade the
    // speed is 0 and the volume starts at 1.
    fadeInSpeed = fadeInTime > 0 ? 1 / fadeInTime : 0;
    userVolume = 1;
    volume = fadeInTime > 0 ? 0 : 1;
    paused = false;
    SoundSource& source = Current();
    source.SetClip(clip);
    source.loop = loop;
    source.pitch = 1;
    source.volume = volume;
    source.Play();
}

void MainAudioPlayer::AudioLayer::Stop(float fadeOutTime) {
    fadeOutSpeed = fadeOutTime > 0 ? 1 / fadeOutTime : 0;
    if (fadeOutTime <= 0) Silence(Current());
    // The index is 0 or 1, so this swaps the two sources. The stopped sound becomes the previous
    // one, which Update fades out, and the other is cleared for the next Play. A sound still
    // fading there from an earlier stop is cut off.
    index = 1 - index;
    Silence(Current());
}

void MainAudioPlayer::AudioLayer::Update(float deltaTime) {
    if (Current().IsPlaying()) {
        volume = std::min(1.0f, volume + fadeInSpeed * deltaTime);
        Current().volume = volume * userVolume;
    } else if (!paused) {
        // A sound that has run to its end gives up its clip.
        Current().SetClip(nullptr);
    }
    if (fadeOutSpeed <= 0) return;
    SoundSource& previous = *audioSources[1 - index];
    // The fade out starts from the volume the source has, not from 1: at 0.5 with a fade time of
    // 0.5 s it is silent after 0.25 s.
    previous.volume -= fadeOutSpeed * deltaTime;
    if (previous.volume > 0 && previous.IsPlaying()) return;
    Silence(previous);
    // Marks the fade as done, so later frames leave the previous source alone.
    fadeOutSpeed = 0;
}

bool MainAudioPlayer::AudioLayer::IsPlaying() const {
    // A source counts only while it has some volume, so a sound that fades in is not reported
    // until the first Update has raised it.
    return std::ranges::any_of(audioSources, [](auto& source) { return source->IsPlaying() && source->volume > 0; });
}

void MainAudioPlayer::Register() {
    using This = MainAudioPlayer;
    // The play calls are bound to methods with names of their own, because a pointer to an
    // overloaded method would be ambiguous here.
    Engine::Class<This, Component>("MainAudioPlayer")
        .Property("muteSfx", &This::MuteSfx, &This::SetMuteSfx)
        .Property("muteMusic", &This::MuteMusic, &This::SetMuteMusic)
        .Call("PlayBackgroundMusic", &This::PlayLoopingMusic)
        .Call("PlayOneShotSoundSFX", &This::PlayClip)
        .Call("PauseBackgroudMusic", &This::PauseBackgroudMusic)
        .Call("StopAllSounds", &This::StopAllSounds);
}

}
