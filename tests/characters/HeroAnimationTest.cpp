#include "app/Register.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/HeroClips.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Allocations.h"
#include "engine/content/Content.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "sound/AudioEventManager.h"

using namespace Engine;
using namespace Brenvik::Velmora;
using Action = MainCharacterAnimationController::Action;
using HitAction = MainCharacterAnimationController::HitAction;

namespace {

/// The real machine on the real figure.
class HeroAnimationTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterGame();
        Content::Open("content");
    }
    static void TearDownTestSuite() { Content::Close(); }

    HeroAnimationTest() {
        machine = &Instantiate(*Content::Load<AnimationStateMachine>("characters/animation/hero"));
        events = machine->GetComponent<CharacterAnimationEvents>();
        events->audioEnabled = false;
        hero.Init(*machine, *events, CharacterType::Dorvo);
        AnimationClipInfoMap clips;
        AnimationStateMachineHelper::PreloadAllGameStateAnimations(*machine, clips,
                                                                   ClipsOf(CharacterType::Dorvo, *machine));
        figure = &Instantiate(*Content::Load<SceneObject>("models/dorvo")).GetTransform();
        machine->SetTargetAnimation(&figure->GetObject().AddComponent<ClipPlayer>());
        StartRunning();
    }
    ~HeroAnimationTest() override { Scene::Clear(); }

    void StartRunning() {
        hero.Reset();
        hero.SetAnimationAction(Action::Start);
        Play(0.2f);
    }
    void Play(float seconds) {
        for (int frame = 0; frame < RoundToInt(seconds * 60); ++frame) hero.OnUpdate(1.0f / 60);
        machine->GetTargetAnimation()->Sample();
    }
    /// Seconds until the list is raised, or -1.
    float WaitFor(CallbackList<>& list) {
        bool raised = false;
        list.Assign([&] { raised = true; });
        int frames = 0;
        for (; !raised && frames < 400; ++frames) hero.OnUpdate(1.0f / 60);
        list.Clear();
        return raised ? frames / 60.0f : -1;
    }
    std::string State() const { return machine->layers[0].currentState->name; }

    MainCharacterAnimationController hero;
    Ref<AnimationStateMachine> machine;
    Ref<CharacterAnimationEvents> events;
    Ref<Transform> figure;
};

TEST_F(HeroAnimationTest, NoClipOfAnotherHeroIsLoadedWithHis) {
    const auto& asleep = *Content::Load<AnimationStateMachine>("characters/animation/hero");
    for (const std::string& clip :
         AnimationStateMachineHelper::ClipsToPreload(asleep, ClipsOf(CharacterType::Dorvo, asleep)))
        EXPECT_NE(clip.find("dorvo"), std::string::npos) << clip;
}

TEST_F(HeroAnimationTest, WhatTheRunWaitsForComesWhenItCountsOnIt) {
    using Events = CharacterAnimationEvents;
    const std::tuple<Action, CallbackList<> Events::*, float> cases[]{
        {Action::Duck, &Events::onDuckEnd, 0.72f},
        {Action::GameoverToRunner, &Events::onLandingEnd, 0.9f},
        {Action::HomeToRunner, &Events::onHomeToRunnerLoad, 1.65f},
        {Action::SaveMe, &Events::onSaveMeEnd, 0.9f},
        {Action::Superpower, &Events::onSuperpowerEnd, 4},
        {Action::RooftopIn, &Events::onTransitionUpEnd, 2.9f},
        {Action::RooftopOut, &Events::onTransitionDownEnd, 2.3f},
        {Action::CraneJump, &Events::onEndCraneJump, 1},
        {Action::GameOver, &Events::onShowUI, 0.1f}};
    for (const auto [action, list, seconds] : cases) {
        StartRunning();
        hero.SetAnimationAction(action);
        EXPECT_NEAR(WaitFor((*events).*list), seconds, 0.06f) << static_cast<int>(action);
    }
}

TEST_F(HeroAnimationTest, ACrashEndsWhateverWasAskedBeforeAndAfter) {
    for (int action = 0; action <= static_cast<int>(Action::PortalTransitionStart); ++action) {
        if (static_cast<Action>(action) == Action::GameOver) continue;
        StartRunning();
        hero.SetAnimationAction(static_cast<Action>(action));
        Play(0.05f);
        hero.SetAnimationAction(Action::Hit);
        hero.SetAnimationHitAction(HitAction::CrashSmall);
        Play(0.05f);
        hero.SetAnimationAction(Action::Jump);
        EXPECT_GT(WaitFor(events->onCrashEnd), 0) << action;
    }
}

TEST_F(HeroAnimationTest, ASlideOutlastsALaneChangeAndEndsWithAJump) {
    hero.SetAnimationAction(Action::Duck);
    Play(0.1f);
    hero.SetAnimationAction(Action::Left);
    Play(0.1f);
    EXPECT_EQ(State(), "Slide");
    hero.SetAnimationAction(Action::Jump);
    EXPECT_FLOAT_EQ(WaitFor(events->onDuckEnd), 1.0f / 60);
}

TEST_F(HeroAnimationTest, AnActionThatCameAtABadTimeIsForgotten) {
    hero.SetAnimationAction(Action::Superpower);
    Play(1);
    hero.SetAnimationAction(Action::Duck);
    Play(3.2f);
    EXPECT_EQ(State(), "Run");

    hero.SetAnimationHitAction(HitAction::Crash);
    hero.EndRun();
    hero.SetAnimationAction(Action::GameOver);
    Play(0.1f);
    EXPECT_EQ(State(), "SitDown");
}

