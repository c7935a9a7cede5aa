/*
 * Drives a raccoon that flees ahead of the character, as a state machine stepped from `OnUpdate`:
 * triggering alerts it, nearness or the end of the alert starts a leg of running, and a finished
 * leg leads into a lane change. After that a level 2 raccoon runs one more leg and swerves again;
 * otherwise it idles. The lengths of the legs come from `escape`, and `multiplyAdjusterForSpeed`,
 * the current speed over 12, fits them to the pace. Both moving states feed `TrySpawnCoin`.
 */
#include "run/placeables/enemies/RunnerRaccoonObstacle.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "kinds/Worlds.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/data/PlaceableData.h"
#include "run/placeables/pickups/Coin.h"
#include "run/setpieces/raccoons/RaccoonAnimationController.h"
#include "run/setpieces/raccoons/RaccoonAnimationEvents.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerRaccoonObstacle::OnInstantiate() {
    RaccoonObstacle::OnInstantiate();
    coinProxy = std::make_unique<PickupData>();
    coinProxy->placeableData = coinData;
    model->AnimationEvents()->onAlertEnd.Add(this, &RunnerRaccoonObstacle::OnAlertEnd);
}

void RunnerRaccoonObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    escape = &DataAs<RunnerRaccoonObstacleData>(data);
    RaccoonObstacle::ApplyPlaceableProxyData(data, offset);
}

const Type& RunnerRaccoonObstacle::CorrespondingType() const { return *FindType(typeid(RunnerRaccoonObstacleData)); }

// Puts a reused copy back to its first state. The distances of the leg are missing here because
// `StartRunning` zeroes them for each leg.
void RunnerRaccoonObstacle::ResetOnInit() {
    RaccoonObstacle::ResetOnInit();
    runnerRaccoonState = RunnerRaccoonState::Idling;
    multiplyAdjusterForSpeed = 1;
    distanceCoin = 0;
    completedFirstRun = false;
}

// At speed 18 the multiplier is 1.5, so a `triggerDistance` of 40 becomes 60.
float RunnerRaccoonObstacle::GetTriggerDistance(float) const {
    return escape->triggerDistance * multiplyAdjusterForSpeed;
}

void RunnerRaccoonObstacle::Trigger() {
    RaccoonObstacle::Trigger();
    runnerRaccoonState = RunnerRaccoonState::Alerting;
}

void RunnerRaccoonObstacle::OnFinalHit(ClearType clearType) {
    RaccoonObstacle::OnFinalHit(clearType);
    runnerRaccoonState = RunnerRaccoonState::Defeated;
}

void RunnerRaccoonObstacle::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    RaccoonObstacle::OnUpdate(deltaTime, characterPathKinematics);
    multiplyAdjusterForSpeed = currentPlayerSpeed / MinimumRunningSpeed;
    if (runnerRaccoonState == RunnerRaccoonState::Alerting &&
        distanceToCharacter < multiplyAdjusterForSpeed * startRunDistance)
        StartRunning();
    if (runnerRaccoonState == RunnerRaccoonState::Running)
        Run(currentPlayerSpeed * deltaTime);
    else if (runnerRaccoonState == RunnerRaccoonState::ChangingLane)
        ChangeLane(currentPlayerSpeed * deltaTime);
}

void RunnerRaccoonObstacle::OffsetWorld(Vector3 offset) {
    RaccoonObstacle::OffsetWorld(offset);
    // `Advance` sets the position from the stored start, so without this shift the raccoon would
    // jump back in mid-swerve.
    laneChange.OffsetWorld(offset);
}

void RunnerRaccoonObstacle::OnAlertEnd() {
    // The alert may end after nearness has started the run, or after the defeat; starting again
    // would zero the leg's progress or revive it.
    if (runnerRaccoonState == RunnerRaccoonState::Alerting) StartRunning();
}

void RunnerRaccoonObstacle::StartRunning() {
    runnerRaccoonState = RunnerRaccoonState::Running;
    distanceRan = 0;
    distanceRanPercent = 0;
    model->raccoonAnimationController->SetAnimationState(RaccoonAnimationController::AnimationState::Running,
                                                         raccoonType);
}

