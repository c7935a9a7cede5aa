#pragma once

#include "engine/objects/List.h"
#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

struct ChancePlaceableProxyData {
    Engine::Ref<PlaceableProxyData> placeableProxyData;
    /// A weight among the other candidates.
    float spawnChance = 100;
};

/// Places one of several kinds, drawn by weight. The power pickup comes for certain once the run says that it is due.
class RandomObjectData : public PlaceableProxyData {
public:
    /// They give only the kind. Without candidates of its own it takes those of its kind's `RandomObject` template.
    Engine::List<ChancePlaceableProxyData> chancePlaceables;
    /// The level block sets it before each spawn.
    bool canSpawnPowerPickup = true;

    void SetSuperpowerSpawn(bool enable) { canSpawnPowerPickup = enable; }
    /// Gives none if no candidate may spawn.
    PlaceableObject* SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                          Engine::Vector3 offsetPosition, Engine::Vector3 characterPosition,
                                          Worlds world) override;
    PlaceableProxyData* GetRandomPlaceable(bool shouldSpawnSuperpower, RunnerController* runnerController) const;
    const Engine::List<ChancePlaceableProxyData>& Candidates() const;
    static bool IsSuperpowerProxy(const PlaceableProxyData& proxy);

    static void Register();
};

}
