#pragma once

#include "engine/maths/Curve.h"
#include "run/placeables/data/PickupData.h"
#include "run/placeables/pickups/Pickup.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class SuperJumpPickupData : public PickupData {
public:
    /// The length of the jump along the track, and its height for each part of that way.
    float distance = 0;
    std::shared_ptr<Engine::Curve> jumpCurve;
};

/// A spring that throws the character into a long jump. It stays until its sequence has played.
class SuperJumpPickup : public Pickup {
public:
    static constexpr const char* ActivationKey = "ACTIVATION";
    static constexpr const char* InitKey = "INIT";

    Engine::Ref<Pentaro::Orrin::OrrinSequence> activationSequence;

    void OnInstantiate() override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;
    void PickupTriggerAction() override;

    bool CanClearWithShield() const override { return false; }
    bool CanClearWithShockwave() const override { return false; }
    bool CanClearWithSuperpowerBlast() const override { return false; }
    bool CanClearWithSaveMe() const override { return false; }
    bool CanClearWithRaccoonSmash() const override { return false; }
    bool CanClearWithRaccoonPushback() const override { return false; }

    static void Register();

private:
    void OnPickupActionEnd(Pentaro::Orrin::OrrinSequence& actionSequence);

    Engine::Ref<SuperJumpPickupData> jump;
    bool activated = false;
};

}
