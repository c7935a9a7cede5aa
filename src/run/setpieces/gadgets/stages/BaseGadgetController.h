#pragma once

#include <array>

#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class CameraFollowPlayer;
class CharacterInstance;
class CharacterPathKinematics;
class GadgetAnimationController;
class GadgetAnimationEvents;
class GadgetController;
class RunnerController;
class VqCharacterController;

/// Puts one gadget under the hero and drives it through its stage. From `PrepareGadget` to `Reset` the hero's own state
/// machine rests: two others, fed the same actions, move the rider and the vehicle, and the rider's clips time the
/// stage.
class BaseGadgetController : public Engine::Component {
public:
    using Action = MainCharacterAnimationController::Action;
    using HitAction = MainCharacterAnimationController::HitAction;
    using FightAction = MainCharacterAnimationController::FightAction;

    /// The final chase ends when the thief is nearer than this.
    virtual float BossHitDistance() const { return 2; }
    virtual GadgetController& GetController() const = 0;
    bool IsRidden() const { return isRidden; }

    /// Acts once.
    void Init(RunnerController& runner);
    virtual void PrepareGadget(CharacterInstance& character);
    virtual void OnUpdate(float deltaTime);
    /// Gives the hero back their own state machine, and takes the vehicle away. Does nothing unless it is ridden.
    void Reset();
    virtual void EndRun() { Reset(); }

    // These do nothing unless the gadget is ridden.
    void TrySetAnimationAction(Action action);
    void TrySetHitAnimationAction(HitAction hitAction);
    void TrySetFightAction(FightAction fightAction);
    void TrySetAnimationInAir(bool enable);

    // The steps of a stage, in their order.
    virtual void OnWhiteScreenToGadgetStage() = 0;
    virtual void OnChaseStart() = 0;
    void EnableSuperSpeed(bool enable);
    virtual void OnFinalChaseStart() = 0;
    virtual void OnCatchUpToBoss() = 0;
    void OnWhiteScreenFromGadgetStage();

    static void Register();

protected:
    /// The rider's, then the vehicle's.
    virtual std::array<GadgetAnimationController*, 2> AnimationControllers() const = 0;
    virtual bool CastsShadow() const { return true; }
    virtual void SubscribeToCharacterEvents(bool enable);
    virtual void SubscribeToRunnerEvents(bool /*enable*/) {}
    /// The gadget's own share of `Reset`, before the vehicle is hidden.
    virtual void OnDismount() = 0;

    virtual void OnGadgetCrash();
    virtual void OnGadgetRestart();
    virtual void OnDuckStart();
    virtual void OnDuckEnd();
    void OnDisableAnimatedCamera();
    void SetAnimationInFinalChase(bool enable);

    GadgetAnimationEvents& RiderEvents() const;
    CameraFollowPlayer& Camera() const;

    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    Engine::Ref<CharacterInstance> characterInstance;
    Engine::Ref<VqCharacterController> characterController;

private:
    void OnGadgetAppearStart();
    void OnGadgetAppearEnd();
    void OnEnableAnimatedCamera(float blendStart, float blendEnd);
    void SetRandomJumpIndex();
    void OnRiderStateChange(int layer, int from, int to);
    void EnableASMOnCharacter(bool enable);

    bool isRidden = false;
};

}
