/*
 * Registers the enumerations and classes of the gadget stages through one call, RegisterGadgets.
 * It goes from the action enumerations through animation events and controllers, vehicles and
 * stages to the thief and the controller that runs the whole stage. The action names are paired
 * with their values by hand, while the classes describe themselves in their own Register.
 */
#include "run/setpieces/gadgets/Register.h"

#include "engine/registry/Class.h"
#include "run/setpieces/gadgets/GadgetActions.h"
#include "run/setpieces/gadgets/JetpackBossController.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationControllers.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"
#include "run/setpieces/gadgets/stages/JetbikeGadgetController.h"
#include "run/setpieces/gadgets/stages/LaserShipGadgetController.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardGadgetController.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldConfigurationRules.h"
#include "run/setpieces/gadgets/vehicles/JetBikeController.h"
#include "run/setpieces/gadgets/vehicles/LaserShipController.h"
#include "run/setpieces/gadgets/vehicles/SupersonicBoardController.h"

namespace Brenvik::Velmora {

using namespace Engine;

// These tables repeat the enumerators of GadgetActions.h, so an enumerator added there has no name
// here until it gets a pair of its own.
static void RegisterGadgetActions() {
    using Bike = JetbikeAction;
    // Names go with enumerators, not with places in the list. The numbers still follow the
    // declaration: ChaseIntro is 2 here, and would become 3 if something were inserted before it.
    Enumeration<Bike>("JetbikeAction", {{"None", Bike::None},
                                        {"SpeedRampStart", Bike::SpeedRampStart},
                                        {"ChaseIntro", Bike::ChaseIntro},
                                        {"FinalChaseStart", Bike::FinalChaseStart}});
    using Ship = LaserShipAction;
    // The same name may have another number in another enumeration: ChaseIntro is 1 for the ship,
    // but 2 for the bike and the board.
    Enumeration<Ship>("LaserShipAction", {{"None", Ship::None},
                                          {"ChaseIntro", Ship::ChaseIntro},
                                          {"CorridorIntro", Ship::CorridorIntro},
                                          {"FireLeft", Ship::FireLeft},
                                          {"FireRight", Ship::FireRight},
                                          {"FinalChaseStart", Ship::FinalChaseStart},
                                          {"FinalChaseEnd", Ship::FinalChaseEnd}});
    using Board = SupersonicBoardAction;
    // The first four agree with the bike's in name and number; the rest belong to the board alone.
    Enumeration<Board>("SupersonicBoardAction", {{"None", Board::None},
                                                 {"SpeedRampStart", Board::SpeedRampStart},
                                                 {"ChaseIntro", Board::ChaseIntro},
                                                 {"FinalChaseStart", Board::FinalChaseStart},
                                                 {"TunnelLoopLeft", Board::TunnelLoopLeft},
                                                 {"TunnelLoopRight", Board::TunnelLoopRight},
                                                 {"AfterFlood", Board::AfterFlood},
                                                 {"GrindStart", Board::GrindStart},
                                                 {"GrindEnd", Board::GrindEnd}});
    using Thief = JetpackBossAction;
    Enumeration<Thief>("JetpackBossAction", {{"None", Thief::None},
                                             {"IntroStartBox", Thief::IntroStartBox},
                                             {"Chased", Thief::Chased},
                                             {"Defeat", Thief::Defeat}});
}

// The shared classes stand before the specific ones in each group, and a new vehicle or stage
// joins its own group below.
void RegisterGadgets() {
    RegisterGadgetActions();
    RegisterGadgetAnimationEvents();
    BaseAnimationController::Register();
    RegisterGadgetAnimationControllers();

    GadgetController::Register();
    JetBikeController::Register();
    LaserShipController::Register();
    SupersonicBoardController::Register();

    BaseGadgetController::Register();
    JetbikeGadgetController::Register();
    LaserShipGadgetController::Register();
    SupersonicBoardGadgetController::Register();
    SupersonicBoardWorldConfigurationRules::Register();

    JetpackBossController::Register();
    // This also registers the descriptor record that pairs a gadget type with its stage
    // controller.
    RunnerGadgetsController::Register();
}

}
