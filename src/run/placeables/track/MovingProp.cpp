/*
 * Moves scenery against Forward on each update. Init reads the speed and shifts the prop from its
 * placed position by a lead worked out from its distance to the character; OnUpdate then takes it
 * back and passes the character's z to SetPropTransition.
 */
#include "run/placeables/track/MovingProp.h"

#include "engine/registry/Class.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/obstacles/MovingObstacle.h"

namespace Brenvik::Velmora {

using namespace Engine;

void MovingProp::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset, Rotation rotation,
                      Vector3 characterPosition) {
    Prop::Init(controller, data, offset, rotation, characterPosition);
    moveSpeed = DataAs<MovingPropData>(data).moveSpeed;
    // Without a controller, the prop stays where it was placed, and no updates are started here.
    if (!runnerController) return;
    StartUpdates();
    const Vector3 place = GetTransform().Position();
    GetTransform().SetPosition(place + Forward * MovingObstacle::Lead(place.z - characterPosition.z, moveSpeed));
}

const Type& MovingProp::CorrespondingType() const { return *FindType(typeid(MovingPropData)); }

void MovingProp::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    // At speed 5, a frame of 0.02 seconds moves it by 0.1.
    GetTransform().SetPosition(GetTransform().Position() - Forward * (moveSpeed * deltaTime));
    SetPropTransition(characterPathKinematics->worldSpacePosition.z);
}

void MovingProp::Register() {
    Class<MovingPropData, PlaceableProxyData>("MovingPropData").Field("moveSpeed", &MovingPropData::moveSpeed);
    Class<MovingProp, Prop>("MovingProp");
}

}
