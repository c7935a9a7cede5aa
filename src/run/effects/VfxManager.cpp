#include "run/effects/VfxManager.h"

#include "animation/GameTime.h"
#include "core/util/Assert.h"
#include "engine/content/ContentCheck.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "run/effects/VFXPoolBase.h"
#include "run/placeables/pools/PrefabPoolManager.h"

namespace Brenvik::Velmora {

void VfxManager::Init() {
    spawnedFXs.reserve(64);
    for (const VfxConfig& config : vfxConfiguration)
        if (config.vfxPrefab) prefabPoolManager->CreatePool(config.vfxPrefab, config.vfxPrefab->poolCount, false);
}

const VfxConfig* VfxManager::FindConfig(ParticleType type) const {
    const auto found = std::ranges::find(vfxConfiguration, type, &VfxConfig::particleType);
    return found != vfxConfiguration.end() && found->vfxPrefab ? &*found : nullptr;
}

void VfxManager::Play(ParticleType type, Engine::Vector3 position, float scale, Engine::Transform* parentObject,
                      const ColorSetting& colorSetting) {
    if (type == ParticleType::None) return;
    const VfxConfig* config = FindConfig(type);
    if (!config) throw Engine::ArgumentError(Engine::Format("VFX Config for type:{0} is null", Engine::NameOf(type)));
    const auto performance = PerformanceManager::Instance();
    if (performance && performance->DeviceQuality() < config->quality) return;

    const Engine::Ref<VFXPoolBase> effect =
        static_cast<VFXPoolBase*>(prefabPoolManager->Spawn(config->vfxPrefab->hashId));
    Engine::Transform& transform = effect->GetTransform();
    transform.SetParent(parentObject ? parentObject : &GetTransform());
    transform.SetPosition(position);
    transform.SetLocalScale(Engine::Vector3(scale));
    transform.SetLocalPosition(transform.LocalPosition() + config->offset);
    if (!colorSetting.propertyName.empty()) effect->SetEffectColor(colorSetting.propertyName, colorSetting.colorValue);
    for (auto& particles : effect->particleSystems) particles->PlayAll(false);
    spawnedFXs.push_back({effect, GameTime::time});
}

void VfxManager::OnUpdate() {
    while (!spawnedFXs.empty() && GameTime::time > spawnedFXs.front().spawnTime + VfxLifetime) DespawnOldest();
}

void VfxManager::CleanupDelayedDespawns() {
    while (!spawnedFXs.empty()) DespawnOldest();
}

void VfxManager::DespawnOldest() {
    const Engine::Ref<VFXPoolBase> effect = spawnedFXs.front().object;
    spawnedFXs.RemoveAt(0);
    if (effect) prefabPoolManager->Despawn(effect);
}

void VfxManager::Register() {
    using enum ParticleType;
    Engine::Enumeration<ParticleType>("ParticleType", {{"None", None},
                                                       {"Destruction", Destruction},
                                                       {"DestructionWithCoins", DestructionWithCoins},
                                                       {"CoinPickup", CoinPickup},
                                                       {"Teleport", Teleport},
                                                       {"CheckpointDestruction", CheckpointDestruction},
                                                       {"LandingBlast", LandingBlast},
                                                       {"DisappearPuff", DisappearPuff},
                                                       {"HitSparks", HitSparks},
                                                       {"BrickWallDestruction", BrickWallDestruction}});
    Engine::RecordClass<ColorSetting>("ColorSetting")
        .Field("PropertyName", &ColorSetting::propertyName)
        .Field("ColorValue", &ColorSetting::colorValue);
    Engine::RecordClass<VfxConfig>("VfxConfig")
        .Field("VfxPrefab", &VfxConfig::vfxPrefab)
        .Field("ParticleType", &VfxConfig::particleType)
        .Field("offset", &VfxConfig::offset)
        .Field("Quality", &VfxConfig::quality);
    Engine::Class<VfxManager, Component>("VfxManager")
        .Field("PrefabPoolManager", &VfxManager::prefabPoolManager)
        .Field("VfxConfiguration", &VfxManager::vfxConfiguration);

    // A type without a burst would fail in the middle of a run.
    Engine::ContentCheck::Add(typeid(VfxManager), [](Engine::Object& object, Engine::ContentCheck& check) {
        for (const auto& [name, value] : Engine::FindType(typeid(ParticleType))->Names())
            if (value != 0 && !static_cast<VfxManager&>(object).FindConfig(static_cast<ParticleType>(value)))
                check.Mistake("VfxConfiguration has no template for " + name);
    });
}

}
