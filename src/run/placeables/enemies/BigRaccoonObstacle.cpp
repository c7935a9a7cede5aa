/*
 * Moves the big raccoon along the track with two shoves, one for regular hits and one for the
 * last. A hit starts a shove, and `OnUpdate` carries it forward, clears obstacles along the way
 * and ends it on arrival.
 */
#include "run/placeables/enemies/BigRaccoonObstacle.h"

#include "engine/registry/Class.h"
#include "run/controller/Clearing.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// A pooled copy may come back with a shove still running from its last use.
void BigRaccoonObstacle::ResetOnInit() {
    RaccoonObstacle::ResetOnInit();
    pushback.Stop();
    bounceback.Stop();
}

void BigRaccoonObstacle::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    RaccoonObstacle::OnUpdate(deltaTime, characterPathKinematics);
    if (!GetObject().ActiveSelf()) return; // its clip has despawned it
    Vector3 clearPosition = model->rootJoint->Position();
    // Depth and height follow the model's root joint, but x stays with the object, so sideways
    // movement in the clip doesn't shift the spot that is cleared.
    clearPosition.x = GetTransform().Position().x;
    const auto advance = [&](Shove& shove, float extraSpeed) {
        // At a running speed of 20 and an extra 60, an update of 0.02 seconds advances it by 80 *
        // 0.02 = 1.6.
        shove.Advance(GetTransform(), (characterPathKinematics->runningSpeed + extraSpeed) * deltaTime);
        runnerController->clearing->ClearObstaclesWithRaccoon(clearPosition, false);
    };

    if (pushback.IsRunning()) {
        if (pushback.HasArrived()) {
            pushback.Stop();
            // He can be hit again once the push has arrived.
            canHit = true;
            return;
        }
        advance(pushback, pushBackSpeed);
    }
    if (!bounceback.IsRunning()) return;
    if (bounceback.HasArrived())
        OnExplode(clearPosition);
    else
        advance(bounceback, bouncebackSpeed);
}

void BigRaccoonObstacle::OffsetWorld(Vector3 offset) {
    RaccoonObstacle::OffsetWorld(offset);
    // Both shoves have to follow a shift of the world, or they would go on towards places from
    // before it.
    pushback.OffsetWorld(offset);
    bounceback.OffsetWorld(offset);
}

void BigRaccoonObstacle::OnRegularHit() {
    runnerController->hapticManager->SendHapticEvent("PushBigRaccoon");
    // A hit during a push is felt, but neither restarts nor lengthens the push.
    if (pushback.IsRunning()) return;
    model->PlayRecover();
    pushback.Start(GetTransform(), Forward * pushBackDistance);
}

void BigRaccoonObstacle::OnFinalHit(ClearType clearType) {
    RaccoonObstacle::OnFinalHit(clearType);
    runnerController->hapticManager->SendHapticEvent("KillBigRaccoon");
    if (!bounceback.IsRunning()) bounceback.Start(GetTransform(), Forward * bouncebackDistance);
}

void BigRaccoonObstacle::Defeat(bool) { model->PlayDefeatNoRandom(); }

void BigRaccoonObstacle::OnExplode(Vector3 clearPosition) {
    // Stopped first, so that `OnUpdate` doesn't end the same bounce again.
    bounceback.Stop();
    runnerController->clearing->ClearObstaclesWithRaccoon(clearPosition, true);
}

void BigRaccoonObstacle::Register() {
    Class<BigRaccoonObstacle, RaccoonObstacle>("BigRaccoonObstacle")
        .Field("pushBackDistance", &BigRaccoonObstacle::pushBackDistance)
        .Field("pushBackSpeed", &BigRaccoonObstacle::pushBackSpeed)
        .Field("bouncebackDistance", &BigRaccoonObstacle::bouncebackDistance)
        .Field("bouncebackSpeed", &BigRaccoonObstacle::bouncebackSpeed);
}

}
