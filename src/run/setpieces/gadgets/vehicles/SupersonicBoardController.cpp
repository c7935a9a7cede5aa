/*
 * Runs the board's two flames, the spray of a slide and the water trail of hovering. `OnAwake`
 * makes the two water effects under the board and puts them at rest, so it must come before any
 * other call. The spray is switched on and off as an object, while the trail stays active and is
 * moved between its start and end.
 */
#include "run/setpieces/gadgets/vehicles/SupersonicBoardController.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SupersonicBoardController::OnAwake() {
    GadgetController::OnAwake();
    AddExhaust(*exhaustJoint1);
    AddExhaust(*exhaustJoint2);
    waterSlide = &Instantiate(*waterSlidePrefab, &GetTransform());
    hoverWaterTrail = &Instantiate(*hoverWaterTrailPrefab, &GetTransform());
    SlideEnd();
    EnableIdleEffects(false, true);
    EnableHoverWaterTrail(false, true);
}

void SupersonicBoardController::PrepareGadget() {
    GadgetController::PrepareGadget();
    EnableHoverWaterTrail(false, true);
}

void SupersonicBoardController::SlideStart(bool isFlooded, int currentLane) {
    waterSlide->SetBoolParameter("IsFlooded", isFlooded);
    // On a dry track lanes 0 and 2 count as floor and lane 1 does not; once flooded, no lane does.
    waterSlide->SetBoolParameter("IsFloor", currentLane != 1 && !isFlooded);
    waterSlide->GetObject().SetActive(true);
    // `SlideEnd` hides the spray but leaves the flames alone; `ResetEffects` also steers them,
    // through `Speedup`.
    PlayExhausts("Slide", false);
}

void SupersonicBoardController::SlideEnd() { waterSlide->GetObject().SetActive(false); }

void SupersonicBoardController::EnableHoverWaterTrail(bool enable, bool instant) {
    hoverWaterTrail->Play(enable ? "Start" : "End", instant);
}

void SupersonicBoardController::ResetEffects() {
    SlideEnd();
    Speedup(false, true, true);
    EnableHoverWaterTrail(false, true);
}

void SupersonicBoardController::Register() {
    using This = SupersonicBoardController;
    Class<This, GadgetController>("SupersonicBoardController")
        .Field("exhaustJoint1", &This::exhaustJoint1)
        .Field("exhaustJoint2", &This::exhaustJoint2)
        .Field("waterSlidePrefab", &This::waterSlidePrefab)
        .Uses({"IsFlooded", "IsFloor"})
        .Field("hoverWaterTrailPrefab", &This::hoverWaterTrailPrefab)
        .Uses({"Start", "End"});
}

}
