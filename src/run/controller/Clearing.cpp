/*
 * Clears obstacles out of the runner's way. The named effects either make one pass through
 * ClearOnce or give a clear type to projectileController. A pass goes over the near and then the
 * far obstacles: ClearingEffectArea judges the place, the object reacts to the hit, and
 * DespawnCleared removes it at once from play or after a delay. ClearAllNearAndFarObstacles takes
 * its own way, without reach or delay.
 */
#include "run/controller/Clearing.h"

#include "effects/superpower/SuperpowerController.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/effects/ClearingEffectArea.h"
#include "run/effects/ProjectileController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/pickups/Pickup.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// Effects that travel with the runner reach further the faster they go. Their reach is given for this speed.
constexpr float ReferenceSpeed = 24;

/// Also marks the block's lane, or sets `stop`, as the object's place in a lane clear demands.
bool IsWithinClearingEffect(const CollidableObject& object, const ClearingEffectArea& area, LevelBlockBehaviour& block,
                            bool& stop) {
    using Verdict = ClearingEffectArea::Verdict;
    const Verdict verdict = area.Judge(object);
    // The object that stops a lane clear is itself left standing, as the result is then false. The
    // flag is only ever raised here, so the caller has to start it at false.
    if (verdict == Verdict::StopsLaneClear) stop = true;
    if (verdict == Verdict::InClearedLane)
        block.MarkLevelBlockLaneAsCleared(block.levelBlock, area.position, area.type);
    return verdict == Verdict::Inside || verdict == Verdict::InClearedLane;
}

}

// Clears what lies in reach until `stop` is raised. The flag is shared by both lists: an obstacle
// that stops the pass among the near ones spares all the far ones, and a flag already up on entry
// means that nothing is cleared.
void Clearing::TryClearObstacles(float clearDistance, ClearType type, bool& stop, Vector3 clearPosition, bool clearLane,
                                 float despawnDelay) {
    // A projectile may still fly while a teleport has taken the track away.
    if (!run.activeLevelBlockBehaviour) return;
    // Types that don't bring their own x are centred on the runner. The block is looked up by z
    // alone, so this doesn't affect it.
    if (!ClearTypes::IgnoresPlayerX(type)) clearPosition.x = run.PlayerPosition().x;
    LevelBlockBehaviour& block = *run.GetLevelBlockBehaviorAtPosition(clearPosition);
    const ClearingEffectArea area{.type = type,
                                  .position = clearPosition,
                                  .distance = clearDistance,
                                  .blockEndZ = block.endPosition.z,
                                  .onRoof = run.characterPathKinematics->rooftopHeight > 0,
                                  .clearLane = clearLane};
    for (const PlaceableList* placeables : {&run.placeables->nearObstacles, &run.placeables->farObstacles})
        for (int i = 0; i < placeables->Count() && !stop; ++i) {
            auto* object = dynamic_cast<CollidableObject*>((*placeables)[i].Get());
            // The cast gives null for an empty entry as well as for an object that isn't
            // collidable, so both are passed over here.
            if (!object || object->cleared || !object->CanClearWithClearType(type)) continue;
            // The search for a cable goes through both lists again, so it comes second and runs
            // only for objects the effect has reached.
            if (!IsWithinClearingEffect(*object, area, block, stop) || LeadsOntoCable(*object)) continue;
            // The flag is looked at only when the loop goes on, so the object that stops the pass
            // can still be despawned below.
            if (object->HandleCollisionWithClearType(type, clearPosition) && ClearTypes::StopsOnHit(type)) stop = true;
            // An object may react to the hit and yet stay, if its despawning isn't allowed for
            // this type.
            if (object->CanDespawnOnClearType(type)) DespawnCleared(*object, type, despawnDelay);
        }
}

void Clearing::DespawnCleared(PlaceableObject& placeable, ClearType type, float delay) {
    // Sent before the removal, so that listeners get the object while it is still there.
    RunnerEvents::onPlaceableObjectCleared(&placeable, type);
    if (delay > 0 && placeable.CanDelayDespawn()) {
        // A further hit sets the time anew, but the object is listed only once. Without a delay,
        // or if the object can't wait, it takes the other branch.
        placeable.delayedDespawnTime = delay;
        if (!run.placeables->delayedDespawnedObjects.Contains(&placeable))
            run.placeables->delayedDespawnedObjects.Add(&placeable);
    } else {
        run.placeables->RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(&placeable);
    }
}

