#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/obstacles/Timeline.h"

namespace Brenvik::Velmora {

class AnimatedObstacleData : public PlaceableProxyData {
public:
    /// Which of the obstacle's timelines plays. With one that it doesn't have, nothing moves.
    int animationPreset = 0;
};

/// Plays its idle timeline from the moment it is placed, and one of its presets when its group fires.
class AnimatedObstacle : public CollidableObject {
public:
    Engine::List<Timeline> timelines;
    Timeline idleTimeLine;
    int animationPreset = 0;
    /// A character who hits it in the air is thrown into the camera.
    bool canSlamIntoCamWhenCrashing = false;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void TriggerStartAction() override;
    bool DoesSupportLargeCrashMode(CharacterPathKinematics* pathKinematics) const override;

    static void Register();

private:
    Timeline* preset = nullptr; // none while it doesn't animate
};

}