void RunnerRaccoonObstacle::Run(float characterStep) {
    const Vector3 position = GetTransform().Position();
    if (distanceRanPercent >= 1) {
        StartLaneChange(runnerController->characterPathKinematics->GetRandomDifferentLaneXPos(position.x));
        return;
    }
    // Without a curve it keeps the character's pace; a curve value of 0.5 turns a step of 0.2 into
    // 0.3.
    const float extra = escape->accelerationCurve ? escape->accelerationCurve->Evaluate(distanceRanPercent) : 0;
    const float step = characterStep * (1 + extra);
    GetTransform().SetPosition(position + Forward * step);
    distanceRan += step;
    const float leg = completedFirstRun ? escape->changeLaneDistance : escape->runDistance;
    // At speed 24 the multiplier is 2, so a leg of 30 is over after 15 units. A leg of zero counts
    // as finished, which also avoids the division.
    distanceRanPercent = leg > 0 ? Clamp01(distanceRan / leg * multiplyAdjusterForSpeed) : 1;
    TrySpawnCoin(step);
}

void RunnerRaccoonObstacle::StartLaneChange(float x) {
    using Side = RaccoonAnimationController::ChangeLane;
    runnerRaccoonState = RunnerRaccoonState::ChangingLane;
    const float across = x - GetTransform().Position().x;
    model->raccoonAnimationController->SetChangeLane(across >= 0 ? Side::Right : Side::Left, raccoonType);
    // The swerve also leads forward, by what the character covers in half a second. At speed 12
    // with 8 units across, that is 8 and 6, a path of 10, covered at 36 units a second in about
    // 0.28 seconds.
    laneChange.Start(GetTransform(), {across, 0, currentPlayerSpeed * 0.5f});
}

void RunnerRaccoonObstacle::ChangeLane(float characterStep) {
    if (!laneChange.HasArrived()) {
        laneChange.Advance(GetTransform(), characterStep * 3);
        TrySpawnCoin(characterStep);
    } else if (currentLevel == RaccoonLevel::Level2 && !std::exchange(completedFirstRun, true)) {
        // Only the first swerve of level 2 gets here: `exchange` sets the flag and returns its old
        // value, so the second one ends in idling.
        StartRunning();
    } else {
        runnerRaccoonState = RunnerRaccoonState::Idling;
        model->PlayRecover();
    }
}

void RunnerRaccoonObstacle::TrySpawnCoin(float step) {
    distanceCoin += step;
    if (distanceCoin < escape->coinDropDistance) return;
    // The excess is dropped: with a `coinDropDistance` of 5, reaching 5.3 spawns one coin and
    // counts from 0 again, not from 0.3.
    distanceCoin = 0;
    auto* coin = dynamic_cast<Coin*>(coinProxy->SpawnPlaceableObject(
        runnerController, runnerController->prefabPoolManager,
        GetTransform().Position() - Forward * coinSpawnOffsetDistance,
        runnerController->characterPathKinematics->worldSpacePosition, Worlds::AllWorlds));
    if (!coin) throw InvalidCastError(Name() + " drops something that is no Coin");
    coin->PlayCoinSpawnAnimation(0);
}

void RunnerRaccoonObstacle::Register() {
    using Data = RunnerRaccoonObstacleData;
    Class<Data, PlaceableProxyData>("RunnerRaccoonObstacleData")
        .Field("triggerDistance", &Data::triggerDistance)
        .Field("runDistance", &Data::runDistance)
        .Field("changeLaneDistance", &Data::changeLaneDistance)
        .Field("coinDropDistance", &Data::coinDropDistance)
        .Field("accelerationCurve", &Data::accelerationCurve);
    Class<RunnerRaccoonObstacle, RaccoonObstacle>("RunnerRaccoonObstacle")
        .Field("coinData", &RunnerRaccoonObstacle::coinData)
        .Field("coinSpawnOffsetDistance", &RunnerRaccoonObstacle::coinSpawnOffsetDistance)
        .Field("startRunDistance", &RunnerRaccoonObstacle::startRunDistance);
    ContentCheck::Add(typeid(RunnerRaccoonObstacle), [](Object& object, ContentCheck& check) {
        const PlaceableData* coin = static_cast<const RunnerRaccoonObstacle&>(object).coinData;
        // Looks up the same world that `TrySpawnCoin` asks for, where a prefab of another kind
        // would make it throw.
        if (!coin || !dynamic_cast<Coin*>(coin->GetPrefabForWorld(Worlds::AllWorlds)))
            check.Mistake("its coinData has to be a Coin for all worlds");
    });
}

}
