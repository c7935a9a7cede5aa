/*
 * Runs an obstacle through a one-way chain of states, from idle, by way of an optional countdown,
 * to exploding and exploded. A touch or a strong clear type goes straight to `Explode`, while
 * other hits use up health and then start the countdown that `OnUpdate` finishes. The later states
 * compare as greater, so one comparison with `Exploding` turns away whatever comes too late. The
 * explosion ends through `OnExplosionEnd`, called by the timeline or directly when there is none,
 * and applying new proxy data starts the chain again.
 */
#include "run/placeables/obstacles/ExplodingObstacle.h"

#include "effects/timeline/TimelinePlayerExtensions.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Timeline.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/controller/Clearing.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

static bool ExplodesAtOnce(ClearType type) {
    return type == ClearType::SaveMe || type == ClearType::ExplosionBlast || type == ClearType::Shield ||
           type == ClearType::Hit;
}

// Health, countdown and idle animation are set anew at each placement, since the last explosion
// may have used them up or switched them off.
void ExplodingObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    CollidableObject::ApplyPlaceableProxyData(data, offset);
    currentState = State::Idle;
    currentHealth = health;
    currentDelayForCountdown = explosionDelay;
    if (idleAnimation) idleAnimation->SetEnabled(true);
    explodingObject->SetActive(true);
}

void ExplodingObstacle::OnDeSpawn(PrefabPoolManager* ppm) {
    // Set before the timeline is stopped, so that an `OnExplosionEnd` arriving from here on
    // doesn't ask for a second despawn.
    currentState = State::Exploded;
    CollidableObject::OnDeSpawn(ppm);
    if (explosionTimeline) explosionTimeline->Stop();
}

void ExplodingObstacle::OnUpdate(float deltaTime, CharacterPathKinematics*) {
    if (currentState != State::CountingDown) return;
    // The explosion comes in the update after the delay runs out: a delay of 0.5 with steps of
    // 0.25 reaches 0 in the second update and explodes in the third.
    if (currentDelayForCountdown > 0)
        currentDelayForCountdown -= deltaTime;
    else
        Explode();
}

void ExplodingObstacle::OnCustomTriggerEnter(CollidableObject* col) {
    CollidableObject::OnCustomTriggerEnter(col);
    // A touch during the countdown neither speeds it up nor causes a wobble.
    if (currentState != State::Idle) return;
    Explode();
    runnerController->characterPathKinematics->StartOrExtendWobbleAnimation(true);
}

bool ExplodingObstacle::HandleCollisionWithClearType(ClearType clearType, Vector3) {
    if (currentState >= State::Exploding) return false;
    if (ExplodesAtOnce(clearType)) {
        Explode();
        return true;
    }
    if (hitFlashTimeline) TimelinePlayerExtensions::PlayFromStart(*hitFlashTimeline);
    // With a health of 2 the first light hit leaves 1 and the second starts the countdown. Further
    // hits while it counts still flash and return true, but don't restart the delay.
    if (--currentHealth < 1) {
        MarkCleared();
        currentState = State::CountingDown;
        StartUpdates();
    }
    return true;
}

void ExplodingObstacle::MarkCleared() {
    cleared = true;
    clearingHitPosition = CenterPosition(); // where its debris comes from
}

void ExplodingObstacle::Explode() {
    if (currentState >= State::Exploding) return;
    // The state changes before anything is cleared, so a call that comes back to this obstacle
    // during its own explosion stops at the check above.
    currentState = State::Exploding;
    MarkCleared();
    explosionSound.PlayOnPosition(GetTransform());
    if (hitFlashTimeline) hitFlashTimeline->Stop();
    if (idleAnimation) idleAnimation->SetEnabled(false);
    runnerController->clearing->ClearObstaclesWithExplosion(GetTransform().Position(), explosionRadius, explosionSpeed);
    runnerController->hapticManager->SendHapticEvent("Explode");
    if (explosionTimeline)
        TimelinePlayerExtensions::PlayFromStart(*explosionTimeline);
    else
        OnExplosionEnd();
}

void ExplodingObstacle::OnExplosionEnd() {
    if (currentState != State::Exploded) DespawnAtTheEndOfFrame(this);
}

void ExplodingObstacle::Register() {
    using Self = ExplodingObstacle;
    Class<Self, CollidableObject>("ExplodingObstacle")
        .Field("hitFlashTimeline", &Self::hitFlashTimeline)
        .Field("explosionTimeline", &Self::explosionTimeline)
        .Field("idleAnimation", &Self::idleAnimation)
        .Field("explodingObject", &Self::explodingObject)
        .Field("explosionSound", &Self::explosionSound)
        .Field("explosionRadius", &Self::explosionRadius)
        .Field("explosionSpeed", &Self::explosionSpeed)
        .Field("health", &Self::health)
        .Field("explosionDelay", &Self::explosionDelay)
        .Call("OnExplosionEnd", &Self::OnExplosionEnd)
        .MustBeCalled();
    ContentCheck::Add(typeid(Self), [](Object& object, ContentCheck& check) {
        const auto& obstacle = static_cast<const Self&>(object);
        if (!obstacle.explodingObject) check.Mistake("it needs an explodingObject");
        if (obstacle.explosionSpeed <= 0) check.Mistake("without an explosionSpeed its explosion never ends");
    });
}

}
