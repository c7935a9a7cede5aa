#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Stands beside the run's sun and its fade group. While the sun shows, what stands on the road's side or over it
/// dissolves before the score, as far things do in mist.
class SunGlare : public Engine::Component {
public:
    static constexpr int FrameOrder = 100; // behind what fades the sun

    void EachLateFrame() override;
    void WhenDisabled() override;

    static void Register();
};

}
