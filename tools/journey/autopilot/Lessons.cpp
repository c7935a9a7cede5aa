/*
 * Translates the game's own classes into the few terms that the planner reckons with. Judge turns
 * one collider into a Thing, by the object's class first and by whether it is solid after that.
 * GaitOf turns the hero's present state into how it can jump, duck and fall. The other two tell
 * when planned swipes give way to waiting or tapping.
 */
#include "Lessons.h"

#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/boss/BossObstacle.h"
#include "run/placeables/obstacles/ExplodingObstacle.h"
#include "run/placeables/obstacles/PhasicObstacle.h"
#include "run/placeables/pickups/DropPod.h"
#include "run/placeables/pickups/Pickup.h"
#include "run/placeables/ramps/SpeedRamp.h"
#include "run/placeables/triggers/AnimatedTrigger.h"
#include "run/placeables/triggers/DrownTrigger.h"
#include "run/placeables/triggers/KiteTrigger.h"
#include "run/placeables/triggers/Swing.h"
#include "run/setpieces/boss/BossFightController.h"

namespace Journey {
namespace {

using namespace Brenvik::Velmora;

// Holds for derived classes too, so they are judged like their base without a line of their own.
template <class Kind> bool Is(const CollidableObject& object) { return dynamic_cast<const Kind*>(&object) != nullptr; }

bool IsSolid(const CollidableObject& object, const KvBoxCollider& collider) {
    const ObstacleCollisionConfig config = object.CollisionConfig();
    // Here the single collider decides, so one object can give both a solid thing and a prize.
    if (config == ObstacleCollisionConfig::TriggerAndCollision) return !collider.isTrigger;
    return config == ObstacleCollisionConfig::Collision;
}

/// In coins.
float WorthOf(const CollidableObject& trigger) {
    // The planner sets these against 0.4 for a swipe, so a single coin pays for changing lanes and
    // coming back, at about 0.8.
    if (const auto* pickup = dynamic_cast<const Pickup*>(&trigger)) return pickup->boost == BoostType::Coin ? 1 : 6;
    if (trigger.collidableType == CollidableTypes::Raccoon) return 4;
    if (Is<SpeedRamp>(trigger)) return 6;
    if (Is<Swing>(trigger) || Is<KiteTrigger>(trigger) || Is<AnimatedTrigger>(trigger)) return 12;
    if (Is<DropPod>(trigger)) return 20;
    return 0;
}

}

Thing Judge(const CollidableObject& object, const KvBoxCollider& collider, const CharacterPathKinematics& /*hero*/) {
    // Comes before the test for solidity, which would take a trigger among these for a prize.
    if (Is<DrownTrigger>(object) || Is<ExplodingObstacle>(object)) return {.kind = Thing::Kind::Deadly};
    if (object.collidableType == CollidableTypes::Projectile) return {.kind = Thing::Kind::Deadly};
    if (const auto* thrown = dynamic_cast<const BossObstacle*>(&object))
        if (thrown->CurrentState() == BossObstacle::State::TargetVisible) return {.kind = Thing::Kind::Solid};
    if (Is<PhasicObstacle>(object)) return {.kind = Thing::Kind::Prize}; // the ship shoots its way through
    if (!IsSolid(object, collider)) return {.kind = Thing::Kind::Prize, .worth = WorthOf(object)};
    return {.kind = object.collidableType == CollidableTypes::Slide ? Thing::Kind::Bar : Thing::Kind::Solid};
}

Gait GaitOf(const CharacterPathKinematics& hero) {
    using Hero = CharacterPathKinematics;
    // Starts from plain running, and later blocks overrule earlier ones: on a flooded level the
    // laser ship's floor stands, not the raised ground.
    Gait gait{.jumps = hero.canJump, .jumpHeight = Hero::NormalJumpHeight, .jumpSeconds = Hero::NormalJumpTime};
    if (hero.isLevelFlooded) gait.floor = hero.raisedGroundHeight;
    if (hero.currentRunnerState == Runner::RunnerState::Jetbiking) {
        gait.jumpHeight = Hero::JetbikeJumpHeight;
        gait.jumpSeconds = Hero::JetbikeJumpTime;
    }
    if (hero.isLaserShiping) {
        gait.jumpHeight = Hero::LaserShipJumpHeight;
        gait.jumpSeconds = Hero::LaserShipJumpTime;
        gait.floor = Hero::TargetLaserShipAirPosition;
        gait.ducks = false;
    }
    const bool flies = hero.animateSuperJump || hero.animateCraneJump || hero.isKiting;
    // A flying hero keeps its height in the plan. In the snowball it still falls, but can neither
    // jump nor duck.
    if (flies || hero.runnerController->interludes->snowball.IsOn()) {
        gait.jumps = false;
        gait.ducks = false;
        gait.falls = !flies;
    }
    return gait;
}

bool IsCarried(const RunnerController& run) {
    const CharacterPathKinematics& hero = *run.characterPathKinematics;
    // A transition time of 0 already counts as under way; below 0 there is none.
    return run.IsTeleporting() || hero.transitionUpTime >= 0 || hero.transitionDownTime >= 0 || hero.isSwinging;
}

bool WantsTaps(const RunnerController& run) { return run.bossFightController->isQTESceneEnabled; }

}
