#include "run/setpieces/teamwork/TeamworkAnimationEvents.h"

#include "characters/CharacterType.h"
#include "engine/registry/Class.h"
#include "sound/AudioEvent.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TeamworkAnimationEvents::PlayCharacterAudioEvent(AudioEventData* kasimo, AudioEventData* dorvo,
                                                      AudioEventData* osker, AudioEventData* mirena,
                                                      AudioEventData* tibbo) {
    AudioEventData* const voices[]{kasimo, mirena, dorvo, tibbo, osker};
    const int hero = CharacterTypeUtils::GetRightCharacterIndex(static_cast<CharacterType>(characterAudioIndex));
    PlayOneShotAudioEvent(voices[std::max(hero, 0)]);
}

void TeamworkAnimationEvents::Register() {
    using Self = TeamworkAnimationEvents;
    Class<Self, BaseAnimationEvents>("TeamworkAnimationEvents")
        .Call("OnStartSlowMotion", &Self::OnStartSlowMotion)
        .Call("OnRaccoonKnockOut", &Self::OnRaccoonKnockOut)
        .Call("OnFriendStartDash", &Self::OnFriendStartDash)
        .Call("OnFriendEndDash", &Self::OnFriendEndDash)
        .Call("OnEndOfSequence", &Self::OnEndOfSequence)
        .Call("OnMissTeamwork", &Self::OnMissTeamwork)
        .Call("OnRaccoonPushbackStart", &Self::OnRaccoonPushbackStart)
        .Call("OnRaccoonPushbackEnd", &Self::OnRaccoonPushbackEnd)
        .Call("OnDisappearRaccoon", &Self::OnDisappearRaccoon)
        .Call("OnDespawnRaccoon", &Self::OnDespawnRaccoon)
        .Call("OnRaccoonScratchFloor", &Self::OnRaccoonScratchFloor)
        .Call("PlayCharacterAudioEvent", &Self::PlayCharacterAudioEvent);
}

}
