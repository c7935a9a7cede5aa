#pragma once

#include "animation/AnimationStateMachine.h"
#include "animation/clips/AnimationClipInfo.h"

namespace Brenvik::Velmora {

class AnimationStateMachineHelper {
public:
    using CanPreload = std::function<bool(const AnimationStateMachine::State& state, int blendTreeIndex,
                                          int animationSetIndex, int clipIndex)>;

    /// The paths of every clip that the filter lets through, but for those of `Low` states.
    static std::vector<std::string> ClipsToPreload(const AnimationStateMachine& machine,
                                                   const CanPreload& canPreload = nullptr);
    /// Loads those into the map.
    static void PreloadAllGameStateAnimations(const AnimationStateMachine& machine, AnimationClipInfoMap& preloaded,
                                              const CanPreload& canPreload = nullptr);

    /// From now on a `Low` state loads on demand, and any other takes from the map, which must outlive the machine.
    /// Loading throws if the map lacks the clip.
    static void TakePreloadedClips(AnimationStateMachine& machine, const AnimationClipInfoMap& preloaded);
};

}
