#pragma once

#include "characters/CharacterType.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "run/setpieces/boss/BossFightAnimationAction.h"

namespace Engine {
class ContentCheck;
}

namespace Brenvik::Velmora {

class BossAnimationEvents;
class BossData;
class BossFightAnimationController;
class BossFightBackground;
class BossShipController;
class CharacterInstance;
class CharacterManager;
class RaccoonCharacterController;
class SpecialEventsManager;

/// Owns the one boss that shows, in a run or in the hub: its ship, the raccoon that flies it, and the hero in its cage.
/// Whoever spawns a boss calls `OnUpdate` each frame, and despawns it before another is spawned. See docs/boss.md.
class BossCharacterManager : public Engine::Component {
public:
    /// With `Visibility` a part rides on the ship and shows with it; with `None` it is on its own.
    enum class AttachnmentMode : int { None, Visibility };
    enum class AnimationCallbackTarget : int { Ship, CagedCharacter, MainCharacter };

    Engine::Ref<BossFightAnimationController> shipAnimationController, raccoonAnimationController,
        mainCharacterAnimationController, cagedCharacterAnimationController, environmentAnimationController;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;

    // What is spawned. Only the manager changes these.
    Engine::Ref<BossShipController> bossShipController;
    Engine::Ref<RaccoonCharacterController> raccoon;
    Engine::Ref<CharacterInstance> cagedCharacter;
    CharacterType cagedCharacterType = CharacterType::None;

    /// A ship or raccoon that exists is kept, whatever the data names.
    void SpawnBoss(const BossData& bossData, bool playVehicleAudio, bool allBossesDefeated);
    void SpawnBossShipWithRaccoon(const BossShipController& shipPrefab, const RaccoonCharacterController& raccoonPrefab,
                                  bool allBossesDefeated);
    /// Cages the hero of the world after this one. Throws if there is none.
    void SpawnCagedNextWorldCharacter(int worldIndex);
    /// A boss with a box keeps its cage.
    void DisableCage(bool isBountyBox);
    void DespawnCagedCharacter();
    void DespawnBossWithCagedCharacter();
    void ResetAnimators();

    /// Clip events' callbacks run at its end.
    void OnUpdate(float deltaTime);

    // The tap scene.
    void InitMainCharacterQTEController();
    /// Has workers read the hero's clips for it, before the run begins.
    void ReadTapSceneAhead() const;
    void SetMainCharacterAnimationControllerActive(bool active);
    void SetMainCharacterAnimationControllerCharacterType(CharacterType characterType);
    void AttachAnimatedBackground(const BossFightBackground& background);
    void SetEnvironmentVisible(bool visible);

    // Places. Clips move the ship from where these put it.
    void SetCagedCharacterAttachmentMode(AttachnmentMode mode);
    void SetRaccoonAttachmentMode(AttachnmentMode mode);
    /// The parts keep their local places.
    void SetParent(Engine::Transform* parent);
    void SetPosition(Engine::Vector3 position);
    /// Showing a hidden boss starts its state machines anew, so set their parameters afterwards.
    void SetBossVisible(bool value);

    // Materials.
    void TryToggleBuilderMaterials(bool enable);
    void EnableRunnerFog();
    void ToggleMaterialsRunner(bool enableFog);

    // Animation.
    void SetBossAnimation(BossFightAnimationAction action);
    void SetBossStage(BossFightAnimationStage stage);
    void SetBossBuilderLoopAnimation(BossBuilderLoopAnimation loop);
    void SetBuilderFarAnimationIndex(int index);
    void ResetAnimationTriggers();
    /// The first hears the hero's state machine, the second the ship's. Both end with the next despawn.
    void SubscribeForAnimationEvents(Engine::Callback<BossFightAnimationStage> idleHandler,
                                     Engine::Callback<> endStateReached);
    /// None before the part was first spawned.
    BossAnimationEvents* GetAnimationEvents(AnimationCallbackTarget target) const;
    /// It is called once, when a clip of the hub ends.
    void SetBuilderSwitchCallback(AnimationCallbackTarget target, Engine::Callback<> callback);

    void EachLateFrame() override;

    static void Register();

private:
    std::array<BossFightAnimationController*, 5> Controllers() const;
    Engine::Transform& CagedTransform() const;
    bool CarriesRaccoon() const;
    bool CarriesCagedCharacter() const;
    void Check(Engine::ContentCheck& check) const;

    AttachnmentMode cagedCharacterAttachmentMode = AttachnmentMode::None;
    AttachnmentMode raccoonAttachmentMode = AttachnmentMode::None;
    bool builderMaterialsFirstToggle = true; // the next look is applied even if it seems to be the current one
    bool builderMaterialsEnabled = false;
};

}
