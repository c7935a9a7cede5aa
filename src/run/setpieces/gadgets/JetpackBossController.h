#pragma once

#include "characters/CharacterType.h"
#include "engine/objects/Component.h"
#include "kinds/GadgetType.h"
#include "run/setpieces/gadgets/GadgetActions.h"

namespace Engine {
class ClipPlayer;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class JetpackBossAnimationController;
class JetpackBossAnimationEvents;
class RaccoonCharacterController;
class RunnerController;

/// The thief who flies ahead through every gadget stage with the box. It shows what happens to him;
/// `RunnerGadgetsController` decides that, and moves him. Between stages his object is inactive.
class JetpackBossController : public Engine::Component {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;

    // The scale of the box's mesh while he carries it, and once it is to be collected.
    static constexpr float CarriedBoxScale = 10;
    static constexpr float DroppedBoxScale = 20;

    Engine::Ref<JetpackBossAnimationController> bossAnimationController, jetpackAnimationController;
    Engine::Ref<Engine::SceneObject> gadgetBox, gadgetBoxMeshGO;
    Engine::Ref<Engine::ClipPlayer> bossAnimation, jetpackAnimation;
    Engine::Ref<RaccoonCharacterController> raccoon;
    Engine::Ref<Sequence> boxFallVFXPrefab, exhaustSequence, bossHitVFXSequence;

    /// Once, with the run's scene. Leaves him hidden.
    void OnAwake(RunnerController& runner);
    /// Shows him with the box at the start of a stage.
    void Init();
    void SetEnvironmentColors();
    void TryUpdate(float deltaTime);
    void Reset();
    JetpackBossAnimationEvents& AnimationEvents() const;

    // These two do nothing while he is hidden.
    void SetJetpackGadgetType(GadgetType jetpackGadgetType);
    void SetJetpackAction(JetpackBossAction jetpackBossAction);

    void EnableBox(bool enable);
    /// The box stays where it is in the world.
    void ReleaseBox();
    void ReparentBox();
    void ResizeGadgetBox(float newScale);
    /// Follows the shift of the whole world, with a box that he has dropped.
    void OffsetTo000(Engine::Vector3 offset);

    void PlayBossDefeatVFX();
    void PlayBossDropVFX();
    void PlayBossHitVFX(CharacterType characterType);
    void PlayBossCollectedVFX(Engine::Transform* newParent);

    static void Register();

private:
    void DMGadgetBoxAddSkinPart();
    void PutBoxFallVFXOnBox();
    void OnBossCollectedVFXEnd(Sequence& sequence);

    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<Sequence> boxFallVFX;
    Engine::Ref<Engine::Transform> boxParent;
    Engine::Ref<Engine::SceneObject> dmEffectNengliangshi; // the partner edition's sign of skin parts in the box
    GadgetType gadgetType = GadgetType::None;
};

}
