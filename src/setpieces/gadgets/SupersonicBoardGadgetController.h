#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

enum class SupersonicBoardAction : int {
    None,
    SpeedRampStart,
    ChaseIntro,
    FinalChaseStart,
    TunnelLoopLeft,
    TunnelLoopRight,
    AfterFlood,
    GrindStart,
    GrindEnd
};

/// Not built yet: the stage of the supersonic board.
class SupersonicBoardGadgetController : public Engine::Component {
public:
    void SetSupersonicBoardAction(SupersonicBoardAction) {}
};

}
