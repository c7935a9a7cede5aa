#include "run/RunnerController.h"

#include "effects/projectiles/ProjectileController.h"
#include "effects/superpower/SuperpowerController.h"
#include "run/ClearingEffectArea.h"
#include "run/CollidableTypes.h"
#include "run/RunnerEvents.h"
#include "run/RunnerStateData.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/track/LevelBlockBehaviour.h"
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
    if (verdict == Verdict::StopsLaneClear) stop = true;
    if (verdict == Verdict::InClearedLane)
        block.MarkLevelBlockLaneAsCleared(block.levelBlock, area.position, area.type);
    return verdict == Verdict::Inside || verdict == Verdict::InClearedLane;
}

}

void RunnerController::TryClearObstacles(float clearDistance, ClearType type, bool& stop, Vector3 clearPosition,
                                         bool clearLane, float despawnDelay) {
    // A projectile may still fly while a teleport has taken the track away.
    if (!activeLevelBlockBehaviour) return;
    if (!ClearTypes::IgnoresPlayerX(type)) clearPosition.x = PlayerPosition().x;
    LevelBlockBehaviour& block = *GetLevelBlockBehaviorAtPosition(clearPosition);
    const ClearingEffectArea area{.type = type,
                                  .position = clearPosition,
                                  .distance = clearDistance,
                                  .blockEndZ = block.endPosition.z,
                                  .onRoof = characterPathKinematics->rooftopHeight > 0,
                                  .clearLane = clearLane};
    for (const PlaceableList* placeables : {&nearObstacles, &farObstacles})
        for (int i = 0; i < placeables->Count() && !stop; ++i) {
            auto* object = dynamic_cast<CollidableObject*>((*placeables)[i].Get());
            if (!object || object->cleared || !object->CanClearWithClearType(type)) continue;
            if (!IsWithinClearingEffect(*object, area, block, stop) || LeadsOntoCable(*object)) continue;
            if (object->HandleCollisionWithClearType(type, clearPosition) && ClearTypes::StopsOnHit(type)) stop = true;
            if (object->CanDespawnOnClearType(type)) DespawnCleared(*object, type, despawnDelay);
        }
}

void RunnerController::DespawnCleared(PlaceableObject& placeable, ClearType type, float delay) {
    RunnerEvents::onPlaceableObjectCleared(&placeable, type);
    if (delay > 0 && placeable.CanDelayDespawn()) {
        placeable.delayedDespawnTime = delay;
        if (!delayedDespawnedObjects.Contains(&placeable)) delayedDespawnedObjects.Add(&placeable);
    } else {
        RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(&placeable);
    }
}

/// Nothing clears a cable, and without the ramp it would be a wall.
bool RunnerController::LeadsOntoCable(const CollidableObject& object) const {
    constexpr float Slack = 0.5f;
    if (object.collidableType != CollidableTypes::Ramp) return false;
    const Vector3 top = object.GetTransform().Position() + Forward * object.obstacleSize.z;
    for (const PlaceableList* placeables : {&nearObstacles, &farObstacles})
        for (const PlaceableObject* placeable : *placeables) {
            const auto* cable = dynamic_cast<const CollidableObject*>(placeable);
            if (!cable || cable->collidableType != CollidableTypes::Ropes) continue;
            const Vector3 start = cable->GetTransform().Position();
            if (std::abs(start.x - top.x) < Slack && std::abs(start.z - top.z) < Slack) return true;
        }
    return false;
}

