#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class BuilderEffectHookController;
struct BuilderPerformanceSettings;

/// The place of an effect that shows at some levels of an attraction, or on a finished world. A locked world has none.
class BuilderEffectHook : public Engine::Component {
public:
    Engine::Ref<BuilderEffectHookController> effectPrefab;
    Engine::List<int> levelIndices;
    bool essential = false; // a part of the building, which devices without idle effects show too

    void Init(bool lockedWorld, const BuilderPerformanceSettings& settings);
    void Deinit();
    /// Shows or removes it.
    void SpawnEffectForLevel(int level);
    void SpawnEffect();
    /// Lets it fade if the level after this one doesn't have it.
    void OnUpgradeStart(int level);

    static void Register();

private:
    bool mayShow = false;
    Engine::Ref<BuilderEffectHookController> spawnedEffect;
};

}
