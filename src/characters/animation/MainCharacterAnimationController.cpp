/*
 * Translates what the game wants of a hero into parameters of the hero's state machine. Init must
 * come first: it stores the machine and the events, looks up the parameters by name and subscribes
 * to the machine's callbacks. The setters then write parameters, many of them also telling the
 * add-ons and the gadget, and OnUpdate advances the machine, which acts on what was written.
 * During that update, clip events come back through CharacterAnimationEvents to set times and
 * indices for the current layer. Check holds content to the same parameter table, and Register
 * names the enumerations.
 */
#include "characters/animation/MainCharacterAnimationController.h"

#include "animation/AnimationStateMachine.h"
#include "animation/machine/StateMachineCheck.h"
#include "characters/addons/CharacterAddOnsController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/HeroFollower.h"
#include "core/util/StaticRandom.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Init uses only the name. The flag matters to Check alone, as Set writes both kinds in the same
// way.
struct HeroParameter {
    const char* name;
    bool isTrigger = false;
};

// In the order of the controller's `Parameter`.
constexpr HeroParameter HeroParameters[]{{"Action", true},
                                         {"HitAction", true},
                                         {"InAir"},
                                         {"InSnowball"},
                                         {"OnRope"},
                                         {"Wobble"},
                                         {"CharacterIndex"},
                                         {"BaseLayerAttributes"},
                                         {"IntroAnimationIndex"},
                                         {"LookBackIndex", true},
                                         {"Fight", true},
                                         {"FightAction", true},
                                         {"InSuperpower"},
                                         {"RandomTeleportInAnimation"},
                                         {"InSaveMe"},
                                         {"InTransition"},
                                         {"VideoReward"},
                                         {"IdleAnimationPicker"},
                                         {"JumpType"},
                                         {"OutfitFull", true},
                                         {"OutfitIdle"},
                                         {"SkinPartType"},
                                         {"Kiting"},
                                         {"CrashIndex"},
                                         {"LaneIndex"},
                                         {"SpecialEvent"},
                                         {"BossPresent"},
                                         {"GenericChance", true},
                                         {"IsSpecialEventEnding"},
                                         {"AnimationTime_0"},
                                         {"AnimationTime_1"},
                                         {"AnimationIndex_0"},
                                         {"AnimationIndex_1"}};

}

// The assertion compares only the sizes, so it catches a forgotten entry but not two swapped ones,
// which would silently send values to the wrong parameter. Until Init has looked up the names,
// each index is -1.
MainCharacterAnimationController::MainCharacterAnimationController()
    : characterAddonsController(std::make_unique<CharacterAddOnsController>()) {
    static_assert(std::size(HeroParameters) == static_cast<size_t>(Parameter::Count));
    parameterIndices.fill(-1);
}

// Defined here because destroying a unique_ptr needs the complete type of the add-ons controller,
// which this file includes.
MainCharacterAnimationController::~MainCharacterAnimationController() = default;

// Keeps pointers to the machine and the events, so both must live as long as this controller uses
// them.
void MainCharacterAnimationController::Init(AnimationStateMachine& machine, CharacterAnimationEvents& events,
                                            CharacterType type) {
    animationStateMachine = &machine;
    characterAnimationEvents = &events;
    characterType = type;
    // The lookup by name happens once, and later writes go by index. It has to precede
    // SetOwnCharacterIndex, which already writes a parameter.
    for (size_t i = 0; i < parameterIndices.size(); ++i)
        parameterIndices[i] = machine.FindParameterIndex(HeroParameters[i].name);
    // From here on, clip events can reach this controller; their methods use the pointer without
    // testing it.
    events.mainCharacterAnimationController = this;
    SetOwnCharacterIndex();

    using Self = MainCharacterAnimationController;
    // These hooks keep the parameters right around the machine's own work: the base layer's
    // attributes follow its state, a reset gets the hero's index back, and an action sent too late
    // is written once more after the update.
    machine.callbacks.onPostStateChangeEvent.Add(this, &Self::OnPostStateChangeEvent);
    machine.callbacks.onResetEvent.Add(this, &Self::OnMachineReset);
    machine.callbacks.onPreUpdateEvent.Add(this, &Self::OnPreUpdate);
    machine.callbacks.onPostUpdateEvent.Add(this, &Self::OnPostUpdate);
}

