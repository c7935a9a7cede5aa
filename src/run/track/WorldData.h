#pragma once

#include "effects/audio/MusicWorldTypeData.h"
#include "effects/environment/EnvironmentConfig.h"
#include "engine/objects/Asset.h"
#include "kinds/Worlds.h"
#include "run/track/CameraFollowPlayerConfig.h"

namespace Engine {
class Material;
}

namespace Brenvik::Velmora {

class BossStageData;
class StageData;
class WorldConfigurationRules;

/// One world of the run. Its `Name` is its id in analytics and in the tallies of a run.
class WorldData : public Engine::Asset {
public:
    using Stages = Engine::List<Engine::Ref<StageData>>;

    static constexpr int HeadStartStageIndex = 4; // where a head start goes on

    Worlds world = Worlds::None;
    int playerMinimumSpeed = 12;
    int playerMaximumSpeed = 30;
    int playerSpeedIncrease = 2; // when the player comes back from another world
    float maxViewDistance = 100; // how far ahead of the player the track exists
    float lowQualityViewDistance = 40;
    float despawnDistance = 7;          // how far behind the player objects are removed
    float specialBLockFovOverride = 40; // the camera's field of view on rooftops
    int introIndex = 0;

    Stages stages;             // from the slowest to the fastest
    Stages specialEventStages; // of mission runs, which find them by name
    Engine::Ref<BossStageData> bossStage;

    EnvironmentConfig environmentConfig;
    Engine::Ref<Engine::Material> worldRoadMaterial;
    Engine::Ref<Engine::Material> worldRoadEdgeMaterial;    // the lane lines
    Engine::Ref<Engine::Material> worldRoadSpecialMaterial; // park roads, which have no lines
    Engine::Ref<Engine::Material> roadSideMaterial;
    CameraFollowPlayerConfig cameraFollowPlayerConfig;
    MusicWorldTypeData music;
    Engine::Ref<WorldConfigurationRules> worldConfigurationRules; // may be none

    /// The view distance for this device's quality.
    float MaxViewDistancePerf() const;
    bool IsValid() const { return !stages.empty(); }
    /// Mission stages go before the others, and of two with one name the last counts. None when there is no such stage.
    StageData* GetStageByName(std::string_view name) const;
    /// The list that holds the stage, and its position there. An unknown stage, or none, gives `stages` and 0.
    const Stages& GetStageCollection(const StageData* stage, int& index) const;

    void WhenLoaded() override;
    static void Register();
};

}
