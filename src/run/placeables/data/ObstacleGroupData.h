#pragma once

#include "engine/objects/List.h"
#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

class ObstacleGroup;

/// Places an obstacle group and then its children.
class ObstacleGroupData : public PlaceableProxyData {
public:
    static constexpr const char* Tag = "ObstacleGroupData";

    Engine::List<Engine::Ref<PlaceableProxyData>> collidablesData;

    PlaceableObject* SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                          Engine::Vector3 offsetPosition, Engine::Vector3 characterPosition,
                                          Worlds world) override;
    /// A child without a template or a pool is logged and left out.
    virtual void SpawnChildren(ObstacleGroup* group, RunnerController* runnerController, PrefabPoolManager* ppm,
                               Engine::Vector3 characterPosition, Worlds world);

    static void Register();

protected:
    /// Places `child` below `parent` and adds it to the run as the group's own. Gives none without a template or a
    /// pool.
    static PlaceableObject* SpawnChild(PlaceableProxyData& child, ObstacleGroup& group, Engine::Transform& parent,
                                       PrefabPoolManager* ppm, Engine::Vector3 characterPosition, Worlds world);
};

}
