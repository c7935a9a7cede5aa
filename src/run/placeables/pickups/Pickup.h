#pragma once

#include "kinds/BoostType.h"
#include "run/placeables/base/AudioTrigger.h"

namespace Brenvik::Velmora {

/// Something that the character collects. The run's pick-up controller acts on its boost.
class Pickup : public AudioTrigger {
public:
    using BoostType = Velmora::BoostType;

    BoostType boost = BoostType::Shield;

    /// Whether an effect that clears a coin, a coin box or a token also collects it for the player.
    virtual bool CanCollectWithClearType(ClearType clearType) const;
    /// What becomes of it once it was touched: one with a GrowingEffect shrinks into the hero, others go at once.
    virtual void PickupTriggerAction();
    void RemovePickup() { DespawnAtTheEndOfFrame(this); }

    void OnSpawn(PrefabPoolManager* ppm) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;
    bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition) override;
    ParticleType GetDestructionType() const override;
    bool CanDespawnOnClearType(ClearType) const override { return true; }
    bool CanDelayDespawn() const override { return false; }

    bool CanClearWithShockwave() const override { return boost == BoostType::CoinBox; }
    bool CanClearWithExplosionBlast() const override { return boost == BoostType::CoinBox; }
    bool CanClearWithLaserShipLaser() const override { return boost == BoostType::CoinBox; }
    bool CanClearWithRaccoonSmash() const override { return boost != BoostType::Coin; }
    bool CanClearWithRaccoonPushback() const override { return boost != BoostType::Coin; }
    bool CanClearWithShield() const override { return true; }
    bool CanClearWithSaveMe() const override { return true; }
    bool CanClearWithSuperpowerHit() const override { return true; }
    bool CanClearWithSuperpowerBlast() const override { return true; }
    bool CanClearWithClearLaneBlast() const override { return true; }
    bool CanClearWithMadScientistProjectile() const override { return false; }
    bool CanClearWithTeamworkFriendHit() const override { return false; }

    static void Register();

protected:
    /// The player has got its boost, which happens once for each placement.
    bool collected = false;

private:
    void Collect();
    bool IsCollectable() const;
    bool SoundsWhenClearedBy(ClearType clearType) const;
};

}
