#pragma once

#include "kinds/GadgetType.h"
#include "run/setpieces/gadgets/GadgetActions.h"
#include "run/setpieces/gadgets/animation/BaseAnimationController.h"

namespace Brenvik::Velmora {

/// What the three gadgets' controllers share. A stage has two of them: one moves the rider, the other the vehicle.
class GadgetAnimationController : public BaseAnimationController {
public:
    std::span<const Action> SupportedActions() const override;
    std::span<const HitAction> SupportedHitActions() const override;
    std::span<const FightAction> SupportedFightActions() const override;
    void OnAwake() override;

    void SetAnimationInAir(bool enable) { SetParameter(parameterInAirIndex, enable); }
    void SetAnimationInFinalChase(bool enable) { SetParameter(parameterInFinalChaseIndex, enable); }
    void SetJumpIndex(int index) { SetParameter(parameterJumpIndexIndex, index); }

    /// The name of the trigger that takes the stage's own actions.
    virtual const char* StageActionParameter() const = 0;

protected:
    void SetStageAction(int action) { SetParameter(parameterStageActionIndex, action); }

private:
    int parameterStageActionIndex = -1;
    int parameterInAirIndex = -1;
    int parameterInFinalChaseIndex = -1;
    int parameterJumpIndexIndex = -1;
};

class JetbikeAnimationController : public GadgetAnimationController {
public:
    const char* StageActionParameter() const override { return "JetbikeAction"; }
    void SetJetbikeAction(JetbikeAction action) { SetStageAction(static_cast<int>(action)); }
};

class LaserShipAnimationController : public GadgetAnimationController {
public:
    std::span<const Action> SupportedActions() const override;
    std::span<const FightAction> SupportedFightActions() const override;
    const char* StageActionParameter() const override { return "LasershipAction"; }
    void SetLasershipAction(LaserShipAction action) { SetStageAction(static_cast<int>(action)); }
};

class SupersonicBoardAnimationController : public GadgetAnimationController {
public:
    void OnAwake() override;
    const char* StageActionParameter() const override { return "SupersonicBoardAction"; }
    void SetSupersonicBoardAction(SupersonicBoardAction action) { SetStageAction(static_cast<int>(action)); }
    void SetCurrentLaneForGrindAnimation(int lane) { SetParameter(parameterCurrentLaneIndex, lane); }

private:
    int parameterCurrentLaneIndex = -1;
};

/// Moves the thief or his jetpack. It takes none of the hero's actions.
class JetpackBossAnimationController : public BaseAnimationController {
public:
    void OnAwake() override;
    void SetJetpackBossAction(JetpackBossAction action) {
        SetParameter(parameterBossActionIndex, static_cast<int>(action));
    }
    void SetJetpackGadgetType(GadgetType type) {
        SetParameter(parameterJetpackGadgetTypeIndex, static_cast<int>(type));
    }

private:
    int parameterBossActionIndex = -1;
    int parameterJetpackGadgetTypeIndex = -1;
};

/// Also teaches the checker the parameters that they write and the events that a stage waits for.
void RegisterGadgetAnimationControllers();

}
