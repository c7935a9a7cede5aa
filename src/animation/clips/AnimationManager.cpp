#include "animation/clips/AnimationManager.h"

#include "core/logging/KvLog.h"

namespace Brenvik::Velmora {

struct AnimationManager::Cache {
    std::map<std::string, std::unique_ptr<AnimationClipInfo>, std::less<>> infos;
    std::map<const AnimationClipInfo*, AnimationClipInstancePool> pools;
};

AnimationManager::Cache& AnimationManager::TheCache() {
    static auto& cache = *new Cache; // machines that end with the process still give their duplicates back
    return cache;
}

AnimationClipInfo* AnimationManager::LoadFromResources(const std::string& name, float timeout) {
    if (AnimationClipInfo* known = FindAnimationClipInfo(name)) return known;
    auto info = std::make_unique<AnimationClipInfo>(name, timeout);
    info->LoadFromResources();
    if (!info->AnimationClip()) KvLog::ErrorT("AnimationManager", "LoadFromResources {0} failed", name);
    return &AddAnimationClipInfo(name, std::move(info));
}

AnimationClipInfo* AnimationManager::FindAnimationClipInfo(std::string_view name) {
    const auto found = TheCache().infos.find(name);
    if (found == TheCache().infos.end()) return nullptr;
    if (found->second->WasDropped()) found->second->LoadFromResources();
    return found->second.get();
}

AnimationClipInfo& AnimationManager::AddAnimationClipInfo(const std::string& name,
                                                          std::unique_ptr<AnimationClipInfo> info) {
    const auto [at, isNew] = TheCache().infos.try_emplace(name, std::move(info));
    if (!isNew) throw Engine::ArgumentError("the clip " + name + " is cached already");
    return *at->second;
}

AnimationClipInstance& AnimationManager::PopAnimationClipInstance(const AnimationClipInfo& clip) {
    AnimationClipInstancePool& pool = TheCache().pools[&clip];
    if (!pool.freeInstances.empty()) {
        AnimationClipInstance& oldest = *pool.freeInstances.front();
        pool.freeInstances.erase(pool.freeInstances.begin());
        return oldest;
    }
    const std::string number = std::to_string(pool.instances.size());
    if (pool.instances.size() >= MaxInstances)
        throw Engine::InvalidOperationError("instance pool for strings is too small: " + number + " " + clip.clipName);
    pool.freeInstances.reserve(MaxInstances);
    pool.instances.push_back({clip.name + "_" + number, &pool});
    return pool.instances.back();
}

void AnimationManager::PushAnimationClipInstance(AnimationClipInstance& instance) {
    if (instance.animationClipInstancePool) instance.animationClipInstancePool->freeInstances.push_back(&instance);
}

AnimationClipInstancePool* AnimationManager::FindAnimationClipInstancePool(const AnimationClipInfo& clip) {
    const auto found = TheCache().pools.find(&clip);
    return found == TheCache().pools.end() ? nullptr : &found->second;
}

}
