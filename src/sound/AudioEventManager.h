#pragma once

#include "engine/content/Held.h"
#include "sound/AudioEvent.h"

namespace Brenvik {

/// Plays every sound of the game through a fixed pool of instances.
class AudioEventManager {
public:
    /// Ends all sounds and makes a new pool.
    static void Init(int poolsize);
    static void Cleanup();

    /// None when the sound may not play now: its own limits, or nothing less important to give way in a full pool.
    /// `transform`: the sound follows that object.
    static AudioEvent* CreateAudioEvent(AudioEventData* eventData, Engine::Transform* transform = nullptr,
                                        EAudioEventAttributes attr = EAudioEventAttributes::None);
    static void PlayOneShot(AudioEventData* eventData, Engine::Transform* transform = nullptr);
    static void DeleteAudioEvent(AudioEvent* instance);
    static bool CanPlay(AudioEventData* eventData);

    /// One that belongs to no pool: music tracks.
    static AudioEvent& CreateAudioEventInstance();

    /// Once a frame.
    static void OnUpdate();

    static void StartPreloadingAudio(Engine::List<Engine::Ref<AudioEventData>> list, int count);
    static void PreloadData(int count);

    // What instances tell about themselves.
    static void RegisterActiveAudioEvent(AudioEvent& instance);
    static void UnregisterActiveAudioEvent(AudioEvent& instance);
    static void DestroyAudioEvent(AudioEvent& instance);

    static int FreeCount();
    static int UsedCount();

private:
    using Instances = Engine::List<Engine::Ref<AudioEvent>>;
    struct State {
        int poolSize = 8;
        Instances free, used /* the oldest first */, active;
        Engine::Ref<Engine::SceneObject> groupParent;
        std::optional<Engine::List<Engine::Ref<AudioEventData>>> preloadAudioEventData;
        int autoPreloadDataOnUpdate = 5, preloadAudioEventDataIndex = 0;
        std::vector<Engine::Held<Engine::Sound>> preloadedClips;
    };
    static State& The();
    static void LetGo(AudioEvent& instance);
};

}
