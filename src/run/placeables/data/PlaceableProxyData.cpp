/*
 * Turns one entry of a level block into a live object of the run. `SpawnPlaceableObject` picks the
 * template for the world, `Place` takes a pooled copy of it and initialises it, and `AddToRun`
 * applies the world's rules and hands the copy to the run. The steps are separate so that derived
 * entries can choose another template or leave out the rules, as `RandomObjectData` does.
 * `Register` also hooks in a check that compares an entry with the catalogue and with its kind's
 * templates.
 */
#include "run/placeables/data/PlaceableProxyData.h"

#include "core/logging/KvLog.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/placeables/data/PlaceablesData.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/WorldConfigurationRules.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

PlaceableObject* PlaceableProxyData::GetPrefabForWorld(Worlds world) const {
    return placeableData ? placeableData->GetPrefabForWorld(world) : nullptr;
}

// Without a controller there is no run that could hold collidables back, so the answer is yes.
bool PlaceableProxyData::CanSpawn(RunnerController* runnerController) {
    return !runnerController || !runnerController->dontSpawnCollidables;
}

PlaceableObject* PlaceableProxyData::SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                                          Vector3 offsetPosition, Vector3 characterPosition,
                                                          Worlds world) {
    // A missing kind is only logged: the lookup below then gives null, and the method returns
    // none.
    if (!placeableData) KvLog::ErrorT(Tag, "PlaceableProxyData {0} doesn't have PlaceableData linked", Name());
    const PlaceableObject* prefab = GetPrefabForWorld(world);
    if (!prefab) return nullptr;
    PlaceableObject* instance = Place(*prefab, runnerController, ppm, offsetPosition, characterPosition);
    AddToRun(*instance, runnerController, true);
    return instance;
}

PlaceableObject* PlaceableProxyData::Place(const PlaceableObject& prefab, RunnerController* runnerController,
                                           PrefabPoolManager* ppm, Vector3 offsetPosition, Vector3 characterPosition,
                                           Transform* parent) {
    // The pool is found by the template's hash id, and the cast is unchecked, so what is pooled
    // under that id has to be a `PlaceableObject`.
    auto* instance = static_cast<PlaceableObject*>(ppm->Spawn(prefab.hashId));
    if (!instance)
        throw InvalidOperationError(prefab.Name() +
                                    " doesn't exist in the pool (changed asset hash id or not in the pool)" +
                                    GetType().GetName());
    try {
        // The parent comes before `Init`, so that `Init` already works on a transform that hangs
        // under it.
        if (parent) instance->GetTransform().SetParent(parent, false);
        // The object gets this entry as its data. For a random entry that is the random entry
        // itself, not the candidate drawn.
        instance->Init(runnerController, this, offsetPosition, NoRotation, characterPosition);
    } catch (...) {
        // Without this the copy would stay taken from its pool, as the caller never receives it.
        ppm->Despawn(instance);
        throw;
    }
    return instance;
}

void PlaceableProxyData::AddToRun(PlaceableObject& placeable, RunnerController* runnerController, bool withWorldRules) {
    if (!runnerController) {
        placeable.OnPlaced();
        return;
    }
    const WorldStreamingController* streaming = runnerController->worldStreamingController.get();
    // The rules are those of the world that streaming has current, which need not be the one the
    // template was picked for.
    const WorldData* world = withWorldRules && streaming ? streaming->CurrentWorldData() : nullptr;
    if (world && world->worldConfigurationRules) world->worldConfigurationRules->ApplyRulesToPlaceable(placeable);
    runnerController->placeables->AddPlaceableObjectToTheWorld(&placeable);
}

static void CheckProxy(Object& object, ContentCheck& check) {
    const auto& proxy = static_cast<const PlaceableProxyData&>(object);
    if (!proxy.placeableData) return;
    const std::string& kind = proxy.placeableData->Name();
    const auto* catalogue = Content::Load<PlaceablesData>(PlaceablesData::PlaceablesPath);
    // If the catalogue can't be loaded, only this test is skipped; the templates are still
    // checked.
    if (catalogue && !catalogue->placeables.Contains(proxy.placeableData))
        check.Mistake(kind + " isn't in " + PlaceablesData::PlaceablesPath + ", so it has no pool");
    for (const WorldPrefabPair& pair : proxy.placeableData->prefabPairs) {
        const PlaceableObject* prefab = pair.prefab.Load();
        // The template names the entry type it needs. `CocokingRaccoonObstacle` names
        // `CocokingData`, for example, so a plain `PlaceableProxyData` that places it is reported.
        if (prefab && !proxy.GetType().Is(prefab->CorrespondingType()))
            check.Mistake(kind + " has to be placed by " + prefab->CorrespondingType().GetName());
    }
}

void PlaceableProxyData::Register() {
    Class<PlaceableProxyData, Asset>("PlaceableProxyData")
        .Field("placeableData", &PlaceableProxyData::placeableData)
        .Field("position", &PlaceableProxyData::position)
        .Field("rotationY", &PlaceableProxyData::rotationY)
        .Field("renderFlipX", &PlaceableProxyData::renderFlipX);
    ContentCheck::Add(typeid(PlaceableProxyData), &CheckProxy);
}

}
