#pragma once

#include <memory>
#include <string>

#include "animation/clips/AnimationClipEvent.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vectors.h"

namespace Engine {
class ClipState;
}

namespace Brenvik::Velmora {
class AnimationClipInfo;
struct AnimationClipInstance;
}

namespace Brenvik::Velmora::Animation {

enum class ParameterType : int { Int, Float, Bool, Enum, BoolTrigger, IntTrigger, EnumTrigger, EnumBitMask };
enum class ConditionMode : int { Less, LessOrEqual, Equal, GreaterOrEqual, Greater, NotEqual, BitSet, BitNotSet };

struct Base {
    std::string name;
};

/// Only a `Float` uses `valueFloat`. Triggers are cleared once a transition that tests them has been taken.
struct Parameter : Base {
    ParameterType parameterType = ParameterType::Int;
    float valueFloat = 0;
    int valueInt = 0;

    bool IsTrigger() const;
};
using Parameters = Engine::List<Parameter>;

struct Condition {
    int parameterIndex = -1;
    ConditionMode conditionMode = ConditionMode::Equal;
    float valueFloat = 0;
    int valueInt = 0;
    int valueIndex = -1; // a parameter to compare with in place of the two values

    /// Throws if it tests a bit of a float.
    bool Holds(const Parameters& parameters) const;
};

struct Transition : Base {
    int destinationStateIndex = -1;
    bool enabled = true;
    bool atomic = true;     // no other transition starts while its cross-fade runs
    bool updateTime = true; // otherwise the destination stands still until the cross-fade is over
    float duration = 0;     // seconds; 0 cuts
    std::shared_ptr<Engine::Curve> animationCurve; // the destination's weight by progress; none: a line
    Engine::List<Condition> conditions;
    AnimationEvents prePlayEvents, postPlayEvents;

    bool Holds(const Parameters& parameters) const;
    void ResetTriggers(Parameters& parameters) const;
};

struct ClipInfo {
    std::string animationClipReference;             // a path of the pack
    AnimationClipInfo* animationClipInfo = nullptr; // known once it has played
};

/// The variants of one blend-tree point in one animation set.
struct AnimationSetClipInfo {
    Engine::List<ClipInfo> clipInfos;
};

struct BlendTreePoint {
    Engine::Vector2 position{0};
    Engine::List<AnimationSetClipInfo> animationSetClipInfos; // one for each set

    bool IsValid(int setIndex) const;
    /// The index wraps round the variants. None when the set has no variants.
    ClipInfo* GetClipInfo(int setIndex, int index);
};

/// A triangle of a two-dimensional blend tree, by the indices of its points.
struct BlendTreeArea {
    int a = 0, b = 0, c = 0;
};

/// A clip that a layer plays. The entry of a blend-tree point without a clip is empty.
struct ActiveAnimation {
    Engine::Ref<Engine::ClipState> animationState;
    AnimationClipInfo* animationClipInfo = nullptr;
    AnimationClipInstance* animationClipInstance = nullptr; // none while it plays under its own name

    float Length() const; // seconds
    float Weight() const;
    void SetWeight(float weight) const;
    const AnimationClipEvent* Events() const;
};
using ActiveAnimations = Engine::List<ActiveAnimation>;

struct State : Base {
    enum class PriorityEnum : int { Low /* not preloaded */, Normal, High };

    Engine::List<Transition> transitions; // tested in order
    /// One point is one clip. Several blend along x, in rising order, or within the areas if there are any.
    Engine::List<BlendTreePoint> blendTreePoints;
    Engine::List<BlendTreeArea> blendTreeAreas;
    std::shared_ptr<Engine::Curve> timeAnimationCurve; // the clips' time by the state's; none: the same
    int parameterXIndex = -1, parameterYIndex = -1, parameterIndexIndex = -1;
    /// The two inputs of the blend tree, and what chooses the variant. The machine sets them when it wakes.
    const Parameter *parameterX = nullptr, *parameterY = nullptr, *parameterIndex = nullptr;
    bool useNormalizedTime = false; // its time is the one that code gives the layer
    bool loop = false, restartOnLoopEnd = false;
    Engine::Vector2 playRange{0, 1}, loopRange{0, 1};
    bool switch_ = false;       // it plays nothing and only offers its transitions
    bool timeInSeconds = false; // the layer's time parameter counts seconds instead of rounds of the clip
    int attributeMask = 0;
    AnimationEvents enterEvents, exitEvents;
    AnimationEvents clipEvents; // timed like those of its first clip, whichever variant that is
    float speed = 1, weight = 1;
    PriorityEnum priority = PriorityEnum::Normal;

    const Transition* CheckStateTransitions(const Parameters& parameters) const;
    /// Shares the layer's weight out among the clips, and works out how many rounds they make in a second.
    void UpdateBlendTree(const ActiveAnimations& clips, float& normalizedSpeed, float layerWeight) const;
    /// The area nearest to the position and the place in it, or -1.
    int FindBestBlendTreeArea(Engine::Vector2 position, Engine::Vector2& bestBc) const;

private:
    void BlendAlongLine(const ActiveAnimations& clips, float& normalizedSpeed, float layerWeight) const;
    void BlendInArea(const ActiveAnimations& clips, float& normalizedSpeed, float layerWeight) const;
};

}
