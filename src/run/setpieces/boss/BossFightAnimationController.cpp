/*
 * Plays clips on a model that comes and goes, by way of a state machine that stays. `CreateASM`
 * makes the machine and looks up its parameters and states by name, then `Init` reads the hero's
 * clips into a shared map and hands over the model. After that `OnUpdate` moves the machine and
 * `OnUpdateEvents` runs what the clips have queued, while the setters only write numbers into
 * parameters. Changes of state come back through one callback list for the idle states and one for
 * the end. `Reset` drops model and listeners, after which `Init` can start again.
 */
#include "run/setpieces/boss/BossFightAnimationController.h"

#include "characters/animation/HeroClips.h"
#include "core/logging/KvLog.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/setpieces/boss/BossAnimationEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

// One map serves all controllers. It is built on first use and lives as long as the program.
static AnimationClipInfoMap& PreloadedBossClips() {
    static AnimationClipInfoMap clips;
    return clips;
}

// Works from the template alone, so it may run before `CreateASM`.
void BossFightAnimationController::PreloadClips(CharacterType characterType) const {
    const AnimationStateMachine& machine = *animationStateMachinePrefab;
    AnimationStateMachineHelper::PreloadAllGameStateAnimations(machine, PreloadedBossClips(),
                                                               ClipsOf(characterType, machine));
}

void BossFightAnimationController::ReadClipsAhead(CharacterType characterType) const {
    const AnimationStateMachine& machine = *animationStateMachinePrefab;
    Content::ReadAhead(AnimationStateMachineHelper::ClipsToPreload(machine, ClipsOf(characterType, machine)));
}

void BossFightAnimationController::CreateASM() {
    // A second call changes nothing, so the listener below is added once and the machine outlives
    // each model.
    if (animationStateMachine) return;
    AnimationStateMachine& machine = Instantiate(*animationStateMachinePrefab, &GetTransform());
    animationStateMachine = &machine;
    animationEvents = machine.GetComponent<BossAnimationEvents>();
    animationEvents->OnAwake();

    // The machine gets its time from `OnUpdate`, through `CustomUpdate`, at the pace that the
    // caller sets.
    machine.updateTime = false;
    machine.currentAnimationSetIndex = machine.FindAnimationSetIndex(animationSet);
    AnimationStateMachineHelper::TakePreloadedClips(machine, PreloadedBossClips());
    machine.callbacks.onPostStateChangeEvent.Add(this, &BossFightAnimationController::OnPostStateChangeEvent);
    // `Set` finds an index by the number of its `Parameter`, so `ParameterNames` must keep the
    // order of that enum: `Stage` is 1, and "BossStage" stands at place 1.
    for (size_t i = 0; i < ParameterNames.size(); ++i)
        parameterIndices[i] = machine.FindParameterIndex(ParameterNames[i]);
    for (size_t i = 0; i < IdleStates.size(); ++i) idleStateIndices[i] = machine.FindLayerStateIndex(0, IdleStates[i]);
    stateEndIndex = machine.FindLayerStateIndex(0, EndState);
}

// `CreateASM` must have run before this, since the machine and its events are used without a test.
void BossFightAnimationController::Init(ClipPlayer& animation, CharacterType characterType) {
    PreloadClips(characterType);
    animationStateMachine->SetTargetAnimation(&animation);
    animationEvents->characterType = characterType;
}

void BossFightAnimationController::OnUpdate(float deltaTime) {
    // Each hero has clips of their own, and the machine forgets its parameters whenever it is switched on.
    Set(Parameter::CharacterIndex, CharacterTypeUtils::GetRightCharacterIndex(animationEvents->characterType));
    // Raised before the update, so that a `Reset` called from a state change within it finds the
    // flag set and clears it for good.
    needsReset = true;
    animationStateMachine->CustomUpdate(deltaTime);
}

// Kept apart from `OnUpdate`, so that a caller with several parts can move them all before any
// callback runs.
void BossFightAnimationController::OnUpdateEvents() { animationEvents->OnUpdate(); }

// May be called before `CreateASM` and more than once. Whoever listens has to subscribe again
// afterwards, because both lists are emptied.
void BossFightAnimationController::Reset() {
    if (animationStateMachine) {
        // The machine is reset only if it has been updated since the last time.
        if (std::exchange(needsReset, false)) animationStateMachine->Reset();
        animationStateMachine->SetTargetAnimation(nullptr);
    }
    if (animationEvents) {
        animationEvents->Reset();
        animationEvents->Cleanup();
    }
    onQTEIdleStateReached.Clear();
    onEndStateReached.Clear();
}

// The target doubles as the mark of a finished `Init`, because `Reset` takes it away again.
bool BossFightAnimationController::IsInitedAndActive() const {
    return ActiveAndEnabled() && animationStateMachine && animationStateMachine->GetTargetAnimation();
}

// Reads layer 0, the one in which the idle and end states are looked up. Unlike `Set`, this and
// its counterpart below need the machine to exist.
float BossFightAnimationController::NormalizedTime() const {
    return animationStateMachine->GetLayerCurrentNormalizedTime(0);
}

void BossFightAnimationController::SetNormalizedTime(float time) {
    animationStateMachine->SetLayerCurrentNormalizedTime(0, time);
}

