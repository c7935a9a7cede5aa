#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Asset.h"

namespace Engine {
class Transform;
}

namespace Brenvik::Velmora {

class PlaceableData;
class PlaceableObject;
class PrefabPoolManager;
class RunnerController;
enum class Worlds : int;

/// One entry of a level block: which kind stands where. All copies of the block share it. Kinds with values of their
/// own for each placement derive from it.
class PlaceableProxyData : public Engine::Asset {
public:
    static constexpr const char* Tag = "PlaceableProxyData";

    Engine::Ref<PlaceableData> placeableData;
    /// From the start of the block, or from the group for a group's child.
    Engine::Vector3 position{0};
    /// In degrees.
    float rotationY = 0;
    bool renderFlipX = false;

    /// None without a kind, or if the kind has no template for the world.
    PlaceableObject* GetPrefabForWorld(Worlds world) const;

    /// The block notation has given this copy of a sign's thing its place, in a block of that speed.
    virtual void OnLaidOut(float /*speed*/) {}

    virtual bool PreventSpawnOnClearedLevelBlocks() const { return false; }
    /// May draw random numbers and use up a permission of the run.
    virtual bool CanSpawn(RunnerController* runnerController);
    /// Takes a copy from its pool, places it and adds it to the run. Gives none if the kind has no template for the
    /// world, and throws if the template has no pool.
    virtual PlaceableObject* SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                                  Engine::Vector3 offsetPosition, Engine::Vector3 characterPosition,
                                                  Worlds world);
    /// A copy of `prefab` at this entry's place, not yet in the run. If placing it throws, it goes back to its pool.
    PlaceableObject* Place(const PlaceableObject& prefab, RunnerController* runnerController, PrefabPoolManager* ppm,
                           Engine::Vector3 offsetPosition, Engine::Vector3 characterPosition,
                           Engine::Transform* parent = nullptr);

    static void Register();

protected:
    /// Applies the current world's rules to what was placed, and adds it to the run, if there is one.
    static void AddToRun(PlaceableObject& placeable, RunnerController* runnerController, bool withWorldRules);
};

}
