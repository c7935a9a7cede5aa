#pragma once

#include "animation/BaseAnimationEvents.h"
#include "characters/CharacterType.h"
#include "core/util/NonReallocatingList.h"
#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

/// Hears the clip events of one part of a boss. Each event queues the callback in its slot, and `OnUpdate` runs the
/// queue, so that no callback runs inside a state machine's update.
class BossAnimationEvents : public BaseAnimationEvents {
public:
    using Handler = Engine::Callback<>;
    static constexpr int MostQueuedCallbacks = 5;

    Handler builderSwitchCallback; // the only slot that its event empties
    Handler onFadeOutTransitionBackgroundCallback;
    Handler onRunnerTransitionToQteIntroAnimationCallback;
    Handler onQteExpireTransitionToRunnerAnimationCallback;
    Handler onCageOpenToTransformationAnimationCallback;
    Handler onTransformationTransitionToBossCrashAnimationCallback;
    Handler onTransformationSwapCharactersAnimationsCallback;
    Handler onCagelessWinToBossSpecialCrashAnimationsCallback;
    Handler onShipDestroyedAnimationCallback;
    Handler onLeftFootJumpDirtAnimationCallback;
    Handler onRightFootJumpDirtAnimationCallback;
    Handler onHubEndAnimationEndCallback;
    Handler onIntroStorySpawnEndCallback;
    CharacterType characterType = CharacterType::None;

    void OnUpdate() override;
    /// Empties the queue and every slot.
    void Cleanup();

    // Clip events. The others are named in `Register`.
    void FireAndClearBuilderSwitchCallback();
    /// Plays the sound of this part's hero. Throws if it has none.
    void PlayCharacterAudioEvent(AudioEventData* kasimo, AudioEventData* dorvo, AudioEventData* osker,
                                 AudioEventData* mirena, AudioEventData* tibbo);

    static void Register();

private:
    template <Handler BossAnimationEvents::* Slot> void DelayedCall() {
        if (this->*Slot) callbacksToCall.Add(this->*Slot);
    }

    NonReallocatingList<Handler> callbacksToCall{MostQueuedCallbacks};
};

}
