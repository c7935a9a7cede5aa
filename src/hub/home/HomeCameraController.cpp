/*
 * Switches the hub's camera between its modes and flies it to the builder, with the fog blended in
 * along the way. Init must come first, since the other methods use the controllers it stores.
 * ToBuilderStart starts the flight, OnUpdate follows it each frame, and OnToBuilderFinish fires
 * EnterBuilder, which OnUpdate repeats until it is accepted.
 */
#include "hub/home/HomeCameraController.h"

#include "effects/environment/BuilderShaderController.h"
#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "engine/sound/Sound.h"
#include "hub/builder/BuilderData.h"
#include "hub/home/HomeController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void HomeCameraController::Init(VqGameStateManager& states, HomeController& home,
                                BuilderShaderController& builderShading, const BuilderData& builderData) {
    gameStateManager = &states;
    homeController = &home;
    builderShaderController = &builderShading;
    // Needs homeController, set just above, since applying a mode shows or hides the ship.
    ApplyCameraMode(cameraMode);

    auto& flight = *cameraToBuilderTransitionSequence;
    flight.SetFloatParameter("BUILDER_CAMERA_FOV", builderData.CameraFovFor(camera->Aspect()));
    // The z where the flight ends, kept as the far end of the fog blend.
    finalCameraZCoordinate = flight.GetVectorParameter("TARGET_CAMERA_POSITION").z;
    flight.onEndDelegate.Add(this, &HomeCameraController::OnToBuilderFinish);
}

bool HomeCameraController::CameraEnabled() const { return camera->Enabled(); }

void HomeCameraController::SetCameraEnabled(bool enable) {
    // The camera stands for all three switches, so they should be changed together and only here.
    if (enable == CameraEnabled()) return;
    camera->SetEnabled(enable);
    audioListener->SetEnabled(enable);
    GetObject().SetActive(enable);
}

void HomeCameraController::SetCameraMode(CameraMode mode) {
    cameraMode = mode;
    ApplyCameraMode(mode);
}

void HomeCameraController::ApplyCameraMode(CameraMode mode) {
    if (mode != CameraMode::Home && mode != CameraMode::CharacterSelection)
        throw ArgumentError(Format("Unsupported CameraMode: {0}", NameOf(mode)));
    // The ship is seen only in Home; the character selection hides it.
    homeController->SetDunmarShipVisible(mode == CameraMode::Home);
}

float HomeCameraController::ToBuilderStart() {
    // Taken before the sequence plays and moves the camera, so that the fog starts from 0 wherever
    // the flight begins.
    initialCameraZCoordinate = camera->GetTransform().Position().z;
    cameraToBuilderTransitionSequence->Play(true, false);
    return static_cast<float>(cameraToBuilderTransitionSequence->Duration());
}

void HomeCameraController::OnUpdate() {
    // The fog follows the way covered, not the time: from z -10 to 30, a camera at 10 gives 0.5.
    if (cameraToBuilderTransitionSequence->Playing())
        builderShaderController->UpdateFogBlend(
            InverseLerp(initialCameraZCoordinate, finalCameraZCoordinate, camera->GetTransform().Position().z));
    // Only one action a frame gets through, and home takes no other until this one has.
    if (mustEnterBuilder) mustEnterBuilder = !gameStateManager->FireAction(GameAction::EnterBuilder);
}

void HomeCameraController::OnToBuilderFinish(Pentaro::Orrin::OrrinSequence&) {
    // The last update during the flight may fall short of the end, so the blend is completed here.
    builderShaderController->UpdateFogBlend(1);
    // A refused action leaves the flag set, and OnUpdate tries again in the next frame.
    mustEnterBuilder = !gameStateManager->FireAction(GameAction::EnterBuilder);
}

void HomeCameraController::Register() {
    using This = HomeCameraController;
    Enumeration<CameraMode>("HomeCameraMode",
                            {{"Home", CameraMode::Home}, {"CharacterSelection", CameraMode::CharacterSelection}});
    Class<This, Component>("HomeCameraController")
        .Field("Camera", &This::camera)
        .Field("AudioListener", &This::audioListener)
        .Field("CameraMode", &This::cameraMode)
        .Field("CameraToBuilderTransitionSequence", &This::cameraToBuilderTransitionSequence)
        .Uses({"BUILDER_CAMERA_FOV", "TARGET_CAMERA_POSITION"})
        .Call("SetCameraModeHome", &This::SetCameraModeHome, 18137453153605106958u)
        .MustBeCalled()
        .Call("SetCameraModeCharacterSelection", &This::SetCameraModeCharacterSelection, 16985912322641689742u)
        .MustBeCalled();
}

}
