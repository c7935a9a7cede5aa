#pragma once

#include "characters/addons/SkinnedAddOnController.h"
#include "characters/animation/MainCharacterAnimationController.h"

namespace Brenvik::Velmora {

class AnimationStateMachine;

/// An add-on with a state machine of its own that follows the hero's actions. The machine's triggers "Action" and
/// "HitAction" get an action's position in the supported list, not its value.
class AnimatedAddOnController : public SkinnedAddOnController {
public:
    using Action = MainCharacterAnimationController::Action;
    using HitAction = MainCharacterAnimationController::HitAction;

    Engine::Ref<AnimationStateMachine> animationStateMachine;
    Engine::List<Action> supportedActions;
    Engine::List<HitAction> supportedHitActions;

    /// Leaves the add-on inactive.
    void Init(JointsController& jointsController, bool force) override;
    virtual const Engine::List<Action>& SupportedActions() const { return supportedActions; }
    virtual const Engine::List<HitAction>& SupportedHitActions() const { return supportedHitActions; }

    void Enable(bool enable);
    void TrySetAnimationAction(Action action);
    void TrySetHitAnimationAction(HitAction hitAction);
    void OnUpdate(float deltaTime);

    static void Register();

private:
    int parameterActionIndex = -1;
    int parameterHitActionIndex = -1;
};

}