void BossFightAnimationController::SetCagedCharacterType(CharacterType type) {
    SetCagedCharacterType(ConvertCharacterTypeToCagedCharacterType(type));
}

BossFightCagedCharacterType BossFightAnimationController::ConvertCharacterTypeToCagedCharacterType(CharacterType type) {
    const int hero = CharacterTypeUtils::GetRightCharacterIndex(type);
    // Index 0 is the hero who is never caged, so the captives count from one lower: index 3
    // becomes 2, which is `Tibbo`.
    if (hero > 0) return static_cast<BossFightCagedCharacterType>(hero - 1);
    const std::string name =
        type == CharacterType::Invalid ? "Invalid" : CharacterTypeUtils::CharacterTypeAsString(type);
    KvLog::ErrorT(Tag, "ConvertCharacterTypeToCagedCharacterType doesn't support {0}", name);
    return BossFightCagedCharacterType::Mirena;
}

// A value that arrives before the machine exists is dropped, not kept for later. The skip flags
// come in as 0 or 1.
void BossFightAnimationController::Set(Parameter parameter, int value) {
    if (animationStateMachine)
        animationStateMachine->SetIntParameter(parameterIndices[static_cast<size_t>(parameter)], value);
}

void BossFightAnimationController::OnPostStateChangeEvent(int /*layer*/, int /*previousState*/, int newState) {
    // Whether anyone listens for the idle states decides which kind of change is looked at. With
    // such a listener, reaching the end state raises nothing.
    if (!onQTEIdleStateReached.Empty()) {
        // The place in the list is the stage: a match at place 2, "BossIdle", reports
        // `Stage::Boss`. `IdleStates` must therefore follow the order of the enum.
        const auto idle = std::ranges::find(idleStateIndices, newState);
        if (idle != idleStateIndices.end())
            onQTEIdleStateReached(static_cast<BossFightAnimationStage>(idle - idleStateIndices.begin()));
    } else if (newState == stateEndIndex) {
        onEndStateReached();
    }
}

void BossFightAnimationController::Register() {
    using Action = BossFightAnimationAction;
    using Stage = BossFightAnimationStage;
    using Loop = BossBuilderLoopAnimation;
    using Caged = BossFightCagedCharacterType;
    // The machine is sent the number of an action, not its name, so the order of the enum matters
    // to it: `Running` arrives as 3. `None` has to stay 0, the value that `ResetTriggers` writes.
    Enumeration<Action>("BossFightAnimationAction", {{"None", Action::None},
                                                     {"FightIntro", Action::FightIntro},
                                                     {"FightOutro", Action::FightOutro},
                                                     {"Running", Action::Running},
                                                     {"Shooting", Action::Shooting},
                                                     {"SpecialShooting", Action::SpecialShooting},
                                                     {"QTEIntroTransition", Action::QTEIntroTransition},
                                                     {"QTEFail", Action::QTEFail},
                                                     {"QTEHit", Action::QTEHit},
                                                     {"QTEPartTransition", Action::QTEPartTransition},
                                                     {"CageOpen", Action::CageOpen},
                                                     {"Crash", Action::Crash},
                                                     {"QTETransformation", Action::QTETransformation},
                                                     {"BuilderWelcome", Action::BuilderWelcome},
                                                     {"BuilderWelcomeNoCage", Action::BuilderWelcomeNoCage},
                                                     {"BuilderFar", Action::BuilderFar},
                                                     {"BuilderCloseIntro", Action::BuilderCloseIntro},
                                                     {"BuilderCloseLoop", Action::BuilderCloseLoop},
                                                     {"BuilderCloseOutro", Action::BuilderCloseOutro},
                                                     {"CagelessWin", Action::CagelessWin},
                                                     {"CrashSpecial", Action::CrashSpecial},
                                                     {"HUBBossIntro", Action::HUBBossIntro},
                                                     {"HubEnd", Action::HubEnd},
                                                     {"IntroStoryRunnerWelcome", Action::IntroStoryRunnerWelcome},
                                                     {"IntroStoryTutorialSpawn", Action::IntroStoryTutorialSpawn}});
    Enumeration<Stage>(
        "BossFightAnimationStage",
        {{"Engine1", Stage::Engine1}, {"Engine2", Stage::Engine2}, {"Boss", Stage::Boss}, {"Cage", Stage::Cage}});
    Enumeration<Loop>(
        "BossBuilderLoopAnimation",
        {{"CloseLoop1", Loop::CloseLoop1}, {"CloseLoop2", Loop::CloseLoop2}, {"CloseAction1", Loop::CloseAction1}});
    // The order follows the heroes' indices less one, which the conversion above relies on.
    Enumeration<Caged>(
        "BossFightCagedCharacterType",
        {{"Mirena", Caged::Mirena}, {"Dorvo", Caged::Dorvo}, {"Tibbo", Caged::Tibbo}, {"Osker", Caged::Osker}});
    Class<BossFightAnimationController, Component>("BossFightAnimationController")
        .Field("AnimationStateMachinePrefab", &BossFightAnimationController::animationStateMachinePrefab)
        .Field("AnimationSet", &BossFightAnimationController::animationSet);
}

}
