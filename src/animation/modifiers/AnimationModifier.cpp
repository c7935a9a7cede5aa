/*
 * Decides who runs a modifier: itself in its late frame, or an order that calls it in list order.
 * The flag updateInLateUpdate carries that choice: listing a modifier clears it and taking it off
 * sets it, so that it is not updated twice a frame. A transform offset is one modifier that can
 * run either way.
 */
#include "animation/modifiers/AnimationModifier.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AnimationModifier::Register() {
    Class<AnimationModifier, Component>("AnimationModifier")
        .Field("updateInLateUpdate", &AnimationModifier::updateInLateUpdate);
}

void AnimationModifierOrder::AddAnimationModifier(AnimationModifier& modifier) {
    modifier.updateInLateUpdate = false;
    animationModifiers.push_back(&modifier);
}

void AnimationModifierOrder::RemoveAnimationModifier(AnimationModifier& modifier) {
    modifier.updateInLateUpdate = true;
    animationModifiers.Remove(&modifier);
}

// Entries that come in through the registered field never pass AddAnimationModifier, so their flag
// is cleared here.
void AnimationModifierOrder::WhenStarted() {
    for (AnimationModifier* modifier : animationModifiers)
        if (modifier) modifier->updateInLateUpdate = false;
}

void AnimationModifierOrder::EachLateFrame() {
    // The handlers of a modifier may change the list.
    for (size_t i = 0; i < animationModifiers.size(); ++i)
        if (AnimationModifier* modifier = animationModifiers[i]) modifier->UpdateModifier();
}

void AnimationModifierOrder::Register() {
    Class<AnimationModifierOrder, Component>("AnimationModifierOrder")
        .Field("animationModifiers", &AnimationModifierOrder::animationModifiers);
}

// The position moves along the parent's axes, while the rotation, multiplied from the right, turns
// about the bone's own.
void TransformOffset::UpdateModifier() {
    Transform& own = GetTransform();
    own.SetLocalPosition(own.LocalPosition() + offsetPosition);
    own.SetLocalRotation(own.LocalRotation() * offsetRotation);
    own.SetLocalScale(own.LocalScale() * offsetScale);
}

void TransformOffset::Register() {
    Class<TransformOffset, AnimationModifier>("TransformOffset")
        .Field("offsetPosition", &TransformOffset::offsetPosition)
        .Field("offsetEulerRotation", &TransformOffset::offsetEulerRotation)
        .Field("offsetScale", &TransformOffset::offsetScale);
}

}
