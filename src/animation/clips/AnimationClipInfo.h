#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/objects/Ref.h"

namespace Engine {
class Clip;
}

namespace Brenvik::Velmora {

class AnimationClipEvent;
class AnimationLocomotionClip;

/// One clip of the cache, with the files that lie beside it. `AnimationManager` owns it for the life of the process.
class AnimationClipInfo {
public:
    static constexpr const char* AnimationClipEventExtenstion = ".animevent";
    static constexpr const char* AnimationLocomotionClipExtenstion = ".animlocomotion";

    AnimationClipInfo(std::string name, float usedTimeout) : name(std::move(name)), usedTimeout(usedTimeout) {}

    const std::string name; // the clip's path in the pack
    std::string clipName;
    float ooLength = 0; // 1 / seconds, 0 for a clip without length
    float lastUsedTime = 0, usedTimeout;

    void LoadFromResources();
    void SetUsed();

    /// None when the pack has no such clip.
    Engine::Clip* AnimationClip() const { return clip; }
    AnimationClipEvent* GetAnimationClipEvent() const { return clipEvent; }
    AnimationLocomotionClip* GetAnimationLocomotionClip() const { return locomotionClip; }
    /// The pack that it came from was closed.
    bool WasDropped() const { return wasFound && !clip; }

private:
    Engine::Ref<Engine::Clip> clip;
    Engine::Ref<AnimationClipEvent> clipEvent;
    Engine::Ref<AnimationLocomotionClip> locomotionClip;
    bool wasFound = false;
};

/// Preloaded clips by path.
using AnimationClipInfoMap = std::map<std::string, AnimationClipInfo*, std::less<>>;

}
