/*
 * Keeps sound instances in a pool and decides which sounds may play. CreateAudioEvent asks
 * CanPlay, then moves an instance from the free list to the used list; DeleteAudioEvent moves it
 * back once LetGo has ended its play. Instances join and leave the active list through the
 * register calls. Each frame OnUpdate advances the active ones, then takes back those with
 * AutoDelete that have finished. All of this works on one shared State.
 */
#include "sound/AudioEventManager.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"
#include "sound/AudioMixerExtension.h"

namespace Brenvik {

using Engine::Ref;

AudioEventManager::State& AudioEventManager::The() {
    // Never destroyed, so code that runs while the program shuts down can still reach it.
    static auto& state = *new State;
    return state;
}

int AudioEventManager::FreeCount() { return The().free.Count(); }
int AudioEventManager::UsedCount() { return The().used.Count(); }

AudioEvent& AudioEventManager::CreateAudioEventInstance() {
    State& state = The();
    if (!state.groupParent) {
        state.groupParent = &Engine::SceneObject::Create("AudioEvents");
        Engine::Scene::Keep(*state.groupParent);
    }
    auto& object = Engine::SceneObject::Create("AudioEvent", &state.groupParent->GetTransform());
    auto& instance = object.AddComponent<AudioEvent>();
    auto& main = object.AddComponent<Engine::SoundSource>();
    instance.SetSources(main, object.AddComponent<Engine::SoundSource>());
    instance.ResetForPool();
    // Makes room for the last listener and the next, so that a sound in a run takes no memory.
    const Engine::Callback<AudioEvent&> listener([](AudioEvent&) {});
    for (int i = 0; i < 2; ++i) instance.onEventDestroy.Add(listener);
    for (int i = 0; i < 2; ++i) instance.onEventDestroy.Remove(listener);
    return instance;
}

void AudioEventManager::Init(int poolsize) {
    Cleanup();
    The().poolSize = poolsize;
    for (int i = 0; i < poolsize; ++i) The().free.push_back(&CreateAudioEventInstance());
    AudioMixerExtension::OnInit();
}

void AudioEventManager::Cleanup() {
    State& state = The();
    // The used list goes first, because DeleteAudioEvent puts instances into the free list, which
    // is destroyed below.
    while (!state.used.empty()) {
        AudioEvent* first = state.used.front();
        if (first) DeleteAudioEvent(first);
        // Deleting takes it out of the list, unless its object was gone.
        if (!state.used.empty() && state.used.front().Get() == first) state.used.RemoveAt(0);
    }
    for (auto& instance : state.free)
        if (instance) Engine::Destroy(&instance->GetObject());
    state.free.clear();
}

// A true answer may already have ended another sound: one of the same data at its limit, or a less
// important one in a full pool. It can also be true with no slot to be had, which CreateAudioEvent
// checks for itself.
bool AudioEventManager::CanPlay(AudioEventData* eventData) {
    if (!eventData) return false;
    State& state = The();
    const auto plays = [eventData](const Ref<AudioEvent>& instance) {
        return instance && instance->EventData() == eventData;
    };

    if (eventData->instanceLimit > 0 && eventData->InstanceCounter() >= eventData->instanceLimit) {
        if (eventData->stealInstance == StealInstance::Dont) return false;
        AudioEvent *oldest = nullptr, *newest = nullptr;
        // The list runs from oldest to newest, so the first match is the oldest and the last match
        // the newest.
        for (auto& instance : state.used)
            if (plays(instance)) {
                oldest = oldest ? oldest : instance.Get();
                newest = instance;
            }
        if (!oldest) return false;
        DeleteAudioEvent(eventData->stealInstance == StealInstance::StealOldest ? oldest : newest);
    }
    // Keeps copies of one sound apart: with 0.25 and a 4 s clip, a new one is refused until each
    // active one has reached 1 s. Data without an instance limit is not held to this.
    if (eventData->overlappingLimitRelativeLength > 0 && eventData->instanceLimit > 0)
        for (auto& instance : state.active)
            if (plays(instance) &&
                instance->GetSourceTime() < instance->GetSourceLength() * eventData->overlappingLimitRelativeLength)
                return false;
    if (!state.free.empty()) return true;

    AudioEvent* victim = nullptr;
    for (auto& instance : state.used) {
        if (!instance || !instance->IsAutoDelete() || !instance->EventData()) continue;
        const EPriority priority = instance->EventData()->priority;
        // Both comparisons are strict: a sound does not displace one of equal priority, and among
        // equally low ones the oldest goes.
        if (priority < eventData->priority && (!victim || priority < victim->EventData()->priority)) victim = instance;
    }
    if (victim) DeleteAudioEvent(victim);
    return true;
}

AudioEvent* AudioEventManager::CreateAudioEvent(AudioEventData* eventData, Engine::Transform* transform,
                                                EAudioEventAttributes attr) {
    if (!CanPlay(eventData)) return nullptr;
    State& state = The();
    Ref<AudioEvent> instance;
    // The free list can be empty with fewer than poolSize in use, as an instance whose object was
    // destroyed does not return to it. With a size of 8 and 7 in use a new one is made; with 8 in
    // use the sound is refused.
    if (!state.free.empty()) {
        instance = state.free.front();
        state.free.RemoveAt(0);
    } else if (state.used.Count() >= state.poolSize) {
        return nullptr;
    }
    if (!instance) instance = &CreateAudioEventInstance();

    state.used.push_back(instance);
    instance->SetAttributes(attr);
    if (transform) {
        instance->GetTransform().SetParent(transform, false);
        instance->GetTransform().SetLocalPosition(Engine::Zero);
    }
    instance->Initialize(*eventData);
    // LetGo takes this one off again. CanPlay compares the count with the instance limit, so the
    // two must stay paired.
    eventData->SetInstanceCounter(eventData->InstanceCounter() + 1);
    return instance;
}

void AudioEventManager::PlayOneShot(AudioEventData* eventData, Engine::Transform* transform) {
    // AutoDelete lets OnUpdate return the instance to the pool once it has stopped playing.
    if (AudioEvent* instance = CreateAudioEvent(eventData, transform, EAudioEventAttributes::AutoDelete))
        instance->Play();
}

/// What ends an instance's play, whether the pool takes it back or its object goes.
void AudioEventManager::LetGo(AudioEvent& instance) {
    // Listeners are told before the stop and before the count drops, so one that asks for the same
    // data still finds this instance counted.
    instance.onEventDestroy.RaiseGuarded("end of a sound", instance);
    instance.Stop(true);
    if (AudioEventData* data = instance.EventData()) data->SetInstanceCounter(data->InstanceCounter() - 1);
}

void AudioEventManager::DeleteAudioEvent(AudioEvent* instance) {
    State& state = The();
    if (!instance || !state.groupParent || state.free.Contains(instance))
        return;                                                // another sound may have taken its place
    if (std::exchange(instance->isBeingDeleted, true)) return; // by one of its own listeners
    // A listener or the stop may destroy the object. This reference then turns empty, and nothing
    // of the instance may be touched.
    const Ref<AudioEvent> alive = instance;
    LetGo(*instance);
    if (!alive) return;
    instance->isBeingDeleted = false;
    instance->GetTransform().SetParent(&state.groupParent->GetTransform(), false);
    instance->GetTransform().SetLocalPosition(Engine::Zero);
    instance->ResetForPool();
    state.used.Remove(instance);
    state.free.push_back(instance);
}

// For an instance whose object is going: its count is given back, but it does not join the free
// list.
void AudioEventManager::DestroyAudioEvent(AudioEvent& instance) {
    State& state = The();
    if (!state.groupParent) return;
    LetGo(instance);
    state.used.Remove(&instance);
}

void AudioEventManager::RegisterActiveAudioEvent(AudioEvent& instance) {
    // One that is played again as it ends is still there.
    if (!The().active.Contains(&instance)) The().active.push_back(&instance);
}
void AudioEventManager::UnregisterActiveAudioEvent(AudioEvent& instance) { The().active.Remove(&instance); }

void AudioEventManager::OnUpdate() {
    State& state = The();
    const float deltaTime = Engine::Clock::FrameStep();
    AudioMixerExtension::OnUpdate(deltaTime);
    // One that ends leaves the list, and the next one moves into its place.
    for (size_t i = 0; i < state.active.size();) {
        const Ref<AudioEvent> instance = state.active[i];
        if (!instance) {
            state.active.RemoveAt(i);
            continue;
        }
        const std::string& name = instance->EventData() ? instance->EventData()->Name() : instance->Name();
        if (!Engine::Guarded(name, [&] { instance->OnUpdate(deltaTime, true); }) && instance) instance->Stop(true);
        // The comparison also covers an earlier entry leaving: if B at 1 removes A from A, B, C,
        // then C stands at 1 and is updated next.
        if (i < state.active.size() && state.active[i].SamePlace(instance)) ++i;
    }
    // Instances without AutoDelete stay in the list after they stop, until something else deletes
    // them. The index stands still after a removal, since the next entry has moved up.
    for (size_t i = 0; i < state.used.size();) {
        AudioEvent* instance = state.used[i];
        if (!instance)
            state.used.RemoveAt(i);
        else if (!instance->IsPlaying() && instance->IsAutoDelete())
            DeleteAudioEvent(instance);
        else
            ++i;
    }
    PreloadData(state.autoPreloadDataOnUpdate);
}

void AudioEventManager::StartPreloadingAudio(Engine::List<Ref<AudioEventData>> list, int count) {
    std::vector<std::string> paths;
    for (const auto& data : list)
        if (data)
            for (const AudioEventDataClip& clip : data->audioDefinitions) paths.push_back(clip.clipReference.path);
    Engine::Content::ReadAhead(paths);
    The().preloadAudioEventData = std::move(list);
    The().preloadAudioEventDataIndex = 0;
    The().autoPreloadDataOnUpdate = count;
}

void AudioEventManager::PreloadData(int count) {
    State& state = The();
    if (!state.preloadAudioEventData) return;
    const auto& list = *state.preloadAudioEventData;
    for (int examined = 0; state.preloadAudioEventDataIndex < list.Count(); ++state.preloadAudioEventDataIndex) {
        if (AudioEventData* data = list[static_cast<size_t>(state.preloadAudioEventDataIndex)])
            for (AudioEventDataClip& clip : data->audioDefinitions) {
                Engine::Sound* sound = clip.Clip();
                const auto known = [sound](const Engine::Held<Engine::Sound>& other) { return other.Get() == sound; };
                // A clip shared by several entries is held once. Nothing here empties the held
                // clips, so they stay when a new list is started.
                if (!sound || std::any_of(state.preloadedClips.begin(), state.preloadedClips.end(), known)) continue;
                state.preloadedClips.emplace_back(sound);
            }
        if (++examined >= count) return;
    }
}

}
