/*
 * Switches a globe between its active and inactive look and turns it while it is on. ToggleGlobe
 * sets the materials, the sparkle and the flag that OnUpdate reads, so nothing turns before the
 * first call with true. Register names the references and vectors that both methods use.
 */
#include "events/missions/SpecialEventGlobeController.h"

#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialEventGlobeController::ToggleGlobe(bool enable) {
    continentsMeshRenderer->SetMaterial(enable ? activeContinentsMaterial : inactiveContinentsMaterial);
    globeMeshRenderer->SetMaterial(enable ? activeGlobeMaterial : inactiveGlobeMaterial);
    // Only switching off resets the angle; another call with true leaves a turning globe where it
    // is.
    if (!enable) globeToRotate->SetLocalEuler(rotateVectorStart);
    globeSparkle->SetActive(enable);
    globeEnabled = enable;
}

void SpecialEventGlobeController::OnUpdate() {
    // The step is multiplied onto the current rotation, so it adds up: 2 degrees about one axis
    // make a half turn after 90 calls.
    if (globeEnabled) globeToRotate->SetLocalRotation(globeToRotate->LocalRotation() * FromEuler(rotateVector));
}

void SpecialEventGlobeController::Register() {
    using This = SpecialEventGlobeController;
    Class<This, Component>("SpecialEventGlobeController")
        .Field("ActiveGlobeMaterial", &This::activeGlobeMaterial)
        .Field("ActiveContinentsMaterial", &This::activeContinentsMaterial)
        .Field("InactiveGlobeMaterial", &This::inactiveGlobeMaterial)
        .Field("InactiveContinentsMaterial", &This::inactiveContinentsMaterial)
        .Field("GlobeMeshRenderer", &This::globeMeshRenderer)
        .Field("ContinentsMeshRenderer", &This::continentsMeshRenderer)
        .Field("GlobeToRotate", &This::globeToRotate)
        .Field("GlobeSparkle", &This::globeSparkle)
        .Field("RotateVector", &This::rotateVector)
        .Field("RotateVectorStart", &This::rotateVectorStart)
        .Call("ToggleGlobe", &This::ToggleGlobe)
        .Call("OnUpdate", &This::OnUpdate);
}

}
