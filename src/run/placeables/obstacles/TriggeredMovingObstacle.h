#pragma once

#include "run/placeables/obstacles/Transformation.h"
#include "run/placeables/obstacles/TriggeredObstacle.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

class TriggeredMovingObstacleData : public TriggeredObstacleData {
public:
    /// The length of the movement in seconds.
    float time = 1;
    LoopType loopType = LoopType::None;
    Engine::List<Transformation> transformations;
    AudioEventObject audioEventTrigger, audioEventEnd;
    /// The group is hidden until it fires.
    bool startInvisible = false;
};

/// A triggered group that moves, turns or scales its children once it has fired.
class TriggeredMovingObstacle : public TriggeredObstacle {
public:
    void TriggerAction(Engine::Vector3 playerPosition, float playerSpeed, float deltaTime) override;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void AfterChildrenSpawned() override;
    const Engine::Type& CorrespondingType() const override;
    void OnPhysicsUpdate(Engine::Vector3 playerPosition, float playerSpeed, float deltaTime) override;
    void OffsetWorld(Engine::Vector3 offset) override;

    static void Register();

private:
    void OnUpdateTransformations(float time);
    void TellChildren(void (CollidableObject::*action)());

    Engine::Ref<TriggeredMovingObstacleData> movement;
    Engine::Vector3 startPosition{0}; // of the children at rest, in the world
    Engine::Rotation startRotation = Engine::NoRotation;
    float elapsedTime = 0;
    float timeAdjustment = 0; // how long ago the character had passed the trigger point when it fired
    bool playedSoundEnd = false;
    bool hasTrigger = false;
};

}
