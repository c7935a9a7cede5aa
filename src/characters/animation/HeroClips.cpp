/*
 * Builds a preload filter for one hero, holding copies of two indices so that it can outlive the
 * call.
 */
#include "characters/animation/HeroClips.h"

namespace Brenvik::Velmora {

AnimationStateMachineHelper::CanPreload ClipsOf(CharacterType hero, const AnimationStateMachine& machine) {
    const int characterIndex = machine.FindParameterIndex("CharacterIndex");
    const int ownVariant = CharacterTypeUtils::GetRightCharacterIndex(hero);
    if (characterIndex < 0 || ownVariant < 0) return nullptr;
    return [=](const AnimationStateMachine::State& state, int point, int set, int variant) {
        if (state.parameterIndexIndex != characterIndex) return true;
        const int variants = state.blendTreePoints[point].animationSetClipInfos[set].clipInfos.Count();
        // A set whose size differs from the hero count is not split by hero, so all its clips
        // pass.
        return variants != CharacterTypeUtils::HeroCount || variant == ownVariant;
    };
}

}
