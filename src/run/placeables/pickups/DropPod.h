#pragma once

#include "kinds/GadgetType.h"
#include "run/placeables/base/AudioTrigger.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

/// The parcel that comes down on the track as the hero approaches. Running into it in its lane opens the gadget
/// selection.
class DropPod : public AudioTrigger {
public:
    static constexpr float OpeningDistance = 40;

    Engine::List<Engine::Ref<Engine::Renderer>> podRenderers; // hidden until it opens
    Engine::Ref<Engine::ClipPlayer> openPodAnimation, watchRotationAnimation;
    Engine::Ref<Engine::SceneObject> holographicWatch;
    AudioEventObject onDropAudioEvent;

    /// For the moment of its landing.
    void PlayCameraShake();

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::TriggerAndCollision; }
    bool CanClearWithSuperpowerBlast() const override { return true; }
    bool CanClearWithSuperpowerHit() const override { return true; }
    const Engine::Type& CorrespondingType() const override;
    void OnPlaced() override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;

    static void Register();

private:
    void TryPlayOpenPodAnimation();
    void EnableRenderers(bool enable);
    void OnGadgetStarted(GadgetType gadgetType);

    bool enterAnimationPlayed = false;
    bool wasEntered = false;
    int obstacleLane = 1;
    float beamWidth = 0; // a share
};

}
