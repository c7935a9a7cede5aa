#include "sound/AudioEvent.h"

#include "core/util/StaticRandom.h"
#include "engine/interface/Text.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "sound/AudioEventManager.h"

namespace Brenvik {
namespace {

constexpr double Never = std::numeric_limits<double>::infinity();
constexpr float StitchAhead = 2; // seconds before its end a chained clip gets its successor

/// `names` are those of the bits, from the lowest on.
std::string NamesOfFlags(int flags, const char* none, std::initializer_list<const char*> names) {
    std::string text;
    for (const char* name : names) {
        if (flags & 1) text += (text.empty() ? "" : ", ") + std::string(name);
        flags >>= 1;
    }
    return text.empty() ? none : text;
}

}

void AudioEvent::SetSources(Engine::SoundSource& main, Engine::SoundSource& aux) {
    sourceMain = &main;
    sourceAux = &aux;
}

void AudioEvent::Set(EAudioEventState flag, bool value) {
    state = value ? state | static_cast<int>(flag) : state & ~static_cast<int>(flag);
}

bool AudioEvent::IsAutoDelete() const { return attributes & static_cast<int>(EAudioEventAttributes::AutoDelete); }
void AudioEvent::Release() { attributes |= static_cast<int>(EAudioEventAttributes::AutoDelete); }
void AudioEvent::SetVolume(float value) { volume = Engine::Clamp01(value); }
void AudioEvent::SetPitch(float value) { pitch = Engine::Clamp(value, 0.0f, 5.0f); }

void AudioEvent::SetMute(bool value) {
    sourceMain->mute = value;
    sourceAux->mute = value;
}

void AudioEvent::ResetPlayMode() {
    playModeIndex = customPlayModeIndex = customPlayModeValue = 0;
    playModeIndexPool.clear();
}

void AudioEvent::Initialize(AudioEventData& data) {
    eventData = &data;
    if (data.attributes == EAudioEventDataAttributes::StopOnSceneChange)
        attributes |= static_cast<int>(EAudioEventAttributes::StopOnSceneChange);
    volumeInitial = data.volume.Value();
    pitchInitial = data.pitch.Value();
    data.sourceData.CopyTo(*sourceMain);
    data.sourceData.CopyTo(*sourceAux);
    fadeMain.Initialize(&data.fadeInOut);
    crossFadeMain.Initialize(&data.crossFade);
    crossFadeAux.Initialize(&data.crossFade);
    ResetPlayMode();
}

void AudioEvent::ResetForPool() {
    ++timesPooled;
    state = attributes = 0;
    outInfo.reset();
    eventData = nullptr;
    startPoint = 0;
    volumeInitial = volume = pitchInitial = pitch = 1;
    ResetPlayMode();
    for (Engine::SoundSource* source : {sourceMain.Get(), sourceAux.Get()}) {
        source->Stop();
        source->SetClip(nullptr);
        source->mute = false;
    }
    clipDataMain = clipDataAux = nullptr;
    startDelayDspTime = stopDelayDspTime = 0;
    for (AudioEventFade* fade : {&fadeMain, &crossFadeMain, &crossFadeAux}) fade->Reset();
}

void AudioEvent::RefillPlayModePool() {
    if (playModeIndexPool.size() > 1) return;
    // The one that is left stays first, so that no clip plays twice in a row.
    static std::vector<uint8_t> fill;
    fill.clear();
    for (size_t i = 0; i < eventData->audioDefinitions.size(); ++i) fill.push_back(static_cast<uint8_t>(i));
    while (!fill.empty()) {
        const auto at = fill.begin() + StaticRandom::Next(static_cast<int>(fill.size()));
        const uint8_t index = *at;
        fill.erase(at);
        if (std::find(playModeIndexPool.begin(), playModeIndexPool.end(), index) == playModeIndexPool.end())
            playModeIndexPool.push_back(index);
    }
}

/// Sets `playModeIndex`; false when nothing is chosen.
bool AudioEvent::ChooseClip(EPlayMode mode, int playmodeindex) {
    auto& clips = eventData->audioDefinitions;
    switch (mode) {
    case EPlayMode::Sequential:
        return true; // the caller moves on behind it
    case EPlayMode::Probability: {
        float total = 0;
        for (auto& clip : clips) total += clip.probability;
        float rest = total * Engine::Random::Value();
        for (int i = 0; i < clips.Count(); ++i) {
            rest -= clips[static_cast<size_t>(i)].probability;
            if (rest <= 0) {
                playModeIndex = i;
                return true;
            }
        }
        return false;
    }
    case EPlayMode::RandomNoRepeat:
    case EPlayMode::RandomNoRepeatGlobal:
        RefillPlayModePool();
        if (playModeIndexPool.empty()) return true; // the index tells that there is no clip
        playModeIndex = playModeIndexPool.front();
        playModeIndexPool.erase(playModeIndexPool.begin());
        return true;
    case EPlayMode::UserDefined:
        playModeIndex = std::max(0, std::min(playmodeindex, clips.Count() - 1));
        return true;
    case EPlayMode::Custom:
        return false;
    }
    return false;
}

void AudioEvent::InitClipFromPlayMode(int playmodeindex, Engine::SoundSource& source, AudioEventDataClip*& record) {
    if (!eventData) throw Engine::InvalidOperationError("EventDataInternal is null");
    EPlayMode mode = eventData->playMode;
    const bool custom = mode == EPlayMode::Custom;
    CustomPlayModeEntry step;
    if (custom) {
        step = eventData->customPlayModeList[static_cast<size_t>(customPlayModeIndex)];
        mode = step.playMode == EPlayMode::RandomNoRepeatGlobal ? EPlayMode::Custom : step.playMode;
        playmodeindex = step.value;
    }

    const bool chosen = ChooseClip(mode, playmodeindex);
    if (chosen) {
        record = &eventData->audioDefinitions[static_cast<size_t>(playModeIndex)];
        source.SetClip(record->Clip());
        startPoint = record->GetRandomStartPoint();
    }
    if (eventData->loopMode == ELoopMode::LoopCycle && !source.GetClip())
        throw Engine::InvalidOperationError(Engine::Format(
            "targetSource.clip == null, Name: {0}, PlayModeIndex: {1}, dataClip: {2}, targetDataClip: {3}", Name(),
            playModeIndex, chosen ? record->clipReference.path : "", record ? record->clipReference.path : ""));
    if (chosen && mode == EPlayMode::Sequential && ++playModeIndex >= eventData->audioDefinitions.Count())
        playModeIndex = 0;

    if (custom) {
        ++customPlayModeValue;
        if (step.value >= 0 && (customPlayModeValue >= step.value || step.playMode == EPlayMode::UserDefined)) {
            customPlayModeValue = 0;
            if (++customPlayModeIndex >= eventData->customPlayModeList.Count()) customPlayModeIndex = 0;
        }
    }
}

void AudioEvent::PrepareMainClip(int playmodeindex, bool resetplaymode) {
    if (sourceMain->IsPlaying()) return;
    if (resetplaymode) ResetPlayMode();
    InitClipFromPlayMode(playmodeindex, *sourceMain, clipDataMain);
}

void AudioEvent::PlayFullArg(bool withfade, int playmodeindex, std::shared_ptr<AudioEventInfo> outinfo, double dspDelay,
                             bool resetplaymode, bool clipalreadyset) {
    if (IsPlaying()) {
        if (Has(EAudioEventState::DelayedStop)) {
            sourceMain->EndAt(Never);
            sourceAux->EndAt(Never);
            Set(EAudioEventState::DelayedStop, false);
            Set(EAudioEventState::DelayedFade, false);
        }
        fadeMain.StartFadeIn(false);
        Set(EAudioEventState::Stopping, false);
    }
    if (!sourceMain->IsPlaying()) {
        if (!clipalreadyset) PrepareMainClip(playmodeindex, resetplaymode);
        volumeInitial = eventData->volume.Value();
        pitchInitial = eventData->pitch.Value();
        crossFadeMain.StartFadeIn(true);
        crossFadeAux.StartFadeOut(true);
        sourceAux->SetClip(nullptr);
        sourceMain->loop = eventData->loopMode == ELoopMode::LoopSingle;
        state = static_cast<int>(EAudioEventState::Playing);
        const bool waits = dspDelay > DspTime() && sourceMain->GetClip();
        const bool risesLater = waits && withfade && eventData->fadeInOut.fadeInTime.max > 0;
        Set(EAudioEventState::DelayedPlay, waits);
        Set(EAudioEventState::DelayedFade, risesLater);
        startDelayDspTime = dspDelay;
        if (risesLater)
            fadeMain.Reset();
        else
            fadeMain.StartFadeIn(!withfade);
        AudioEventManager::RegisterActiveAudioEvent(*this);
        SetLevels(); // before it starts: the sound card doesn't wait for the next update
        sourceMain->PlayAt(dspDelay);
        sourceMain->SetPosition(startPoint);
        OnUpdate(0, false);
    }
    outInfo = std::move(outinfo);
}

void AudioEvent::Stop(bool immediate) {
    if (!eventData || !sourceMain || !sourceAux) return;
    if (!immediate && !IsWaitingToStart()) { // what hasn't begun has nothing to fade
        if (IsPlaying()) fadeMain.StartFadeOut(false);
        if (fadeMain.IsActive()) {
            Set(EAudioEventState::Stopping, true);
            return;
        }
    }
    state = 0;
    fadeMain.Reset();
    for (Engine::SoundSource* source : {sourceMain.Get(), sourceAux.Get()}) {
        source->Stop();
        source->SetClip(nullptr);
    }
    AudioEventManager::UnregisterActiveAudioEvent(*this);
    Mirror(); // no update follows that would
}

void AudioEvent::StopDelayed(double dspDelay, bool immediate) {
    stopDelayDspTime = dspDelay;
    sourceMain->EndAt(dspDelay);
    if (sourceAux->GetClip()) sourceAux->EndAt(dspDelay);
    if (Has(EAudioEventState::DelayedPlay) && Has(EAudioEventState::DelayedFade))
        fadeMain.StartFadeIn(false); // the flag is for its end from now on, and it shall be heard until then
    Set(EAudioEventState::DelayedPlay, false);
    Set(EAudioEventState::DelayedStop, true);
    Set(EAudioEventState::DelayedFade, !immediate);
}

void AudioEvent::Pause(bool pause) {
    const bool resumes = !pause && Has(EAudioEventState::Paused);
    Set(EAudioEventState::Paused, pause);
    for (Engine::SoundSource* source : {sourceMain.Get(), sourceAux.Get()}) pause ? source->Pause() : source->Resume();
    // The clock went on meanwhile, so a successor that hasn't begun needs a new start.
    if (resumes && sourceMain->IsPlaying() && sourceAux->GetClip() && sourceAux->Position() == 0) ScheduleNextClip();
}

void AudioEvent::ScheduleNextClip() {
    scheduledPitch = sourceMain->pitch;
    const float lead = clipDataMain->leadOutLength + clipDataAux->leadInLength;
    sourceAux->PlayAt(sourceMain->ClipEnd() - lead / sourceMain->pitch -
                      (lead <= 0 ? AudioEventConstants::StichingOverlappingOffset : 0));
    if (Has(EAudioEventState::DelayedStop)) sourceAux->EndAt(stopDelayDspTime);
    // Without leads nothing fades over, and the next clip has to sound from its first sample on.
    if (lead <= 0) crossFadeAux.StartFadeIn(true);
}

void AudioEvent::Mirror() {
    if (!outInfo) return;
    outInfo->eventState = EventState();
    outInfo->currentClip = sourceMain->GetClip();
}

void AudioEvent::UpdateDelayedStop(double now) {
    if (Has(EAudioEventState::DelayedFade)) {
        const float length = eventData->fadeInOut.fadeOutTime.Value();
        if (length <= 0) {
            Set(EAudioEventState::DelayedFade, false);
        } else if (now >= stopDelayDspTime - (AudioEventConstants::FadeCompensation + length)) {
            fadeMain.StartFadeOut(false, length);
            Set(EAudioEventState::DelayedFade, false);
        }
    }
    if (now >= stopDelayDspTime) Stop(true);
}

/// Schedules the next clip of a chain and fades over to it.
void AudioEvent::UpdateChain() {
    const float length = GetSourceLength(), time = sourceMain->Position();
    if (!sourceAux->GetClip() && length - time < std::min(StitchAhead, length * 0.5f)) {
        InitClipFromPlayMode(playModeIndex, *sourceAux, clipDataAux); // may take a while to load: `time` is over then
        sourceAux->loop = false;
        ScheduleNextClip();
    } else if (sourceAux->GetClip() && sourceAux->Position() == 0 && sourceMain->pitch != scheduledPitch) {
        ScheduleNextClip(); // the clip ends earlier or later now
    }
    if (!Has(EAudioEventState::CrossFade) && sourceAux->GetClip()) {
        const float lead = clipDataMain->leadOutLength + clipDataAux->leadInLength;
        if (lead > 0 && time >= length - lead) {
            Set(EAudioEventState::CrossFade, true);
            crossFadeMain.StartFadeOut(false, clipDataMain->leadOutLength);
            crossFadeAux.StartFadeIn(false, clipDataAux->leadInLength);
        }
    }
}

void AudioEvent::OnUpdate(float deltaTime, bool updateLoop) {
    const double now = DspTime();
    Mirror();
    if (Has(EAudioEventState::DelayedPlay)) {
        if (startDelayDspTime > now) return;
        Set(EAudioEventState::DelayedPlay, false);
        if (Has(EAudioEventState::DelayedFade)) {
            fadeMain.StartFadeIn(false);
            Set(EAudioEventState::DelayedFade, false);
        }
    }
    for (AudioEventFade* fade : {&fadeMain, &crossFadeMain, &crossFadeAux})
        if (fade->IsActive()) fade->OnUpdate(deltaTime);
    if (IsStopping() && !fadeMain.IsActive()) Stop(true);
    if (Has(EAudioEventState::DelayedStop)) UpdateDelayedStop(now);
    if (!IsPlaying()) return;

    const ELoopMode loopMode = eventData->loopMode;
    if (loopMode == ELoopMode::LoopCycle && !Has(EAudioEventState::Paused)) UpdateChain();
    if (updateLoop && !sourceMain->IsPlaying() && !Has(EAudioEventState::Paused)) {
        if (loopMode == ELoopMode::LoopCycle && sourceAux->IsPlaying()) {
            std::swap(sourceMain, sourceAux);
            std::swap(clipDataMain, clipDataAux);
            sourceAux->SetClip(nullptr);
            Set(EAudioEventState::CrossFade, false);
            crossFadeMain.StartFadeIn(true);
            crossFadeAux.StartFadeOut(true);
        } else if (loopMode == ELoopMode::OneShot) {
            Stop(true);
        }
    }

    SetLevels();
    Mirror();
}

/// Volume and pitch of the sources, from everything that has a say in them.
void AudioEvent::SetLevels() {
    static const AudioEventDataClip plain;
    const AudioEventDataClip &main = clipDataMain ? *clipDataMain : plain, &aux = clipDataAux ? *clipDataAux : plain;
    const float loudness = volumeInitial * volume * fadeMain.FadeVolume();
    sourceMain->volume = loudness * main.volume * crossFadeMain.FadeVolume();
    sourceAux->volume = loudness * aux.volume * crossFadeAux.FadeVolume();
    const float speed = pitchInitial * pitch;
    if (speed * main.pitch <= 0)
        throw Engine::InvalidOperationError(
            Engine::Format("Unable to play audio with pitch set to 0! SourceMain: {0}, SourceAux: {1}",
                           sourceMain->Name(), sourceAux->Name()));
    sourceMain->pitch = speed * main.pitch;
    sourceAux->pitch = speed * aux.pitch;
}

const AudioEventDataClip& AudioEvent::GetActiveAudioEventDataClip() const {
    return eventData->audioDefinitions[static_cast<size_t>(playModeIndex)];
}

float AudioEvent::GetSourceTime() const {
    return sourceMain ? sourceMain->Position() - (clipDataMain ? clipDataMain->leadInLength : 0) : 0;
}

float AudioEvent::GetSourceLength() const {
    return sourceMain && sourceMain->GetClip() ? static_cast<float>(sourceMain->GetClip()->Length()) : 0;
}

std::string AudioEvent::ToString() const {
    return Engine::Format(
        "[AudioEvent: {0}\nVolume={1:F2}, Pitch={2:F2}, IsPlaying={3}\nAttr={4}\nState={5}\n{6}\n"
        "Time={7:F2} / {8:F2}]",
        eventData ? eventData->Name() : "none", volume, pitch, IsPlaying(),
        NamesOfFlags(attributes, "None", {"AutoDelete", "StopOnSceneChange"}),
        NamesOfFlags(state, "Stopped",
                     {"Playing", "Paused", "Stopping", "DelayedPlay", "DelayedStop", "DelayedFade", "CrossFade"}),
        fadeMain.ToString(), sourceMain->Position(), GetSourceLength());
}

void AudioEvent::RenderDebugGui(bool full, Engine::Text& box) const {
    box.SetText(full ? ToString() : Engine::Format("[AudioEvent: {0}]", eventData ? eventData->Name() : "none"));
}

void AudioEvent::Register() {
    // As a field, the data stays loaded for as long as it plays.
    Engine::Class<AudioEvent, Component>("AudioEvent").Field("eventData", &AudioEvent::eventData);
}

void AudioEvent::WhenEnabled() {
    if (IsPlaying() && sourceMain && !sourceMain->IsPlaying()) Play();
}

void AudioEvent::WhenDestroyed() { AudioEventManager::DestroyAudioEvent(*this); }

}
