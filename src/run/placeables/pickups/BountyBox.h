#pragma once

#include "engine/animation/ClipPlayer.h"
#include "run/placeables/pickups/Pickup.h"

namespace Brenvik::Velmora {

/// The premium box of a boss stage, which falls from the sky shortly before the character reaches it. It only shows the
/// box, which the player has had since the boss was beaten.
class BountyBox : public Pickup {
public:
    /// The seconds of running that are left when it begins to fall.
    static constexpr float TimeUntilDrop = 2;
    static constexpr const char* DropClip = "lootBoxes_BossPortal_Crash";

    /// Its object is hidden until the drop.
    Engine::Ref<Engine::ClipPlayer> dropAnimation;
    AudioEventObject dropSound;
    /// In degrees for each second.
    float rotationSpeed = 100;
    Engine::List<Engine::Ref<Engine::Transform>> transformsToRotate;

    void OnPlaced() override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomColliderEnter(KvBoxCollider* col) override;

    static void Register();

private:
    bool isDropStarted = false;
};

}
