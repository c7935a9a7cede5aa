/*
 * Adds a flyer's shadow, wake-up and sideways exit to the common raccoon. After the base update, a
 * raccoon with health left is banked by how far it has fallen behind the hero. Only the model is
 * moved, not the object, so the distances that the base class measures stay true.
 */
#include "run/placeables/enemies/FlyingRaccoonObstacle.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void FlyingRaccoonObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    RaccoonObstacle::ApplyPlaceableProxyData(data, offset);
    if (const auto* own = dynamic_cast<const FlyingRaccoonObstacleData*>(data)) inAir = own->inAir;
}

const Type& FlyingRaccoonObstacle::CorrespondingType() const { return *FindType(typeid(FlyingRaccoonObstacleData)); }

// The model keeps its last pose in the pool, so it is set straight again.
void FlyingRaccoonObstacle::ResetOnInit() {
    RaccoonObstacle::ResetOnInit();
    model->TryEnableShadow(!inAir);
    bankingSide = 0;
    Bank(0);
}

void FlyingRaccoonObstacle::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    RaccoonObstacle::OnUpdate(deltaTime, characterPathKinematics);
    if (currentHealth > 0) BankAway(characterPathKinematics->worldSpacePosition);
}

/// On its way to the camera it would cover the hero.
void FlyingRaccoonObstacle::BankAway(Vector3 hero) {
    constexpr float OutOfReach = 1.2f, Gone = 6; // behind the hero
    const Vector3 place = GetTransform().Position();
    const float behind = hero.z - place.z;
    if (behind < OutOfReach) return;
    const float aside = place.x - hero.x;
    // The side is chosen once, so a hero who changes lanes can't make it swing across. Within 0.3
    // of the hero, the raccoon's own side of the track decides.
    if (bankingSide == 0)
        bankingSide = std::abs(aside) > 0.3f ? std::copysign(1.0f, aside) : std::copysign(1.0f, place.x);
    Bank(Clamp01((behind - OutOfReach) / (Gone - OutOfReach)));
}

void FlyingRaccoonObstacle::Bank(float amount) {
    constexpr float Aside = 4, Up = 2.2f, Lean = 58;
    // The sideways move starts fast and eases out, while the climb is even. At 3.6 behind the hero
    // amount is 0.5 and soon 0.75, which gives 3 aside, 1.1 up and a lean of 43.5 degrees.
    const float soon = 1 - (1 - amount) * (1 - amount);
    Transform& figure = model->GetTransform();
    figure.SetLocalPosition({bankingSide * Aside * soon, Up * amount, 0});
    figure.SetLocalEuler({0, 180, bankingSide * Lean * soon}); // it faces the hero
}

// At a speed of 20 this is 30 for level 1 and 36 for level 2.
float FlyingRaccoonObstacle::GetTriggerDistance(float runningSpeed) const {
    constexpr float Level1TriggerDistance = 1.5f, Level2TriggerDistance = 1.8f; // in seconds of running
    return runningSpeed * ByLevel(Level1TriggerDistance, Level2TriggerDistance);
}

void FlyingRaccoonObstacle::Trigger() {
    // Set even for a beaten raccoon, or OnUpdate would go on trying to wake it.
    triggered = true;
    if (currentHealth < 1) return;
    if (currentLevel == RaccoonLevel::Level1)
        model->PlayAlert();
    else
        model->PlayRecover();
}

void FlyingRaccoonObstacle::Register() {
    Class<FlyingRaccoonObstacleData, PlaceableProxyData>("FlyingRaccoonObstacleData")
        .Field("inAir", &FlyingRaccoonObstacleData::inAir);
    Class<FlyingRaccoonObstacle, RaccoonObstacle>("FlyingRaccoonObstacle")
        .Field("inAir", &FlyingRaccoonObstacle::inAir);
}

}
