#include "run/placeables/pickups/Coin.h"

#include "effects/environment/EnvironmentShaderController.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Coin::OnInstantiate() {
    for (const Ref<Clip>& clip : {singleToDoubleClip, doubleToSingleClip, spawnClip, squashClip})
        if (animation && clip) animation->Add(*clip, clip->Name());
    Pickup::OnInstantiate();
}

void Coin::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset, Rotation rotation,
                Vector3 characterPosition) {
    constexpr float Settled = 0.99f;
    Pickup::Init(controller, data, offset, rotation, characterPosition);
    inMagnetAnimation = false;
    StartUpdates();
    mesh->SetLocalPosition(Zero);
    if (runnerController && runnerController->pickUpsController->doubleCoinsOn)
        PlayDoubleCoinsAnimation(Settled);
    else
        PlaySingleCoinsAnimation(Settled);
    if (glowMesh) glowMesh->SetActive(!IsLowQualityDevice());
}

void Coin::OnPlaced() {
    Pickup::OnPlaced();
    ResetRotation();
}

void Coin::ResetRotation() {
    mesh->SetLocalRotation(AngleAxis(std::fmod(GetTransform().Position().z * rotationOffset, 360.0f), Up));
}

void Coin::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    if (characterPathKinematics->crashed && inMagnetAnimation) {
        inMagnetAnimation = false;
        GetObject().SetActive(false);
    }
    // One that the crash has hidden must not fly on unseen.
    if (!collected && GetObject().ActiveSelf()) UpdateMagnet(deltaTime, characterPathKinematics->worldSpacePosition);
    UpdateLook(deltaTime);
    MakeWayForCamera(characterPathKinematics->worldSpacePosition);
    mesh->SetLocalRotation(Normalised(mesh->LocalRotation() * AngleAxis(rotationSpeed * deltaTime, Up)));
}

/// One that hangs where only a climb or a flight leads would float before the score until the camera rises with the
/// hero, and would cover him when he has run on below it.
void Coin::MakeWayForCamera(Vector3 characterPosition) {
    constexpr float Whole = 7, Gone = 5; // units from the camera, which is 9 behind the hero
    constexpr float Highest = 3;         // above the camera
    const Vector3 place = GetTransform().Position();
    const Vector3 camera = runnerController->cameraFollowPlayer->GetTransform().Position();
    const bool isMissed = place.z < characterPosition.z;
    const float room = isMissed ? (Distance(place, camera) - Gone) / (Whole - Gone) : camera.y + Highest - place.y;
    mesh->SetLocalScale(Vector3(Clamp01(room)));
}

void Coin::UpdateMagnet(float deltaTime, Vector3 characterPosition) {
    constexpr float TopSpeed = 80;
    const PickUpsController& pickUps = *runnerController->pickUpsController;
    if (!inMagnetAnimation && !pickUps.magnetInProgress) return;
    const Vector3 position = GetTransform().Position();
    const float distance = Distance(position, characterPosition);
    if (!inMagnetAnimation) {
        inMagnetAnimation = distance <= pickUps.defaultMagnetRange;
        return;
    }
    const float speed = (1 - Clamp01(distance / pickUps.defaultMagnetRange)) * TopSpeed;
    const Vector3 pulled = MoveTowards(position, characterPosition, speed * deltaTime);
    GetTransform().SetPosition(pulled);
    if (characterPosition.z + 0.01f >= pulled.z) OnCustomTriggerEnter(this);
}

void Coin::OnCustomTriggerEnter(CollidableObject* col) {
    if (collected) return;
    inMagnetAnimation = false;
    runnerController->pickUpsController->CoinCollected();
    ChooseSound();
    Pickup::OnCustomTriggerEnter(col);
}

bool Coin::HandleCollisionWithClearType(ClearType clearType, Vector3 clearPosition) {
    ChooseSound();
    return Pickup::HandleCollisionWithClearType(clearType, clearPosition);
}

void Coin::ChooseSound() {
    const bool isDouble = runnerController->pickUpsController->doubleCoinsOn;
    audioEventOnTrigger.audioEventData = isDouble ? audioEventDataDoubleCoin : audioEventDataSingleCoin;
}

void Coin::OnDoubleCoins(bool start) {
    const bool headsForDouble = currentState == State::Double || currentState == State::WaitingForDoubleAnimation;
    if (currentState == State::Spawning || start == headsForDouble) return;
    currentState = start ? State::WaitingForDoubleAnimation : State::WaitingForSingleAnimation;
    doubleCoinsTimer = 0;
}

void Coin::UpdateLook(float deltaTime) {
    if (currentState != State::WaitingForDoubleAnimation && currentState != State::WaitingForSingleAnimation) return;
    doubleCoinsTimer += deltaTime;
    if (doubleCoinsTimer <= doubleCoinsAnimationDelay) return;
    if (currentState == State::WaitingForDoubleAnimation)
        PlayDoubleCoinsAnimation(0);
    else
        PlaySingleCoinsAnimation(0);
}

void Coin::PlayLook(State state, const Clip* clip, float time) {
    currentState = state;
    if (coinMaterial && state != State::Spawning) // all coins share it
        coinMaterial->values.SetFloat(EnvironmentShaderController::CoinBrightnessPropertyId,
                                      state == State::Double ? 1.0f : 0.0f);
    if (animation && clip && animation->Play(clip->Name())) animation->Find(clip->Name())->SetNormalisedTime(time);
}

void Coin::Register() {
    Class<Coin, Pickup>("Coin")
        .Field("rotationSpeed", &Coin::rotationSpeed)
        .Field("rotationOffset", &Coin::rotationOffset)
        .Field("doubleCoinsAnimationDelay", &Coin::doubleCoinsAnimationDelay)
        .Field("mesh", &Coin::mesh)
        .Field("animation", &Coin::animation)
        .Field("singleToDoubleClip", &Coin::singleToDoubleClip)
        .Field("doubleToSingleClip", &Coin::doubleToSingleClip)
        .Field("spawnClip", &Coin::spawnClip)
        .Field("squashClip", &Coin::squashClip)
        .Field("glowMesh", &Coin::glowMesh)
        .Field("coinMaterial", &Coin::coinMaterial)
        .Field("audioEventDataSingleCoin", &Coin::audioEventDataSingleCoin)
        .Field("audioEventDataDoubleCoin", &Coin::audioEventDataDoubleCoin);
}

}
