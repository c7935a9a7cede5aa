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

    // No effect breaks a boost, which the hero may be just about to take, nor a token that it doesn't bring in.
    bool CanClearWithShockwave() const override { return boost == BoostType::CoinBox; }
    bool CanClearWithExplosionBlast() const override { return boost == BoostType::CoinBox; }
    bool CanClearWithLaserShipLaser() const override { return boost == BoostType::CoinBox; }
    bool CanClearWithRaccoonSmash() const override { return boost == BoostType::CoinBox; }
    bool CanClearWithRaccoonPushback() const override { return boost == BoostType::CoinBox; }
    bool CanClearWithShield() const override { return HoldsCoins(); }
    bool CanClearWithSaveMe() const override { return HoldsCoins(); }
    bool CanClearWithSuperpowerHit() const override { return IsCollectable(); }
    bool CanClearWithSuperpowerBlast() const override { return IsCollectable(); }
    bool CanClearWithClearLaneBlast() const override { return true; }
    bool CanClearWithMadScientistProjectile() const override { return false; }
    bool CanClearWithTeamworkFriendHit() const override { return false; }

    static void Register();

protected:
    /// The player has got its boost, which happens once for each placement.
    bool collected = false;

private:
    void Collect();
    bool HoldsCoins() const { return boost == BoostType::Coin || boost == BoostType::CoinBox; }
    /// It counts at once, wherever the hero is.
    bool IsCollectable() const { return HoldsCoins() || boost == BoostType::SeasonalToken; }
    bool SoundsWhenClearedBy(ClearType clearType) const;
};

}
