/*
 * Adds a flame, two turret blasts and switchable trails to the common gadget effects. `OnAwake`
 * makes one blast for each turret and hides the trails; after that the blasts are replayed and
 * never made again. The trails come with the ship, are off after waking, preparing and resetting,
 * and show only when a caller enables them.
 */
#include "run/setpieces/gadgets/vehicles/LaserShipController.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void LaserShipController::OnAwake() {
    GadgetController::OnAwake();
    AddExhaust(*exhaustJoint);
    laserBlastLeft = &Instantiate(*laserBlastPrefab, leftTurretJoint.Get());
    laserBlastRight = &Instantiate(*laserBlastPrefab, rightTurretJoint.Get());
    // Both turrets share one prefab, so the right blast is turned half round its x axis to differ
    // from the left one.
    laserBlastRight->GetTransform().SetLocalEuler({180, 0, 0});
    EnableLasershipTrails(false);
}

void LaserShipController::PrepareGadget() {
    GadgetController::PrepareGadget();
    EnableLasershipTrails(false);
}

void LaserShipController::EnableLasershipTrails(bool enable) {
    for (const auto& trail : planeTrails) trail->SetActive(enable);
}

void LaserShipController::PlayFireLeftEffect(CharacterType characterType) {
    // The hero's name picks the part of the sequence to play, so the prefab needs a part under the
    // name of each hero who may fire.
    laserBlastLeft->Play(CharacterTypeUtils::CharacterTypeAsString(characterType), false);
}

void LaserShipController::PlayFireRightEffect(CharacterType characterType) {
    laserBlastRight->Play(CharacterTypeUtils::CharacterTypeAsString(characterType), false);
}

void LaserShipController::ResetEffects() {
    Speedup(false, true, true);
    EnableLasershipTrails(false);
}

void LaserShipController::Register() {
    using This = LaserShipController;
    Class<This, GadgetController>("LaserShipController")
        .Field("exhaustJoint", &This::exhaustJoint)
        .Field("leftTurretJoint", &This::leftTurretJoint)
        .Field("rightTurretJoint", &This::rightTurretJoint)
        .Field("topRightWingJoint", &This::topRightWingJoint)
        .Field("planeTrails", &This::planeTrails)
        .Field("laserBlastPrefab", &This::laserBlastPrefab)
        .Uses({"Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker"});
}

}
