/*
 * Declares the jet bike's stage, which holds the bike and its two state machines and fills in the
 * steps the base class leaves open. The base class reaches the private overrides through virtual
 * calls.
 */
#pragma once

#include "run/setpieces/gadgets/GadgetActions.h"
#include "run/setpieces/gadgets/stages/BaseGadgetController.h"

namespace Brenvik::Velmora {

class JetBikeController;
class JetbikeAnimationController;

/// The stage of the jet bike.
class JetbikeGadgetController : public BaseGadgetController {
public:
    // The first moves the rider, the second the bike. AnimationControllers must return them in
    // that order.
    Engine::Ref<JetbikeAnimationController> characterAnimationController, gadgetAnimationController;
    Engine::Ref<JetBikeController> jetBikeController;

    /// Does nothing unless the bike is ridden.
    void SetJetbikeAction(JetbikeAction action);

    GadgetController& GetController() const override;
    void PrepareGadget(CharacterInstance& character) override;
    void OnUpdate(float deltaTime) override;
    void OnWhiteScreenToGadgetStage() override;
    void OnChaseStart() override;
    void OnFinalChaseStart() override;
    void OnCatchUpToBoss() override;

    static void Register();

private:
    std::array<GadgetAnimationController*, 2> AnimationControllers() const override;
    // Adds the handlers with true and removes the same ones with false.
    void SubscribeToRunnerEvents(bool enable) override;
    void OnDismount() override;
    void OnDuckStart() override;
    void OnDuckEnd() override;
    void OnSpeedRampEnter();
};

}
