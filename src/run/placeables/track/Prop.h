#pragma once

#include "run/placeables/base/PlaceableObject.h"

namespace Brenvik::Velmora {

/// Scenery beside the track, which never collides. Tall props rise and grow as the character comes near.
class Prop : public PlaceableObject {
public:
    enum class RoadTypes : int { Default, Park, None };

    Engine::List<Engine::Ref<Engine::MeshRenderer>> shadows;
    /// A strip that takes the world's roadside material, or none.
    Engine::Ref<Engine::MeshRenderer> roadRenderer;
    /// The road that the level block lays along it, and how far past its origin that turns into the other kind.
    RoadTypes roadType = RoadTypes::Default;
    float toggleRoadTypeAt = 50;
    /// It rises whatever its height. Props between 15 and 30 units tall always do.
    bool onPlacedTransition = false;
    Engine::Vector3 startScale{0.6f};
    Engine::Vector3 targetScale{1};

    void OnSpawn(PrefabPoolManager* ppm) override;
    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    void OnPlaced() override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void SetupRenderers() override;
    void SetRenderFlipX(bool enable) override;

    static void Register();

protected:
    /// One step of the rise, for a character at that z. False once it is over, and for a prop that doesn't rise.
    bool SetPropTransition(float characterZ);

private:
    bool Rises() const;

    float characterZAtPlacement = 0;
    float originalHeight = 0;
    float transitionFloat = 0; // 0 to 1
};

}
