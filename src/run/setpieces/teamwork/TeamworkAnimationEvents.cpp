/*
 * Ties the event names in the teamwork clips to the callback lists that the checkpoint's
 * controller listens to, and picks the voice of the hero who is being animated.
 */
#include "run/setpieces/teamwork/TeamworkAnimationEvents.h"

#include "characters/CharacterType.h"
#include "engine/registry/Class.h"
#include "sound/AudioEvent.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TeamworkAnimationEvents::PlayCharacterAudioEvent(AudioEventData* kasimo, AudioEventData* dorvo,
                                                      AudioEventData* osker, AudioEventData* mirena,
                                                      AudioEventData* tibbo) {
    // The order follows the hero index and not the parameters: index 1 is `mirena`, the fourth
    // parameter, and index 2 is `dorvo`, the second.
    AudioEventData* const voices[]{kasimo, mirena, dorvo, tibbo, osker};
    const int hero = CharacterTypeUtils::GetRightCharacterIndex(static_cast<CharacterType>(characterAudioIndex));
    // A negative index, for a type that is no hero, falls back to `kasimo`.
    PlayOneShotAudioEvent(voices[std::max(hero, 0)]);
}

void TeamworkAnimationEvents::Register() {
    using Self = TeamworkAnimationEvents;
    // The clips use the quoted names, which can differ from the members: `OnRaccoonKnockOut`
    // raises `onRaccoonKO`.
    Class<Self, BaseAnimationEvents>("TeamworkAnimationEvents")
        .Raises("OnStartSlowMotion", &Self::onSlowMotionStart)
        .Raises("OnRaccoonKnockOut", &Self::onRaccoonKO)
        .Raises("OnFriendStartDash", &Self::onFriendDashStart)
        .Raises("OnFriendEndDash", &Self::onFriendDashEnd)
        .Raises("OnEndOfSequence", &Self::onSequenceEnd)
        .Raises("OnMissTeamwork", &Self::onTeamworkMiss)
        .Raises("OnRaccoonPushbackStart", &Self::onRaccoonStartPushback)
        .Raises("OnRaccoonPushbackEnd", &Self::onRaccoonEndPushback)
        .Raises("OnDisappearRaccoon", &Self::onRaccoonDisappear)
        .Raises("OnDespawnRaccoon", &Self::onRaccoonDespawn)
        .Raises("OnRaccoonScratchFloor", &Self::onRaccoonScratch)
        .Call("PlayCharacterAudioEvent", &Self::PlayCharacterAudioEvent);
}

}
