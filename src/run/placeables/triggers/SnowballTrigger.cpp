/*
 * Starts the character's charge towards a heap of snow ahead of the touch, and the snowball itself
 * when the heap is triggered. Placement turns updates on; each update compares distances along z
 * until the charge begins, and then updates stop. The charging flag marks a charge that this heap
 * started and still has to end, which happens either on entry or on despawn.
 */
#include "run/placeables/triggers/SnowballTrigger.h"

#include "effects/vfx/GrowingEffect.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/checkpoints/Checkpoint.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SnowballTrigger::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    // DataAs expects the type that CorrespondingType names.
    snowballDuration = DataAs<SnowballTriggerData>(data).snowballDuration;
    BaseTrigger::ApplyPlaceableProxyData(data, offset);
    // A heap from the pool may have had this part sink away in its last use.
    middleSnowpile->GetObject().SetActive(true);
    StartUpdates();
}

void SnowballTrigger::OnDeSpawn(PrefabPoolManager* ppm) {
    // The flag is cleared as it is read, so the next use of the heap starts without a charge to
    // end.
    if (std::exchange(charging, false)) Checkpoint::AbandonCharge(*runnerController);
    BaseTrigger::OnDeSpawn(ppm);
}

const Type& SnowballTrigger::CorrespondingType() const { return *FindType(typeid(SnowballTriggerData)); }

void SnowballTrigger::OnUpdate(float, CharacterPathKinematics* characterPathKinematics) {
    CharacterPathKinematics& character = *characterPathKinematics;
    const float distance = std::abs(GetTransform().Position().z - character.worldSpacePosition.z);
    // The limit grows with speed, so the lead time stays the same: at speed 12 and a multiplier of
    // 0.5 the charge begins 6 units away.
    if (distance > character.runningSpeed * Checkpoint::ChargeAnimStartMultiplier) return;
    charging = true;
    StopUpdates();
    character.StartSnowpileCharge(chargingFOV, chargingSpeedIncrease);
}

void SnowballTrigger::OnCustomTriggerEnter(CollidableObject* col) {
    if (isTriggerEntered) return;
    StopUpdates(); // a charge that began now would never end
    // On a heap entered before its charge began there is nothing to stop.
    if (std::exchange(charging, false)) runnerController->characterPathKinematics->StopCharging();
    BaseTrigger::OnCustomTriggerEnter(col);
}

void SnowballTrigger::TriggerAction() {
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    // A snowball that is already rolling keeps its own duration, and the heap stays whole.
    if (runnerController->interludes->snowball.IsOn()) return;
    GrowingEffect::Show(middleSnowpile->GetObject(), false); // it sinks into the ball that rolls out of it
    character.StartSnowball(snowballDuration);
}

void SnowballTrigger::Register() {
    Class<SnowballTriggerData, PlaceableProxyData>("SnowballTriggerData")
        .Field("snowballDuration", &SnowballTriggerData::snowballDuration);
    Class<SnowballTrigger, BaseTrigger>("SnowballTrigger")
        .Field("middleSnowpile", &SnowballTrigger::middleSnowpile)
        .Field("chargingFOV", &SnowballTrigger::chargingFOV)
        .Field("chargingSpeedIncrease", &SnowballTrigger::chargingSpeedIncrease);
    ContentCheck::Add(typeid(SnowballTrigger), [](Object& object, ContentCheck& check) {
        const auto& heap = static_cast<const SnowballTrigger&>(object);
        if (!heap.middleSnowpile) check.Mistake("it needs a middleSnowpile");
        if (heap.colliders.empty()) check.Mistake("it needs a box, or its charge never ends");
    });
}

}