// The idle picker comes last, so that the machine's reset cannot undo it.
void MainCharacterAnimationController::Reset() {
    animationStateMachine->Reset();
    characterAnimationEvents->Reset();
    SetDefaultIdleAnimationPicker();
}

// The machine also resets itself whenever it is switched on, and only this hero's clips are loaded for it.
void MainCharacterAnimationController::OnMachineReset() {
    // Without this, OnPostUpdate could write an action from before the reset into the fresh
    // machine.
    unseenAction = Action::None;
    SetOwnCharacterIndex();
}

// ClipsOf converts the hero in the same way, so the variant chosen here is the one its filter lets
// through.
void MainCharacterAnimationController::SetOwnCharacterIndex() {
    SetCharacterIndex(CharacterTypeUtils::GetRightCharacterIndex(characterType));
}

// An action sent by the handler of an event came too late for this update, which has cleared it all the same.
void MainCharacterAnimationController::OnPostUpdate() {
    // Say a clip event sends Superpower in the middle of an update: the parameter is cleared at
    // the end, this writes it again, and the next update finds it. None means that nothing is
    // waiting.
    if (unseenAction != Action::None) Set(Parameter::Action, static_cast<int>(unseenAction));
}

// The machine goes first, so an action sent by one of its events reaches the add-ons and the
// gadget before their own update in the same call.
void MainCharacterAnimationController::OnUpdate(float deltaTime) {
    if (!enabled) return;
    // A machine that is switched off stands still by itself, while the add-ons and the gadget go
    // on. The controller's own flag above stops all of them.
    if (animationStateMachine->Enabled()) animationStateMachine->CustomUpdate(deltaTime);
    characterAddonsController->OnUpdate(deltaTime);
    // The gadget controller may be absent, so each use of it is guarded; the add-ons exist from
    // construction on.
    if (runnerGadgetsController) runnerGadgetsController->OnUpdate(deltaTime);
}

void MainCharacterAnimationController::EndRun() {
    constexpr int RunLoopSlot = 2;
    characterAnimationEvents->StopLoopAudioEvent(RunLoopSlot);
    characterAddonsController->Reset();
    // Written directly rather than through SetAnimationHitAction, which would tell the followers
    // of a hit and draw a new crash index.
    Set(Parameter::HitAction, 0); // a crash that was still to be shown would strike him down at the result
}

// The way for whole numbers and flags, where true becomes 1 and false 0. Times are floats and take
// another call in SetAnimationTime. The machine must have been set by Init.
void MainCharacterAnimationController::Set(Parameter parameter, int value) {
    animationStateMachine->SetIntParameter(IndexOf(parameter), value);
}

// A fresh chance is drawn for each action, so that transitions can vary. The parameter holds a
// single value: of two actions sent before the same update, the machine sees only the later,
// though the followers hear both.
void MainCharacterAnimationController::SetAnimationAction(Action action) {
    Set(Parameter::GenericChance, StaticRandom::Next(10));
    characterAddonsController->TrySetAnimationAction(action);
    if (runnerGadgetsController) runnerGadgetsController->TrySetAnimationAction(action);
    Set(Parameter::Action, static_cast<int>(action));
    // Remembered for OnPostUpdate, in case this call comes from inside an update. Sending None
    // clears the memory as well.
    unseenAction = action;
}

// The crash index is drawn for any hit, even one that is no crash. Unlike an action, a hit is not
// remembered, so OnPostUpdate does not write it again.
void MainCharacterAnimationController::SetAnimationHitAction(HitAction hitAction) {
    characterAddonsController->TrySetHitAnimationAction(hitAction);
    if (runnerGadgetsController) runnerGadgetsController->TrySetHitAnimationAction(hitAction);
    Set(Parameter::CrashIndex, StaticRandom::Next(0, 2));
    Set(Parameter::HitAction, static_cast<int>(hitAction));
}

// Sets two parameters that belong together, the general Fight and the particular move, and then
// tells the gadget. The add-ons are not told.
void MainCharacterAnimationController::SetFightAction(FightAction fightAction) {
    Set(Parameter::Fight, true);
    SetFightActionWithoutFight(fightAction);
    if (runnerGadgetsController) runnerGadgetsController->TrySetFightAction(fightAction);
}

