/*
 * Turns the settings of sound sources into what a voice plays: left and right gain, pitch and
 * positions counted in samples. Each source shares one voice with the SoundOutput, whose lock
 * guards the voice's state. Start fills the voice afresh, and Follow works out gain, side and
 * pitch from the source, its mixer and the current listener. MixSound follows the enabled sources
 * before the output mixes them. Start calls Follow with the lock held and Follow takes it again,
 * so the lock has to be recursive.
 */
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/sound/SoundOutput.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

constexpr float SpeedOfSound = 340;

// Made at first use and never freed, so that a source destroyed at the very end can still leave
// the list.
List<SoundSource*>& EnabledSources() {
    static auto& sources = *new List<SoundSource*>;
    return sources;
}
List<SoundListener*>& EnabledListeners() {
    static auto& listeners = *new List<SoundListener*>;
    return listeners;
}

// A negative time becomes sample 0, and the upper bound keeps an infinite one within int64_t.
int64_t ToSamples(double seconds) { return std::llround(std::clamp(seconds, 0.0, 1e9) * SoundClock::Rate); }

}

const List<SoundSource*>& SoundSource::Enabled() { return EnabledSources(); }

SoundSource::SoundSource() : voice(std::make_shared<Voice>()) { SoundOutput::The().Add(voice); }
// The list holds plain pointers, so a source must leave it before it is gone.
SoundSource::~SoundSource() {
    SoundOutput::The().Remove(voice);
    EnabledSources().Remove(this);
}

void SoundSource::WhenEnabled() {
    EnabledSources().push_back(this);
    if (playAtStart) Play();
}

void SoundSource::WhenDisabled() {
    EnabledSources().Remove(this);
    Stop();
}

void SoundSource::SetClip(Sound* value) {
    if (clip.Get() == value) return;
    Stop();
    clip = value;
}

void SoundSource::Play() { Start(SoundClock::Now()); }
void SoundSource::PlayAt(double time) { Start(time); }

void SoundSource::Start(double time) {
    if (!clip || !ActiveAndEnabled()) return;
    std::lock_guard guard(SoundOutput::The().lock);
    // The new Voice takes over nothing but the clip's samples and `dying`; an earlier pause,
    // position or end goes back to its default.
    voice->CutOff();
    *voice = Voice{.samples = clip->samples, .dying = voice->dying};
    voice->startAt = ToSamples(time);
    voice->onset = loop ? 0 : 1;
    voice->playing = voice->Length() > 0;
    // -1 means no distance yet: a source moved since its last play gets no false Doppler bend.
    lastDistance = -1;
    Follow(0);
}

void SoundSource::Stop() {
    std::lock_guard guard(SoundOutput::The().lock);
    voice->CutOff();
    voice->playing = voice->paused = false;
    voice->position = 0;
}

void SoundSource::Pause() {
    std::lock_guard guard(SoundOutput::The().lock);
    voice->CutOff();
    voice->paused = true;
}

void SoundSource::Resume() {
    std::lock_guard guard(SoundOutput::The().lock);
    if (voice->paused && voice->position > 0) voice->onset = 0;
    voice->paused = false;
}

// Counts for the present play only: Start replaces the voice and `endAt` with it, so call this
// after Play.
void SoundSource::EndAt(double time) {
    std::lock_guard guard(SoundOutput::The().lock);
    voice->endAt = ToSamples(time);
}

// With 96,000 samples at rate 48,000, position 24,000 and pitch 2, 0.75 seconds are left. They
// count from now, or from the start if that is still ahead. Looping is left out.
double SoundSource::ClipEnd() const {
    std::lock_guard guard(SoundOutput::The().lock);
    const double left = (static_cast<double>(voice->Length()) - voice->position) / voice->Rate() / voice->pitch;
    return std::max(SoundClock::Now(), static_cast<double>(voice->startAt) / SoundClock::Rate) + left;
}

bool SoundSource::IsPlaying() const {
    std::lock_guard guard(SoundOutput::The().lock);
    return voice->playing && !voice->paused;
}

float SoundSource::Position() const {
    std::lock_guard guard(SoundOutput::The().lock);
    return static_cast<float>(voice->position / voice->Rate());
}

void SoundSource::SetPosition(float seconds) {
    std::lock_guard guard(SoundOutput::The().lock);
    voice->position =
        std::clamp(std::round(static_cast<double>(seconds) * voice->Rate()), 0.0, static_cast<double>(voice->Length()));
}

void SoundSource::Follow(float step) {
    std::lock_guard guard(SoundOutput::The().lock);
    if (!voice->playing) return;

    float gain = mute ? 0 : Clamp01(volume) * (mixer ? mixer->Gain(group) : 1);
    float side = Clamp(pan, -1.0f, 1.0f), bend = 1;
    const SoundListener* listener = SoundListener::Current();
    if (spatialBlend > 0 && listener) {
        const Transform& ear = listener->GetTransform();
        const Vector3 there = ear.DirectionToLocal(GetTransform().Position() - ear.Position()); // whatever its scale
        const float distance = Length(there), least = std::max(leastDistance, 0.001f);
        // Logarithmic with least 1 and most 50: distance 4 gives 0.25, and from 50 on it stays at
        // 0.02.
        float heard = 1;
        if (distance > least)
            heard = rollOff == RollOff::Logarithmic ? least / std::min(distance, std::max(mostDistance, least))
                                                    : 1 - InverseLerp(least, std::max(mostDistance, least), distance);
        gain *= Lerp(1.0f, heard, spatialBlend);
        // Right at the ear there is no direction. Spread 0 keeps the side, 180 centres it and 360
        // swaps left and right.
        const float direction = distance > 0.001f ? there.x / distance : 0;
        side = Lerp(side, direction * (1 - Clamp(spread, 0.0f, 360.0f) / 180), spatialBlend);
        // Moving away by 3.4 in 0.1 seconds with doppler and blend 1 is a tenth of the speed of
        // sound: the bend is 1 / 1.1, about 0.91.
        if (step > 0 && lastDistance >= 0)
            bend = 1 / Clamp(1 + doppler * spatialBlend * (distance - lastDistance) / step / SpeedOfSound, 0.5f, 2.0f);
        lastDistance = distance;
    }
    // Side 0.5 gives left half the gain and right all of it; in the centre both have it all.
    voice->left = gain * std::min(1.0f, 1 - side);
    voice->right = gain * std::min(1.0f, 1 + side);
    voice->pitch = Clamp(pitch, 0.0f, 5.0f) * bend;
    voice->loop = loop;
}

SoundListener* SoundListener::Current() { return EnabledListeners().empty() ? nullptr : EnabledListeners()[0]; }
void SoundListener::WhenEnabled() { EnabledListeners().push_back(this); }
void SoundListener::WhenDisabled() { EnabledListeners().Remove(this); }

void MixSound(float* stereo, int frames) {
    for (SoundSource* source : SoundSource::Enabled()) source->Follow(0);
    SoundOutput::The().Mix(stereo, frames);
}

}
