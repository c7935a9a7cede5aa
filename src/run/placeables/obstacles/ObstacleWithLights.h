#pragma once

#include "run/placeables/base/CollidableObject.h"

namespace Engine {
class Renderer;
}

namespace Brenvik::Velmora {

class PassByObstacleComponent;

/// Shows by two lamps which way its object is turned from straight ahead.
class TurningIndicatorComponent : public Engine::Component {
public:
    Engine::Ref<Engine::MeshRenderer> leftIndicator, rightIndicator;

    void OnUpdate();
    /// The angle is a heading in degrees, from 0 to 360.
    void TryEnableIndicators(float angle);
};

/// A vehicle whose lights come on when its group moves it. Any of its lights may be missing.
class ObstacleWithLights : public CollidableObject {
public:
    Engine::Ref<Engine::Renderer> lights, rearLights;
    Engine::Ref<PassByObstacleComponent> passByObstacleComponent;
    Engine::Ref<TurningIndicatorComponent> turningIndicatorComponent;

    /// Only the first of a queue has its front lights on, and none on a slow device.
    void SetMoving(bool firstInQueue);

    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    bool UpdateOnCrash() const override { return false; }
    void OnDeSpawn(PrefabPoolManager* ppm) override;

    static void Register();

private:
    void SwitchLights(bool front, bool rear);
};

}
