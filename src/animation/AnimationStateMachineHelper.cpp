#include "animation/AnimationStateMachineHelper.h"

#include "animation/clips/AnimationManager.h"

namespace Brenvik::Velmora {

std::vector<std::string> AnimationStateMachineHelper::ClipsToPreload(const AnimationStateMachine& machine,
                                                                     const CanPreload& canPreload) {
    std::vector<std::string> paths;
    const auto addPoint = [&](const AnimationStateMachine::State& state, int point) {
        const auto& sets = state.blendTreePoints[point].animationSetClipInfos;
        for (int set = 0; set < sets.Count(); ++set)
            for (int variant = 0; variant < sets[set].clipInfos.Count(); ++variant) {
                const std::string& path = sets[set].clipInfos[variant].animationClipReference;
                if (canPreload && !canPreload(state, point, set, variant)) continue;
                if (!path.empty()) paths.push_back(path);
            }
    };
    for (const AnimationStateMachine::Layer& layer : machine.layers)
        for (const AnimationStateMachine::State& state : layer.states) {
            if (state.priority == AnimationStateMachine::State::PriorityEnum::Low) continue;
            for (int point = 0; point < state.blendTreePoints.Count(); ++point) addPoint(state, point);
        }
    return paths;
}

void AnimationStateMachineHelper::PreloadAllGameStateAnimations(const AnimationStateMachine& machine,
                                                                AnimationClipInfoMap& preloaded,
                                                                const CanPreload& canPreload) {
    // Asked of the cache also when the map has it, since the pack may have been opened anew.
    for (const std::string& path : ClipsToPreload(machine, canPreload))
        preloaded[path] = AnimationManager::LoadFromResources(path, std::numeric_limits<float>::max());
}

void AnimationStateMachineHelper::TakePreloadedClips(AnimationStateMachine& machine,
                                                     const AnimationClipInfoMap& preloaded) {
    using Priority = AnimationStateMachine::State::PriorityEnum;
    machine.callbacks.onLoadAnimationClipInfo = [&preloaded](const std::string& name, Priority priority) {
        constexpr float OnDemandTimeout = 1.5f;
        if (priority == Priority::Low) return AnimationManager::LoadFromResources(name, OnDemandTimeout);
        const auto found = preloaded.find(name);
        if (found == preloaded.end())
            throw Engine::KeyNotFoundError("Non existant anim clip info: " + name +
                                           " All anim count: " + std::to_string(preloaded.size()));
        return found->second;
    };
}

}
