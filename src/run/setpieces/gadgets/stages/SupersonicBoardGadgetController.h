#pragma once

#include "run/setpieces/gadgets/GadgetActions.h"
#include "run/setpieces/gadgets/stages/BaseGadgetController.h"

namespace Brenvik::Velmora {

class SupersonicBoardAnimationController;
class SupersonicBoardAnimationEvents;
class SupersonicBoardController;
enum class SupersonicBoardWorldState : int;

/// The stage of the supersonic board: its canal floods, and it has rails to grind and pipes to loop in. The board is
/// thrown at the thief, so the hero runs the last stretch on foot.
class SupersonicBoardGadgetController : public BaseGadgetController {
public:
    Engine::Ref<SupersonicBoardAnimationController> characterAnimationController, gadgetAnimationController;
    Engine::Ref<SupersonicBoardController> supersonicBoardController;

    /// Does nothing unless the board is ridden.
    void SetSupersonicBoardAction(SupersonicBoardAction action);

    float BossHitDistance() const override { return 8; }
    GadgetController& GetController() const override;
    void PrepareGadget(CharacterInstance& character) override;
    void OnUpdate(float deltaTime) override;
    void EndRun() override;
    void OnWhiteScreenToGadgetStage() override;
    void OnChaseStart() override;
    void OnFinalChaseStart() override;
    void OnCatchUpToBoss() override;

    static void Register();

private:
    std::array<GadgetAnimationController*, 2> AnimationControllers() const override;
    SupersonicBoardAnimationEvents& BoardEvents() const;
    void OnDismount() override;

    void SubscribeToRunnerEvents(bool enable) override;
    void OnSupersonicBoardWorldStateChange(SupersonicBoardWorldState state);
    void OnSpeedRampEnter();
    void OnGrindStart();
    void OnGrindEnd();

    void SubscribeToCharacterEvents(bool enable) override;
    void OnDuckStart() override;
    void OnDuckEnd() override;
    void OnGrindFailed();
    void OnStartLoopingTunnel();
    void OnEndLoopingTunnel();
    void OnHoverForwardStart();
    void OnHoverForwardEnd();
    void OnBossFightWowMoment();
    void OnBossBoardContact() { hasHitBoss = true; }

    bool hasHitBoss = false; // a state machine can't be reset inside its own event, so the update does it
};

}
