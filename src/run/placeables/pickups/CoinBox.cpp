#include "run/placeables/pickups/CoinBox.h"

#include "engine/registry/Class.h"
#include "kinds/ClearType.h"
#include "run/controller/RunnerController.h"
#include "run/effects/ParticleType.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CoinBox::OnPlaced() {
    Pickup::OnPlaced();
    StartUpdates();
    if (runnerController) TryEnableShadows(!runnerController->characterPathKinematics->isLaserShiping);
}

void CoinBox::OnUpdate(float deltaTime, CharacterPathKinematics*) {
    for (const Ref<Transform>& part : transformsToRotate) part->Turn({0, RotationSpeed * deltaTime, 0});
}

bool CoinBox::CanCollectWithClearType(ClearType clearType) const {
    return clearType == ClearType::RaccoonPushback || clearType == ClearType::RaccoonSmash ||
           clearType == ClearType::SaveMe;
}

bool CoinBox::HandleCollisionWithClearType(ClearType clearType, Vector3 clearPosition) {
    if (clearType == ClearType::LaserShipLaser) laserHitSFX.PlayOnPosition(GetTransform());
    return Pickup::HandleCollisionWithClearType(clearType, clearPosition);
}

ParticleType CoinBox::GetDestructionType() const { return ParticleType::DestructionWithCoins; }

Vector3 CoinBox::VfxPosition() const { return GetTransform().Position(); }

void CoinBox::Register() {
    Class<CoinBox, Pickup>("CoinBox")
        .Field("transformsToRotate", &CoinBox::transformsToRotate)
        .Field("laserHitSFX", &CoinBox::laserHitSFX);
}

}
