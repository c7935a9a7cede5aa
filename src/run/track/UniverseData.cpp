/*
 * Finds worlds by index, by unlocking progress or by gadget, and tells whether a stage name is
 * known. The searches go through allWorlds and gadgetWorlds separately, so a world in one list is
 * not found through the other. Register also adds a check that the worlds of allWorlds have enough
 * stages for a head start.
 */
#include "run/track/UniverseData.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/track/StageData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

// An empty reference inside the list is returned as it is; only an index outside gives mainWorld.
WorldData* UniverseData::GetWorldByIndex(int index) const {
    return index >= 0 && index < allWorlds.Count() ? allWorlds[index] : mainWorld;
}

UniverseData::WorldList UniverseData::GetUnlockedWorlds(int lastUnlockedWorldIndex) const {
    WorldList unlocked;
    // The index is included: 2 gives the worlds 0, 1 and 2. A negative one gives an empty list,
    // and one past the end gives all.
    for (int i = 0; i < allWorlds.Count() && i <= lastUnlockedWorldIndex; ++i) unlocked.push_back(allWorlds[i]);
    return unlocked;
}

static Worlds WorldFlagOfGadget(GadgetType gadgetType) {
    switch (gadgetType) {
    case GadgetType::JetBike:
        return Worlds::JetbikeWorld;
    case GadgetType::LaserShip:
        return Worlds::LaserShipWorld;
    case GadgetType::SupersonicBoard:
        return Worlds::SupersonicBoardWorld;
    default:
        return Worlds::None;
    }
}

WorldData* UniverseData::GetWorldForGadgetType(GadgetType gadgetType) const {
    const Worlds flag = WorldFlagOfGadget(gadgetType);
    // Without the test for None, an unsupported gadget would match a world whose `world` still has
    // its default.
    for (WorldData* world : gadgetWorlds)
        if (flag != Worlds::None && world && world->world == flag) return world;
    throw ArgumentError("Unsupported gadgetType");
}

void UniverseData::AddGadgetWorlds(WorldList& list) const {
    list.insert(list.end(), gadgetWorlds.begin(), gadgetWorlds.end());
}

bool UniverseData::IsStageValid(std::string_view stageName) const {
    // Covers the mission stages too, through GetStageByName, but neither gadgetWorlds nor the
    // stages that the universe holds directly.
    return std::ranges::any_of(allWorlds, [&](WorldData* world) { return world && world->GetStageByName(stageName); });
}

UniverseData* UniverseData::GetLevelBlockEditorWorldIfExists(UniverseData* universe) {
    static Ref<UniverseData> cachedUniverseConfig;
    // A null argument leaves the cache empty, so the first universe that isn't null is the one
    // that stays.
    if (!cachedUniverseConfig) cachedUniverseConfig = universe;
    return cachedUniverseConfig;
}

void UniverseData::Register() {
    Class<UniverseData, Asset>("UniverseData")
        .Field("MainWorld", &UniverseData::mainWorld)
        .Field("AllWorlds", &UniverseData::allWorlds)
        .Field("GadgetWorlds", &UniverseData::gadgetWorlds)
        .Field("BenchmarkStage", &UniverseData::benchmarkStage)
        .Field("TutorialStage", &UniverseData::tutorialStage)
        .Field("RooftopTutorialStage", &UniverseData::rooftopTutorialStage)
        .Field("GadgetTutorialStage", &UniverseData::gadgetTutorialStage);
    ContentCheck::Add(typeid(UniverseData), [](Object& object, ContentCheck& check) {
        for (const WorldData* world : static_cast<const UniverseData&>(object).allWorlds)
            if (world && world->stages.Count() <= WorldData::HeadStartStageIndex)
                check.Mistake(world->Name() + " needs at least 5 stages, because a head start goes on at the fifth");
    });
}

}
