/*
 * Draws one candidate and places its template where this entry stands. `SpawnPlaceableObject` asks
 * the pick-ups controller whether a superpower is due, lets `GetRandomPlaceable` choose, reports
 * back whether the choice was one, and then places it with the base class's helpers.
 */
#include "run/placeables/data/RandomObjectData.h"

#include "engine/maths/Random.h"
#include "engine/registry/Class.h"
#include "kinds/Worlds.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/placeables/base/RandomObject.h"
#include "run/placeables/pickups/Pickup.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Returns a reference into this entry or into the template, so the list must not outlive them. It
// may be empty.
const List<ChancePlaceableProxyData>& RandomObjectData::Candidates() const {
    if (!chancePlaceables.empty()) return chancePlaceables;
    const auto* kind = dynamic_cast<const RandomObject*>(GetPrefabForWorld(Worlds::AllWorlds));
    return kind ? kind->chancePlaceables : chancePlaceables;
}

// Judged by the template for all worlds, whichever world is being spawned.
bool RandomObjectData::IsSuperpowerProxy(const PlaceableProxyData& proxy) {
    const auto* pickup = dynamic_cast<const Pickup*>(proxy.GetPrefabForWorld(Worlds::AllWorlds));
    return pickup && pickup->boost == BoostType::Power;
}

PlaceableProxyData* RandomObjectData::GetRandomPlaceable(bool shouldSpawnSuperpower,
                                                         RunnerController* runnerController) const {
    // The first power candidate wins here, without regard to its weight or `CanSpawn`. If there is
    // none, the draw below decides.
    if (canSpawnPowerPickup && shouldSpawnSuperpower)
        for (const ChancePlaceableProxyData& candidate : Candidates())
            if (IsSuperpowerProxy(*candidate.placeableProxyData)) return candidate.placeableProxyData;

    // Each candidate takes over with its share of the weights so far, which gives it its share of all in the end.
    PlaceableProxyData* chosen = nullptr;
    float totalChance = 0;
    for (const ChancePlaceableProxyData& candidate : Candidates()) {
        PlaceableProxyData& proxy = *candidate.placeableProxyData;
        // `CanSpawn` may use up a permission, so it is asked once for each candidate in a draw. A
        // refused one adds nothing to the total.
        if (!proxy.CanSpawn(runnerController) || (!canSpawnPowerPickup && IsSuperpowerProxy(proxy))) continue;
        totalChance += candidate.spawnChance;
        // With weights 100, 50 and 50, the second takes over with 50/150 and the third with
        // 50/200. The first is kept with 2/3 * 3/4 = 1/2, its share of 200.
        if (!chosen || Random::NextDouble() * totalChance < candidate.spawnChance) chosen = &proxy;
    }
    return chosen;
}

PlaceableObject* RandomObjectData::SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                                        Vector3 offsetPosition, Vector3 characterPosition,
                                                        Worlds world) {
    PickUpsController* pickUps = runnerController ? runnerController->pickUpsController.Get() : nullptr;
    const PlaceableProxyData* proxy =
        GetRandomPlaceable(pickUps && pickUps->ShouldSpawnSuperpowerPickup(), runnerController);
    if (!proxy) return nullptr;
    // Reported before the template is looked up, so a choice without a template for this world
    // counts too.
    if (pickUps) pickUps->SuperpowerPickupSpawned(IsSuperpowerProxy(*proxy));
    const PlaceableObject* prefab = proxy->GetPrefabForWorld(world);
    if (!prefab) return nullptr;
    PlaceableObject* instance = Place(*prefab, runnerController, ppm, offsetPosition, characterPosition);
    AddToRun(*instance, runnerController, false);
    return instance;
}

void RandomObjectData::Register() {
    RecordClass<ChancePlaceableProxyData>("ChancePlaceableProxyData")
        .Field("placeableProxyData", &ChancePlaceableProxyData::placeableProxyData)
        .Field("spawnChance", &ChancePlaceableProxyData::spawnChance);
    Class<RandomObjectData, PlaceableProxyData>("RandomObjectData")
        .Field("chancePlaceables", &RandomObjectData::chancePlaceables);
}

}
