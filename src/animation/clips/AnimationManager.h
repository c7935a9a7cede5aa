#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "animation/clips/AnimationClipInfo.h"

namespace Brenvik::Velmora {

struct AnimationClipInstancePool;

/// A further name for a clip, so that one player can play it twice at once. Clips hold no state, so it is shared.
struct AnimationClipInstance {
    std::string clipName; // the clip's path, "_" and a number
    AnimationClipInstancePool* animationClipInstancePool = nullptr;
};

struct AnimationClipInstancePool {
    std::deque<AnimationClipInstance> instances;
    std::vector<AnimationClipInstance*> freeInstances; // the oldest first
};

/// The process's cache of clips by path, and its pools of duplicates. Main thread only.
class AnimationManager {
public:
    static constexpr int MaxInstances = 32; // of one clip

    /// The cached record, or one loaded now. A missing clip is logged once and cached as a record without a clip.
    static AnimationClipInfo* LoadFromResources(const std::string& name, float timeout);
    static AnimationClipInfo* FindAnimationClipInfo(std::string_view name);
    /// Throws if the name is known.
    static AnimationClipInfo& AddAnimationClipInfo(const std::string& name, std::unique_ptr<AnimationClipInfo> info);

    /// Throws if `MaxInstances` duplicates of the clip are in use.
    static AnimationClipInstance& PopAnimationClipInstance(const AnimationClipInfo& clip);
    static void PushAnimationClipInstance(AnimationClipInstance& instance);
    static AnimationClipInstancePool* FindAnimationClipInstancePool(const AnimationClipInfo& clip);

private:
    struct Cache;
    static Cache& TheCache();
};

}
