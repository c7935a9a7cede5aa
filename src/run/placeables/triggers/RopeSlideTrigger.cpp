/*
 * Switches the character's rope slide on or off at a touch, as the placement data says. Nothing
 * here times the slide, so one trigger starts it and another, with enableSliding off, ends it
 * further along.
 */
#include "run/placeables/triggers/RopeSlideTrigger.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RopeSlideTrigger::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    // Kept for TriggerAction, which reads the settings only when the character arrives.
    slide = &DataAs<RopeSlideTriggerData>(data);
    BaseTrigger::ApplyPlaceableProxyData(data, offset);
}

const Type& RopeSlideTrigger::CorrespondingType() const { return *FindType(typeid(RopeSlideTriggerData)); }

void RopeSlideTrigger::TriggerAction() {
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    // The field of view and speed settings matter only for a start; an end ignores them.
    if (slide->enableSliding)
        character.StartSliding(slide->slidingFOV, slide->speedIncreaseDelay, slide->speedIncrease);
    else
        character.StopSliding();
}

void RopeSlideTrigger::Register() {
    Class<RopeSlideTriggerData, PlaceableProxyData>("RopeSlideTriggerData")
        .Field("speedIncrease", &RopeSlideTriggerData::speedIncrease)
        .Field("speedIncreaseDelay", &RopeSlideTriggerData::speedIncreaseDelay)
        .Field("slidingFOV", &RopeSlideTriggerData::slidingFOV)
        .Field("enableSliding", &RopeSlideTriggerData::enableSliding);
    Class<RopeSlideTrigger, BaseTrigger>("RopeSlideTrigger");
}

}
