/*
 * Shows what happens to a boss's ship through particles, engine flashes, material values and a
 * sound loop. The owner decides the state of the fight and calls in; the ship itself keeps little
 * more than two flash timers, which a hit sets to 0 and OnUpdate carries to 1. The builder look is
 * written largely into shared materials, so it has to be switched back explicitly. Devices of low
 * quality get no engine state effects and just one material for each hull part.
 */
#include "run/setpieces/boss/BossShipController.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/SceneObject.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "screens/performance/PerformanceManager.h"
#include "sequencer/OrrinSequence.h"
#include "sound/AudioEventData.h"
#include "sound/AudioEventManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// The number goes into the material itself, so every renderer that shares it changes too, and it
// stays until it is written again.
void SetOnSharedMaterial(const Renderer& renderer, const char* value, float number) {
    renderer.SharedMaterial()->values.SetFloat(value, number);
}

// Unlike the function above, this writes to the renderer's own values, so one engine can flash
// without the other even if both share a material.
void SetEngineFlash(Renderer& engine, float amount) {
    static const ValueId flashMult("_FlashMult");
    engine.Values().SetFloat(flashMult, amount);
}

void ShowEngineState(BossShipController::EngineState state, SceneObject& working, SceneObject& broken) {
    const bool shown = !IsLowQualityDevice();
    // Each test below rules out a single state: Working gives on and off, Damaged on and on,
    // Broken off and on.
    working.SetActive(shown && state != BossShipController::EngineState::Broken);
    broken.SetActive(shown && state != BossShipController::EngineState::Working);
}

}

void BossShipBountyBoxController::ToggleBuilderMaterial(bool enable) {
    SetOnSharedMaterial(*premiumRenderer, "_CurveType", enable ? 1 : 0);
}

// Writing the flash value once here takes that memory up front instead of at the first hit.
void BossShipController::OnAwake() {
    // Renderers take memory for each value that they get for the first time.
    SetEngineFlash(*engine1Renderer, 0);
    SetEngineFlash(*engine2Renderer, 0);
    EnableCustomShadow();
}

void BossShipController::EnableCustomShadow() {
    if (!IsLowQualityDevice()) return;
    // Each part keeps its first material alone. That drops the ship's second one, which
    // ToggleBuilderMaterials fades as the shadow, and is why that method checks the count.
    for (const auto& renderer : {shipRenderer, engine1Renderer, engine2Renderer, cageRenderer})
        renderer->SetSharedMaterials({renderer->SharedMaterial()});
}

void BossShipController::OnUpdate(float deltaTime) {
    UpdateFlash(engine1HitEffectTimer, *engine1Renderer, deltaTime);
    UpdateFlash(engine2HitEffectTimer, *engine2Renderer, deltaTime);
}

void BossShipController::UpdateFlash(float& timer, Renderer& engine, float deltaTime) const {
    // A finished flash costs nothing more. Its last value was written on the step that brought the
    // timer to 1.
    if (timer >= 1) return;
    // The timer is a share of the flash, not seconds. With a duration of 0.25, a frame of 0.05
    // seconds adds 0.2, so a flash takes about five frames. The clamp makes the last step read the
    // curve at exactly 1, however long the frame was.
    timer = Clamp01(timer + deltaTime / hitEffectDuration);
    SetEngineFlash(engine, hitEffectCurve->Evaluate(timer));
}

// ---------------------------------------------------------------- what shows

void BossShipController::SetIsEngine1Working(EngineState state) {
    ShowEngineState(state, *workingEngine1VFX, *brokenEngine1VFX);
}

void BossShipController::SetIsEngine2Working(EngineState state) {
    ShowEngineState(state, *workingEngine2VFX, *brokenEngine2VFX);
}

BossShipController::EngineState BossShipController::CalculateEngineState(float relativeEngineHealth) const {
    // The health is in percent, like the threshold. With the default of 20, a health of 19 is
    // Damaged and exactly 20 is still Working. Broken never comes from here, not even at 0, so the
    // owner has to pass that state itself.
    return relativeEngineHealth < engineDamagedThreshold ? EngineState::Damaged : EngineState::Working;
}

