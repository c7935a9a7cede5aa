#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/data/RunConfigurationProxyData.h"

namespace Brenvik::Velmora {

/// Carries a setting of the camera through the benchmark's track. Nothing in the run acts on it.
class RunConfigurationTrigger : public CollidableObject {
public:
    RunConfigurationProxyData::ConfigurationType configurationType{};
    float customFov = 0;
    float customZ = 0;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;

    static void Register();
};

}
