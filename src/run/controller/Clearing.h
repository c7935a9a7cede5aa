#pragma once

#include "engine/maths/Vectors.h"
#include "kinds/ClearType.h"

namespace Brenvik::Velmora {

class CollidableObject;
class LevelBlockBehaviour;
class PlaceableObject;
class RunnerController;

/// Removes obstacles from the track, by the effect of whatever clears them. What an effect reaches is despawned at the
/// end of the frame.
class Clearing {
public:
    explicit Clearing(RunnerController& runner) : run(runner) {}

    /// `stop` is the effect's own for its whole life: once it is set, the effect clears nothing more.
    void TryClearObstacles(float clearDistance, ClearType type, bool& stop, Engine::Vector3 clearPosition,
                           bool clearLane = false, float despawnDelay = 0);
    /// Whether a placeable falls under the mark that a lane clear left on a block.
    bool TryRemoveMarkedPlaceable(CollidableObject* collidable, Engine::Vector3 position, float clearDistance,
                                  bool& hitRamp, LevelBlockBehaviour* block, bool onRoof, bool clearLane,
                                  ClearType type);
    void ClearAllNearAndFarObstacles(bool untilLevelBlockEnd, bool onlyOnLane, bool withEffect,
                                     bool includeNonCollidables);
    void ClearObstaclesWithRaccoon(Engine::Vector3 raccoonPosition, bool finalSmash);
    void ClearObstaclesWithTeamworkFriend(Engine::Vector3 friendPosition, bool clearTillEndOfLane);
    void ClearObstaclesWithSuperpowerHit();
    void ClearObstaclesWithSnowballHit();
    void ClearObstaclesByScientistProjectile(Engine::Vector3 projectilePosition);
    void ClearObstaclesWithShield();
    void ClearObstaclesOnSaveMe();
    /// Clears the road to the end of the block.
    void FireProjectileAhead(ClearType type, bool playSequence);
    void ClearObstaclesWithExplosion(Engine::Vector3 epicentre, float radius, float speed);
    void Shockwave(bool fromSuperjump);

private:
    bool LeadsOntoCable(const CollidableObject& object) const;
    void ClearOnce(float distance, ClearType type, Engine::Vector3 position, bool clearLane = false);
    void DespawnCleared(PlaceableObject& placeable, ClearType type, float delay);
    void RemovePickupsBehindPlayer();
    void TryForceRemoveObstacle(bool untilEnd, bool onlyOnLane, PlaceableObject& placeable, bool withEffect);

    RunnerController& run;
};

}