TEST_F(HeroAnimationTest, AnActionSentFromAnEventIsCarriedOutOnce) {
    // The second handler also updates the machine, as game over does.
    events->onDuckEnd.Add([&] { hero.SetAnimationAction(Action::OnEventEnd); });
    events->onCrashEnd.Add([&] {
        hero.SetAnimationAction(Action::SaveMe);
        machine->CustomUpdate(0.01f);
    });
    int revivals = 0;
    events->onSaveMeChargeVfx.Add([&] { ++revivals; });
    hero.SetAnimationAction(Action::Duck);
    Play(0.9f);
    EXPECT_EQ(State(), "BrakeAtGoal");
    hero.SetAnimationHitAction(HitAction::Crash);
    Play(1.5f);
    EXPECT_EQ(revivals, 1);
}

TEST_F(HeroAnimationTest, AChargeGoesOnAfterAJumpUnlessItHasEndedMeanwhile) {
    using FightAction = MainCharacterAnimationController::FightAction;
    events->onCheckpointChargeBroken.Add([&] { hero.SetFightActionWithoutFight(FightAction::CheckpointChargeLoop); });
    hero.SetFightAction(FightAction::CheckpointCharge);
    for (const bool ends : {false, true}) {
        Play(0.1f);
        hero.SetAnimationAction(Action::Jump);
        Play(0.05f);
        if (ends) hero.SetFightAction(FightAction::None);
        Play(1);
        EXPECT_EQ(State(), ends ? "Run" : "Charge");
    }
}

TEST_F(HeroAnimationTest, AHeroWhoIsSwitchedOnAgainKeepsTheirOwnClips) {
    machine->GetObject().SetActive(false);
    machine->GetObject().SetActive(true);
    Play(0.1f);
    EXPECT_THAT(machine->layers[0].currentActiveAnimations[0].animationClipInfo->name, testing::HasSubstr("dorvo"));
}

TEST_F(HeroAnimationTest, TheLeapFromHomeLandsOnlyInARun) {
    hero.SetAnimationAction(Action::HomeToRunner);
    EXPECT_EQ(WaitFor(events->onLandingStart), -1);
    hero.SetLaneIndex(1);
    EXPECT_GT(WaitFor(events->onLandingEnd), 0);

    hero.SetLaneIndex(0);
    hero.SetAnimationAction(Action::HomeToRunner);
    WaitFor(events->onHomeToRunnerLoad);
    hero.SetLaneIndex(1);
    EXPECT_FLOAT_EQ(WaitFor(events->onLandingStart), 1.0f / 60) << "the run would light the leap from behind";
}

TEST_F(HeroAnimationTest, TheClimbCarriesTheBodyToTheRoofAndHandsItOverInOneFrame) {
    hero.SetAnimationAction(Action::RooftopIn);
    Play(2.9f);
    EXPECT_NEAR(figure->Find("motion")->LocalPosition().y, 8.44f, 0.15f);
    WaitFor(events->onTransitionUpEnd);
    Play(0);
    EXPECT_EQ(figure->Find("motion")->LocalPosition(), Vector3(0));
}

TEST_F(HeroAnimationTest, QuickMovesAllocateNothingAndLeaveTheCameraBehindTheHero) {
    const auto move = [&] {
        for (Action action : {Action::Left, Action::Left, Action::Jump, Action::Duck, Action::Duck, Action::Right}) {
            hero.SetAnimationAction(action);
            Play(1.0f / 60);
            const Transform& camera = *figure->Find("camera");
            ASSERT_LT(Distance(camera.LocalPosition(), Vector3(0, 3.95f, -8.6f)), 0.01f);
            ASSERT_LT(Angle(-camera.GetForward(), Vector3(0, -0.1f, 1)), 0.5f);
        }
        Play(1);
    };
    move();
    move(); // the second name of a clip that plays twice at once is bound when it is first needed
    const uint64_t before = AllocationCount();
    move();
    hero.SetAnimationAction(Action::Superpower);
    Play(1);
    EXPECT_EQ(AllocationCount(), before);
}

TEST_F(HeroAnimationTest, RandomIndicesStayInRangeAndDontRepeat) {
    Random::Seed(3);
    machine->currentLayerIndex = 1;
    int last = -1;
    for (int i = 0; i < 20; ++i) {
        events->SetRandomAnimationIndex(4, 3);
        const int index = machine->GetIntParameter(machine->FindParameterIndex("AnimationIndex_1"));
        EXPECT_TRUE(index >= 4 && index <= 6 && index != std::exchange(last, index));
    }
}

TEST_F(HeroAnimationTest, ALoopGoesOnWhenItIsAskedForAgainBeforeItStops) {
    using Brenvik::AudioEventManager;
    AudioEventManager::Init(4);
    events->audioEnabled = true;
    auto* wind = Content::Load<Brenvik::AudioEventData>("sounds/run/wind");
    events->PlayLoopAudioEvent(2, wind);
    hero.EndRun();
    events->PlayLoopAudioEvent(2, wind);
    events->OnUpdate();
    events->PlayLoopAudioEvent(2, wind);
    EXPECT_EQ(AudioEventManager::UsedCount(), 1);
    AudioEventManager::Cleanup();
    EXPECT_NO_THROW(events->Reset());
}

}
