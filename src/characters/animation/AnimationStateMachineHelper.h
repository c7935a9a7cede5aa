#pragma once

#include "characters/animation/AnimationStateMachine.h"
#include "characters/animation/clips/AnimationClipInfo.h"

namespace Brenvik::Velmora {

class AnimationStateMachineHelper {
public:
    using CanPreload = std::function<bool(const AnimationStateMachine::State& state, int blendTreeIndex,
                                          int animationSetIndex, int clipIndex)>;

    /// Loads into the map every clip that the filter lets through, but for those of `Low` states.
    static void PreloadAllGameStateAnimations(const AnimationStateMachine& machine, AnimationClipInfoMap& preloaded,
                                              const CanPreload& canPreload = nullptr);

    /// The loader of every owner that preloads: a `Low` state loads on demand, any other takes from the map.
    /// Throws if the map lacks the clip.
    static AnimationClipInfo* LoadAnimationClipInfo(const AnimationClipInfoMap& preloaded, const std::string& name,
                                                    AnimationStateMachine::State::PriorityEnum priority);
};

}
