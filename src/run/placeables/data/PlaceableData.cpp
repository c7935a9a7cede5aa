/*
 * Picks the template that stands for a placeable in a given world, and registers the asset that
 * lists the choices. An entry for the world itself comes first; failing that, a special world
 * borrows from an ordinary one or from the entry for all worlds. The lookup loads just the
 * template it has chosen.
 */
#include "run/placeables/data/PlaceableData.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "kinds/Worlds.h"
#include "run/placeables/base/PlaceableObject.h"

namespace Brenvik::Velmora {

using namespace Engine;

WorldPrefabPair::WorldPrefabPair() : world(Worlds::AllWorlds) {}

PlaceableObject* PlaceableData::GetPrefabForWorld(Worlds world) const {
    const Worlds fallback = GetFallbackWorldForSpecialWorld(world);
    const WorldPrefabPair* candidate = nullptr;
    for (const WorldPrefabPair& pair : prefabPairs) {
        if (pair.world == world) return pair.prefab.Load();
        // Of several fallbacks the last in the list wins. For JetbikeWorld, AllWorlds followed by
        // World2 gives the World2 template, and the other order gives the one for AllWorlds. An
        // exact entry beats both wherever it stands.
        if (pair.world == Worlds::AllWorlds || pair.world == fallback) candidate = &pair;
    }
    return candidate ? candidate->prefab.Load() : nullptr;
}

Worlds PlaceableData::GetFallbackWorldForSpecialWorld(Worlds world) {
    switch (world) {
    case Worlds::JetbikeWorld:
        return Worlds::World2;
    case Worlds::LaserShipWorld:
        return Worlds::World1;
    case Worlds::SupersonicBoardWorld:
        return Worlds::World4;
    // An ordinary world is its own fallback, so AllWorlds is the only other entry it can use.
    default:
        return world;
    }
}

void PlaceableData::Register() {
    Enumeration<PlaceableTypes>("PlaceableTypes", {{"None", PlaceableTypes::None},
                                                   {"Environment", PlaceableTypes::Environment},
                                                   {"Pickup", PlaceableTypes::Pickup},
                                                   {"Obstacle", PlaceableTypes::Obstacle}});
    RecordClass<WorldPrefabPair>("WorldPrefabPair")
        .Field("world", &WorldPrefabPair::world)
        .Field("prefab", &WorldPrefabPair::prefab);
    Class<PlaceableData, Asset>("PlaceableData")
        .Field("prefabPairs", &PlaceableData::prefabPairs)
        .Field("placeableType", &PlaceableData::placeableType);
    ContentCheck::Add(typeid(PlaceableData), [](Object& object, ContentCheck& check) {
        const auto& pairs = static_cast<const PlaceableData&>(object).prefabPairs;
        // all_of is true for an empty list, so that case needs its own test.
        if (pairs.empty() ||
            !std::ranges::all_of(pairs, [](const WorldPrefabPair& pair) { return pair.prefab.Load(); }))
            check.Mistake("prefabPairs needs a template in each entry, and one entry at least");
    });
}

}
