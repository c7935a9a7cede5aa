#include "run/placeables/pickups/SuperJumpPickup.h"

#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "screens/haptics/HapticManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SuperJumpPickup::OnInstantiate() {
    Pickup::OnInstantiate();
    activationSequence->onEndDelegate.Add(this, &SuperJumpPickup::OnPickupActionEnd);
}

void SuperJumpPickup::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    Pickup::ApplyPlaceableProxyData(data, offset);
    jump = &DataAs<SuperJumpPickupData>(data);
    activationSequence->Play(InitKey, false);
    StartUpdates();
}

void SuperJumpPickup::OnDeSpawn(PrefabPoolManager* ppm) {
    activated = false;
    Pickup::OnDeSpawn(ppm);
}

const Type& SuperJumpPickup::CorrespondingType() const { return *FindType(typeid(SuperJumpPickupData)); }

void SuperJumpPickup::OnUpdate(float, CharacterPathKinematics* characterPathKinematics) {
    constexpr float AnticipationTime = 0.6f;
    const CharacterPathKinematics& character = *characterPathKinematics;
    const float ahead = GetTransform().Position().z - character.worldSpacePosition.z;
    if (character.currentLane != GetObstacleLane() || ahead > character.currentSpeed * AnticipationTime) return;
    StopUpdates();
    if (ahead < 0 || character.animateSuperJump || runnerController->interludes->revival.IsOn() || character.isDucking)
        return;
    character.mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::LongJumpAnticipation);
}

void SuperJumpPickup::OnCustomTriggerEnter(CollidableObject* col) {
    if (collected) return;
    runnerController->characterPathKinematics->SuperJump(GetTransform().Position(), jump->jumpCurve, jump->distance,
                                                         /*shockwaveOnLand=*/true, /*resetSpeedOnLand=*/false,
                                                         /*animateCamera=*/true);
    runnerController->hapticManager->SendHapticEvent("SuperJump");
    Pickup::OnCustomTriggerEnter(col);
}

void SuperJumpPickup::PickupTriggerAction() {
    activationSequence->Play(ActivationKey, false);
    activated = true;
}

void SuperJumpPickup::OnPickupActionEnd(Pentaro::Orrin::OrrinSequence&) {
    if (std::exchange(activated, false)) RemovePickup();
}

void SuperJumpPickup::Register() {
    Class<SuperJumpPickupData, PickupData>("SuperJumpPickupData")
        .Field("distance", &SuperJumpPickupData::distance)
        .Field("jumpCurve", &SuperJumpPickupData::jumpCurve);
    Class<SuperJumpPickup, Pickup>("SuperJumpPickup")
        .Field("activationSequence", &SuperJumpPickup::activationSequence)
        .Uses({InitKey, ActivationKey});
    ContentCheck::Add(typeid(SuperJumpPickupData), [](Object& object, ContentCheck& check) {
        const auto& data = static_cast<const SuperJumpPickupData&>(object);
        if (data.distance <= 0 || !data.jumpCurve) check.Mistake("a super jump needs a distance and a jumpCurve");
    });
}

}
