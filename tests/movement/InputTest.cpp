#include "RunnerTest.h"
#include "engine/device/Device.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/movement/input/ScrollController.h"
#include "screens/touch/MainTouchController.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;
using Phase = Touch::Phase;

/// A screen of 100 dots an inch, whose swipes steer the hero.
class InputTest : public RunnerTest {
protected:
    void SetUp() override {
        RunnerTest::SetUp();
        DeviceFacts::Facts facts;
        facts.dotsPerInch = 100;
        DeviceFacts::Set(facts);
        touches = &Make<MainTouchController>();
        input = &Make<RunnerInputController>();
        input->mainTouchController = touches;
        input->characterPathKinematics = hero;
        input->Init();
        input->RegisterTouchController(true);
        hero->onActionUp.Add([this] { moves += "up "; });
        hero->onActionDown.Add([this] { moves += "down "; });
        hero->onActionLeft.Add([this] { moves += "left "; });
        hero->onActionRight.Add([this] { moves += "right "; });
    }
    void TearDown() override {
        DeviceFacts::Set({});
        RunnerTest::TearDown();
    }

    void Frame() {
        Input::BeginFrame();
        touches->OnUpdate();
        Run(1);
    }
    void Finger(Phase phase, Vector2 position) {
        Input::SendTouch(0, phase, position);
        Frame();
    }
    /// The moves carried out since the last call. The hero stands in the middle again.
    std::string TakeMoves() {
        hero->Reset(Zero, false, true);
        Run(1);
        return std::exchange(moves, "");
    }

    MainTouchController* touches = nullptr;
    RunnerInputController* input = nullptr;
    std::string moves;
};

TEST_F(InputTest, AStrokeCountsByItsAngleAndLength) {
    const struct {
        double degrees;
        double inches;
        Phase end;
        const char* move;
    } cases[] = {
        {37.5, 1, Phase::Ended, "up "},     {37.6, 1, Phase::Ended, "right "},  {142.5, 1, Phase::Ended, "right "},
        {142.6, 1, Phase::Ended, "down "},  {217.5, 1, Phase::Ended, "down "},  {217.6, 1, Phase::Ended, "left "},
        {322.4, 1, Phase::Ended, "left "},  {322.6, 1, Phase::Ended, "up "},    {90, 0.10, Phase::Ended, ""},
        {90, 0.12, Phase::Ended, "right "}, {0, 0.16, Phase::Moved, ""},        {0, 0.17, Phase::Moved, "up "},
        {180, 0.21, Phase::Moved, ""},      {180, 0.23, Phase::Moved, "down "}, {90, 1, Phase::Canceled, ""},
    };
    for (const auto& stroke : cases) {
        const double radians = stroke.degrees * std::numbers::pi / 180;
        Finger(Phase::Began, Vector2(0));
        Finger(stroke.end, Vector2(std::sin(radians) * stroke.inches * 100, std::cos(radians) * stroke.inches * 100));
        EXPECT_EQ(TakeMoves(), stroke.move) << stroke.degrees << " degrees, " << stroke.inches << " inches";
        Input::CancelTouches();
        Frame();
    }
}

TEST_F(InputTest, OneTouchSwipesAgainOnlyAfterItTurnsOrSlowsDown) {
    const auto draw = [this](std::initializer_list<Vector2> path) {
        Finger(Phase::Began, {500, 500});
        for (const Vector2& position : path) {
            Finger(Phase::Moved, position);
            Run(5); // the change of lane ends
        }
        Input::CancelTouches();
        Frame();
        return TakeMoves();
    };
    EXPECT_EQ(draw({{470, 500}, {440, 500}, {410, 500}}), "left ");
    EXPECT_EQ(draw({{470, 500}, {440, 500}, {470, 500}}), "left right ");
    EXPECT_EQ(draw({{470, 500}, {470, 540}}), "left up ");
    EXPECT_EQ(draw({{470, 500}, {469, 500}, {469, 540}}), "left up ");
    EXPECT_EQ(draw({{499, 500}, {498, 500}, {480, 500}, {477, 500}}), "left ") << "two slow steps are forgiven";
    EXPECT_EQ(draw({{499, 500}, {498, 500}, {497, 500}, {477, 500}}), "") << "the third begins a new stroke";
}

TEST_F(InputTest, OnlyTheFingerThatCameDownLastSwipes) {
    Finger(Phase::Began, {500, 0});
    Input::SendTouch(1, Phase::Began, {100, 0});
    Frame();
    Finger(Phase::Moved, {470, 0});
    EXPECT_EQ(TakeMoves(), "");
    Input::SendTouch(1, Phase::Moved, {100, 30});
    Frame();
    EXPECT_EQ(TakeMoves(), "up ");
}

