#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Material.h"
#include "run/placeables/pickups/Pickup.h"

namespace Brenvik::Velmora {

/// A spinning coin. The magnet pulls it to the character, and it changes its look while coins count double.
class Coin : public Pickup {
public:
    enum class State : int { Single, WaitingForDoubleAnimation, WaitingForSingleAnimation, Double, Spawning };

    /// In degrees for each second, and for each unit along the track: the coins of a row are staggered.
    float rotationSpeed = 100;
    float rotationOffset = 20;
    /// The seconds from the start or end of double coins to the change of look.
    float doubleCoinsAnimationDelay = 0;
    Engine::Ref<Engine::Transform> mesh;
    /// It plays the four looks, and may be none.
    Engine::Ref<Engine::ClipPlayer> animation;
    Engine::Ref<Engine::Clip> singleToDoubleClip, doubleToSingleClip, spawnClip, squashClip;
    /// Hidden on slow devices. It may be none.
    Engine::Ref<Engine::SceneObject> glowMesh;
    /// All coins share it. It is brighter while they count double.
    Engine::Ref<Engine::Material> coinMaterial;
    Engine::Ref<AbstractAudioEventData> audioEventDataSingleCoin, audioEventDataDoubleCoin;

    State CurrentState() const { return currentState; }
    /// The times are parts of the clip, from 0 to 1.
    void PlayDoubleCoinsAnimation(float time) { PlayLook(State::Double, singleToDoubleClip, time); }
    void PlaySingleCoinsAnimation(float time) { PlayLook(State::Single, doubleToSingleClip, time); }
    void PlayCoinSpawnAnimation(float time) { PlayLook(State::Spawning, spawnClip, time); }
    void PlayCoinSquashAnimation(float time) { PlayLook(State::Spawning, squashClip, time); }
    void ResetRotation();

    void OnInstantiate() override;
    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    void OnPlaced() override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnDoubleCoins(bool start) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;
    bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition) override;
    void TriggerEndAction() override { PlayCoinSquashAnimation(0); }

    static void Register();

private:
    void ChooseSound();
    void UpdateMagnet(float deltaTime, Engine::Vector3 characterPosition);
    void MakeWayForCamera(Engine::Vector3 characterPosition);
    void UpdateLook(float deltaTime);
    void PlayLook(State state, const Engine::Clip* clip, float time);

    State currentState = State::Single;
    float doubleCoinsTimer = 0;
    bool inMagnetAnimation = false;
};

}
