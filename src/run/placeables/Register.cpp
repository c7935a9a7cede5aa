/*
 * Registers the engine-facing descriptions of the things that can stand on the track, with one
 * call as the way in. RegisterPlaceables first names the values of CollidableTypes, then runs the
 * static Register of each class in turn, from pools and data through base classes to the concrete
 * kinds. What a class exposes is written in its own Register; this list decides that it runs, and
 * when. A new placeable needs its header above and a line in the fitting group below.
 */
#include "run/placeables/Register.h"

#include "run/placeables/base/AudioTrigger.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableObjectWithTrigger.h"
#include "run/placeables/base/GroundShadow.h"
#include "run/placeables/base/ObstacleGroup.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/placeables/base/RandomObject.h"
#include "run/placeables/base/RenderersQualityManager.h"
#include "run/placeables/boss/BossObstacle.h"
#include "run/placeables/boss/BossQTETrigger.h"
#include "run/placeables/checkpoints/Checkpoint.h"
#include "run/placeables/checkpoints/TeamworkCheckpoint.h"
#include "run/placeables/data/CollidableObjectData.h"
#include "run/placeables/data/GadgetData.h"
#include "run/placeables/data/ObstacleGroupData.h"
#include "run/placeables/data/PickupData.h"
#include "run/placeables/data/PlaceableData.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/data/PlaceablesData.h"
#include "run/placeables/data/PropData.h"
#include "run/placeables/data/RandomObjectData.h"
#include "run/placeables/data/RunConfigurationProxyData.h"
#include "run/placeables/enemies/BigRaccoonObstacle.h"
#include "run/placeables/enemies/BigTeamworkRaccoonObstacle.h"
#include "run/placeables/enemies/CocoAnimationEvents.h"
#include "run/placeables/enemies/CocokingRaccoonObstacle.h"
#include "run/placeables/enemies/CollidableProjectile.h"
#include "run/placeables/enemies/FallingCocoPileObstacle.h"
#include "run/placeables/enemies/FighterPilotRaccoonObstacle.h"
#include "run/placeables/enemies/FlyingRaccoonObstacle.h"
#include "run/placeables/enemies/MadScientistRaccoonObstacle.h"
#include "run/placeables/enemies/RaccoonObstacle.h"
#include "run/placeables/enemies/RunnerRaccoonObstacle.h"
#include "run/placeables/instancing/CachedMeshModuleHelper.h"
#include "run/placeables/instancing/MeshInstancing.h"
#include "run/placeables/instancing/MeshInstancingRenderer.h"
#include "run/placeables/obstacles/AnimatedObstacle.h"
#include "run/placeables/obstacles/ExplodingObstacle.h"
#include "run/placeables/obstacles/MovingObstacle.h"
#include "run/placeables/obstacles/ObstacleWithFoam.h"
#include "run/placeables/obstacles/ObstacleWithLights.h"
#include "run/placeables/obstacles/PassByObstacleComponent.h"
#include "run/placeables/obstacles/PhasicObstacle.h"
#include "run/placeables/obstacles/RotatingObstacle.h"
#include "run/placeables/obstacles/StruckBoard.h"
#include "run/placeables/obstacles/Timeline.h"
#include "run/placeables/obstacles/TransformTransformation.h"
#include "run/placeables/obstacles/Transformation.h"
#include "run/placeables/obstacles/TriggeredMovingObstacle.h"
#include "run/placeables/obstacles/TriggeredObstacle.h"
#include "run/placeables/pickups/BountyBox.h"
#include "run/placeables/pickups/Coin.h"
#include "run/placeables/pickups/CoinBox.h"
#include "run/placeables/pickups/DropPod.h"
#include "run/placeables/pickups/Pickup.h"
#include "run/placeables/pickups/SuperJumpPickup.h"
#include "run/placeables/pickups/TokenController.h"
#include "run/placeables/pickups/TokenGenerator.h"
#include "run/placeables/pools/PoolPrefabBase.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/placeables/ramps/LoopingPipeObstacle.h"
#include "run/placeables/ramps/MarkedBoxes.h"
#include "run/placeables/ramps/SewerGrindRampObstacle.h"
#include "run/placeables/ramps/SewersFloodFinalRamp.h"
#include "run/placeables/ramps/SpeedRamp.h"
#include "run/placeables/track/FloodingProp.h"
#include "run/placeables/track/MovingProp.h"
#include "run/placeables/track/Portal.h"
#include "run/placeables/track/Prop.h"
#include "run/placeables/triggers/AnimatedTrigger.h"
#include "run/placeables/triggers/AnimationTrigger.h"
#include "run/placeables/triggers/BaseTrigger.h"
#include "run/placeables/triggers/DrownTrigger.h"
#include "run/placeables/triggers/KiteTrigger.h"
#include "run/placeables/triggers/RopeSlideTrigger.h"
#include "run/placeables/triggers/RunConfigurationTrigger.h"
#include "run/placeables/triggers/SlowMotionTrigger.h"
#include "run/placeables/triggers/SnowballTrigger.h"
#include "run/placeables/triggers/Swing.h"
#include "run/placeables/triggers/Trigger.h"
#include "run/placeables/triggers/TutorialTrigger.h"
#include "run/placeables/triggers/WallTunnelTrigger.h"
#include "run/placeables/triggers/WaterWaveTrigger.h"

#include "engine/registry/Class.h"
#include "run/placeables/base/CollidableTypes.h"

