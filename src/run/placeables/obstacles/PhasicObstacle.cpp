/*
 * Keeps separate health for each lane of an obstacle and lets hits and collisions act on the lanes
 * they reach. Placement fills every lane; a hit is offered to each of them, and those that take it
 * lose health, update their meshes and play their effects. Collision asks the same lanes whether
 * one still stands at the character's position, so a destroyed lane opens a gap.
 */
#include "run/placeables/obstacles/PhasicObstacle.h"

#include "effects/timeline/TimelinePlayerExtensions.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "kinds/ClearType.h"
#include "run/controller/RunnerController.h"
#include "run/effects/VfxManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PhasicObstacleLaneController::Init(int full, int half) {
    currentHealth = full;
    fullHealth = full;
    halfHealth = half;
    xPosition = fullHealthRenderer->GetTransform().Position().x;
    RefreshVisibleMesh();
}

PhasicObstacleLaneController::Phases PhasicObstacleLaneController::CurrentPhase() const {
    if (currentHealth < 1) return Phases::Destroyed;
    // The first comparison matters for a health of 1, where half rounds up to 1 as well: an
    // untouched lane still counts as `Full`.
    return currentHealth < fullHealth && currentHealth <= halfHealth ? Phases::Half : Phases::Full;
}

void PhasicObstacleLaneController::RefreshVisibleMesh() {
    fullHealthRenderer->GetObject().SetActive(CurrentPhase() != Phases::Destroyed);
    halfHealthRenderer->GetObject().SetActive(CurrentPhase() == Phases::Full);
}

bool PhasicObstacleLaneController::IsWithinBounds(ClearType clearType, Vector3 hitPosition) const {
    using enum ClearType;
    // These types reach every lane wherever they hit; the others have to land within half a lane's
    // width of its centre, edges included.
    for (ClearType reachingAll : {SaveMe, Shield, SuperpowerBlast, SuperpowerHit, ExplosionBlast})
        if (clearType == reachingAll) return true;
    return std::abs(hitPosition.x - xPosition) <= LaneWidth / 2;
}

bool PhasicObstacleLaneController::CheckForHit(ClearType clearType, Vector3 hitPosition) {
    if (CurrentPhase() == Phases::Destroyed || !IsWithinBounds(clearType, hitPosition)) return false;
    // With a health of 5, half is 3. A blast leaves 2 and a second one -1, which counts as
    // destroyed; a laser needs two hits to reach `Half` and five to destroy the lane.
    currentHealth -= clearType == ClearType::LaserShipLaser ? 1 : halfHealth;
    RefreshVisibleMesh();
    return true;
}

bool PhasicObstacleLaneController::CheckCollision(Vector3 collisionPosition) const {
    // `Hit` isn't among the types that reach all lanes, so passing it makes the test depend on the
    // position.
    return CurrentPhase() != Phases::Destroyed && IsWithinBounds(ClearType::Hit, collisionPosition);
}

void PhasicObstacleLaneController::PlayHitFlash() {
    if (hitFlashDirector) TimelinePlayerExtensions::PlayFromStart(*hitFlashDirector);
}

void PhasicObstacle::OnPlaced() {
    CollidableObject::OnPlaced();
    // Half is rounded up, so it is at least 1 for any positive health, and two hits that take half
    // are enough to destroy a lane.
    for (PhasicObstacleLaneController& lane : laneControllers) lane.Init(health, (health + 1) / 2);
}

bool PhasicObstacle::HandleCollisionWithClearType(ClearType clearType, Vector3 clearPosition) {
    // A plain hit does no damage.
    if (clearType == ClearType::Hit) return false;
    bool wasHit = false;
    for (PhasicObstacleLaneController& lane : laneControllers) {
        if (!lane.CheckForHit(clearType, clearPosition)) continue;
        wasHit = true;
        // Sound and effects play once for each lane hit, so a blast that reaches three standing
        // lanes plays them three times.
        hitSound.PlayOnPosition(GetTransform());
        lane.PlayHitFlash();
        if (runnerController && hitEffectType != ParticleType::None)
            runnerController->vfxManager->Play(hitEffectType, clearPosition, 1, &GetTransform());
    }
    return wasHit;
}

bool PhasicObstacle::CheckForCollision(Vector3 characterPosition) const {
    return std::ranges::any_of(laneControllers,
                               [&](const auto& lane) { return lane.CheckCollision(characterPosition); });
}

void PhasicObstacle::Register() {
    using Lane = PhasicObstacleLaneController;
    RecordClass<Lane>("PhasicObstacleLaneController")
        .Field("fullHealthRenderer", &Lane::fullHealthRenderer)
        .Field("halfHealthRenderer", &Lane::halfHealthRenderer)
        .Field("hitFlashDirector", &Lane::hitFlashDirector);
    Class<PhasicObstacle, CollidableObject>("PhasicObstacle")
        .Field("health", &PhasicObstacle::health)
        .Field("hitSound", &PhasicObstacle::hitSound)
        .Field("hitEffectType", &PhasicObstacle::hitEffectType)
        .Field("laneControllers", &PhasicObstacle::laneControllers);
}

}
