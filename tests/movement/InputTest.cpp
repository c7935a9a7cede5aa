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

TEST_F(InputTest, OneTouchSwipesAgainOnlyAfterItTurns) {
    Finger(Phase::Began, {500, 0});
    for (int x = 470; x >= 200; x -= 30) Finger(Phase::Moved, Vector2(x, 0));
    EXPECT_EQ(moves, "left ");
    for (int x = 230; x <= 320; x += 30) Finger(Phase::Moved, Vector2(x, 0));
    Finger(Phase::Ended, {320, 0});
    Run(10);
    EXPECT_EQ(moves, "left right ");
}

TEST_F(InputTest, AFluentCornerIsTwoSwipesAndAnArcOrACurlIsOne) {
    const struct {
        float heading; // degrees, to the left of right
        float turn;
        int framesBehind;
        const char* moves;
    } cases[] = {
        {0, 90, 6, "right up "}, {0, -90, 6, "right down "}, {-90, 90, 6, "down right "}, {-90, 180, 6, "down up "},
        {0, 50, 6, "right "},    {50, -70, 6, "right "},     {0, -90, 3, "right "},       {0, 180, 6, "right left "},
    };
    for (const auto& stroke : cases) {
        Swipe(MoveActions::Left); // with room for two to the right
        Run(10);
        moves.clear();
        Vector2 at(500, 500);
        Finger(Phase::Began, at);
        for (int frame = 0; frame < 6 + stroke.framesBehind; ++frame) {
            const float way = (stroke.heading + (frame < 6 ? 0 : stroke.turn)) / ToDegrees;
            const int slower = std::max(frame - 6, 0);
            at += Vector2(std::cos(way), std::sin(way)) * static_cast<float>(8 - slower);
            Finger(Phase::Moved, at);
        }
        Finger(Phase::Ended, at);
        Run(10);
        EXPECT_EQ(TakeMoves(), stroke.moves) << stroke.heading << ", then " << stroke.turn;
    }
}

TEST_F(InputTest, AFingerSwipesAgainOnceItHasRestedButNotAsItHesitates) {
    for (const int rate : {60, 120}) {
        Clock::UseFixedSteps(1.0 / rate, DateTime(2026, 1, 1));
        Clock::BeginFrame();
        for (const bool rests : {false, true}) {
            Swipe(MoveActions::Right);
            Run(10);
            Vector2 at(500, 0);
            Finger(Phase::Began, at);
            for (int frame = 0; frame < rate; ++frame) {
                const bool rest = rests && frame > rate / 2 && frame < rate * 3 / 4;
                const bool hesitation = !rests && frame == rate / 2;
                if (!rest) at.x -= hesitation ? 0.5f : 180.0f / static_cast<float>(rate);
                Finger(rest ? Phase::Stationary : Phase::Moved, at);
            }
            Finger(Phase::Ended, at);
            EXPECT_EQ(TakeMoves(), rests ? "right left left " : "right left ") << rate;
        }
    }
    Clock::UseRealTime();
}

TEST_F(InputTest, AFingerThatRestsOrComesDownLeavesTheOthersTheirSwipes) {
    Finger(Phase::Began, {500, 0});
    Input::SendTouch(1, Phase::Began, {100, 0});
    Frame();
    Finger(Phase::Moved, {470, 0});
    EXPECT_EQ(TakeMoves(), "left ");
    Input::SendTouch(1, Phase::Moved, {100, 30});
    Frame();
    EXPECT_EQ(TakeMoves(), "up ");
    Input::SendTouch(1, Phase::Ended, {100, 30});
    Finger(Phase::Ended, {470, 0});
    EXPECT_EQ(TakeMoves(), "");
}

TEST_F(InputTest, WhatAFingerDrewBeforeItRestedIsForgottenWhenSwipesCountAgain) {
    Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 1));
    for (const int rest : {5, 20}) { // frames
        Finger(Phase::Began, Vector2(0));
        input->EnableInput(false);
        Finger(Phase::Moved, {40, 0});
        for (int frame = 0; frame < rest; ++frame) Clock::BeginFrame();
        input->EnableInput(true);
        Finger(Phase::Moved, {40, 30});
        Finger(Phase::Ended, {40, 30});
        EXPECT_EQ(TakeMoves(), rest == 5 ? "right " : "up ");
    }
    Clock::UseRealTime();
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
