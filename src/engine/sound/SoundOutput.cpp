#include "engine/sound/SoundOutput.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

void IgnoreAlsaError(const char*, int, const char*, int, const char*, ...) {}

/// Where there is no sound card, this library fills the terminal, and one line of ours says the same.
void SilenceAlsa() {
    static void* const library = SDL_LoadObject("libasound.so.2");
    void* setHandler = library ? SDL_LoadFunction(library, "snd_lib_error_set_handler") : nullptr;
    if (setHandler) reinterpret_cast<int (*)(decltype(&IgnoreAlsaError))>(setHandler)(&IgnoreAlsaError);
}

}

SoundOutput& SoundOutput::The() {
    static auto& output = *new SoundOutput; // the card's thread may outlive other statics
    return output;
}

void SoundOutput::Add(std::shared_ptr<SoundSource::Voice> voice) {
    std::lock_guard guard(lock);
    voices.push_back(std::move(voice));
}

void SoundOutput::Remove(const std::shared_ptr<SoundSource::Voice>& voice) {
    std::lock_guard guard(lock);
    voice->CutOff();
    dying += voice->dying;
    std::erase(voices, voice);
}

int64_t SoundOutput::Clock() const {
    std::lock_guard guard(const_cast<std::recursive_mutex&>(lock));
    return clock;
}

void SoundOutput::Mix(float* stereo, int64_t frames) {
    std::lock_guard guard(lock);
    if (stereo) std::fill_n(stereo, frames * 2, 0.0f);
    for (auto& voice : voices) {
        if (stereo) DieAway(voice->dying, stereo, frames);
        if (voice->playing && !voice->paused) MixVoice(*voice, clock, stereo, frames);
    }
    if (stereo) DieAway(dying, stereo, frames);
    if (stereo) Limit(stereo, frames);
    clock += frames;
}

void SoundOutput::DieAway(Vector2& dying, float* stereo, int64_t frames) {
    constexpr float Kept = 0.98f; // from one sample to the next
    constexpr float Inaudible = 0.0001f;
    for (float* frame = stereo; frame < stereo + 2 * frames && dying != Vector2(0); frame += 2) {
        dying = glm::length(dying) < Inaudible ? Vector2(0) : dying * Kept;
        frame[0] += dying.x;
        frame[1] += dying.y;
    }
}

/// Turns everything down at once when the sum would clip, and slowly up again.
void SoundOutput::Limit(float* stereo, int64_t frames) {
    constexpr float Ceiling = 0.86f; // -1.3 dB: what a phone rebuilds between samples stays below full
    constexpr float Recovery = 2.0f / SoundClock::Rate; // of full volume, for each sample
    for (float* frame = stereo; frame < stereo + 2 * frames; frame += 2) {
        const float loudest = std::max({std::abs(frame[0]), std::abs(frame[1]), Ceiling});
        limiterGain = std::min(limiterGain + Recovery, Ceiling / loudest);
        frame[0] *= limiterGain;
        frame[1] *= limiterGain;
    }
}

void SoundOutput::MixVoice(SoundSource::Voice& voice, int64_t clock, float* stereo, int64_t frames) {
    constexpr float OnsetStep = 1.0f / 64;
    const int64_t length = voice.Length();
    const double step = static_cast<double>(voice.pitch) * voice.Rate() / SoundClock::Rate;
    if (voice.nowLeft < 0) {
        voice.nowLeft = voice.left;
        voice.nowRight = voice.right;
    }
    const float changeLeft = (voice.left - voice.nowLeft) / static_cast<float>(frames);
    const float changeRight = (voice.right - voice.nowRight) / static_cast<float>(frames);

    const int64_t from = std::max<int64_t>(0, voice.startAt - clock);
    const int64_t to = std::min(frames, voice.endAt - clock);
    for (int64_t i = from; i < to; ++i) {
        if (voice.position >= static_cast<double>(length)) {
            if (!voice.loop || length == 0) {
                voice.playing = false;
                break;
            }
            voice.position = std::fmod(voice.position, static_cast<double>(length));
        }
        const auto at = static_cast<int64_t>(voice.position);
        if (const int16_t* here = stereo ? voice.samples->Find(at) : nullptr) {
            const auto part = static_cast<float>(voice.position - static_cast<double>(at));
            const int16_t* next = at + 1 < length ? voice.samples->Find(at + 1)
                                  : voice.loop    ? voice.samples->Find(0)
                                                  : here;
            if (!next) next = here;
            const auto sample = [&](int channel) {
                const float a = here[channel], b = next[channel];
                return (a + (b - a) * part) / SoundSamples::Full;
            };
            const float left = sample(0), right = voice.samples->Channels() > 1 ? sample(1) : left;
            voice.onset = std::min(voice.onset + OnsetStep, 1.0f);
            voice.lastHeard = voice.onset * Vector2(left * (voice.nowLeft + changeLeft * static_cast<float>(i)),
                                                    right * (voice.nowRight + changeRight * static_cast<float>(i)));
            stereo[2 * i] += voice.lastHeard.x;
            stereo[2 * i + 1] += voice.lastHeard.y;
        }
        voice.position += step;
    }
    voice.nowLeft = voice.left;
    voice.nowRight = voice.right;
    // The end of the clip is the end of playing, not the sample after it.
    const bool over = !voice.loop && voice.position >= static_cast<double>(length);
    if (over && clock + frames > voice.startAt) voice.playing = false;
    if (!voice.playing) voice.lastHeard = Vector2(0);
    if (clock + frames < voice.endAt) return;
    voice.playing = false;
    Vector2 cut = std::exchange(voice.lastHeard, Vector2(0));
    const int64_t ended = std::max<int64_t>(0, to);
    if (stereo) DieAway(cut, stereo + 2 * ended, frames - ended);
    voice.dying += cut;
}

void SoundOutput::OpenCard() {
    if (card) return;
    SDL_AudioSpec wanted{};
    wanted.freq = SoundClock::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* to, int bytes) {
        auto* stereo = reinterpret_cast<float*>(to);
        const int frames = bytes / static_cast<int>(2 * sizeof(float));
        static_cast<SoundOutput*>(self)->Mix(stereo, frames);
    };
    SilenceAlsa();
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) card = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (card)
        SDL_PauseAudioDevice(card, paused);
    else
        Log::Info(std::string("no sound card, so the game is silent: ") + SDL_GetError());
}

void SoundOutput::CloseCard() {
    if (!card) return;
    SDL_CloseAudioDevice(card);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    card = 0;
}

void SoundOutput::EachFrame() {
    if (card || paused) return;
    owed += Engine::Clock::RealFrameStep() * SoundClock::Rate;
    const auto frames = static_cast<int64_t>(owed);
    owed -= static_cast<double>(frames);
    if (frames <= 0) return;
    if (!tape) return Mix(nullptr, frames);
    const size_t recorded = tape->size();
    tape->resize(recorded + 2 * static_cast<size_t>(frames));
    Mix(tape->data() + recorded, frames);
}

void SoundOutput::SetPaused(bool value) {
    paused = value;
    if (card) SDL_PauseAudioDevice(card, paused);
}

double SoundClock::Now() { return static_cast<double>(SoundOutput::The().Clock()) / Rate; }
void OpenSoundCard() { SoundOutput::The().OpenCard(); }
void CloseSoundCard() { SoundOutput::The().CloseCard(); }

}
