/*
 * Offers the calls through which a run drives a gadget stage, all of them without effect. Callers
 * can prepare a gadget, update, start a chase, crash and end the run without first asking whether
 * gadgets exist. No state is kept, so the order of these calls doesn't matter yet.
 */
#pragma once

#include "characters/animation/MainCharacterAnimationController.h"
#include "economy/GadgetType.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class CharacterInstance;
class RunnerController;

/// Not built yet: the gadget stages and their chase.
class RunnerGadgetsController : public Engine::Component {
public:
    void Init(RunnerController&) {}
    void PrepareGadget(CharacterInstance&, GadgetType) {}
    // Gives null for every type, so a caller has to check the result before using it.
    Engine::Ref<Engine::Component> GetGadgetControllerByType(GadgetType) const { return nullptr; }
    void SetGadgetStageLength(float /*stageLength*/, float /*chaseLength*/) {}
    void OnUpdate(float /*deltaTime*/) {}
    void OffsetTo000(Engine::Vector3 /*offset*/) {}
    // Action is nested in its class, which a forward declaration can't offer, so the full header
    // is included above.
    void TrySetAnimationAction(MainCharacterAnimationController::Action) {}
    void TrySetHitAnimationAction(MainCharacterAnimationController::HitAction) {}
    void TrySetFightAction(MainCharacterAnimationController::FightAction) {}
    void TrySetAnimationInAir(bool /*enable*/) {}
    void OnChaseStart() {}
    void OnCrash() {}
    void OnSaveMe() {}
    void OnWhiteScreenToGadgetStage() {}
    void OnWhiteScreenFromGadgetStage() {}
    void OnPortalEntered() {}
    void EndRun() {}
};

}