/// Nothing clears a cable, and without the ramp it would be a wall.
bool Clearing::LeadsOntoCable(const CollidableObject& object) const {
    constexpr float Slack = 0.5f;
    if (object.collidableType != CollidableTypes::Ramp) return false;
    // The far end of the ramp. One at z 40 and 12 long ends at 52, so a cable in the same lane
    // that starts at 52.3 belongs to it and one at 52.6 doesn't.
    const Vector3 top = object.GetTransform().Position() + Forward * object.obstacleSize.z;
    for (const PlaceableList* placeables : {&run.placeables->nearObstacles, &run.placeables->farObstacles})
        for (const PlaceableObject* placeable : *placeables) {
            const auto* cable = dynamic_cast<const CollidableObject*>(placeable);
            if (!cable || cable->collidableType != CollidableTypes::Ropes) continue;
            const Vector3 start = cable->GetTransform().Position();
            if (std::abs(start.x - top.x) < Slack && std::abs(start.z - top.z) < Slack) return true;
        }
    return false;
}

// Only judges, despite its name: the result tells the caller whether the object is to go, and the
// removal is left to him. The block's lane may be marked as cleared on the way, and hitRamp is
// raised by anything that stops a lane clear. The block must not be null.
bool Clearing::TryRemoveMarkedPlaceable(CollidableObject* collidable, Vector3 position, float clearDistance,
                                        bool& hitRamp, LevelBlockBehaviour* block, bool onRoof, bool clearLane,
                                        ClearType type) {
    const ClearingEffectArea area{.type = type,
                                  .position = position,
                                  .distance = clearDistance,
                                  .blockEndZ = block->endPosition.z,
                                  .onRoof = onRoof,
                                  .clearLane = clearLane};
    return IsWithinClearingEffect(*collidable, area, *block, hitRamp);
}

// With includeNonCollidables everything in both lists goes, and the other three flags have no
// effect.
void Clearing::ClearAllNearAndFarObstacles(bool untilLevelBlockEnd, bool onlyOnLane, bool withEffect,
                                           bool includeNonCollidables) {
    for (PlaceableList* placeables : {&run.placeables->farObstacles, &run.placeables->nearObstacles}) {
        // Takes out the empty entries one by one, because the walk below hands each entry on as a
        // reference.
        while (placeables->Remove(nullptr)) {
        }
        // From the back, so that taking an object out doesn't move those still to be visited.
        WalkFromTheBack(*placeables, [&](PlaceableObject& placeable) {
            if (includeNonCollidables)
                run.placeables->RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(&placeable);
            else
                TryForceRemoveObstacle(untilLevelBlockEnd, onlyOnLane, placeable, withEffect);
        });
    }
}

// Removes one object if it passes the chosen tests. LaneClearBlast is the measure throughout: what
// can't be cleared by it stays, even here. No onPlaceableObjectCleared is sent from this method.
void Clearing::TryForceRemoveObstacle(bool untilEnd, bool onlyOnLane, PlaceableObject& placeable, bool withEffect) {
    auto* object = dynamic_cast<CollidableObject*>(&placeable);
    if (!object) return;
    ClearingEffectArea::Overlap overlap;
    if (untilEnd) {
        const ClearingEffectArea area{.type = ClearType::LaneClearBlast,
                                      .position = run.PlayerPosition(),
                                      .distance = 1,
                                      .blockEndZ = run.activeLevelBlockBehaviour->endPosition.z};
        overlap = area.OverlapOf(*object);
        // Anything outside the active block is kept.
        if (!overlap.inLevelBlock) return;
    }
    if (onlyOnLane && !overlap.inXRange) return;
    if (!object->CanClearWithClearType(ClearType::LaneClearBlast)) return;
    // Lets the object react as if hit where it stands. The result doesn't matter, as it is removed
    // either way.
    if (withEffect) object->HandleCollisionWithClearType(ClearType::LaneClearBlast, object->GetTransform().Position());
    run.placeables->RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(object);
}