void BossShipController::SetIsBossStunned(bool stunned) { bossStunVFX->GetObject().SetActive(stunned); }

void BossShipController::SetCageVisible(bool visible) { cageRenderer->GetObject().SetActive(visible); }

void BossShipController::SetBountyBoxVisible(bool visible) {
    // A ship without a bounty box ignores the call, as it does in ThrowBountyBox and
    // ToggleBuilderMaterials.
    if (bountyBox) bountyBox->GetObject().SetActive(visible);
}

void BossShipController::ThrowBountyBox() {
    if (bountyBox) bountyBox->leapSequence->Play(true, false);
}

// ---------------------------------------------------------------- effects

void BossShipController::PlayShootVFX() { attackVFX->Play(); }

void BossShipController::PlaySpecialShootingVFX() { specialAttackVFX->Play(); }

void BossShipController::StopSpecialShootingVFX() {
    specialAttackVFX->Stop();
    specialAttackVFX->Clear();
}

void BossShipController::PlayEngine1HitVFX() {
    engine1HitVFX->Play();
    // This restarts the flash from 0, even in the middle of an earlier one. Callers that want the
    // flash without particles call PlayEngine1HitEffect directly.
    PlayEngine1HitEffect();
}

void BossShipController::PlayEngine2HitVFX() {
    engine2HitVFX->Play();
    PlayEngine2HitEffect();
}

void BossShipController::PlayBossHitVFX() { bossHitVFX->Play(); }

void BossShipController::PlayCageVFX() { cageOpenVFX->Play(); }

void BossShipController::PlayCrashVFX() {
    shipCrashedVFX->Play();
    crashEngine2VFX->Play();
    // No method of this class switches the fire off again.
    bossShipFire->SetActive(true);
}

// ---------------------------------------------------------------- materials and sound

void BossShipController::SetOnHull(const char* value, float number) {
    // Parts may share a material; it then gets the same number more than once, which changes
    // nothing.
    for (const auto& renderer : {shipRenderer, engine1Renderer, engine2Renderer, cageRenderer})
        SetOnSharedMaterial(*renderer, value, number);
}

void BossShipController::ToggleBuilderMaterials(bool enable) {
    const float number = enable ? 1 : 0;
    SetOnHull("_CurveType", number);
    // Leaving the builder sets the fog value to 0. A run that wants fog on the hull therefore has
    // to call ToggleRunnerFog after this method, not before it.
    SetOnHull("_FogEnabled", number);
    const List<Ref<Material>>& hull = shipRenderer->SharedMaterials();
    // The shadow is the ship renderer's second material. It is absent after EnableCustomShadow has
    // cut the list, and reading index 1 would then go past the end.
    const bool hasShadow = hull.size() > 1;
    if (hasShadow) hull[1]->values.SetFloat("_Fade", enable ? 0 : 1); // behind the islands there is no ground
    if (badgeLightRenderer) SetOnSharedMaterial(*badgeLightRenderer, "_CurveType", number);
    // Smoke and exhaust swap whole materials instead of changing a value, so this part affects the
    // renderers of this ship alone.
    for (const auto& smoke : {workingEngine1SmokeRenderer, workingEngine2SmokeRenderer})
        smoke->SetSharedMaterial(enable ? workingEngineSmokeBuilderMaterial : workingEngineSmokeRunnerMaterial);
    for (const auto& exhaust : {workingEngine1ExhaustRenderer, workingEngine2ExhaustRenderer})
        exhaust->SetSharedMaterial(enable ? workingEngineExhaustFireBuilderMaterial
                                          : workingEngineExhaustFireRunnerMaterial);
    if (bountyBox) bountyBox->ToggleBuilderMaterial(enable);
}