namespace Brenvik::Velmora {

// Inside this function plain Portal, Trigger and AudioTrigger mean the enumerators, not the
// classes of the same names, because using enum brings them into the function's own scope. That
// scope ends here, so RegisterPlaceables below can call Portal::Register() and mean the class.
static void RegisterCollidableTypes() {
    using enum CollidableTypes;
    // Pairs each value with the text it is registered under. The two are spelled separately:
    // renaming an enumerator leaves its text as it was, and a value added to the enum has no name
    // here until it gets a line of its own.
    Engine::Enumeration<CollidableTypes>("CollidableTypes", {{"Indestructible", Indestructible},
                                                             {"Climb", Climb},
                                                             {"NonClimb", NonClimb},
                                                             {"Slide", Slide},
                                                             {"Ramp", Ramp},
                                                             {"Tunnel", Tunnel},
                                                             {"Barrier", Barrier},
                                                             {"Portal", Portal},
                                                             {"Trigger", Trigger},
                                                             {"Rooftop", Rooftop},
                                                             {"Raccoon", Raccoon},
                                                             {"AudioTrigger", AudioTrigger},
                                                             {"Moving", Moving},
                                                             {"Ropes", Ropes},
                                                             {"Projectile", Projectile}});
}

// Runs top to bottom, without conditions. Where a class names another as its base, keep the base
// first: PlaceableObject comes before CollidableObject, and that before AudioTrigger.
void RegisterPlaceables() {
    // Comes ahead of the classes because CollidableObject registers a field of this type,
    // collidableType.
    RegisterCollidableTypes();
    PoolPrefabBase::Register();
    PrefabPoolManager::Register();

    // The data classes come before the objects they are applied to. CollidableObject, for one,
    // reads its shadow type, despawn offset and type override from a CollidableObjectData.
    PlaceableData::Register();
    PlaceablesData::Register();
    PlaceableProxyData::Register();
    CollidableObjectData::Register();
    PickupData::Register();
    PropData::Register();
    GadgetData::Register();
    RunConfigurationProxyData::Register();
    ObstacleGroupData::Register();
    RandomObjectData::Register();

    // The common bases. CollidableObject's call does more than list fields: it also adds a content
    // check, which looks at colliders, their transforms and the obstacle's depth.
    RenderersQualityManager::Register();
    GroundShadow::Register();
    PlaceableObject::Register();
    CollidableObject::Register();
    CollidableObjectWithTrigger::Register();
    // A concrete class among the bases. It registers with CollidableObject as its base, so it has
    // to stay below that line.
    AudioTrigger::Register();
    ObstacleGroup::Register();
    RandomObject::Register();

    // Things to collect, with Pickup ahead of the more special kinds, followed by the two token
    // classes.
    Pickup::Register();
    Coin::Register();
    CoinBox::Register();
    SuperJumpPickup::Register();
    BountyBox::Register();
    DropPod::Register();
    TokenController::Register();
    TokenGenerator::Register();

    // Enemies and what they throw or drop. RaccoonObstacle leads the group, ahead of its variants.
    RaccoonObstacle::Register();
    BigRaccoonObstacle::Register();
    BigTeamworkRaccoonObstacle::Register();
    FighterPilotRaccoonObstacle::Register();
    FlyingRaccoonObstacle::Register();
    RunnerRaccoonObstacle::Register();
    CollidableProjectile::Register();
    MadScientistRaccoonObstacle::Register();
    CocokingRaccoonObstacle::Register();
    FallingCocoPileObstacle::Register();
    // No header above carries this name or the next one; both classes come in through an include
    // named differently. Look for their declarations before removing an enemy include that seems
    // to have no use here.
    CocokingCoconutsController::Register();
    CocopileAnimationEventController::Register();

    // Transformation and Timeline stand ahead of the obstacles, and TriggeredObstacle ahead of
    // TriggeredMovingObstacle. Put a new obstacle below whatever it builds on.
    Transformation::Register();
    TransformTransformation::Register();
    Timeline::Register();
    AnimatedObstacle::Register();
    ExplodingObstacle::Register();
    MovingObstacle::Register();
    PassByObstacleComponent::Register();
    RotatingObstacle::Register();
    StruckBoard::Register();
    ObstacleWithLights::Register();
    ObstacleWithFoam::Register();
    PhasicObstacle::Register();
    TriggeredObstacle::Register();
    TriggeredMovingObstacle::Register();

    // BaseTrigger and Trigger stay at the head of this group, with the particular triggers after
    // them. AudioTrigger is not among these, as it is a CollidableObject and sits with the bases.
    BaseTrigger::Register();
    Trigger::Register();
    AnimatedTrigger::Register();
    AnimationTrigger::Register();
    DrownTrigger::Register();
    KiteTrigger::Register();
    RopeSlideTrigger::Register();
    RunConfigurationTrigger::Register();
    SlowMotionTrigger::Register();
    SnowballTrigger::Register();
    Swing::Register();
    TutorialTrigger::Register();
    WallTunnelTrigger::Register();
    WaterWaveTrigger::Register();

    // Ramps, checkpoints and the boss follow in small groups. Checkpoint is also known to
    // CollidableObject, which refuses to clear anything whose parent is one.
    SpeedRamp::Register();
    MarkedBoxes::Register();
    SewerGrindRampObstacle::Register();
    SewersFloodFinalRamp::Register();
    LoopingPipeObstacle::Register();

    Checkpoint::Register();
    TeamworkCheckpoint::Register();

    BossObstacle::Register();
    BossQTETrigger::Register();

    // Scenery, with Prop before its flooding and moving kinds. Portal here is the class; the
    // enumerator of that name was visible in RegisterCollidableTypes alone.
    Prop::Register();
    FloodingProp::Register();
    MovingProp::Register();
    Portal::Register();

    // Mesh instancing closes the list.
    MeshInstancing::Register();
    MeshInstancingRenderer::Register();
    CachedMeshModuleHelper::Register();
}

}
