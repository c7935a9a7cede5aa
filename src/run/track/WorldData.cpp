/*
 * Answers questions about one world: its view distance on this device, and where a stage stands
 * among its two lists, `stages` and specialEventStages. Both searches look at the mission stages
 * first. Register names the fields for content and adds CheckWorld, which reports values that a
 * world can't do without.
 */
#include "run/track/WorldData.h"

#include "effects/environment/EnvironmentShading.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/Material.h"
#include "engine/registry/Class.h"
#include "run/track/BossStageData.h"
#include "run/track/WorldConfigurationRules.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// With the defaults, a low quality device gets 40 and any other 100.
float WorldData::MaxViewDistancePerf() const { return IsLowQualityDevice() ? lowQualityViewDistance : maxViewDistance; }

StageData* WorldData::GetStageByName(std::string_view name) const {
    // Each list is walked from its end, so the first match is the last stage of that name. Empty
    // references are skipped.
    for (const Stages* list : {&specialEventStages, &stages})
        for (auto stage = list->rbegin(); stage != list->rend(); ++stage)
            if (*stage && (*stage)->Name() == name) return *stage;
    return nullptr;
}

const WorldData::Stages& WorldData::GetStageCollection(const StageData* stage, int& index) const {
    // The null test comes first because an empty reference in the list would otherwise match a
    // null stage.
    const bool ofMission = stage && specialEventStages.Contains(stage);
    const Stages& list = ofMission ? specialEventStages : stages;
    // An index of 0 doesn't prove that the stage is in the list, as an unknown one is raised to 0
    // as well. With no stages at all it is still 0, so test IsValid before using it as a position.
    index = stage ? std::max(list.IndexOf(stage), 0) : 0;
    return list;
}

void WorldData::WhenLoaded() { environmentConfig.TakeColoursFromLook(); }

static void CheckWorld(Object& object, ContentCheck& check) {
    const auto& world = static_cast<WorldData&>(object);
    // Only `stages` is searched for empty references. An empty list passes here; the check of
    // UniverseData asks for the number of stages.
    if (world.stages.Contains(nullptr)) check.Mistake("one of the Stages is missing");
    const EnvironmentConfig& environment = world.environmentConfig;
    if (environment.worldCurvatureDistance == 0 || environment.specialHorizonFadeTime == 0)
        check.Mistake("WorldCurvatureDistance and SpecialHorizonFadeTime must not be 0");
}

void WorldData::Register() {
    Class<WorldData, Asset>("WorldData")
        .Field("World", &WorldData::world)
        .Field("PlayerMinimumSpeed", &WorldData::playerMinimumSpeed)
        .Field("PlayerMaximumSpeed", &WorldData::playerMaximumSpeed)
        .Field("PlayerSpeedIncrease", &WorldData::playerSpeedIncrease)
        .Field("MaxViewDistance", &WorldData::maxViewDistance)
        .Field("LowQualityViewDistance", &WorldData::lowQualityViewDistance)
        .Field("DespawnDistance", &WorldData::despawnDistance)
        .Field("SpecialBLockFOVOverride", &WorldData::specialBLockFovOverride)
        .Field("IntroIndex", &WorldData::introIndex)
        .Field("Stages", &WorldData::stages)
        .Field("SpecialEventStages", &WorldData::specialEventStages)
        .Field("BossStage", &WorldData::bossStage)
        .Field("EnvironmentConfig", &WorldData::environmentConfig)
        .Field("WorldRoadMaterial", &WorldData::worldRoadMaterial)
        .Field("WorldRoadEdgeMaterial", &WorldData::worldRoadEdgeMaterial)
        .Field("WorldRoadSpecialMaterial", &WorldData::worldRoadSpecialMaterial)
        .Field("RoadSideMaterial", &WorldData::roadSideMaterial)
        .Field("CameraFollowPlayerConfig", &WorldData::cameraFollowPlayerConfig)
        .Field("Music", &WorldData::music)
        .Field("WorldConfigurationRules", &WorldData::worldConfigurationRules);
    ContentCheck::Add(typeid(WorldData), CheckWorld);
}

}
