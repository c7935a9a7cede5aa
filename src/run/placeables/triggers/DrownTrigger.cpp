/*
 * Makes the character fall into water unless a bridge is showing. The bridge follows the
 * superpower: its start shows it after a short countdown, its end hides it at a distance, and
 * placement copies the current state.
 */
#include "run/placeables/triggers/DrownTrigger.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/movement/kinematics/CrashMode.h"
#include "run/record/RunnerEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DrownTrigger::OnInstantiate() {
    BaseTrigger::OnInstantiate();
    // Only water with a bridge listens, which is why the handlers use holographicBridge without a
    // test.
    if (holographicBridge) RunnerEvents::onSuperpower.Add(this, &DrownTrigger::OnSuperpower);
}

void DrownTrigger::OnPlaced() {
    BaseTrigger::OnPlaced();
    // Water placed while a superpower is on has missed its start event, so it asks for the state
    // instead.
    if (holographicBridge)
        holographicBridge->SetActive(runnerController && runnerController->interludes->superpower.IsOn());
}

void DrownTrigger::OnDeSpawn(PrefabPoolManager* ppm) {
    // A countdown left running would carry over into the next placement.
    countdownTimer.Reset();
    BaseTrigger::OnDeSpawn(ppm);
}

void DrownTrigger::OnSuperpower(bool start) {
    constexpr float BridgeDelay = 1;
    if (!runnerController || !GetObject().ActiveSelf()) return;
    if (start) {
        countdownTimer.Start(BridgeDelay);
        StartUpdates();
        return;
    }
    const float characterZ = runnerController->characterPathKinematics->worldSpacePosition.z;
    // Water near the character, ahead or behind, keeps its bridge so that they don't drop in at
    // once. With a safe distance of 30, a piece 20 away keeps it and one 40 away loses it.
    if (std::abs(GetTransform().Position().z - characterZ) > runnerController->safeDistanceAfterSuperpower)
        holographicBridge->SetActive(false);
}

void DrownTrigger::OnUpdate(float deltaTime, CharacterPathKinematics*) { countdownTimer.OnUpdate(deltaTime); }

void DrownTrigger::SetActiveHolographicBridge() { holographicBridge->SetActive(true); }

void DrownTrigger::TriggerAction() {
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    const bool bridged = holographicBridge && holographicBridge->ActiveSelf();
    // Water is laid in pieces, and the character who touches two of them falls once.
    if (!bridged && !character.crashed) character.FallDown(CrashMode::FallWater);
}

void DrownTrigger::Register() {
    Class<DrownTrigger, BaseTrigger>("DrownTrigger").Field("holographicBridge", &DrownTrigger::holographicBridge);
}

}
