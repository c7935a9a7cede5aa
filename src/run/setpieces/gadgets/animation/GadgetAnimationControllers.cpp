/*
 * Gives the gadgets and the thief the parameters and action lists of their state machines, and
 * checks the machines in the content against them. An action is sent as its position in a list,
 * and the checker works out the same position to see that the machine raises the events that a
 * stage waits for. Stage and thief actions bypass the lists and go out as their enum values.
 * Changing a list, a parameter name or an enum value therefore changes what the content must react
 * to.
 */
#include "run/setpieces/gadgets/animation/GadgetAnimationControllers.h"

#include "animation/AnimationStateMachine.h"
#include "animation/machine/StateMachineCheck.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::span<const BaseAnimationController::Action> GadgetAnimationController::SupportedActions() const {
    using enum Action;
    // The order is part of the content: GadgetStart goes out as 4 and SaveMe as 8. A new action
    // belongs at the end, since one put in earlier would shift the values after it.
    static constexpr Action actions[]{None,      Left, Right,  Duck,        GadgetStart, GadgetEnd,
                                      SuperJump, Fall, SaveMe, SaveMeLarge, Jump,        Hit};
    return actions;
}

std::span<const BaseAnimationController::HitAction> GadgetAnimationController::SupportedHitActions() const {
    using enum HitAction;
    // By position, CrashSmall goes out as 2 and WallSlam as 8.
    static constexpr HitAction actions[]{None,       Crash, CrashSmall, CrashLarge, CrashLeft,
                                         CrashRight, Left,  Right,      WallSlam};
    return actions;
}

std::span<const BaseAnimationController::FightAction> GadgetAnimationController::SupportedFightActions() const {
    static constexpr FightAction actions[]{FightAction::None, FightAction::Kick, FightAction::BossHit};
    return actions;
}

void GadgetAnimationController::OnAwake() {
    // The base makes the machine that the lookups below read. StageActionParameter is virtual, so
    // the name looked up is that of the stage's own trigger.
    BaseAnimationController::OnAwake();
    parameterStageActionIndex = FindParameter(StageActionParameter());
    parameterInAirIndex = FindParameter("InAir");
    parameterInFinalChaseIndex = FindParameter("InFinalChase");
    parameterJumpIndexIndex = FindParameter("JumpIndex");
}

std::span<const BaseAnimationController::Action> LaserShipAnimationController::SupportedActions() const {
    using enum Action;
    // Without SuperJump and Fall the later entries move up by two: SaveMe is 6 here and 8 in the
    // shared list. The laser ship's machines have to be built for these numbers.
    static constexpr Action actions[]{None, Left, Right, Duck, GadgetStart, GadgetEnd, SaveMe, SaveMeLarge, Jump, Hit};
    return actions;
}

std::span<const BaseAnimationController::FightAction> LaserShipAnimationController::SupportedFightActions() const {
    // BossHit is left out, so the laser ship's machines don't hear of it.
    static constexpr FightAction actions[]{FightAction::None, FightAction::Kick};
    return actions;
}

void SupersonicBoardAnimationController::OnAwake() {
    GadgetAnimationController::OnAwake();
    parameterCurrentLaneIndex = FindParameter("CurrentLane");
}

void JetpackBossAnimationController::OnAwake() {
    BaseAnimationController::OnAwake();
    parameterBossActionIndex = FindParameter("JetpackBossAction");
    parameterJetpackGadgetTypeIndex = FindParameter("GadgetType");
}

// What the checker looks for.