// Changes only the move: Fight keeps its value and the gadget hears nothing.
void MainCharacterAnimationController::SetFightActionWithoutFight(FightAction fightAction) {
    Set(Parameter::FightAction, static_cast<int>(fightAction));
}

// The side goes in before the action, so that both are there when the machine next looks. The
// followers hear of the action but not of the side.
void MainCharacterAnimationController::SetTeamworkLookBackAnimation(LookBackSide lookBackSide) {
    Set(Parameter::LookBackIndex, static_cast<int>(lookBackSide));
    SetAnimationAction(Action::TeamworkLookBack);
}

// Both calls pass the change on to the gadget. Ending sends an action for which Check expects
// ReleaseKite and EndKite.
void MainCharacterAnimationController::SetKiting(bool enable) {
    SetAnimationInAir(enable);
    SetAnimationAction(enable ? Action::StartKiting : Action::EndKiting);
}

// The add-ons are not told of this one, only the machine and, if there is one, the gadget.
void MainCharacterAnimationController::SetAnimationInAir(bool enable) {
    Set(Parameter::InAir, enable);
    if (runnerGadgetsController) runnerGadgetsController->TrySetAnimationInAir(enable);
}

void MainCharacterAnimationController::SetAnimationInSaveMe(bool enable) {
    // Entering takes the hero off the rope first, so the two flags are not set together here.
    // Leaving does not put the hero back on it.
    if (enable) SetAnimationOnRope(false);
    Set(Parameter::InSaveMe, enable);
}

void MainCharacterAnimationController::SetAnimationRandomTeleportInAnimation() {
    // Only a draw of exactly 1 turns the flag on; any other writes 0, so an earlier true does not
    // linger.
    Set(Parameter::RandomTeleportInAnimation, Random::Range(-1, 2) == 1);
}

// Layers 0 and 1 have a time parameter each, which keeps a clip event on one from disturbing the
// other. A call for any other layer does nothing. The layer is the one the machine names as
// current, so this is meant for calls made during its update.
void MainCharacterAnimationController::SetAnimationTime(float time) {
    const int layer = animationStateMachine->currentLayerIndex;
    if (layer == 0) animationStateMachine->SetFloatParameter(IndexOf(Parameter::AnimationTime0), time);
    if (layer == 1) animationStateMachine->SetFloatParameter(IndexOf(Parameter::AnimationTime1), time);
}

void MainCharacterAnimationController::SetAnimationIndex(int index) {
    SetAnimationIndexForLayer(index, animationStateMachine->currentLayerIndex);
}

// Takes the layer from the caller, so it also serves outside an update. As with times, layers
// other than 0 and 1 are ignored.
void MainCharacterAnimationController::SetAnimationIndexForLayer(int index, int layer) {
    if (layer == 0) Set(Parameter::AnimationIndex0, index);
    if (layer == 1) Set(Parameter::AnimationIndex1, index);
}

// Mirrors the position of the previous state: leaving at 0.25 starts the new one at 0.75. A clip
// that shows the same movement backwards thus begins in the matching pose.
void MainCharacterAnimationController::InverseNormalizedTime() {
    Animation::Layer& layer = animationStateMachine->layers[animationStateMachine->currentLayerIndex];
    layer.currentNormalizedTime = 1 - layer.previousNormalizedTime;
}

// Takes the position over unchanged, 0.25 staying 0.25, so that two clips of the same rhythm go on
// in step instead of starting over.
void MainCharacterAnimationController::ContinueNormalizedTime() {
    Animation::Layer& layer = animationStateMachine->layers[animationStateMachine->currentLayerIndex];
    layer.currentNormalizedTime = layer.previousNormalizedTime;
}

void MainCharacterAnimationController::OnPostStateChangeEvent(int layerIndex, int, int) {
    // Copies the attributes of the state just entered into a parameter, where conditions can test
    // them. Changes on other layers leave the value alone.
    if (layerIndex == 0) Set(Parameter::BaseLayerAttributes, animationStateMachine->GetLayerStateAttributeMask(0));
}

