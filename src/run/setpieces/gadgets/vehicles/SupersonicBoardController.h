#pragma once

#include "run/setpieces/gadgets/vehicles/GadgetController.h"

namespace Brenvik::Velmora {

/// The supersonic board, with two flames and the spray that it raises.
class SupersonicBoardController : public GadgetController {
public:
    Engine::Ref<Engine::Transform> exhaustJoint1, exhaustJoint2;
    Engine::Ref<Sequence> waterSlidePrefab, hoverWaterTrailPrefab;

    void OnAwake() override;
    void PrepareGadget() override;
    /// Before the flood only the middle lane holds water.
    void SlideStart(bool isFlooded, int currentLane);
    void SlideEnd();
    void EnableHoverWaterTrail(bool enable, bool instant);
    void ResetEffects();

    static void Register();

private:
    Engine::Ref<Sequence> waterSlide, hoverWaterTrail;
};

}
