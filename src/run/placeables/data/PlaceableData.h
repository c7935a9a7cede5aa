#pragma once

#include "engine/content/Held.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class PlaceableObject;
enum class Worlds : int;

enum class PlaceableTypes : int { None, Environment, Pickup, Obstacle };

struct WorldPrefabPair {
    WorldPrefabPair();

    /// `AllWorlds`, unless content names one.
    Worlds world;
    Engine::AssetReference<PlaceableObject> prefab;
};

/// One kind of placeable, with its template for each world, which is read when a run asks for it.
class PlaceableData : public Engine::Asset {
public:
    Engine::List<WorldPrefabPair> prefabPairs;
    PlaceableTypes placeableType = PlaceableTypes::None;

    /// The world's own template, else the last one for all worlds or for the world whose scenery it borrows, else none.
    PlaceableObject* GetPrefabForWorld(Worlds world) const;
    /// The world whose scenery a gadget world borrows. Any other world stands for itself.
    static Worlds GetFallbackWorldForSpecialWorld(Worlds world);

    static void Register();
};

}