// Works on a machine alone, with no controller or hero set up, so content can be checked without a
// run.
void MainCharacterAnimationController::Check(const AnimationStateMachine& machine, ContentCheck& check) {
    const Animation::StateMachineCheck expected(machine, check);
    for (const HeroParameter& parameter : HeroParameters) expected.HasParameter(parameter.name, parameter.isTrigger);

    // The type of the action picks the parameter: HitAction goes to its own, anything else to
    // Action. Passing a FightAction would therefore look in the wrong place.
    const auto raises = [&]<class T>(T action, std::initializer_list<std::string_view> events) {
        const char* parameter = std::is_same_v<T, HitAction> ? "HitAction" : "Action";
        expected.Raises(parameter, static_cast<int>(action), NameOf(action), events);
    };
    raises(Action::Start, {});
    // The lists for one action add up over several calls. HomeToRunner has these two events and
    // the four below; IntroStoryToRunner has two more after that; GameoverToRunner has the four
    // alone, with no ship to hide and no runner to load.
    for (Action intro : {Action::HomeToRunner, Action::IntroStoryToRunner})
        raises(intro, {"HomeToRunnerHideShip", "LoadRunner"});
    for (Action intro : {Action::HomeToRunner, Action::IntroStoryToRunner, Action::GameoverToRunner})
        raises(intro, {"StartLanding", "IntroEnd", "EndLanding", "ShowRunnerUI"});
    raises(Action::IntroStoryToRunner, {"IntroStoryTransformation", "IntroStoryCrystalTransitionStart"});
    raises(Action::HUBWelcomeIntro, {"IntroEnd"});
    raises(Action::Duck, {"DuckStart", "DuckEnd"});
    // The five crashes share one closing event, while falls and wall slams have another, so that
    // subscribers can tell the two endings apart.
    for (HitAction crash :
         {HitAction::Crash, HitAction::CrashSmall, HitAction::CrashLarge, HitAction::CrashLeft, HitAction::CrashRight})
        raises(crash, {"CrashEnd"});
    for (HitAction fall : {HitAction::FallDown, HitAction::WallSlam}) raises(fall, {"FallEnd"});
    raises(Action::SaveMe, {"EndSaveMe", "EnableInput"});
    raises(Action::SaveMeLarge, {"EndSaveMe", "EnableInput"});
    raises(Action::GameOver, {"ShowRunnerUI", "OnShowVideoBox"});
    // The names are those that clips use, not the members': the first of these reaches subscribers
    // as onSuperpowerIntroEnd.
    raises(Action::Superpower, {"SuperpowerForwardDash", "BlastSuperPower", "EndSuperpower"});
    // Both ways over the rooftop begin with the same event and differ only in the one that ends
    // them.
    raises(Action::RooftopIn, {"TransitionStart", "TransitionUpEnd"});
    raises(Action::RooftopOut, {"TransitionStart", "TransitionDownEnd"});
    raises(Action::EndKiting, {"ReleaseKite", "EndKite"});
    raises(Action::EndSnowball, {"EndSnowball"});
    raises(Action::CraneJump, {"OnCraneJumpEnd"});
    // The last of these carries a flag to its subscribers, while the other two carry nothing.
    raises(Action::GadgetSelectionStart, {"PrepareGadgetSelection", "TriggerGadgetSelection", "ShowGadgetSelectionUi"});
    raises(Action::LandingAfterQTE, {"LandingAfterQTEEnd"});
}

