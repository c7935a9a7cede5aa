/*
 * Runs a kite flight from the touch to its end point. Placement shows the waiting kite, works out
 * the end in the world and starts the updates; TriggerAction hides the kite and starts the flight,
 * and OnUpdate ends it once the character's z reaches the end. The trigger therefore has to
 * outlast its own touch.
 */
#include "run/placeables/triggers/KiteTrigger.h"

#include "characters/VqCharacterController.h"
#include "characters/addons/KiteController.h"
#include "engine/content/ContentCheck.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

// With flightSeconds 4 and speed 20, the end lies 80 along Forward from position. Any endPosition
// set before is overwritten.
void KiteTriggerData::OnLaidOut(float speed) { endPosition = position + Forward * (flightSeconds * speed); }

void KiteTrigger::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    flight = &DataAs<KiteTriggerData>(data);
    BaseTrigger::ApplyPlaceableProxyData(data, offset);
    // The trigger keeps its own copy in the world, so OffsetWorld can shift it while the data
    // stays relative to the block.
    endPosition = flight->endPosition + offset;
    kite->SetActive(true);
    kiteSequence->Play(true, false);
    StartUpdates();
}

const Type& KiteTrigger::CorrespondingType() const { return *FindType(typeid(KiteTriggerData)); }

void KiteTrigger::TriggerAction() {
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    if (character.isKiting) return;
    kite->SetActive(false);
    kiteSequence->Stop();
    character.StartKiting(flight->speedIncrease, flight->speedIncreaseDelay);
    KiteController* held = runnerController->characterController->kiteController;
    // Checked after StartKiting, so the held kite glides over from the waiting one only if a
    // flight is on.
    if (held && character.isKiting) held->GlideFrom(kite->GetTransform().Position());
}

void KiteTrigger::OnUpdate(float, CharacterPathKinematics* characterPathKinematics) {
    if (characterPathKinematics->isKiting && endPosition.z <= characterPathKinematics->worldSpacePosition.z)
        characterPathKinematics->StopKiting();
}

void KiteTrigger::OffsetWorld(Vector3 offset) {
    BaseTrigger::OffsetWorld(offset);
    // Without this the flight would end at the wrong place after the world is shifted.
    endPosition += offset;
}

// Lies past the end and not at the kite, so that OnUpdate is still there to stop the flight.
Vector3 KiteTrigger::DeSpawnPosition() const { return endPosition + Forward * 5.0f; }

void KiteTrigger::Register() {
    Class<KiteTriggerData, PlaceableProxyData>("KiteTriggerData")
        .Field("endPosition", &KiteTriggerData::endPosition)
        .Field("flightSeconds", &KiteTriggerData::flightSeconds)
        .Field("speedIncrease", &KiteTriggerData::speedIncrease)
        .Field("speedIncreaseDelay", &KiteTriggerData::speedIncreaseDelay);
    Class<KiteTrigger, BaseTrigger>("KiteTrigger")
        .Field("kite", &KiteTrigger::kite)
        .Field("kiteSequence", &KiteTrigger::kiteSequence);
    // Placement uses both without a test, so content lacking either is reported here.
    ContentCheck::Add(typeid(KiteTrigger), [](Object& object, ContentCheck& check) {
        const auto& trigger = static_cast<const KiteTrigger&>(object);
        if (!trigger.kite || !trigger.kiteSequence) check.Mistake("it needs a kite and a kiteSequence");
    });
}

}
