/*
 * Puts the raccoon box on the stage in one of four poses and moves it between them. Init resets
 * the animator and then applies the pose through the same methods that later report a change, so
 * both paths give the same picture. activeBoxType is shared: it decides the glow, so SetActiveBox
 * comes before ShowSurroundings.
 */
#include "economy/boxes/stage/BountyBoxesController.h"

#include "economy/boxes/stage/BoxController.h"
#include "engine/animation/Animator.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BountyBoxesController::Init(Pose pose, bool doubleRewards) {
    Show(true);
    ShowBackground(doubleRewards);
    SetActiveBox(pose == Pose::NoBox ? BoxType::None : BoxType::Raccoon);
    Animator& animator = *Box().animator;
    // Flags left from an earlier visit are cleared before the pose sets its own.
    animator.SetFlag("Opening", false);
    animator.SetFlag("ReadyToOpen", false);
    animator.SetTrigger("ForceIdle");
    EnableBeam(false);
    ShowSurroundings(pose != Pose::NoBox);
    if (pose == Pose::Ready) BoxReadyToOpen();
    if (pose == Pose::Cracking) BoxStartOpening();
}

void BountyBoxesController::SetActiveBox(BoxType type) {
    activeBoxType = type;
    Box().SetType(type);
}

void BountyBoxesController::ShowSurroundings(bool hasBox) {
    BoxController& shown = Box();
    shown.boxLight->SetActive(hasBox);
    shown.shadow->SetActive(hasBox);
    shown.pile->SetActive(hasBox);
    shown.EnableGlow(hasBox, activeBoxType);
    emptyBox->SetActive(!hasBox);
}

void BountyBoxesController::BoxStartOpening() {
    Box().animator->SetFlag("Opening", true);
    EnableBeam(true);
}

// Opening is cleared too, as the box may come here straight from cracking.
void BountyBoxesController::BoxReadyToOpen() {
    Box().animator->SetFlag("Opening", false);
    Box().animator->SetFlag("ReadyToOpen", true);
    EnableBeam(false);
}

// The pile stays and the empty place is not shown; only the beam, light, shadow and glow go.
void BountyBoxesController::OpenBox() {
    Box().animator->SetTrigger("Open");
    EnableBeam(false);
    Box().boxLight->SetActive(false);
    Box().shadow->SetActive(false);
    Box().EnableGlow(false, activeBoxType);
}

void BountyBoxesController::OnRaccoonBoxPurchased(bool opensAtOnce) {
    SetActiveBox(BoxType::Raccoon);
    Box().animator->SetTrigger("PurchaseToIdle");
    EnableBeam(false);
    ShowSurroundings(true);
    // The box first appears idle and turns ready half a second later, which leaves the arrival
    // time to be seen.
    if (opensAtOnce) StartRoutine(GetReadySoon());
}

Routine BountyBoxesController::GetReadySoon() {
    co_await Seconds(0.5f);
    BoxReadyToOpen();
}

// The beam and its sound are switched together here, while leaving the stage stops only the sound.
void BountyBoxesController::EnableBeam(bool enable) {
    gameStateManager->sceneControllerManager->DissolvePicture(); // light, glow and the empty place come and go at once
    Box().laserBeam->SetActive(enable);
    PlayBeamSound(enable);
}

void BountyBoxesController::PlayBeamSound(bool play) { beamSound->SetActive(play); }

void BountyBoxesController::Register() {
    using This = BountyBoxesController;
    Class<This, BoxStage>("BountyBoxesController")
        .Field("EmptyBox", &This::emptyBox)
        .Field("BeamSound", &This::beamSound);
}

}
