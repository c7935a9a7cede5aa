#pragma once

#include <initializer_list>

#include "characters/CharacterAnimationUpgradeVfxData.h"
#include "characters/CharacterType.h"
#include "characters/MaterialValues.h"
#include "characters/addons/JointsController.h"
#include "characters/roster/SkinPartType.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Component.h"
#include "screens/performance/PerformanceManager.h"

namespace Engine {
class ClipPlayer;
class Particles;
class Shader;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class AddOnController;
class EffectController;
class KiteController;
class MagnetEffectController;
class ParticleSystemEffect;
class SkinData;
class SnowballController;
class SuperpowerController;

/// The model of one skin: its renderers, joints, shadow, and the effects it wears in a run. Locked parts of the skin
/// show as a hologram. Body, head and both eyes are required; whatever else a template leaves out is skipped.
///
/// Materials are in VqCharacterControllerLook.cpp, effects in VqCharacterControllerEffects.cpp.
class VqCharacterController : public Engine::Component {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;

    Engine::Ref<SkinData> skinData; // the owner sets it, so skins may share a template

    // Authored. What a template leaves out is looked for under the names that docs/characters.md gives.
    Engine::Ref<Engine::ClipPlayer> animation;
    Engine::Ref<Engine::Transform> characterTransform;
    Engine::Ref<Engine::Transform> leftEyeCustomDataJoint, rightEyeCustomDataJoint; // they place the eyes' texture
    Engine::Ref<Engine::Transform> animationCameraTransform, animationCameraAttribute;
    Engine::Ref<Engine::Material> eyeMaterial, shadowMaterial;
    Engine::Ref<Engine::Renderer> bodyRenderer, headRenderer, eyeRendererL, eyeRendererR;
    Engine::Ref<Engine::Renderer> gearBodyRenderer, glassRenderer, specialItemRenderer;
    Engine::List<Engine::Ref<Engine::Renderer>> gearHeadRenderers, shadowRenderers;
    Engine::Ref<Engine::Transform> crystalGlow;
    Engine::Ref<Engine::Transform> headJoint, rootJoint, jointsRoot, bodyJoint;
    Engine::Ref<Engine::Transform> vfxJoint, addonJoint; // the parents of effects, and of kite and snowball
    Engine::Ref<Engine::Transform> leftFootJoint, rightFootJoint, leftHandJoint, rightHandJoint;
    Engine::List<Engine::Ref<Engine::Transform>> earJoints;
    bool animateScales = false;
    float defaultHeadScale = 1, defaultRootScale = 1;
    float runnerHeadScale = 1, runnerRootScale = 1;
    JointsController jointsController;
    Engine::List<CharacterAnimationUpgradeVfxData> characterAnimationUpgradeVfxDatas;

    // What it wears, once the operations below have made it.
    Engine::Ref<MagnetEffectController> magnet;
    Engine::Ref<EffectController> shield, doubleCoin, power;
    Engine::Ref<Engine::Particles> vertigo, smack, cocoSmack, floorFallSmoke, hitSmoke, ropeSparks, fireworks;
    Engine::Ref<Sequence> waterSplash, checkpointHit, saveMeCharge;
    Engine::Ref<SuperpowerController> superpowerController;
    Engine::Ref<KiteController> kiteController;
    Engine::Ref<SnowballController> snowballController;
    Engine::Ref<ParticleSystemEffect> coinPickup, tokenPickup;
    Engine::List<Engine::Ref<AddOnController>> activeAddOns;

    bool canPlaySkinAnim = false;

    static VqCharacterController& Load(const VqCharacterController& characterReference);
    /// The owner calls it once, right after `Load`.
    void OnAwake();
    void OnUpdate(float deltaTime);
    void OnLateUpdate();
    /// Back to the scales outside a run.
    void Reset();
    void SetRunnerScales(bool instant);
    JointsController& GetJointsController() { return jointsController; }

    // Visibility.
    void SetCharacterActive(bool enable);
    void EnableRenderers(bool enable);
    bool IsRenderersEnabled() const { return isRenderersEnabled; }
    void EnableBodyAddon(bool enable);
    void TryEnableSpecialItem(bool enable);
    void SetVfxVisible(bool visible);
    void EnableEffects();
    /// As a run ends: what the clips have begun won't hear from them again.
    void DisableEffects();
    void ResetCheckpointHit();
    /// Head, body, gear and special item.
    const Engine::List<Engine::Ref<Engine::Renderer>>& AllRenderers();

    // The look of locked skins and parts.
    void ChangeToHologramMaterials();
    void ChangeToNormalMaterials();
    /// For good: a skin that is unlocked later gets a new model.
    void FullyLockCharacter();
    /// Locks every part but the given ones.
    void LockParts(SkinPartType currentSkinPartType);
    void UpdateHologramBasedOnUnlockedSkinParts();
    /// A still picture: the locked parts are `value` of a hologram, 0 to 1.
    void SetLockedPartsHologramToValue(float value);
    /// A still picture in which only `part` looks unlocked.
    void DMSetLockedPartsHologramToValue(SkinPartType part);
    void SetHologramAnimationParameters(float lerp, float intensity, float speed,
                                        std::shared_ptr<Engine::Curve> curveUp,
                                        std::shared_ptr<Engine::Curve> curveDown);
    void EnableLockedSkinPartsAnimation(bool enable) { canAnimateLockedSkinParts = enable; }
    /// Hides all but one part, for good.
    void ShowOnlySkinPart(SkinPartType type, Engine::Shader* maskShader);

