#pragma once

#include "engine/maths/Curve.h"
#include "engine/objects/Component.h"
#include "sound/AudioEvent.h"

namespace Engine {
class ClipPlayer;
class Material;
class Particles;
class Renderer;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// The premium box that a boss carries in place of a captive.
class BossShipBountyBoxController : public Engine::Component {
public:
    Engine::Ref<Engine::Renderer> premiumRenderer;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> leapSequence; // out of the cage and of the picture

    void ToggleBuilderMaterial(bool enable);
};

/// A boss's ship: the state of its engines, its effects, its sound, and its look in the run or in the builder.
class BossShipController : public Engine::Component {
public:
    enum class EngineState : int { Working, Damaged, Broken };

    Engine::Ref<Engine::ClipPlayer> shipAnimation;
    Engine::Ref<Engine::Renderer> shipRenderer, engine1Renderer, engine2Renderer, cageRenderer;
    Engine::Ref<Engine::Renderer> badgeLightRenderer; // optional
    Engine::Ref<Engine::Transform> seat, perch;       // where its clips carry the raccoon and the captive
    std::shared_ptr<Engine::Curve> hitEffectCurve = Engine::Curve::Line(0, 1, 1, 0); // the flash over its time, 0 to 1
    float hitEffectDuration = 0.25f;
    Engine::Ref<Engine::Particles> attackVFX, specialAttackVFX, engine1HitVFX, engine2HitVFX, bossHitVFX, bossStunVFX,
        cageOpenVFX, shipCrashedVFX, crashEngine2VFX;
    Engine::Ref<Engine::SceneObject> workingEngine1VFX, brokenEngine1VFX, workingEngine2VFX, brokenEngine2VFX,
        bossShipFire;
    Engine::Ref<Engine::Renderer> workingEngine1SmokeRenderer, workingEngine1ExhaustRenderer;
    Engine::Ref<Engine::Renderer> workingEngine2SmokeRenderer, workingEngine2ExhaustRenderer;
    Engine::Ref<Engine::Material> workingEngineSmokeBuilderMaterial, workingEngineSmokeRunnerMaterial;
    Engine::Ref<Engine::Material> workingEngineExhaustFireBuilderMaterial, workingEngineExhaustFireRunnerMaterial;
    Engine::Ref<AudioEventData> bossVehicleLoop;
    Engine::Ref<Engine::Transform> audioTransform;
    float engineDamagedThreshold = 20;                  // percent of its stage's health
    Engine::Ref<BossShipBountyBoxController> bountyBox; // optional

    /// The owner calls it once, right after copying the template.
    void OnAwake();
    void OnUpdate(float deltaTime);

    // A damaged engine shows the effects of a working and of a broken one. Devices of low quality show neither.
    void SetIsEngine1Working(EngineState state);
    void SetIsEngine2Working(EngineState state);
    EngineState CalculateEngineState(float relativeEngineHealth) const;
    void SetIsBossStunned(bool stunned);
    void SetCageVisible(bool visible);
    void SetBountyBoxVisible(bool visible);
    void ThrowBountyBox();

    void PlayShootVFX();
    void PlaySpecialShootingVFX();
    void StopSpecialShootingVFX();
    void PlayEngine1HitVFX();
    void PlayEngine2HitVFX();
    void PlayEngine1HitEffect() { engine1HitEffectTimer = 0; }
    void PlayEngine2HitEffect() { engine2HitEffectTimer = 0; }
    void PlayBossHitVFX();
    void PlayCageVFX();
    void PlayCrashVFX();

    // These change shared materials.
    void ToggleBuilderMaterials(bool enable);
    void ToggleRunnerFog() { SetOnHull("_FogEnabled", 1); }

    void PlayVehicleLoop();
    void TryStopVehicleLoop();

    static void Register();

private:
    void EnableCustomShadow();
    void SetOnHull(const char* value, float number);
    void UpdateFlash(float& timer, Engine::Renderer& engine, float deltaTime) const;

    AudioEventHandle vehicleAudio;
    float engine1HitEffectTimer = 1, engine2HitEffectTimer = 1; // a flash runs while its timer is below 1
};

}
