/*
 * Runs one throw as a state machine that OnUpdate advances by the distance left to the character:
 * hidden, then the target, then the live obstacle. SetState makes each change, switches the two
 * scene objects and, on the last step, fires the shot and its animation. The state also decides
 * how the object answers about collision and destruction particles. OnInstantiate has to run
 * before Init, since SetState uses the target object created there.
 */
#include "run/placeables/boss/BossObstacle.h"

#include "animation/AnimationStateMachine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/effects/ParticleType.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/setpieces/boss/BossFightController.h"

namespace Brenvik::Velmora {

using namespace Engine;

const Type& BossObstacle::CorrespondingType() const { return *FindType(typeid(BossObstacleData)); }

ObstacleCollisionConfig BossObstacle::CollisionConfig() const {
    return currentState == State::ObstacleActive ? ObstacleCollisionConfig::Collision
                                                 : ObstacleCollisionConfig::Trigger;
}

ParticleType BossObstacle::GetDestructionType() const {
    return currentState == State::ObstacleActive ? ParticleType::Destruction : ParticleType::None;
}

int BossObstacle::GetLaneIndex() const {
    const float x = GetTransform().Position().x;
    // The band from -0.1 to 0.1 is the middle lane, so x = -2 gives 0, x = 0.05 gives 1 and x = 2
    // gives 2.
    if (x < -0.1f) return 0;
    return x > 0.1f ? 2 : 1;
}

void BossObstacle::OnInstantiate() {
    CollidableObject::OnInstantiate();
    targetGO = &Instantiate(*targetPrefab, &targetRoot->GetTransform());
    animation->playAtStart = false;
    animationController = &Instantiate(*animationControllerPrefab, &GetTransform());
    animationController->Init(*animation, animationSet);
}

void BossObstacle::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset, Rotation rotation,
                        Vector3 characterPosition) {
    CollidableObject::Init(controller, data, offset, rotation, characterPosition);
    // An earlier use may have left any state behind; this switches both objects off again. On the
    // first use the state is Init, so the early return in SetState doesn't skip the work.
    SetState(State::Hidden);
    StartUpdates();
}

void BossObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    CollidableObject::ApplyPlaceableProxyData(data, offset);
    const auto* own = dynamic_cast<BossObstacleData*>(data);
    if (!own) return;
    showTargetOffsetZ = own->showTargetOffsetZ;
    showObstacleOffsetZ = own->showObstacleOffsetZ;
}

void BossObstacle::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    // Only the state changes wait for CanShoot. An obstacle that is already active keeps animating
    // below.
    if (runnerController->bossFightController->CanShoot()) {
        const float ahead = GetTransform().Position().z - characterPathKinematics->worldSpacePosition.z;
        // One update takes at most one step, so the target always comes before the obstacle. With
        // offsets 28 and 15, an obstacle first seen 10 ahead shows its target now and lands on the
        // next update.
        if (currentState == State::Hidden && ahead < showTargetOffsetZ)
            SetState(State::TargetVisible);
        else if (currentState == State::TargetVisible && ahead < showObstacleOffsetZ)
            SetState(State::ObstacleActive);
    }
    if (currentState == State::ObstacleActive) animationController->OnUpdate(deltaTime);
}

void BossObstacle::SetState(State state) {
    // Asking for the present state again must do nothing, or one landing would shoot twice.
    if (state == currentState) return;
    currentState = state;
    obstacleGO->SetActive(state == State::ObstacleActive);
    // Relies on the order of the enumerators: the target stays on in ObstacleActive too.
    targetGO->SetActive(state >= State::TargetVisible);
    if (state != State::ObstacleActive) return;
    runnerController->bossFightController->Shoot();
    animationController->TriggerShooting(GetLaneIndex());
}

void BossObstacle::Register() {
    using Self = BossObstacle;
    Class<BossObstacleData, PlaceableProxyData>("BossObstacleData")
        .Field("showTargetOffsetZ", &BossObstacleData::showTargetOffsetZ)
        .Field("showObstacleOffsetZ", &BossObstacleData::showObstacleOffsetZ);
    Class<Self, CollidableObject>("BossObstacle")
        .Field("obstacleGO", &Self::obstacleGO)
        .Field("targetRoot", &Self::targetRoot)
        .Field("targetPrefab", &Self::targetPrefab)
        .Field("animation", &Self::animation)
        .Field("animationControllerPrefab", &Self::animationControllerPrefab)
        .Field("animationSet", &Self::animationSet);
}

}