// Ties each enumerator to a string of the same spelling. A new action needs an entry here as well
// as in the enumeration, and one in Check if its clips have to raise events.
void MainCharacterAnimationController::Register() {
    Enumeration<Action>("HeroAction", {{"None", Action::None},
                                       {"Start", Action::Start},
                                       {"GameOver", Action::GameOver},
                                       {"Left", Action::Left},
                                       {"Right", Action::Right},
                                       {"Jump", Action::Jump},
                                       {"Duck", Action::Duck},
                                       {"Hit", Action::Hit},
                                       {"Boost", Action::Boost},
                                       {"Fall", Action::Fall},
                                       {"Portal", Action::Portal},
                                       {"GameOverPrepare", Action::GameOverPrepare},
                                       {"GameOverForce", Action::GameOverForce},
                                       {"Superpower", Action::Superpower},
                                       {"HomeToRunner", Action::HomeToRunner},
                                       {"RooftopIn", Action::RooftopIn},
                                       {"RooftopOut", Action::RooftopOut},
                                       {"SaveMe", Action::SaveMe},
                                       {"TeleportIn", Action::TeleportIn},
                                       {"TeleportOut", Action::TeleportOut},
                                       {"HomeToCharacterScreen", Action::HomeToCharacterScreen},
                                       {"CharacterScreenToHome", Action::CharacterScreenToHome},
                                       {"SaveMeLarge", Action::SaveMeLarge},
                                       {"SaveMeFall", Action::SaveMeFall},
                                       {"SelectCharacterToHub", Action::SelectCharacterToHub},
                                       {"SuperJump", Action::SuperJump},
                                       {"CraneJump", Action::CraneJump},
                                       {"SlideIn", Action::SlideIn},
                                       {"LandingAfterQTE", Action::LandingAfterQTE},
                                       {"Roulette", Action::Roulette},
                                       {"RouletteSpin", Action::RouletteSpin},
                                       {"RouletteCelebrate", Action::RouletteCelebrate},
                                       {"LongJumpAnticipation", Action::LongJumpAnticipation},
                                       {"HighLight", Action::HighLight},
                                       {"OutfitSwitch", Action::OutfitSwitch},
                                       {"HUBWelcomeIntro", Action::HUBWelcomeIntro},
                                       {"GameoverToRunner", Action::GameoverToRunner},
                                       {"StartKiting", Action::StartKiting},
                                       {"EndKiting", Action::EndKiting},
                                       {"OnEventEnd", Action::OnEventEnd},
                                       {"Restore", Action::Restore},
                                       {"IntroStoryToRunner", Action::IntroStoryToRunner},
                                       {"StartRoping", Action::StartRoping},
                                       {"EndRoping", Action::EndRoping},
                                       {"UnlockSkin", Action::UnlockSkin},
                                       {"IntroStoryIdle", Action::IntroStoryIdle},
                                       {"StartSnowball", Action::StartSnowball},
                                       {"EndSnowball", Action::EndSnowball},
                                       {"RunCheer", Action::RunCheer},
                                       {"TeamworkLookBack", Action::TeamworkLookBack},
                                       {"GadgetStart", Action::GadgetStart},
                                       {"GadgetEnd", Action::GadgetEnd},
                                       {"GadgetSelectionStart", Action::GadgetSelectionStart},
                                       {"PortalTransitionStart", Action::PortalTransitionStart}});
    // Left and Right occur here, among the actions and among the sides; each enumeration has its
    // own names, so they do not clash.
    Enumeration<HitAction>("HeroHitAction", {{"None", HitAction::None},
                                             {"Crash", HitAction::Crash},
                                             {"Feet", HitAction::Feet},
                                             {"Left", HitAction::Left},
                                             {"Right", HitAction::Right},
                                             {"CrashSmall", HitAction::CrashSmall},
                                             {"CrashLarge", HitAction::CrashLarge},
                                             {"CrashLeft", HitAction::CrashLeft},
                                             {"CrashRight", HitAction::CrashRight},
                                             {"FallDown", HitAction::FallDown},
                                             {"WallSlam", HitAction::WallSlam}});
    // These are the values that SetFightAction writes beside the Fight flag.
    Enumeration<FightAction>("HeroFightAction", {{"None", FightAction::None},
                                                 {"Kick", FightAction::Kick},
                                                 {"CheckpointImpact", FightAction::CheckpointImpact},
                                                 {"CheckpointCharge", FightAction::CheckpointCharge},
                                                 {"CheckpointChargeLoop", FightAction::CheckpointChargeLoop},
                                                 {"BossHit", FightAction::BossHit}});
    Enumeration<JumpType>("HeroJumpType",
                          {{"Normal", JumpType::Normal}, {"Super", JumpType::Super}, {"Crane", JumpType::Crane}});
    // Has no entry for None, since a side is written only together with a look back.
    Enumeration<LookBackSide>("HeroLookBackSide", {{"Left", LookBackSide::Left}, {"Right", LookBackSide::Right}});
}

}
