#include "animation/clips/AnimationClipInfo.h"

#include "animation/clips/AnimationClipEvent.h"
#include "animation/clips/AnimationLocomotionClip.h"
#include "core/assets/AssetManager.h"
#include "engine/animation/Clip.h"
#include "engine/registry/ValueType.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

template <class T> T* LoadClipPart(const std::string& path) {
    const AssetManager::Asset& asset = AssetManager::LoadAssetFromResources(path, FindType(typeid(T)), nullptr);
    return dynamic_cast<T*>(asset.assetObject.Get());
}

}

void AnimationClipInfo::LoadFromResources() {
    clip = LoadClipPart<Clip>(name);
    wasFound = clip.Get() != nullptr;
    if (wasFound) {
        clipName = clip->Name();
        ooLength = clip->length > 0 ? 1 / clip->length : 0;
    }
    clipEvent = LoadClipPart<AnimationClipEvent>(name + AnimationClipEventExtenstion);
    locomotionClip = LoadClipPart<AnimationLocomotionClip>(name + AnimationLocomotionClipExtenstion);
    SetUsed();
}

void AnimationClipInfo::SetUsed() { lastUsedTime = static_cast<float>(Clock::SinceStart()); }

}
