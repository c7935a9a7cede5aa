/*
 * Places a group through the base class and then its children below the group's childrenTransform.
 * SpawnChildren asks each child whether it may spawn, lets SpawnChild place it, and records in the
 * group the children and the one that despawns farthest along. The group hears of the end through
 * AfterChildrenSpawned, when both records are complete. CheckGroupData reports content that
 * doesn't fit this path.
 */
#include "run/placeables/data/ObstacleGroupData.h"

#include "core/logging/KvLog.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/placeables/base/ObstacleGroup.h"
#include "run/placeables/data/PlaceableData.h"
#include "run/placeables/data/RandomObjectData.h"
#include "run/placeables/pools/PrefabPoolManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

PlaceableObject* ObstacleGroupData::SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                                         Vector3 offsetPosition, Vector3 characterPosition,
                                                         Worlds world) {
    PlaceableObject* placed =
        PlaceableProxyData::SpawnPlaceableObject(runnerController, ppm, offsetPosition, characterPosition, world);
    if (!placed) return nullptr;
    auto* group = dynamic_cast<ObstacleGroup*>(placed);
    // The object is already placed when this throws. CheckGroupData reports the same mistake in
    // the content.
    if (!group) throw InvalidCastError(placed->Name() + " is no ObstacleGroup");
    SpawnChildren(group, runnerController, ppm, characterPosition, world);
    return group;
}

void ObstacleGroupData::SpawnChildren(ObstacleGroup* group, RunnerController* runnerController, PrefabPoolManager* ppm,
                                      Vector3 characterPosition, Worlds world) {
    if (!group) return;
    // For a float, min() is the smallest positive value, so children at a negative z would never
    // be chosen; lowest() lets the first child win at any z.
    float farthest = std::numeric_limits<float>::lowest();
    for (int i = 0; i < collidablesData.Count(); ++i) {
        PlaceableProxyData& data = *collidablesData[static_cast<size_t>(i)];
        // Ask once for each child: the answer can cost something, as PickupData rolls a chance and
        // GadgetData clears flags.
        if (!data.CanSpawn(runnerController)) continue;
        PlaceableObject* child = SpawnChild(data, *group, *group->childrenTransform, ppm, characterPosition, world);
        if (!child) {
            KvLog::ErrorT(Tag, "Can't spawn child[{0}] at PlaceableData {1}", i, placeableData->Name());
            continue;
        }
        group->collidableObjects.push_back(child);
        // Compares where children despawn, not where they stand, since a child may add a distance
        // of its own. The first wins a tie: with 10, 30, 30 and 20 the second child is kept.
        if (const float z = child->DeSpawnPosition().z; z > farthest) {
            farthest = z;
            group->lastPlaceableObject = child;
        }
    }
    group->AfterChildrenSpawned();
}

PlaceableObject* ObstacleGroupData::SpawnChild(PlaceableProxyData& child, ObstacleGroup& group, Transform& parent,
                                               PrefabPoolManager* ppm, Vector3 characterPosition, Worlds world) {
    const PlaceableObject* prefab = child.GetPrefabForWorld(world);
    if (!prefab || !ppm->IsInPool(prefab->hashId)) return nullptr;
    // The offset is Zero because the child hangs below a parent that already stands at the group's
    // place.
    PlaceableObject* instance = child.Place(*prefab, group.runnerController, ppm, Zero, characterPosition, &parent);
    // Parent and listener are set first, so the child belongs to the group by the time it joins
    // the run.
    instance->SetParent(&group);
    instance->SetListener(&group);
    AddToRun(*instance, group.runnerController, false);
    return instance;
}

static void CheckGroupData(Object& object, ContentCheck& check) {
    const auto& data = static_cast<const ObstacleGroupData&>(object);
    // The cast of a null pointer gives null, so an entry without a template is reported here too.
    for (const WorldPrefabPair& pair : data.placeableData->prefabPairs)
        if (!dynamic_cast<ObstacleGroup*>(pair.prefab.Load()))
            check.Mistake(data.placeableData->Name() + " is no ObstacleGroup");
    // Children are placed as they are: their own ways of spawning don't run.
    for (const Ref<PlaceableProxyData>& child : data.collidablesData)
        if (dynamic_cast<RandomObjectData*>(child.Get()) || dynamic_cast<ObstacleGroupData*>(child.Get()))
            check.Mistake("a group can't hold " + child->GetType().GetName());
}

void ObstacleGroupData::Register() {
    Class<ObstacleGroupData, PlaceableProxyData>("ObstacleGroupData")
        .Field("collidablesData", &ObstacleGroupData::collidablesData);
    ContentCheck::Add(typeid(ObstacleGroupData), &CheckGroupData);
}

}
