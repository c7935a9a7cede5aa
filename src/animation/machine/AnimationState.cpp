/*
 * Decides when a state gives way to another, and how the clips of a playing state share their
 * layer's weight. CheckStateTransitions asks the transitions in turn, which ask their conditions,
 * which read the parameters. It changes nothing, so ResetTriggers is a separate step for the
 * transition that is taken. UpdateBlendTree finds the points around the blend inputs and hands
 * their shares to ShareOut, which writes them to the clips' states. A clip's place in the list
 * must match its point's place in blendTreePoints.
 */
#include "animation/machine/AnimationState.h"

#include "animation/clips/AnimationClipInfo.h"
#include "animation/machine/Geometry.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/maths/Maths.h"

namespace Brenvik::Velmora::Animation {

using namespace Engine;

namespace {

// Equality has a tolerance: 1 and 1.00005 are Equal, while 1 and 1.001 are NotEqual. The ordered
// comparisons have none.
bool FloatHolds(ConditionMode mode, float value, float other) {
    constexpr float Tolerance = 0.0001f;
    switch (mode) {
    case ConditionMode::Less:
        return value < other;
    case ConditionMode::LessOrEqual:
        return value <= other;
    case ConditionMode::Equal:
        return std::abs(value - other) < Tolerance;
    case ConditionMode::GreaterOrEqual:
        return value >= other;
    case ConditionMode::Greater:
        return value > other;
    case ConditionMode::NotEqual:
        return std::abs(value - other) >= Tolerance;
    case ConditionMode::BitSet:
        throw InvalidOperationError("BitSet cannot be used with float parameter!");
    case ConditionMode::BitNotSet:
        throw InvalidOperationError("BitNotSet cannot be used with float parameter!");
    }
    return false;
}

bool IntHolds(ConditionMode mode, int value, int other) {
    // The inner mask keeps the shift within 0 to 31, where it is defined, so 33 tests bit 1.
    const int bit = value & static_cast<int>(1u << (other & 31));
    switch (mode) {
    case ConditionMode::Less:
        return value < other;
    case ConditionMode::LessOrEqual:
        return value <= other;
    case ConditionMode::Equal:
        return value == other;
    case ConditionMode::GreaterOrEqual:
        return value >= other;
    case ConditionMode::Greater:
        return value > other;
    case ConditionMode::NotEqual:
        return value != other;
    case ConditionMode::BitSet:
        return bit > 0;
    case ConditionMode::BitNotSet:
        return bit == 0;
    }
    return false;
}

struct ClipShare {
    int index;
    float share;
};

/// Gives the named clips their shares and the others nothing. Returns the rounds that the blend makes in a second.
float ShareOut(const ActiveAnimations& clips, std::initializer_list<ClipShare> shares, float layerWeight) {
    // The weights start from zero because the loop below adds to them. At the end of a line the
    // same clip is named twice, and the second share must not replace the first.
    for (const ActiveAnimation& clip : clips) clip.SetWeight(0);
    float length = 0;
    bool allHaveLength = true;
    for (const auto [index, share] : shares) {
        const ActiveAnimation& clip = clips[index];
        clip.SetWeight(clip.Weight() + share * layerWeight);
        length += share * clip.Length();
        allHaveLength = allHaveLength && clip.Length() > 0;
    }
    // The length is a mean weighted by the shares: 0.25 of a 2 s clip and 0.75 of a 1 s clip give
    // 1.25 s, so 0.8 rounds a second. A named clip without a length makes the result 1, even if
    // its share is zero.
    return allHaveLength ? 1 / length : 1;
}

}

bool Parameter::IsTrigger() const {
    return parameterType == ParameterType::BoolTrigger || parameterType == ParameterType::IntTrigger ||
           parameterType == ParameterType::EnumTrigger;
}

bool Condition::Holds(const Parameters& parameters) const {
    const Parameter& parameter = parameters[parameterIndex];
    const Parameter* other = valueIndex >= 0 ? &parameters[valueIndex] : nullptr;
    // The type of the left parameter picks the field that is read on both sides. Only valueIndex
    // may be negative; parameterIndex has to name a parameter.
    if (parameter.parameterType == ParameterType::Float)
        return FloatHolds(conditionMode, parameter.valueFloat, other ? other->valueFloat : valueFloat);
    return IntHolds(conditionMode, parameter.valueInt, other ? other->valueInt : valueInt);
}

bool Transition::Holds(const Parameters& parameters) const {
    const auto holds = [&](const Condition& condition) { return condition.Holds(parameters); };
    // all_of holds for an empty list, so an enabled transition without conditions holds whenever
    // it is tested.
    return enabled && std::ranges::all_of(conditions, holds);
}

void Transition::ResetTriggers(Parameters& parameters) const {
    for (const Condition& condition : conditions) {
        Parameter& parameter = parameters[condition.parameterIndex];
        if (!parameter.IsTrigger()) continue;
        parameter.valueFloat = 0;
        parameter.valueInt = 0;
    }
}

bool BlendTreePoint::IsValid(int setIndex) const {
    const List<ClipInfo>& variants = animationSetClipInfos[setIndex].clipInfos;
    return !variants.empty() && !variants[0].animationClipReference.empty();
}

ClipInfo* BlendTreePoint::GetClipInfo(int setIndex, int index) {
    List<ClipInfo>& variants = animationSetClipInfos[setIndex].clipInfos;
    // With three variants, index 4 gives variant 1. The index must not be negative, since % keeps
    // the sign.
    return variants.empty() ? nullptr : &variants[index % variants.Count()];
}

float ActiveAnimation::Length() const { return animationState ? animationState->Length() : 0; }

float ActiveAnimation::Weight() const { return animationState ? animationState->weight : 0; }

void ActiveAnimation::SetWeight(float weight) const {
    if (animationState) animationState->weight = weight;
}

const AnimationClipEvent* ActiveAnimation::Events() const {
    return animationClipInfo ? animationClipInfo->GetAnimationClipEvent() : nullptr;
}

const Transition* State::CheckStateTransitions(const Parameters& parameters) const {
    for (const Transition& transition : transitions)
        if (transition.Holds(parameters)) return &transition;
    return nullptr;
}

void State::UpdateBlendTree(const ActiveAnimations& clips, float& normalizedSpeed, float layerWeight) const {
    // The blend uses the same index for a point and its clip, so the counts have to agree. If they
    // don't, weights and speed stay as they were.
    if (clips.Count() != blendTreePoints.Count() || clips.empty()) return;
    if (clips.size() == 1)
        normalizedSpeed = ShareOut(clips, {{0, 1}}, layerWeight);
    else if (blendTreeAreas.empty())
        BlendAlongLine(clips, normalizedSpeed, layerWeight);
    else
        BlendInArea(clips, normalizedSpeed, layerWeight);
}

void State::BlendAlongLine(const ActiveAnimations& clips, float& normalizedSpeed, float layerWeight) const {
    const float x = parameterX ? parameterX->valueFloat : 0;
    int low = 0;
    // As the points rise along x, the last one below x is the lower neighbour. With points at 0, 2
    // and 6, x = 3 lies between the last two and gives them shares of 0.75 and 0.25.
    for (int i = 0; i < blendTreePoints.Count(); ++i)
        if (blendTreePoints[i].position.x < x) low = i;
    const int high = std::min(low + 1, blendTreePoints.Count() - 1);
    const float along = InverseLerp(blendTreePoints[low].position.x, blendTreePoints[high].position.x, x);
    normalizedSpeed = ShareOut(clips, {{low, 1 - along}, {high, along}}, layerWeight);
}

void State::BlendInArea(const ActiveAnimations& clips, float& normalizedSpeed, float layerWeight) const {
    const Vector2 position(parameterX ? parameterX->valueFloat : 0, parameterY ? parameterY->valueFloat : 0);
    Vector2 bc;
    const int best = FindBestBlendTreeArea(position, bc);
    if (best < 0) return;
    const BlendTreeArea& area = blendTreeAreas[best];
    // The corner `a` gets what the other two leave: a bc of (0.25, 0.5) gives shares of 0.25, 0.25
    // and 0.5.
    normalizedSpeed = ShareOut(clips, {{area.a, 1 - bc.x - bc.y}, {area.b, bc.x}, {area.c, bc.y}}, layerWeight);
}

int State::FindBestBlendTreeArea(Vector2 position, Vector2& bestBc) const {
    const auto corner = [&](int point) { return Vector3(blendTreePoints[point].position, 0); };
    const Vector3 place(position, 0);
    int best = -1;
    float nearest = 1000;
    bestBc = Vector2(0);
    for (int i = 0; i < blendTreeAreas.Count(); ++i) {
        const BlendTreeArea& area = blendTreeAreas[i];
        Vector2 bc;
        const Vector3 closest =
            Geometry::GetClosestPointOnTriangle(corner(area.a), corner(area.b), corner(area.c), place, bc);
        const float distance = Distance(closest, place);
        // The negated test also skips a distance that is NaN. Of equally near areas the last one
        // wins.
        if (!(distance <= nearest)) continue;
        nearest = distance;
        best = i;
        bestBc = bc;
    }
    return best;
}

}