void BossShipController::PlayVehicleLoop() {
    // The old loop is stopped first. Otherwise its handle would be overwritten below, and this
    // class could no longer stop it.
    TryStopVehicleLoop();
    AudioEvent* loop =
        AudioEventManager::CreateAudioEvent(bossVehicleLoop, audioTransform, EAudioEventAttributes::AutoDelete);
    vehicleAudio = loop;
    // If no event was created, the handle is null and the ship stays silent; stopping it later
    // does nothing.
    if (loop) loop->Play();
}

void BossShipController::TryStopVehicleLoop() {
    if (vehicleAudio) vehicleAudio->Stop(false);
    // With the handle cleared, a second stop has no effect, so PlayVehicleLoop can call this
    // whether or not a loop is running.
    vehicleAudio = nullptr;
}

void BossShipController::Register() {
    using Self = BossShipController;
    // The bounty box has no Register of its own, so its class is registered here along with the
    // ship's.
    Class<BossShipBountyBoxController, Component>("BossShipBountyBoxController")
        .Field("PremiumRenderer", &BossShipBountyBoxController::premiumRenderer)
        .Field("LeapSequence", &BossShipBountyBoxController::leapSequence);
    Class<Self, Component>("BossShipController")
        .Field("ShipAnimation", &Self::shipAnimation)
        .Field("ShipRenderer", &Self::shipRenderer)
        .Field("Engine1Renderer", &Self::engine1Renderer)
        .Field("Engine2Renderer", &Self::engine2Renderer)
        .Field("CageRenderer", &Self::cageRenderer)
        .Field("BadgeLightRenderer", &Self::badgeLightRenderer)
        .Field("Seat", &Self::seat)
        .Field("Perch", &Self::perch)
        .Field("HitEffectCurve", &Self::hitEffectCurve)
        .Field("HitEffectDuration", &Self::hitEffectDuration)
        .Field("AttackVFX", &Self::attackVFX)
        .Field("SpecialAttackVFX", &Self::specialAttackVFX)
        .Field("Engine1HitVFX", &Self::engine1HitVFX)
        .Field("Engine2HitVFX", &Self::engine2HitVFX)
        .Field("BossHitVFX", &Self::bossHitVFX)
        .Field("BossStunVFX", &Self::bossStunVFX)
        .Field("CageOpenVFX", &Self::cageOpenVFX)
        .Field("WorkingEngine1VFX", &Self::workingEngine1VFX)
        .Field("BrokenEngine1VFX", &Self::brokenEngine1VFX)
        .Field("WorkingEngine1SmokeRenderer", &Self::workingEngine1SmokeRenderer)
        .Field("WorkingEngine1ExhaustRenderer", &Self::workingEngine1ExhaustRenderer)
        .Field("WorkingEngine2VFX", &Self::workingEngine2VFX)
        .Field("BrokenEngine2VFX", &Self::brokenEngine2VFX)
        .Field("WorkingEngine2SmokeRenderer", &Self::workingEngine2SmokeRenderer)
        .Field("WorkingEngine2ExhaustRenderer", &Self::workingEngine2ExhaustRenderer)
        .Field("BossShipFire", &Self::bossShipFire)
        .Field("WorkingEngineSmokeBuilderMaterial", &Self::workingEngineSmokeBuilderMaterial)
        .Field("WorkingEngineSmokeRunnerMaterial", &Self::workingEngineSmokeRunnerMaterial)
        .Field("WorkingEngineExhaustFireBuilderMaterial", &Self::workingEngineExhaustFireBuilderMaterial)
        .Field("WorkingEngineExhaustFireRunnerMaterial", &Self::workingEngineExhaustFireRunnerMaterial)
        .Field("BossVehicleLoop", &Self::bossVehicleLoop)
        .Field("AudioTransform", &Self::audioTransform)
        .Field("EngineDamagedThreshold", &Self::engineDamagedThreshold)
        .Field("ShipCrashedVFX", &Self::shipCrashedVFX)
        .Field("CrashEngine2VFX", &Self::crashEngine2VFX)
        .Field("BountyBox", &Self::bountyBox);
}

}
