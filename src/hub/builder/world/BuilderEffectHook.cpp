/*
 * Keeps at most one instance of an effect and decides whether it may show. Nothing spawns until
 * Init has allowed it; after that SpawnEffectForLevel creates or destroys the instance as levels
 * change.
 */
#include "hub/builder/world/BuilderEffectHook.h"

#include "effects/vfx/BuilderEffectController.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "hub/builder/world/BuilderPerformanceSettings.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BuilderEffectHook::Init(bool lockedWorld, const BuilderPerformanceSettings& settings) {
    mayShow = !lockedWorld && (essential || settings.showIdleEffects);
}

void BuilderEffectHook::Deinit() {
    if (spawnedEffect) Destroy(&std::exchange(spawnedEffect, nullptr)->GetObject());
}

void BuilderEffectHook::SpawnEffectForLevel(int level) {
    if (levelIndices.Contains(level))
        SpawnEffect();
    else
        Deinit();
}

void BuilderEffectHook::SpawnEffect() {
    // Two levels in a row may both list the effect, and the running instance then carries on.
    if (!mayShow || spawnedEffect) return;
    spawnedEffect = &Instantiate(*effectPrefab, &GetTransform());
    spawnedEffect->OnSpawn(false);
}

void BuilderEffectHook::OnUpgradeStart(int level) {
    // Leaving level 1 asks about level 2. The pointer is kept, so a later Deinit still destroys
    // the object.
    if (spawnedEffect && !levelIndices.Contains(level + 1)) spawnedEffect->OnDespawn();
}

void BuilderEffectHook::Register() {
    Class<BuilderEffectHook, Component>("BuilderEffectHook")
        .Field("EffectPrefab", &BuilderEffectHook::effectPrefab)
        .Field("LevelIndices", &BuilderEffectHook::levelIndices)
        .Field("Essential", &BuilderEffectHook::essential);
}

}
