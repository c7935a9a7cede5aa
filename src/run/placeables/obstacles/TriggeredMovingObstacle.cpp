#include "run/placeables/obstacles/TriggeredMovingObstacle.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/placeables/obstacles/ObstacleWithLights.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TriggeredMovingObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    movement = &DataAs<TriggeredMovingObstacleData>(data);
    TriggeredObstacle::ApplyPlaceableProxyData(data, offset);
    childrenTransform->SetLocalPosition(Zero);
    childrenTransform->SetLocalRotation(NoRotation);
    childrenTransform->SetLocalScale(One);
    startPosition = childrenTransform->Position();
    startRotation = childrenTransform->WorldRotation();
    OnUpdateTransformations(0);
    GetObject().SetActive(!movement->startInvisible);
}

void TriggeredMovingObstacle::AfterChildrenSpawned() {
    hasTrigger = static_cast<bool>(trigger);
    const bool hasTranslation = std::ranges::count(movement->transformations, TransformationType::Position,
                                                   &Transformation::transformationType) > 0;
    if (!hasTranslation) return;
    for (const Ref<PlaceableObject>& child : collidableObjects)
        if (auto* lit = dynamic_cast<ObstacleWithLights*>(child.Get())) lit->SetMoving(true);
}

const Type& TriggeredMovingObstacle::CorrespondingType() const {
    return *FindType(typeid(TriggeredMovingObstacleData));
}

void TriggeredMovingObstacle::TriggerAction(Vector3 playerPosition, float playerSpeed, float deltaTime) {
    GetObject().SetActive(true);
    TellChildren(&CollidableObject::TriggerStartAction);
    TriggeredObstacle::TriggerAction(playerPosition, playerSpeed, deltaTime);
    timeAdjustment = playerSpeed > 0 ? std::abs(playerPosition.z - triggerPosition.z) / playerSpeed : 0;
    elapsedTime = timeAdjustment - deltaTime; // the step that fired it adds its time again
    movement->audioEventTrigger.Play();
    playedSoundEnd = false;
}

void TriggeredMovingObstacle::OnPhysicsUpdate(Vector3 playerPosition, float playerSpeed, float deltaTime) {
    if (!hasTrigger) TriggeredObstacle::OnPhysicsUpdate(playerPosition, playerSpeed, deltaTime);
    if (!Triggered()) return;
    elapsedTime += deltaTime;
    OnUpdateTransformations(movement->loopType == LoopType::PingPong ? PingPong(elapsedTime, movement->time)
                                                                     : elapsedTime);
    if (elapsedTime >= movement->time && !std::exchange(playedSoundEnd, true)) {
        movement->audioEventEnd.Play();
        TellChildren(&CollidableObject::TriggerEndAction);
    }
    if (movement->loopType == LoopType::Loop && elapsedTime > movement->time) elapsedTime = timeAdjustment;
}

void TriggeredMovingObstacle::OnUpdateTransformations(float time) {
    for (const Transformation& step : movement->transformations) {
        const float start = step.transformationStartTime;
        const bool closed = step.transformationEndTime > 0;
        if (time < start || (closed && time > step.transformationEndTime)) continue;
        const float duration = closed ? step.transformationEndTime - start : movement->time;
        const float t = duration > 0 ? Clamp01((time - start) / duration) : 1;
        switch (step.transformationType) {
        case TransformationType::Position:
            childrenTransform->SetPosition(startPosition + step.MoveOrScale(t));
            break;
        case TransformationType::Rotation:
            childrenTransform->SetWorldRotation(startRotation * step.Rotate(t));
            break;
        case TransformationType::Scale:
            childrenTransform->SetLocalScale(One + step.MoveOrScale(t));
            break;
        }
    }
}

void TriggeredMovingObstacle::TellChildren(void (CollidableObject::*action)()) {
    for (size_t i = 0; i < collidableObjects.size(); ++i)
        if (auto* child = dynamic_cast<CollidableObject*>(collidableObjects[i].Get())) (child->*action)();
}

void TriggeredMovingObstacle::OffsetWorld(Vector3 offset) {
    TriggeredObstacle::OffsetWorld(offset);
    startPosition += offset;
}

void TriggeredMovingObstacle::Register() {
    Class<TriggeredMovingObstacleData, TriggeredObstacleData>("TriggeredMovingObstacleData")
        .Field("time", &TriggeredMovingObstacleData::time)
        .Field("loopType", &TriggeredMovingObstacleData::loopType)
        .Field("transformations", &TriggeredMovingObstacleData::transformations)
        .Field("audioEventTrigger", &TriggeredMovingObstacleData::audioEventTrigger)
        .Field("audioEventEnd", &TriggeredMovingObstacleData::audioEventEnd)
        .Field("startInvisible", &TriggeredMovingObstacleData::startInvisible);
    Class<TriggeredMovingObstacle, TriggeredObstacle>("TriggeredMovingObstacle");
}

}
