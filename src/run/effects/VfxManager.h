#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "run/effects/ParticleType.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

class PrefabPoolManager;
class VFXPoolBase;

struct VfxConfig {
    Engine::Ref<VFXPoolBase> vfxPrefab;
    ParticleType particleType = ParticleType::None;
    Engine::Vector3 offset{0};            // added to the instance's local position
    Quality quality = Quality::Undefined; // the lowest device quality that shows it
};

/// Plays pooled bursts on the track, and takes each back a second of run time later.
/// The run scene places the template "effects/vfx".
class VfxManager : public Engine::Component {
public:
    static constexpr float VfxLifetime = 1;

    Engine::Ref<PrefabPoolManager> prefabPoolManager;
    Engine::List<VfxConfig> vfxConfiguration;

    void Init();
    /// Throws ArgumentError if the type has no template.
    void Play(ParticleType type, Engine::Vector3 position, float scale = 1, Engine::Transform* parentObject = nullptr,
              const ColorSetting& colorSetting = {});
    void OnUpdate();
    void CleanupDelayedDespawns();

    static void Register();

private:
    struct SpawnedVFX {
        Engine::Ref<VFXPoolBase> object;
        float spawnTime = 0;
    };
    const VfxConfig* FindConfig(ParticleType type) const;
    void DespawnOldest();

    Engine::List<SpawnedVFX> spawnedFXs; // the oldest first
};

}
