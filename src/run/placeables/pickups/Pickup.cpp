#include "run/placeables/pickups/Pickup.h"

#include "effects/vfx/GrowingEffect.h"
#include "engine/registry/Class.h"
#include "kinds/ClearType.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/effects/ParticleType.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Pickup::OnCustomTriggerEnter(CollidableObject* col) {
    if (collected) return; // it still shrinks
    AudioTrigger::OnCustomTriggerEnter(col);
    PlayDestroyVFX();
    Collect();
    PickupTriggerAction();
}

void Pickup::PickupTriggerAction() {
    auto* effect = GetComponent<GrowingEffect>();
    if (!effect) return RemovePickup();
    effect->Show(false);
    StartUpdates();
}

/// The hero who has taken it runs on with it.
void Pickup::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    const float step = characterPathKinematics->currentSpeed * deltaTime;
    GetTransform().SetPosition(GetTransform().Position() + Forward * step);
    if (!GetObject().ActiveSelf()) RemovePickup();
}

bool Pickup::HandleCollisionWithClearType(ClearType clearType, Vector3 clearPosition) {
    AudioTrigger::HandleCollisionWithClearType(clearType, clearPosition);
    if (collected) return true;
    if (IsCollectable() && CanCollectWithClearType(clearType)) Collect();
    if (SoundsWhenClearedBy(clearType)) PlayTriggerSound();
    return true;
}

void Pickup::Collect() {
    collected = true;
    runnerController->pickUpsController->PickupBoost(boost);
}

void Pickup::OnSpawn(PrefabPoolManager* ppm) {
    collected = false;
    AudioTrigger::OnSpawn(ppm);
}

bool Pickup::IsCollectable() const {
    return boost == BoostType::Coin || boost == BoostType::CoinBox || boost == BoostType::SeasonalToken;
}

bool Pickup::CanCollectWithClearType(ClearType clearType) const {
    return clearType != ClearType::SaveMe && clearType != ClearType::Shield &&
           clearType != ClearType::RaccoonPushback && clearType != ClearType::RaccoonSmash;
}

bool Pickup::SoundsWhenClearedBy(ClearType clearType) const {
    switch (clearType) {
    case ClearType::SaveMe:
    case ClearType::SuperpowerBlast:
    case ClearType::SuperpowerHit:
    case ClearType::SnowballHit:
    case ClearType::Shield:
    case ClearType::MadScientistProjectile:
        return true;
    case ClearType::Shockwave:
    case ClearType::SuperjumpSmash:
    case ClearType::RaccoonPushback:
        return boost == BoostType::CoinBox;
    default:
        return false;
    }
}

ParticleType Pickup::GetDestructionType() const { return ParticleType::None; }

void Pickup::Register() { Class<Pickup, AudioTrigger>("Pickup").Field("boost", &Pickup::boost); }

}