// For effects that need a single pass and don't ask whether something stopped it. The flag starts
// fresh each time.
void Clearing::ClearOnce(float distance, ClearType type, Vector3 position, bool clearLane) {
    bool stop = false;
    TryClearObstacles(distance, type, stop, position, clearLane);
}

void Clearing::ClearObstaclesWithRaccoon(Vector3 raccoonPosition, bool finalSmash) {
    if (finalSmash)
        ClearOnce(4, ClearType::RaccoonSmash, raccoonPosition);
    else
        ClearOnce(2, ClearType::RaccoonPushback, raccoonPosition);
}

void Clearing::ClearObstaclesWithTeamworkFriend(Vector3 friendPosition, bool clearTillEndOfLane) {
    const ClearType type = clearTillEndOfLane ? ClearType::TeamworkFriendBlast : ClearType::TeamworkFriendHit;
    // At a running speed of 24 the reach is 3.5, at 36 it is 5.25.
    ClearOnce(run.characterPathKinematics->runningSpeed * 3.5f / ReferenceSpeed, type, friendPosition,
              clearTillEndOfLane);
}

void Clearing::ClearObstaclesWithSuperpowerHit() {
    ClearOnce(run.characterPathKinematics->runningSpeed * 3.5f / ReferenceSpeed, ClearType::SuperpowerHit,
              run.superpowerController->GetClearPosition());
}

void Clearing::ClearObstaclesWithSnowballHit() {
    // Scaled in the same way, but from 2: a speed of 36 gives a reach of 3.
    ClearOnce(run.characterPathKinematics->runningSpeed * 2 / ReferenceSpeed, ClearType::SnowballHit,
              run.PlayerPosition());
}

void Clearing::ClearObstaclesByScientistProjectile(Vector3 projectilePosition) {
    ClearOnce(2, ClearType::MadScientistProjectile, projectilePosition);
}

void Clearing::FireProjectileAhead(ClearType type, bool playSequence) {
    const LevelBlockBehaviour& block = *run.activeLevelBlockBehaviour;
    // A distance and not a time: what the block's playerSpeed covers in two seconds, so 40 for a
    // speed of 20.
    const auto twoSeconds = static_cast<float>(2 * block.levelBlock->playerSpeed);
    run.projectileController->FireProjectile(type, run.PlayerPosition(), block.endPosition.z, twoSeconds, playSequence);
}

void Clearing::ClearObstaclesWithShield() { FireProjectileAhead(ClearType::Shield, false); }

void Clearing::ClearObstaclesOnSaveMe() {
    run.hapticManager->SendHapticEvent("Shockwave");
    FireProjectileAhead(ClearType::SaveMe, true);
    // The projectile is sent ahead of the player, so pickups at a smaller z than his are taken
    // away separately.
    RemovePickupsBehindPlayer();
}

/// He may have been carried past them, and they would hang before his back.
void Clearing::RemovePickupsBehindPlayer() {
    for (const PlaceableList* placeables : {&run.placeables->nearObstacles, &run.placeables->farObstacles})
        for (PlaceableObject* placeable : *placeables)
            if (dynamic_cast<Pickup*>(placeable) && placeable->GetTransform().Position().z < run.PlayerPosition().z)
                run.placeables->RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(placeable);
}

void Clearing::ClearObstaclesWithExplosion(Vector3 epicentre, float radius, float speed) {
    run.projectileController->FireExplosion(ClearType::ExplosionBlast, epicentre, radius, speed);
}

// Needs an active block, whose end is passed on. In place of the two seconds' distance that
// FireProjectileAhead gives, it passes nothing. Both kinds count as shockwaves in the run's state,
// but only the superjump adds the landing blast and the haptic event here.
void Clearing::Shockwave(bool fromSuperjump) {
    run.projectileController->FireProjectile(fromSuperjump ? ClearType::SuperjumpSmash : ClearType::Shockwave,
                                             run.PlayerPosition(), run.activeLevelBlockBehaviour->endPosition.z,
                                             std::nullopt, true);
    if (fromSuperjump) {
        run.OnSuperjumpLandingBlastVfx();
        run.hapticManager->SendHapticEvent("Shockwave");
    }
    ++run.runnerStateData->numShockWavesTriggered;
}

}
