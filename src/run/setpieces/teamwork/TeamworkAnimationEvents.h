#pragma once

#include "animation/BaseAnimationEvents.h"
#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

/// Hears the events of the clips at a teamwork checkpoint, and hands them on. It stands beside the machine.
class TeamworkAnimationEvents : public BaseAnimationEvents {
public:
    /// The placeables raise these. Listeners are called at once, inside the raising call.
    inline static Engine::CallbackList<> onTeamworkAlert;
    inline static Engine::CallbackList<> onTeamworkCheckpointExit;
    inline static Engine::CallbackList<> onTeamworkCheckpointHit;

    // Of the friend's clips.
    Engine::CallbackList<> onSlowMotionStart, onRaccoonKO, onFriendDashStart, onFriendDashEnd, onSequenceEnd;
    Engine::CallbackList<> onTeamworkMiss;
    // Of the raccoon's.
    Engine::CallbackList<> onRaccoonStartPushback, onRaccoonEndPushback, onRaccoonDisappear, onRaccoonDespawn;
    Engine::CallbackList<bool> onRaccoonScratch;

    /// Plays the friend's own of the five.
    void PlayCharacterAudioEvent(AudioEventData* kasimo, AudioEventData* dorvo, AudioEventData* osker,
                                 AudioEventData* mirena, AudioEventData* tibbo);

    static void Register();
};

}