TEST_F(InputTest, ASwipeOfTheLastMomentCountsWhenTheHeroTakesSwipesAgain) {
    Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 1));
    for (const bool byHero : {false, true}) {
        for (const int wait : {5, 20}) { // frames
            byHero ? void(hero->TryPauseInput()) : input->EnableInput(false);
            Finger(Phase::Began, Vector2(0));
            Finger(Phase::Moved, {40, 0});
            Finger(Phase::Ended, {40, 0});
            for (int frame = 0; frame < wait; ++frame) Clock::BeginFrame();
            byHero ? void(hero->TryResumeInput()) : input->EnableInput(true);
            Frame();
            EXPECT_EQ(TakeMoves(), wait == 5 ? "right " : "");
        }
    }
    Clock::UseRealTime();
}

TEST_F(InputTest, ACalmSwipeCountsAtEveryFrameRate) {
    constexpr float PixelsASecond = 210;
    for (const int rate : {60, 90, 120, 165}) {
        Clock::UseFixedSteps(1.0 / rate, DateTime(2026, 1, 1));
        Clock::BeginFrame();
        Finger(Phase::Began, Vector2(0));
        for (int frame = 1; frame <= rate / 3; ++frame)
            Finger(Phase::Moved, Vector2(PixelsASecond * static_cast<float>(frame) / static_cast<float>(rate), 0));
        Finger(Phase::Ended, Vector2(PixelsASecond / 3, 0));
        EXPECT_EQ(TakeMoves(), "right ") << rate;
    }
    Clock::UseRealTime();
}

TEST_F(InputTest, MouseAndKeysMoveTheHeroInTheSameFrame) {
    Input::SendMouse({100, 100}, 0, true);
    Frame();
    Input::SendMouse({130, 100});
    Frame();
    EXPECT_GT(Position().x, 0);
    Input::SendMouse({130, 100}, 0, false);
    Frame();
    EXPECT_EQ(TakeMoves(), "right ");

    for (Key key : {Key::Up, Key::W, Key::Down, Key::S, Key::Left, Key::A, Key::Right, Key::D}) {
        Input::SendKey(key, true);
        Frame();
        hero->Reset(Zero, false, true);
        Run(1);
    }
    EXPECT_EQ(TakeMoves(), "up up down down left left right right ");
    for (const bool down : {false, true}) {
        for (Key key : {Key::Up, Key::Left}) Input::SendKey(key, down); // a diagonal
        Frame();
    }
    Frame();
    EXPECT_EQ(TakeMoves(), "up left ");
}

TEST_F(InputTest, APauseOrALoadedSceneEndsTheTouchesThatWereDown) {
    Finger(Phase::Began, {100, 100});
    touches->WhenAppPaused(true);
    Finger(Phase::Ended, {300, 100});
    touches->OnSceneLoaded();
    Finger(Phase::Began, {100, 100});
    Finger(Phase::Ended, {300, 100});
    EXPECT_EQ(TakeMoves(), "");

    Finger(Phase::Began, {100, 100});
    Finger(Phase::Ended, {300, 100});
    EXPECT_EQ(TakeMoves(), "right ");
}

TEST_F(InputTest, AFingerOnTheButtonsOfAPauseIsNoSwipe) {
    Finger(Phase::Began, {300, 400});
    input->RegisterTouchController(false);
    Finger(Phase::Ended, {300, 400});
    Finger(Phase::Began, {100, 100});
    input->RegisterTouchController(true);
    Finger(Phase::Ended, {100, 100});
    EXPECT_EQ(TakeMoves(), "");
}

TEST_F(InputTest, AScrollControllerTakesOverOnlyWhenTheRunHasLetGo) {
    std::string scrolls;
    auto& scroll = Make<ScrollController>();
    scroll.Init([&](bool right) { scrolls += right ? "right " : "left "; }, touches, nullptr, nullptr);
    EXPECT_THROW(scroll.SetTouchesEnabled(true), InvalidOperationError);
    input->RegisterTouchController(false);
    scroll.SetTouchesEnabled(true);

    for (float x : {150.0f, 149.0f, 50.0f}) {
        Finger(Phase::Began, {100, 100});
        Finger(Phase::Ended, {x, 400});
    }
    EXPECT_EQ(scrolls, "right left ");

    Finger(Phase::Began, {100, 100}); // a thumb rests, and another finger taps
    Input::SendTouch(1, Phase::Began, {400, 100});
    Frame();
    Finger(Phase::Ended, {100, 100});
    Input::SendTouch(1, Phase::Ended, {400, 100});
    Frame();
    EXPECT_EQ(scrolls, "right left ");

    scroll.SetTouchesEnabled(false);
    Finger(Phase::Began, {300, 100});
    scroll.SetTouchesEnabled(true);
    Finger(Phase::Ended, {300, 100});
    EXPECT_EQ(scrolls, "right left ") << "a finger that was already down is no swipe";
    EXPECT_EQ(moves, "");
}

}
}
