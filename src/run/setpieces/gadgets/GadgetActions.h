#pragma once

namespace Brenvik::Velmora {

// What a stage tells the state machines of its gadget and of the thief. The machines get the numbers.

enum class JetbikeAction : int { None, SpeedRampStart, ChaseIntro, FinalChaseStart };
enum class LaserShipAction : int {
    None,
    ChaseIntro,
    CorridorIntro,
    FireLeft,
    FireRight,
    FinalChaseStart,
    FinalChaseEnd
};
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
enum class JetpackBossAction : int { None, IntroStartBox, Chased, Defeat };

}
