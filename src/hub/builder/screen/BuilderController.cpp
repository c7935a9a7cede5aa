/*
 * Readies the world camera when the builder opens, then moves it in and out around an upgrade.
 * Init stores the resting position and sets lens and culling; the event handlers later hand a
 * target to one sequence that does the moving. The zoom-out returns to that stored position, so
 * Init has to run before anything moves the camera.
 */
#include "hub/builder/screen/BuilderController.h"

#include "effects/scenery/PictureLens.h"
#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderData.h"
#include "kinds/BuilderEvents.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BuilderController::Init(const BuilderData& builderData) {
    initialWorldCameraPosition = worldCamera->GetTransform().Position();
    AdjustCameraFov(builderData);
    AdjustCameraCulling();
}

void BuilderController::AdjustCameraFov(const BuilderData& builderData) {
    worldCamera->fieldOfView = builderData.CameraFovFor(worldCamera->Aspect());
    // The price tags are placed through it before the frame ends.
    if (auto* lens = worldCamera->GetComponent<PictureLens>()) lens->EachLateFrame();
}

void BuilderController::AdjustCameraCulling() {
    // The offset is taken once, here, so changing the two fields later has no effect until this
    // runs again. With both at zero it is the identity and the culling matrix stays as it was.
    const Matrix offset = Place(cameraCullingPositionOffset, FromEuler(cameraCullingRotationOffset), One);
    worldCamera->SetCullingMatrix(worldCamera->CullingMatrix() * offset);
}

void BuilderController::RegisterForEvents(bool listen) {
    using Events = BuilderEvents;
    Events::onAttractionUpgradeCharactersStart.AddOrRemove(listen, this,
                                                           &BuilderController::OnAttractionUpgradeCharactersStart);
    Events::onAttractionUpgradeCameraZoomOutStart.AddOrRemove(
        listen, this, &BuilderController::OnAttractionUpgradeCameraZoomOutStart);
}

void BuilderController::OnAttractionUpgradeCharactersStart(const AttractionUpgradeData& upgrade) {
    const CameraZoomData& zoom = upgrade.attractionData->cameraZoomDatas[upgrade.levelIndex];
    // Zero means no zoom for this level. The camera stays, and the zoom-out handler then finds it
    // at rest and plays nothing.
    if (zoom.zoomPathDistance == 0) return;
    const Vector3 eye = worldCamera->GetTransform().Position();
    // The distance counts from the eye, not from the target: an eye at (0, 0, 0), a target at (0,
    // 0, 10) and a distance of 4 give (0, 0, 4).
    MoveCameraTo(eye + Normalised(zoom.targetPoint - eye) * zoom.zoomPathDistance);
}

void BuilderController::OnAttractionUpgradeCameraZoomOutStart(const AttractionUpgradeData&) {
    if (worldCamera->GetTransform().Position() != initialWorldCameraPosition) MoveCameraTo(initialWorldCameraPosition);
}

void BuilderController::MoveCameraTo(Vector3 position) {
    // Set before Play, as both directions share this sequence and differ in the target alone.
    upgradeCameraZoomSequence->SetVectorParameter("POSITION", {position, 0});
    upgradeCameraZoomSequence->Play(true, false);
}

void BuilderController::Register() {
    using This = BuilderController;
    Class<This, SceneController>("BuilderController")
        .Field("WorldCamera", &This::worldCamera)
        .Field("UpgradeCameraZoomSequence", &This::upgradeCameraZoomSequence)
        .Uses({"POSITION"})
        .Field("CameraCullingPositionOffset", &This::cameraCullingPositionOffset)
        .Field("CameraCullingRotationOffset", &This::cameraCullingRotationOffset);
}

}