bool RunnerController::TryRemoveMarkedPlaceable(CollidableObject* collidable, Vector3 position, float clearDistance,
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

void RunnerController::ClearAllNearAndFarObstacles(bool untilLevelBlockEnd, bool onlyOnLane, bool withEffect,
                                                   bool includeNonCollidables) {
    for (PlaceableList* placeables : {&farObstacles, &nearObstacles}) {
        while (placeables->Remove(nullptr)) {
        }
        WalkFromTheBack(*placeables, [&](PlaceableObject& placeable) {
            if (includeNonCollidables)
                RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(&placeable);
            else
                TryForceRemoveObstacle(untilLevelBlockEnd, onlyOnLane, placeable, withEffect);
        });
    }
}

void RunnerController::TryForceRemoveObstacle(bool untilEnd, bool onlyOnLane, PlaceableObject& placeable,
                                              bool withEffect) {
    auto* object = dynamic_cast<CollidableObject*>(&placeable);
    if (!object) return;
    ClearingEffectArea::Overlap overlap;
    if (untilEnd) {
        const ClearingEffectArea area{.type = ClearType::LaneClearBlast,
                                      .position = PlayerPosition(),
                                      .distance = 1,
                                      .blockEndZ = activeLevelBlockBehaviour->endPosition.z};
        overlap = area.OverlapOf(*object);
        if (!overlap.inLevelBlock) return;
    }
    if (onlyOnLane && !overlap.inXRange) return;
    if (!object->CanClearWithClearType(ClearType::LaneClearBlast)) return;
    if (withEffect) object->HandleCollisionWithClearType(ClearType::LaneClearBlast, object->GetTransform().Position());
    RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(object);
}

void RunnerController::ClearOnce(float distance, ClearType type, Vector3 position, bool clearLane) {
    bool stop = false;
    TryClearObstacles(distance, type, stop, position, clearLane);
}

void RunnerController::ClearObstaclesWithRaccoon(Vector3 raccoonPosition, bool finalSmash) {
    if (finalSmash)
        ClearOnce(4, ClearType::RaccoonSmash, raccoonPosition);
    else
        ClearOnce(2, ClearType::RaccoonPushback, raccoonPosition);
}

void RunnerController::ClearObstaclesWithTeamworkFriend(Vector3 friendPosition, bool clearTillEndOfLane) {
    const ClearType type = clearTillEndOfLane ? ClearType::TeamworkFriendBlast : ClearType::TeamworkFriendHit;
    ClearOnce(characterPathKinematics->runningSpeed * 3.5f / ReferenceSpeed, type, friendPosition, clearTillEndOfLane);
}

void RunnerController::ClearObstaclesWithSuperpowerHit() {
    ClearOnce(characterPathKinematics->runningSpeed * 3.5f / ReferenceSpeed, ClearType::SuperpowerHit,
              superpowerController->GetClearPosition());
}

void RunnerController::ClearObstaclesWithSnowballHit() {
    ClearOnce(characterPathKinematics->runningSpeed * 2 / ReferenceSpeed, ClearType::SnowballHit, PlayerPosition());
}

void RunnerController::ClearObstaclesByScientistProjectile(Vector3 projectilePosition) {
    ClearOnce(2, ClearType::MadScientistProjectile, projectilePosition);
}

void RunnerController::FireProjectileAhead(ClearType type, bool playSequence) {
    const LevelBlockBehaviour& block = *activeLevelBlockBehaviour;
    const auto twoSeconds = static_cast<float>(2 * block.levelBlock->playerSpeed);
    projectileController->FireProjectile(type, PlayerPosition(), block.endPosition.z, twoSeconds, playSequence);
}

void RunnerController::ClearObstaclesWithShield() { FireProjectileAhead(ClearType::Shield, false); }

void RunnerController::ClearObstaclesOnSaveMe() {
    hapticManager->SendHapticEvent("Shockwave");
    FireProjectileAhead(ClearType::SaveMe, true);
}

void RunnerController::ClearObstaclesWithExplosion(Vector3 epicentre, float radius, float speed) {
    projectileController->FireExplosion(ClearType::ExplosionBlast, epicentre, radius, speed);
}

void RunnerController::Shockwave(bool fromSuperjump) {
    projectileController->FireProjectile(fromSuperjump ? ClearType::SuperjumpSmash : ClearType::Shockwave,
                                         PlayerPosition(), activeLevelBlockBehaviour->endPosition.z, std::nullopt,
                                         true);
    if (fromSuperjump) {
        OnSuperjumpLandingBlastVfx();
        hapticManager->SendHapticEvent("Shockwave");
    }
    ++runnerStateData->numShockWavesTriggered;
}

}
