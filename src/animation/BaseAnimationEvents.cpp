#include "animation/BaseAnimationEvents.h"

#include "core/util/StaticRandom.h"
#include "engine/registry/Class.h"
#include "sound/AudioEventManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BaseAnimationEvents::OnUpdate() {
    for (Loop& loop : loops)
        if (loop.stopRequested) InternalStopLoopAudioEvent(loop);
}

void BaseAnimationEvents::PlayLoopAudioEvent(int slot, AbstractAudioEventData* audioEventData) {
    if (!audioEnabled || !audioEventData) return;
    Loop& loop = loops.at(slot);
    loop.stopRequested = false;
    if (!loop.audioEvent) {
        loop.audioEvent = AudioEventManager::CreateAudioEvent(&audioEventData->GetAudioEventData());
        // A full pool may take the instance for another sound, which this slot must not stop.
        if (loop.audioEvent) loop.audioEvent->onEventDestroy.Add(this, &BaseAnimationEvents::OnAudioEventDestroy);
    }
    if (loop.audioEvent && !loop.audioEvent->IsPlaying()) loop.audioEvent->Play();
}

void BaseAnimationEvents::PauseAllLoopAudioEvents(bool pause) {
    for (const Loop& loop : loops)
        if (loop.audioEvent) loop.audioEvent->Pause(pause);
}

void BaseAnimationEvents::InternalStopLoopAudioEvent(Loop& loop) {
    AudioEvent* audioEvent = std::exchange(loop, Loop()).audioEvent;
    if (!audioEvent) return;
    audioEvent->onEventDestroy.Remove(this, &BaseAnimationEvents::OnAudioEventDestroy);
    audioEvent->Stop();
    audioEvent->Release();
}

void BaseAnimationEvents::PlayOneShotAudioEvent(AudioEventData* audioEventData, float volume) {
    if (!audioEnabled || !audioEventData) return;
    AudioEvent* audioEvent =
        AudioEventManager::CreateAudioEvent(audioEventData, soundEmitingTransform, EAudioEventAttributes::AutoDelete);
    if (!audioEvent) return;
    StopListeningToEndedOneShots();
    audioEvent->onEventDestroy.Add(this, &BaseAnimationEvents::OnOneShotEnd);
    audioEvent->SetVolume(volume);
    audioEvents.push_back(audioEvent);
    audioEvent->Play();
}

void BaseAnimationEvents::PlayOneShotAudioEventWithRandomVolume(AudioEventData* audioEventData, float minimum,
                                                                float maximum) {
    PlayOneShotAudioEvent(audioEventData, StaticRandom::NextFloat(minimum, maximum));
}

void BaseAnimationEvents::PlayOneShotAudioEventFromArrayWithAudioIndex(AudioEventDataArray* dataArray) {
    if (dataArray) PlayOneShotAudioEvent(dataArray->dataArray[arrayAudioIndex]);
}

void BaseAnimationEvents::PlayLastAudioEvent(AudioEventData* audioEventData) {
    if (audioEnabled) AudioEventManager::PlayOneShot(audioEventData);
}

void BaseAnimationEvents::OnAudioEventDestroy(AudioEvent& audioEvent) {
    audioEvent.onEventDestroy.Remove(this, &BaseAnimationEvents::OnAudioEventDestroy);
    for (Loop& loop : loops)
        if (loop.audioEvent.Get() == &audioEvent) loop = Loop();
}

// Leaving a callback list while it is raised copies the list, which would be an allocation for every footstep.
void BaseAnimationEvents::OnOneShotEnd(AudioEvent& audioEvent) {
    if (audioEvents.Remove(&audioEvent)) endedOneShots.push_back(&audioEvent);
}

void BaseAnimationEvents::StopListeningToEndedOneShots() {
    for (AudioEvent* audioEvent : endedOneShots)
        if (audioEvent) audioEvent->onEventDestroy.Remove(this, &BaseAnimationEvents::OnOneShotEnd);
    endedOneShots.clear();
}

void BaseAnimationEvents::ClearSounds() {
    StopListeningToEndedOneShots();
    while (!audioEvents.empty()) {
        AudioEvent* audioEvent = audioEvents[0];
        audioEvents.RemoveAt(0);
        if (!audioEvent) continue;
        audioEvent->onEventDestroy.Remove(this, &BaseAnimationEvents::OnOneShotEnd);
        audioEvent->Stop();
    }
    for (Loop& loop : loops) InternalStopLoopAudioEvent(loop);
}

void BaseAnimationEvents::Register() {
    using Self = BaseAnimationEvents;
    Class<Self, Component>("BaseAnimationEvents")
        .Field("soundEmitingTransform", &Self::soundEmitingTransform)
        .Field("audioEnabled", &Self::audioEnabled)
        .Field("arrayAudioIndex", &Self::arrayAudioIndex)
        .Call("PlayLoopAudioEvent", &Self::PlayLoopAudioEvent)
        .Call("PlayLoopAudioEventSlot0", &Self::PlayLoopAudioEventSlot0)
        .Call("StopLoopAudioEvent", &Self::StopLoopAudioEvent)
        .Call("PauseAllLoopAudioEvents", &Self::PauseAllLoopAudioEvents)
        .Call("PlayOneShotAudioEvent", static_cast<void (Self::*)(AudioEventData*)>(&Self::PlayOneShotAudioEvent))
        .Call("PlayOneShotAudioEvent",
              static_cast<void (Self::*)(AudioEventData*, float)>(&Self::PlayOneShotAudioEvent))
        .Call("PlayOneShotAudioEventWithRandomVolume", &Self::PlayOneShotAudioEventWithRandomVolume)
        .Call("PlayLastAudioEvent", &Self::PlayLastAudioEvent)
        .Call("PlayOneShotAudioEventFromArrayWithAudioIndex", &Self::PlayOneShotAudioEventFromArrayWithAudioIndex);
}

}
