#include "run/setpieces/boss/BossAnimationEvents.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BossAnimationEvents::OnUpdate() {
    BaseAnimationEvents::OnUpdate();
    // A callback may update the boss again, clean it up or throw: each leaves the queue before it runs.
    for (int left = callbacksToCall.Count(); left > 0 && !callbacksToCall.empty(); --left) {
        const Handler callback = callbacksToCall[0];
        callbacksToCall.RemoveAt(0);
        callback();
    }
}

void BossAnimationEvents::Cleanup() {
    callbacksToCall.Clear();
    builderSwitchCallback = nullptr;
    onFadeOutTransitionBackgroundCallback = nullptr;
    onRunnerTransitionToQteIntroAnimationCallback = nullptr;
    onQteExpireTransitionToRunnerAnimationCallback = nullptr;
    onCageOpenToTransformationAnimationCallback = nullptr;
    onTransformationTransitionToBossCrashAnimationCallback = nullptr;
    onTransformationSwapCharactersAnimationsCallback = nullptr;
    onCagelessWinToBossSpecialCrashAnimationsCallback = nullptr;
    onShipDestroyedAnimationCallback = nullptr;
    onLeftFootJumpDirtAnimationCallback = nullptr;
    onRightFootJumpDirtAnimationCallback = nullptr;
    onHubEndAnimationEndCallback = nullptr;
    onIntroStorySpawnEndCallback = nullptr;
}

void BossAnimationEvents::FireAndClearBuilderSwitchCallback() {
    DelayedCall<&BossAnimationEvents::builderSwitchCallback>();
    builderSwitchCallback = nullptr;
}

void BossAnimationEvents::PlayCharacterAudioEvent(AudioEventData* kasimo, AudioEventData* dorvo, AudioEventData* osker,
                                                  AudioEventData* mirena, AudioEventData* tibbo) {
    const int hero = CharacterTypeUtils::GetRightCharacterIndex(characterType);
    if (hero < 0)
        throw Error(Format("Unhandled character type: {0}", CharacterTypeUtils::CharacterTypeAsString(characterType)));
    const std::array voices{kasimo, mirena, dorvo, tibbo, osker};
    PlayOneShotAudioEvent(voices[hero], 1);
}

void BossAnimationEvents::Register() {
    using Self = BossAnimationEvents;
    Class<Self, BaseAnimationEvents>("BossAnimationEvents")
        .Call("OnFadeOutTransitionBackground", &Self::DelayedCall<&Self::onFadeOutTransitionBackgroundCallback>)
        .Call("OnRunnerTransitionToQteIntroAnimation",
              &Self::DelayedCall<&Self::onRunnerTransitionToQteIntroAnimationCallback>)
        .Call("OnQteExpireTransitionToRunnerAnimation",
              &Self::DelayedCall<&Self::onQteExpireTransitionToRunnerAnimationCallback>)
        .Call("OnCageOpenToTransformationAnimation",
              &Self::DelayedCall<&Self::onCageOpenToTransformationAnimationCallback>)
        .Call("OnTransformationTransitionToBossCrashAnimation",
              &Self::DelayedCall<&Self::onTransformationTransitionToBossCrashAnimationCallback>)
        .Call("OnTransformationSwapCharacters",
              &Self::DelayedCall<&Self::onTransformationSwapCharactersAnimationsCallback>)
        .Call("OnCagelessWinToBossSpecialCrash",
              &Self::DelayedCall<&Self::onCagelessWinToBossSpecialCrashAnimationsCallback>)
        .Call("OnShipDestroyed", &Self::DelayedCall<&Self::onShipDestroyedAnimationCallback>)
        .Call("OnLeftFootJumpDirt", &Self::DelayedCall<&Self::onLeftFootJumpDirtAnimationCallback>)
        .Call("OnRightFootJumpDirt", &Self::DelayedCall<&Self::onRightFootJumpDirtAnimationCallback>)
        .Call("OnHubEndAnimationEnd", &Self::DelayedCall<&Self::onHubEndAnimationEndCallback>)
        .Call("OnIntroStorySpawnEnd", &Self::DelayedCall<&Self::onIntroStorySpawnEndCallback>)
        .Call("FireAndClearBuilderSwitchCallback", &Self::FireAndClearBuilderSwitchCallback)
        .Call("PlayCharacterAudioEvent", &Self::PlayCharacterAudioEvent);
}

}
