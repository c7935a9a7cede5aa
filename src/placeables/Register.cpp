#include "placeables/Register.h"

#include "placeables/base/AudioTrigger.h"
#include "placeables/base/CollidableObject.h"
#include "placeables/base/CollidableObjectWithTrigger.h"
#include "placeables/base/GroundShadow.h"
#include "placeables/base/ObstacleGroup.h"
#include "placeables/base/PlaceableObject.h"
#include "placeables/base/RandomObject.h"
#include "placeables/base/RenderersQualityManager.h"
#include "placeables/boss/BossObstacle.h"
#include "placeables/boss/BossQTETrigger.h"
#include "placeables/checkpoints/Checkpoint.h"
#include "placeables/checkpoints/TeamworkCheckpoint.h"
#include "placeables/data/CollidableObjectData.h"
#include "placeables/data/GadgetData.h"
#include "placeables/data/ObstacleGroupData.h"
#include "placeables/data/PickupData.h"
#include "placeables/data/PlaceableData.h"
#include "placeables/data/PlaceableProxyData.h"
#include "placeables/data/PlaceablesData.h"
#include "placeables/data/PropData.h"
#include "placeables/data/RandomObjectData.h"
#include "placeables/data/RunConfigurationProxyData.h"
#include "placeables/enemies/BigRaccoonObstacle.h"
#include "placeables/enemies/BigTeamworkRaccoonObstacle.h"
#include "placeables/enemies/CocoAnimationEvents.h"
#include "placeables/enemies/CocokingRaccoonObstacle.h"
#include "placeables/enemies/CollidableProjectile.h"
#include "placeables/enemies/FallingCocoPileObstacle.h"
#include "placeables/enemies/FighterPilotRaccoonObstacle.h"
#include "placeables/enemies/FlyingRaccoonObstacle.h"
#include "placeables/enemies/MadScientistRaccoonObstacle.h"
#include "placeables/enemies/RaccoonObstacle.h"
#include "placeables/enemies/RunnerRaccoonObstacle.h"
#include "placeables/instancing/CachedMeshModuleHelper.h"
#include "placeables/instancing/MeshInstancing.h"
#include "placeables/instancing/MeshInstancingRenderer.h"
#include "placeables/obstacles/AnimatedObstacle.h"
#include "placeables/obstacles/ExplodingObstacle.h"
#include "placeables/obstacles/MovingObstacle.h"
#include "placeables/obstacles/ObstacleWithFoam.h"
#include "placeables/obstacles/ObstacleWithLights.h"
#include "placeables/obstacles/PassByObstacleComponent.h"
#include "placeables/obstacles/PhasicObstacle.h"
#include "placeables/obstacles/RotatingObstacle.h"
#include "placeables/obstacles/StruckBoard.h"
#include "placeables/obstacles/Timeline.h"
#include "placeables/obstacles/TransformTransformation.h"
#include "placeables/obstacles/Transformation.h"
#include "placeables/obstacles/TriggeredMovingObstacle.h"
#include "placeables/obstacles/TriggeredObstacle.h"
#include "placeables/pickups/BountyBox.h"
#include "placeables/pickups/Coin.h"
#include "placeables/pickups/CoinBox.h"
#include "placeables/pickups/DropPod.h"
#include "placeables/pickups/Pickup.h"
#include "placeables/pickups/SuperJumpPickup.h"
#include "placeables/pickups/TokenController.h"
#include "placeables/pickups/TokenGenerator.h"
#include "placeables/pools/PoolPrefabBase.h"
#include "placeables/pools/PrefabPoolManager.h"
#include "placeables/ramps/LoopingPipeObstacle.h"
#include "placeables/ramps/MarkedBoxes.h"
#include "placeables/ramps/SewerGrindRampObstacle.h"
#include "placeables/ramps/SewersFloodFinalRamp.h"
#include "placeables/ramps/SpeedRamp.h"
#include "placeables/track/FloodingProp.h"
#include "placeables/track/MovingProp.h"
#include "placeables/track/Portal.h"
#include "placeables/track/Prop.h"
#include "placeables/triggers/AnimatedTrigger.h"
#include "placeables/triggers/AnimationTrigger.h"
#include "placeables/triggers/BaseTrigger.h"
#include "placeables/triggers/DrownTrigger.h"
#include "placeables/triggers/KiteTrigger.h"
#include "placeables/triggers/RopeSlideTrigger.h"
#include "placeables/triggers/RunConfigurationTrigger.h"
#include "placeables/triggers/SlowMotionTrigger.h"
#include "placeables/triggers/SnowballTrigger.h"
#include "placeables/triggers/Swing.h"
#include "placeables/triggers/Trigger.h"
#include "placeables/triggers/TutorialTrigger.h"
#include "placeables/triggers/WallTunnelTrigger.h"
#include "placeables/triggers/WaterWaveTrigger.h"

namespace Brenvik::Velmora {

void RegisterPlaceables() {
    PoolPrefabBase::Register();
    PrefabPoolManager::Register();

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

    RenderersQualityManager::Register();
    GroundShadow::Register();
    PlaceableObject::Register();
    CollidableObject::Register();
    CollidableObjectWithTrigger::Register();
    AudioTrigger::Register();
    ObstacleGroup::Register();
    RandomObject::Register();

    Pickup::Register();
    Coin::Register();
    CoinBox::Register();
    SuperJumpPickup::Register();
    BountyBox::Register();
    DropPod::Register();
    TokenController::Register();
    TokenGenerator::Register();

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
    CocokingCoconutsController::Register();
    CocopileAnimationEventController::Register();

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

    SpeedRamp::Register();
    MarkedBoxes::Register();
    SewerGrindRampObstacle::Register();
    SewersFloodFinalRamp::Register();
    LoopingPipeObstacle::Register();

    Checkpoint::Register();
    TeamworkCheckpoint::Register();

    BossObstacle::Register();
    BossQTETrigger::Register();

    Prop::Register();
    FloodingProp::Register();
    MovingProp::Register();
    Portal::Register();

    MeshInstancing::Register();
    MeshInstancingRenderer::Register();
    CachedMeshModuleHelper::Register();
}

}
