#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/setpieces/boss/BossObstacleAnimationController.h"

namespace Brenvik::Velmora {

/// How far ahead of the character a boss obstacle shows its target, and lands.
class BossObstacleData : public PlaceableProxyData {
public:
    float showTargetOffsetZ = 28;
    float showObstacleOffsetZ = 15;
};

/// What the boss throws: a target marks the lane, then the obstacle lands there. While the boss doesn't throw, it stays
/// hidden and harmless.
class BossObstacle : public CollidableObject {
public:
    enum class State : int { Init, Hidden, TargetVisible, ObstacleActive };

    Engine::Ref<Engine::SceneObject> obstacleGO, targetRoot, targetPrefab;
    Engine::Ref<Engine::ClipPlayer> animation;
    Engine::Ref<BossObstacleAnimationController> animationControllerPrefab;
    BossObstacleAnimationController::AnimationSetType animationSet{};
    float showTargetOffsetZ = 28;
    float showObstacleOffsetZ = 15;

    State CurrentState() const { return currentState; }
    /// 0 to 2, from the left.
    int GetLaneIndex() const;

    const Engine::Type& CorrespondingType() const override;
    ObstacleCollisionConfig CollisionConfig() const override;
    ParticleType GetDestructionType() const override;
    bool CanClearWithSaveMe() const override { return true; }
    bool CanClearWithClearLaneBlast() const override { return currentState >= State::TargetVisible; }

    void OnInstantiate() override;
    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void Deinit() override { StopUpdates(); }
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;

    static void Register();

private:
    void SetState(State state);

    State currentState = State::Init;
    Engine::Ref<Engine::SceneObject> targetGO;
    Engine::Ref<BossObstacleAnimationController> animationController;
};

}
