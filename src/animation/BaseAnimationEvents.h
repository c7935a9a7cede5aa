#pragma once

#include <array>

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik {
class AbstractAudioEventData;
class AudioEvent;
class AudioEventData;
class AudioEventDataArray;
}

namespace Engine {
class Value;
}

namespace Brenvik::Velmora {

class BaseGameState;

/// The base of all that hear clip events. It plays their sounds: loops in four slots, and any number of one-shots.
/// All of them stop when it is reset, disabled or destroyed.
class BaseAnimationEvents : public Engine::Component {
public:
    static constexpr int MaxLoopAudioEvents = 4;

    int characterAudioIndex = 0; // the value of the hero's `CharacterType`
    Engine::Ref<Engine::Transform> soundEmitingTransform;
    bool audioEnabled = true;
    int arrayAudioIndex = 0;

    virtual void Reset() { ClearSounds(); }
    virtual void OnAwake() {}
    /// Stops the loops that were flagged. Owners call it once a frame.
    virtual void OnUpdate();

    /// A loop that plays in the slot goes on. A slot outside 0 to 3 throws.
    void PlayLoopAudioEvent(int slot, AbstractAudioEventData* audioEventData);
    void PlayLoopAudioEventSlot0(AbstractAudioEventData* audioEventData) { PlayLoopAudioEvent(0, audioEventData); }
    /// The loop stops at the next `OnUpdate`, unless it is played again before that.
    void StopLoopAudioEvent(int slot) { loops.at(slot).stopRequested = true; }
    void PauseAllLoopAudioEvents(bool pause);

    void PlayOneShotAudioEvent(AudioEventData* audioEventData, float volume);
    void PlayOneShotAudioEvent(AudioEventData* audioEventData) { PlayOneShotAudioEvent(audioEventData, 1); }
    void PlayOneShotAudioEventWithRandomVolume(AudioEventData* audioEventData, float minimum, float maximum);
    void PlayOneShotAudioEventFromArrayWithAudioIndex(AudioEventDataArray* dataArray);
    /// For an object that goes with this sound: all others end with their object.
    void PlayLastAudioEvent(AudioEventData* audioEventData);

    void OnStatePreEnter(BaseGameState*, const Engine::Value&) { ClearSounds(); }
    void OnStatePreExit(BaseGameState*, const Engine::Value&) { ClearSounds(); }
    void ClearSounds();

    void WhenDisabled() override { ClearSounds(); }
    void WhenDestroyed() override { ClearSounds(); }

    static void Register();

private:
    struct Loop {
        Engine::Ref<AudioEvent> audioEvent;
        bool stopRequested = false;
    };
    void InternalStopLoopAudioEvent(Loop& loop);
    void OnAudioEventDestroy(AudioEvent& audioEvent);
    void OnOneShotEnd(AudioEvent& audioEvent);
    void StopListeningToEndedOneShots();

    std::array<Loop, MaxLoopAudioEvents> loops;
    Engine::List<Engine::Ref<AudioEvent>> audioEvents; // one-shots that still play
    Engine::List<Engine::Ref<AudioEvent>> endedOneShots;
};

}