    // Other changes of the materials.
    void ToggleBuilderMaterials(bool enable);
    void EnableGlow(bool enable);
    /// Draws the hero after a tunnel, or as usual again.
    void ChangeMaterialRenderQueue(bool enable);
    void SetColorValues(Engine::Colour lightColor, Engine::Colour wrapColor);
    void ResetColorValues();

    // The shadow on the ground. Devices of low quality have none.
    void TryEnableShadow(PerformanceManager::Quality quality, Engine::Material* customShadowMaterial = nullptr);
    void TryEnableShadow(bool enable, Engine::Material* customShadowMaterial = nullptr);
    void ChangeShadowRenderQueue(bool enable);
    void SetShadowValues(float yOffset, float normalisedDistanceFromGround);

    // Each of these copies its template once, and does nothing without one.
    void InstantiateShield(const EffectController* reference);
    void InstantiateMagnet(const MagnetEffectController* reference);
    void InstantiateDoubleCoins(const EffectController* reference);
    void InstantiatePower(const EffectController* reference);
    void InstantiateCoinPickup(const ParticleSystemEffect* reference);
    void InstantiateTokenPickup(const ParticleSystemEffect* reference);
    void InstantiateSuperpower(const SuperpowerController* reference);
    void InstantiateVertigo(const Engine::Particles* reference);
    void InstantiateSmack(const Engine::Particles* reference);
    void InstantiateCocoSmack(const Engine::Particles* reference);
    void InstantiateFloorFallSmoke(const Engine::Particles* reference);
    void InstantiateHitSmoke(const Engine::Particles* reference);
    void InstantiateRopeSparks(const Engine::Particles* reference);
    void InstantiateFireworks(const Engine::Particles* reference);
    void InstantiateWaterSplash(const Sequence* reference);
    void InstantiateCheckpointHit(const Sequence* reference, CharacterType characterType);
    void InstantiateSaveMeCharge(const Sequence* reference, CharacterType characterType);
    void InstantiateKite(const KiteController* reference);
    /// It uses the save-me charge, so make that first.
    void InstantiateSnowball(const SnowballController* reference);
    void AttachGadget(AddOnController& gadget, bool attachShadow);

    // Clip events.
    /// Throws ArgumentError for an index without an effect.
    void OnSpawnBuilderVfx(int index);
    void DMPlayTranslateSkinAnim() { canPlaySkinAnim = true; }

    VqCharacterController();
    ~VqCharacterController() override;
    void WhenContentLoaded() override;
    void WhenDestroyed() override;

    static void Register();

private:
    /// Which of the model's materials an operation means.
    enum Pieces : unsigned { Body = 1, Head = 2, Eyes = 4, GearBody = 8, GearHead = 16, Item = 32 };
    static constexpr unsigned Dressed = Body | Head | GearBody | GearHead;
    template <class Change> void ForMaterials(unsigned pieces, Change change);
    void SetFloat(unsigned pieces, Engine::ValueId id, float value);
    void SetPartChannels(SkinPartType unlocked, float lockedValue);

    void UpdateEyes();
    void UpdateScales();
    void AnimateLockedSkinParts();
    void TryHideEars();
    void OnQualityChanged(PerformanceManager::Quality quality);
    void EnableCustomShadow(bool enable, Engine::Material* customShadowMaterial);

    bool isRenderersEnabled = false;
    Engine::List<Engine::Ref<Engine::Renderer>> renderers;
    RendererMaterialPairs rendererMaterialPairs;

    float targetHeadScale = 1, targetRootScale = 1;
    float currentHeadScale = 1, currentRootScale = 1;

    PerformanceManager::Quality deviceQuality = PerformanceManager::Quality::Undefined;
    bool isShadowEnabled = false;
    std::unique_ptr<Engine::Material> dunmarShadowMaterial; // this model's own copy
    Engine::Ref<Engine::Material> currentShadowMaterial;

    bool locked = false;
    SkinPartType currentSkinPartTypes = NoSkinParts; // the unlocked ones
    bool canAnimateLockedSkinParts = true;
    bool animationDown = false;
    float lerpForHologramAnimation = 0;
    float hologramAnimationIntensity = 1;
    float hologramAnimationSpeed = 1.5f; // half pulses a second
    std::shared_ptr<Engine::Curve> hologramAnimationCurveUp = Engine::Curve::EaseInOut(0, 0, 1, 1);
    std::shared_ptr<Engine::Curve> hologramAnimationCurveDown = Engine::Curve::EaseInOut(0, 1, 1, 0);

    struct BuilderVfx {
        Engine::Ref<Engine::SceneObject> prefab, instance;
    };
    std::vector<BuilderVfx> builderVfxInstances;
};

}
