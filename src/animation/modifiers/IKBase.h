#pragma once

#include "animation/modifiers/AnimationModifier.h"
#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

enum class IKAxis : int { X, Y, Z, None };

/// A modifier that turns joints so that an effector comes to a target.
class IKBase : public AnimationModifier {
public:
    Engine::CallbackList<IKBase&> onPreUpdateEvent, onPostUpdateEvent;
    /// It is given the effector's position, and the target's, which a subscriber may change.
    Engine::CallbackList<IKBase&, Engine::Vector3, Engine::Vector3&> onPreUpdateTargetPositionEvent;
    Engine::Ref<Engine::Transform> transformTarget;

    virtual void ResetIK() {}

    /// The unit vector of an axis; zero for `None`.
    static Engine::Vector3 GetAxis(IKAxis axis);

    static void Register();
};

}
