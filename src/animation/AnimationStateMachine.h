#pragma once

#include <functional>

#include "animation/machine/AnimationLayer.h"
#include "animation/machine/SmoothDeltaTime.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

struct AnimationStateMachineCallbacks {
    /// Finds the record of a clip's path. Without one, clips are loaded through the cache when they first play.
    std::function<AnimationClipInfo*(const std::string& name, Animation::State::PriorityEnum statePriority)>
        onLoadAnimationClipInfo;
    Engine::CallbackList<> onResetEvent;
    /// They are given the layer's index, and the indices of the state that is left and of the one entered.
    Engine::CallbackList<int, int, int> onPreStateChangeEvent, onPostStateChangeEvent;
    Engine::CallbackList<> onPreUpdateEvent, onPostUpdateEvent;
    Engine::CallbackList<int> onPreUpdateLayerEvent, onPostUpdateLayerEvent;
    Engine::CallbackList<const Animation::ClipInfo&> onPlayEvent;

    AnimationClipInfo* LoadAnimationClipInfo(const std::string& name,
                                             Animation::State::PriorityEnum statePriority) const;
};

/// Layers of states that decide which clips a clip player shows, at which times and weights. Code steers it through
/// parameters, whose indices it looks up once. docs/animation.md tells how one is written.
///
/// A write to parameter -1 is skipped; any other index outside its list throws.
class AnimationStateMachine : public Engine::Component {
public:
    using State = Animation::State;
    using Layer = Animation::Layer;
    using Parameter = Animation::Parameter;
    using ClipInfo = Animation::ClipInfo;
    using AnimationSet = Animation::Base;

    static constexpr int SmoothDeltaTimeCount = 10;
    static constexpr float AdditiveCutTime = 1.0f / 30; // seconds that additive layers skip of each clip
    static constexpr int MaxAnimationsPerLayer = 10;    // points of one blend tree

    AnimationStateMachineCallbacks callbacks;
    Receivers userDefinedCallbackComponents; // they hear events too, after the components of its own object
    Engine::List<Layer> layers;
    Animation::Parameters parameters; // the first ones are the layers' times
    Engine::List<AnimationSet> animationSets;
    float speed = 1;
    int currentAnimationSetIndex = 0;
    bool smoothDeltaTimeEnabled = true;
    bool updateTime = true;     // it advances by itself in every frame; owners that call `CustomUpdate` clear it
    bool updateIfPaused = true; // transitions are taken also when no time passes
    int currentLayerIndex = 0;  // the layer that is being updated, or was last

    // Each gives -1 for a name that isn't there.
    int FindParameterIndex(std::string_view name) const { return FindBaseIndex(name, parameters); }
    int FindLayerIndex(std::string_view name) const { return FindBaseIndex(name, layers); }
    int FindLayerStateIndex(int layerIndex, std::string_view name) const;
    int FindAnimationSetIndex(std::string_view name) const { return FindBaseIndex(name, animationSets); }
    template <class T> static int FindBaseIndex(std::string_view name, const Engine::List<T>& elements) {
        for (int i = 0; i < elements.Count(); ++i)
            if (elements[i].name == name) return i;
        return -1;
    }

    void SetIntParameter(int index, int value);
    int GetIntParameter(int index) const { return parameters[index].valueInt; }
    void SetFloatParameter(int index, float value);
    float GetFloatParameter(int index) const { return parameters[index].valueFloat; }
    void SetBoolParameter(int index, bool value) { SetIntParameter(index, value ? 1 : 0); }
    bool GetBoolParameter(int index) const { return GetIntParameter(index) != 0; }
    void SetIntTriggerParameter(int index, int value) { SetIntParameter(index, value); }
    void SetBoolTriggerParameter(int index) { SetIntParameter(index, 1); }
    void ResetTriggerParameter(int index);

    int GetLayerCurrentStateIndex(int index) const { return layers[index].currentStateIndex; }
    float GetLayerCurrentStateWeight(int index) const { return layers[index].currentStateWeight; }
    const std::string& GetLayerStateName(int layerIndex, int index) const;
    int GetLayerStateAttributeMask(int index) const; // 0 without a current state
    void SetLayerNormalizedTime(int index, float time) { layers[index].normalizedTime = time; }
    void SetLayerCurrentNormalizedTime(int index, float time) { layers[index].currentNormalizedTime = time; }
    float GetLayerCurrentNormalizedTime(int index) const { return layers[index].currentNormalizedTime; }
    /// Seconds of the layer's first clip; both are 0 when it plays nothing.
    void GetLayerAnimationTime(int index, float& time, float& length) const;
    bool IsLayerPlaying(int index) const { return !layers[index].currentActiveAnimations.empty(); }
    void SetLayerWeight(int index, float weight) { layers[index].weight = weight; }
    float GetLayerWeight(int index) const { return layers[index].weight; }
    void EnableLayer(int index, bool enable) { layers[index].enabled = enable; }

    void SetTargetAnimation(Engine::ClipPlayer* animation);
    Engine::ClipPlayer* GetTargetAnimation() const { return targetAnimation; }
    /// Sets every parameter to 0 and leaves the current states. The next update enters the default ones.
    void Reset();
    /// Does nothing without a target, while its object is inactive, or when it is called from one of its own state
    /// changes.
    void CustomUpdate(float deltaTime);
    void UpdateCallbackComponents();

    void WhenCreated() override;
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;

    static void Register();

private:
    friend class Animation::Layer;
    bool CanPlay() const;
    void ResetLayers();

    Engine::Ref<Engine::ClipPlayer> targetAnimation;
    Receivers callbackComponents;
    Animation::SmoothDeltaTime smoothDeltaTime{SmoothDeltaTimeCount};
    bool isAwake = false;
};

}