namespace {

using Animation::StateMachineCheck;
using AwaitedEvents = std::initializer_list<std::string_view>;

// An action that isn't in the list gives the list's size, a value that TriggerByPosition doesn't
// send, so ask for listed actions.
template <class T> int PositionIn(std::span<const T> supported, T action) {
    return static_cast<int>(std::ranges::find(supported, action) - supported.begin());
}

// For the triggers that take an enum value as it stands. Those fed by position go through
// PositionIn.
template <class T>
void ExpectAfter(const StateMachineCheck& expected, const char* parameter, T action, AwaitedEvents events) {
    expected.Raises(parameter, static_cast<int>(action), NameOf(action), events);
}

void CheckRiderEvents(const GadgetAnimationController& controller, const StateMachineCheck& expected) {
    using Action = BaseAnimationController::Action;
    using enum BaseAnimationController::HitAction;
    // The position comes from the controller's own list, so SaveMe is looked for at 6 on a laser
    // ship and at 8 on the other gadgets.
    const auto raises = [&](Action action, AwaitedEvents events) {
        expected.Raises("Action", PositionIn(controller.SupportedActions(), action), NameOf(action), events);
    };
    raises(Action::GadgetStart, {"OnStartGadgetAppear", "OnEndGadgetAppear"});
    raises(Action::Duck, {"DuckStart", "DuckEnd"});
    for (Action action : {Action::SaveMe, Action::SaveMeLarge})
        raises(action, {"OnRestartGadget", "EndSaveMe", "EnableInput"});
    // None, Left and Right are in the list too, but no event is expected of them.
    for (auto crash : {Crash, CrashSmall, CrashLarge, CrashLeft, CrashRight, WallSlam})
        expected.Raises("HitAction", PositionIn(controller.SupportedHitActions(), crash), NameOf(crash),
                        {"OnCrashGadget", "CrashEnd"});
}

void CheckBoardEvents(const GadgetAnimationController& controller, const StateMachineCheck& expected) {
    using enum SupersonicBoardAction;
    const char* parameter = controller.StageActionParameter();
    const int bossHit = PositionIn(controller.SupportedFightActions(), BaseAnimationController::FightAction::BossHit);
    expected.Raises("FightAction", bossHit, "BossHit", {"OnBoardHitBoss"});
    for (auto loop : {TunnelLoopLeft, TunnelLoopRight})
        ExpectAfter(expected, parameter, loop, {"OnLoopingTunnelStart", "OnLoopingTunnelEnd"});
    ExpectAfter(expected, parameter, AfterFlood, {"EnableInput"});
    ExpectAfter(expected, parameter, GrindStart, {});
    ExpectAfter(expected, parameter, GrindEnd, {});
}

void CheckGadgetMachine(Object& object, ContentCheck& check) {
    const auto& controller = static_cast<GadgetAnimationController&>(object);
    const AnimationStateMachine* machine = controller.animationStateMachinePrefab;
    if (!machine) return check.Mistake("it needs an animationStateMachinePrefab");
    const StateMachineCheck expected(*machine, check);
    // The second argument tells a trigger from a parameter that keeps its value.
    for (const char* trigger : {controller.StageActionParameter(), "JumpIndex"}) expected.HasParameter(trigger, true);
    for (const char* flag : {"InAir", "InFinalChase"}) expected.HasParameter(flag, false);
    if (dynamic_cast<SupersonicBoardAnimationController*>(&object)) expected.HasParameter("CurrentLane", false);

    // Nobody listens to a vehicle's machine.
    if (machine->GetComponent<GadgetAnimationEvents>()) CheckRiderEvents(controller, expected);
    // A board's events are also a rider's events, so its machine goes through both checks.
    if (machine->GetComponent<SupersonicBoardAnimationEvents>()) CheckBoardEvents(controller, expected);
    if (machine->GetComponent<LasershipAnimationEvents>())
        ExpectAfter(expected, controller.StageActionParameter(), LaserShipAction::ChaseIntro, {"OnLasershipIntroEnd"});
}

void CheckThiefMachine(Object& object, ContentCheck& check) {
    const AnimationStateMachine* machine = static_cast<BaseAnimationController&>(object).animationStateMachinePrefab;
    if (!machine) return check.Mistake("it needs an animationStateMachinePrefab");
    const StateMachineCheck expected(*machine, check);
    expected.HasParameter("JetpackBossAction", true);
    expected.HasParameter("GadgetType", false);
    // The controller serves the thief and his jetpack. A machine without the events component has
    // its parameters checked and nothing more.
    if (!machine->GetComponent<JetpackBossAnimationEvents>()) return;
    ExpectAfter(expected, "JetpackBossAction", JetpackBossAction::IntroStartBox, {"OnIntroEnd"});
    ExpectAfter(expected, "JetpackBossAction", JetpackBossAction::Defeat,
                {"OnHitEnd", "OnBoxRelease", "OnBoxAvailableToCollect", "OnDefeatEnd"});
}

}

void RegisterGadgetAnimationControllers() {
    Class<GadgetAnimationController, BaseAnimationController>("GadgetAnimationController");
    Class<JetbikeAnimationController, GadgetAnimationController>("JetbikeAnimationController");
    Class<LaserShipAnimationController, GadgetAnimationController>("LaserShipAnimationController");
    Class<SupersonicBoardAnimationController, GadgetAnimationController>("SupersonicBoardAnimationController");
    Class<JetpackBossAnimationController, BaseAnimationController>("JetpackBossAnimationController");
    // The class is abstract, so what gets checked are objects of the classes derived from it.
    ContentCheck::Add(typeid(GadgetAnimationController), CheckGadgetMachine);
    ContentCheck::Add(typeid(JetpackBossAnimationController), CheckThiefMachine);
}

}
