#pragma once

#include <optional>

#include "characters/CharacterType.h"
#include "characters/addons/JointsController.h"
#include "effects/environment/EnvironmentConfig.h"
#include "engine/maths/Curve.h"
#include "kinds/RaccoonType.h"
#include "kinds/SeasonalConfigType.h"
#include "run/placeables/base/RenderersQualityManager.h"
#include "run/placeables/enemies/RaccoonLevel.h"
#include "screens/performance/PerformanceManager.h"

namespace Engine {
class Material;
class ValueId;
}

namespace Brenvik::Velmora {

class AddOnController;
class AnimationStateMachine;
class RaccoonAnimationController;
class RaccoonAnimationEvents;

/// The model of a raccoon, on the track or as a boss: its eyes, hit flash, light, costume and add-ons. It is made once
/// and used again: `Preload` when it is made, `Init` whenever it is placed, `OnUpdate` each frame, `Reset` before the
/// next use.
class RaccoonCharacterController : public Engine::Component {
public:
    RaccoonType raccoonType = RaccoonType::Basic; // the first `Init` replaces it
    Engine::Ref<AnimationStateMachine> raccoonASM;
    Engine::Ref<RaccoonAnimationController> raccoonAnimationController;
    Engine::Ref<Engine::Transform> rootJoint, animatedJoint, colliderJoint, leftHandJoint, rightHandJoint;
    Engine::List<Engine::Ref<Engine::Renderer>> bodyRenderers;
    std::shared_ptr<Engine::Curve> hitEffectCurve = Engine::Curve::Line(0, 1, 1, 0); // the flash over its time, 0 to 1
    Engine::Ref<Engine::Material> eyeMaterial;
    Engine::Ref<Engine::Renderer> eyesRenderer;
    /// The eyes of a raccoon that is knocked into the screen: one renderer for both, or else one for each.
    Engine::Ref<Engine::Renderer> eyesLODRenderer, eyeRendererL, eyeRendererR;
    Engine::Ref<Engine::Transform> leftEyeCustomDataJoint, rightEyeCustomDataJoint; // they place the eyes' texture
    Engine::Ref<Engine::SceneObject> oskerElectricityBallPrefab, tibboHitEffectPrefab;
    JointsController jointsController;
    Engine::List<Engine::Ref<AddOnController>> raccoonAddOnsReferences; // for `EquipRandomAddOn`
    RenderersQualityManager renderersQualityManager;
    float maxShineAmount = 0.7f;

    Engine::Ref<AddOnController> currentAddon; // the one equipped last

    RaccoonCharacterController();
    ~RaccoonCharacterController() override;

    void Preload();
    /// Copies the materials for a flight into the screen in what it wears now, so that the hit allocates nothing.
    void PreloadOverdraw();
    /// The first call fixes kind, season and whether it animates itself.
    void Init(bool enableAnimation, float shadowYOffset, RaccoonType type, SeasonalConfigType seasonalConfigType,
              std::optional<RaccoonLevel> raccoonLevel = {},
              std::optional<PerformanceManager::Quality> performanceQualityLevel = {});
    void Reset();
    void OnUpdate(float deltaTime);
    void WhenDestroyed() override;

    void PlayAlert();
    /// Plays one of its defeats. From index 3 on, a basic raccoon flies into the screen.
    void PlayDefeat(int index);
    void PlayDefeatNoRandom();
    void PlayRecover();
    RaccoonAnimationEvents* AnimationEvents() const;
    bool CanFlyToTheScreen() const { return canFlyToTheScreen; }
    /// Only a basic raccoon can.
    void SetCanFlyToTheScreen(bool value) { canFlyToTheScreen = value && raccoonType == RaccoonType::Basic; }

    /// A white flash of a quarter of a second.
    void PlayHitEffect() { hitEffectTimer = 0; }
    void SpawnSuperpowerHitEffect(CharacterType characterType);
    void SetEnvironmentColors(const LightElement& values);
    void TryEnableShadow(bool enable);
    void ToggleBuilderMaterials(bool enable);
    void ToggleMaterialsRunner(bool enableFog);

    /// Throws if `raccoonAddOnsReferences` is empty.
    void EquipRandomAddOn();
    /// Each template is copied once and then stays with the raccoon. Does nothing without a template.
    void EquipAddOnAndAddToList(const AddOnController* goReference);
    void EquipCostumeAndAddToList(Engine::Material* material);
    void UnEquipAllAddOns();

    static void Register();

private:
    static constexpr int OverdrawQueue = 2001;

    void SetEyesMaterials();
    void SetShadowPosition(float height);
    void SetIdleAnimation();
    void SetFlashing(float amount, Engine::Colour shine);
    void SetSkinnedEyeMode(bool skinned);
    void UpdateEyesAnimation();
    void SetEnvironmentColorForRenderer(Engine::Renderer& renderer) const;
    void SetFloatOnMaterials(Engine::ValueId id, float value);
    void PrepareForOverdraw(Engine::Renderer& renderer, bool noCull);
    void PrepareForOverdraw();
    void EndOverdraw();

    struct SpawnedAddOn {
        Engine::Ref<AddOnController> reference, instance;
    };
    /// The materials with which a renderer draws over everything, kept for each costume that it has worn.
    struct Overdrawn {
        Engine::Ref<Engine::Renderer> renderer;
        Engine::Ref<Engine::Material> usual;
        std::unique_ptr<Engine::Material> onTop, afterwards;
        Engine::List<Engine::Ref<Engine::Material>> spare; // these two, or while they are in use the renderer's own
        bool inUse = false;

        void Exchange();
    };

    bool inited = false;
    bool canFlyToTheScreen = false;
    bool isEyeMeshSkinned = false;
    bool isOverdrawing = false;
    float hitEffectTimer = 1; // the flash runs while it is below 1
    LightElement lightValues;
    std::unique_ptr<Engine::Material> eyeMaterialInstance, leftEyeMaterial, rightEyeMaterial;
    Engine::Ref<Engine::SceneObject> oskerHitEffect, tibboHitEffect;
    std::vector<SpawnedAddOn> spawnedAddOns;
    std::vector<Overdrawn> overdrawn;
};

}
