#pragma once

#include "engine/maths/Curve.h"
#include "run/placeables/data/PickupData.h"
#include "run/placeables/enemies/RaccoonObstacle.h"
#include "run/placeables/enemies/Shove.h"

namespace Brenvik::Velmora {

class RunnerRaccoonObstacleData : public PlaceableProxyData {
public:
    /// The distance at which it starts, at speed 12. It grows with the speed.
    float triggerDistance = 0;
    /// The first leg, and the second one of level 2, at speed 12. They shrink with the speed.
    float runDistance = 0;
    float changeLaneDistance = 0;
    /// Between two coins.
    float coinDropDistance = 0;
    /// How much faster than the character it runs, over the part of the leg that is over. 1 is twice as fast.
    std::shared_ptr<Engine::Curve> accelerationCurve;
};

/// Runs away ahead of the character, losing coins, swerves into another lane and stops. At level 2 it does so twice.
class RunnerRaccoonObstacle : public RaccoonObstacle {
public:
    enum class RunnerRaccoonState : int { Idling, Alerting, Running, ChangingLane, Defeated };

    static constexpr float MinimumRunningSpeed = 12;

    /// Its template has to be a `Coin`.
    Engine::Ref<PlaceableData> coinData;
    /// How far behind it a coin lands.
    float coinSpawnOffsetDistance = 0;
    /// Once alerted it runs when the character is this near (at speed 12), or when its alert is over.
    float startRunDistance = 0;

    RunnerRaccoonState CurrentState() const { return runnerRaccoonState; }

    void OnInstantiate() override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OffsetWorld(Engine::Vector3 offset) override;

    static void Register();

protected:
    void ResetOnInit() override;
    float GetTriggerDistance(float runningSpeed) const override;
    void Trigger() override;
    void OnFinalHit(ClearType clearType) override;

private:
    void OnAlertEnd();
    void StartRunning();
    void Run(float characterStep);
    void StartLaneChange(float x);
    void ChangeLane(float characterStep);
    void TrySpawnCoin(float step);

    Engine::Ref<RunnerRaccoonObstacleData> escape;
    std::unique_ptr<PickupData> coinProxy;
    RunnerRaccoonState runnerRaccoonState = RunnerRaccoonState::Idling;
    Shove laneChange;
    float multiplyAdjusterForSpeed = 1;
    float distanceRan = 0; // in this leg
    float distanceRanPercent = 0;
    float distanceCoin = 0; // since the last coin
    bool completedFirstRun = false;
};

}
