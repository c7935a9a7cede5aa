#pragma once

#include "run/placeables/triggers/BaseTrigger.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

/// Something that the character grabs, and that travels with them until it lets go.
class Swing : public BaseTrigger {
public:
    enum class SwingType : int { Crane, Vine };

    /// Its default clip lifts the hook, and calls `OnSwingRelease` and `OnSwingEnd`.
    Engine::Ref<Engine::ClipPlayer> animator;
    /// The character hangs at its height.
    Engine::Ref<Engine::Transform> hookJoint;
    SwingType swingType = SwingType::Crane;

    void TriggerAction() override;
    /// The character may move again.
    void OnSwingRelease();
    /// The character flies on alone.
    void OnSwingEnd();

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    Engine::Vector3 DeSpawnPosition() const override;

    static void Register();

private:
    void ShowAt(float seconds);

    float time = 0; // in the clip
    bool isSwinging = false;
};

}
