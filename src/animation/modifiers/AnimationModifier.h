#pragma once

#include "engine/maths/Maths.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// Adjusts bones in the late frame, after clips have written their pose.
class AnimationModifier : public Engine::Component {
public:
    bool updateInLateUpdate = true; // otherwise an `AnimationModifierOrder` runs it

    virtual void UpdateModifier() {}
    void EachLateFrame() override {
        if (updateInLateUpdate) UpdateModifier();
    }

    static void Register();
};

/// Runs modifiers in a fixed order, once a frame, whether they are enabled or not.
class AnimationModifierOrder : public Engine::Component {
public:
    Engine::List<Engine::Ref<AnimationModifier>> animationModifiers;

    void AddAnimationModifier(AnimationModifier& modifier);
    /// The modifier runs by itself again.
    void RemoveAnimationModifier(AnimationModifier& modifier);

    void WhenStarted() override;
    void EachLateFrame() override;

    static void Register();
};

/// Adds a fixed offset to the pose of its own transform, which a clip has to write anew in every frame.
class TransformOffset : public AnimationModifier {
public:
    Engine::Vector3 offsetPosition{0}, offsetEulerRotation{0}, offsetScale{1};

    void WhenCreated() override { offsetRotation = Engine::FromEuler(offsetEulerRotation); }
    void UpdateModifier() override;

    static void Register();

private:
    Engine::Rotation offsetRotation = Engine::NoRotation;
};

}
