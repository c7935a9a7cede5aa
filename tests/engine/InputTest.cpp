/*
 * Drives the engine's input by hand and checks what a game would read from it frame by frame.
 * Events enter through the Send calls, through SDL events given to WindowInput::Take, or from a
 * recorded file given to Input::Play, and wait there until NextFrame steps the clock and then the
 * input. Tests compare touches as one short string. Input and Clock are static state, so the
 * fixture clears them around every test.
 */
#include <SDL2/SDL_events.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/input/Input.h"
#include "engine/input/WindowInput.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

class InputTest : public testing::Test {
protected:
    void SetUp() override {
        // A quarter of a second has an exact binary value, so times can be compared with
        // EXPECT_EQ.
        Clock::UseFixedSteps(0.25, {});
        Input::Clear();
    }
    void TearDown() override {
        Input::Clear();
        Clock::UseRealTime();
    }
    // The clock steps first, so a line recorded for the next frame number is due in this very
    // call.
    static void NextFrame() {
        Clock::BeginFrame();
        Input::BeginFrame();
    }
    /// "0 Began 10" for each touch: finger, phase, x.
    static std::string Touches() {
        // Indexed by the value of Touch::Phase, so the order here must match the enum.
        static constexpr const char* Phases[]{"Began", "Moved", "Stationary", "Ended", "Canceled"};
        std::string all;
        for (auto& touch : Input::Touches())
            all += (all.empty() ? "" : ", ") + std::to_string(touch.finger) + " " +
                   Phases[static_cast<int>(touch.phase)] + " " + std::to_string(static_cast<int>(touch.position.x));
        return all;
    }
};

}

TEST_F(InputTest, TheWindowsFingersGetTheSmallestFreeNumberAndItsBackKeyIsEscape) {
    // Sends one SDL event and steps one frame. SDL gives x and y as fractions of the window with y
    // downwards: 0.25 of 200 less the 20 of the last argument is 30, and 0.25 from the top of 400
    // is 300 from the bottom.
    const auto finger = [](SDL_EventType type, SDL_FingerID id, float x) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = 0.25f;
        WindowInput::Take(event, {200, 400}, 1, 20);
        NextFrame();
        return Touches();
    };
    EXPECT_EQ(finger(SDL_FINGERDOWN, 71, 0.25f), "0 Began 30");
    EXPECT_EQ(Input::Touches()[0].position.y, 300);
    EXPECT_EQ(finger(SDL_FINGERDOWN, 5, 0.5f), "0 Stationary 30, 1 Began 80");
    EXPECT_EQ(finger(SDL_FINGERUP, 71, 0.25f), "0 Ended 30, 1 Stationary 80");
    // Finger 71 has already been lifted, so its late motion brings no touch back.
    EXPECT_EQ(finger(SDL_FINGERMOTION, 71, 1), "1 Stationary 80");
    // Number 0 is free again while finger 5 still holds 1. The substring leaves open where in the
    // list the new touch stands.
    EXPECT_THAT(finger(SDL_FINGERDOWN, 9, 1), testing::HasSubstr("0 Began 180"));
    finger(SDL_FINGERUP, 9, 1);
    finger(SDL_FINGERUP, 5, 1);

    constexpr SDL_Keycode CyrillicTse = 0x446;
    // For letters the place on the keyboard decides, not the character: the code of q at the place
    // of A must give Key::A, and a Cyrillic letter at the place of W gives Key::W.
    const std::tuple<SDL_Keycode, SDL_Scancode, Key> keys[]{{SDLK_AC_BACK, SDL_SCANCODE_AC_BACK, Key::Escape},
                                                            {SDLK_LEFT, SDL_SCANCODE_LEFT, Key::Left},
                                                            {SDLK_7, SDL_SCANCODE_7, Key::Digit7},
                                                            {SDLK_q, SDL_SCANCODE_A, Key::A}, // a French keyboard
                                                            {CyrillicTse, SDL_SCANCODE_W, Key::W}};
    for (const auto& [code, place, key] : keys) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = code;
        event.key.keysym.scancode = place;
        WindowInput::Take(event, {200, 400}, 1);
        NextFrame();
        EXPECT_TRUE(Input::Pressed(key)) << code;
    }
}

TEST_F(InputTest, ATouchLosesNothingBetweenTwoFrames) {
    using Phase = Touch::Phase;
    // Finger 0 lives a whole life and begins another within one frame. Its beginning, its end and
    // its next beginning take a frame each, while the moves to 20 and 30 are merged into the end
    // at 40.
    Input::SendTouch(0, Phase::Began, {10, 0});
    Input::SendTouch(1, Phase::Began, {50, 0});
    Input::SendTouch(0, Phase::Moved, {20, 0});
    Input::SendTouch(0, Phase::Moved, {30, 0});
    Input::SendTouch(0, Phase::Ended, {40, 0});
    Input::SendTouch(0, Phase::Began, {70, 0});
    NextFrame();
    EXPECT_EQ(Touches(), "0 Began 10, 1 Began 50");
    NextFrame();
    EXPECT_EQ(Touches(), "0 Ended 40, 1 Stationary 50");
    EXPECT_EQ(Input::Touches()[1].sinceLast, 0.25f);
    NextFrame();
    // The touch that ended has left the list, so the new one with the same number comes after
    // finger 1.
    EXPECT_EQ(Touches(), "1 Stationary 50, 0 Began 70");
    Input::CancelTouches();
    NextFrame();
    EXPECT_EQ(Touches(), "1 Canceled 50, 0 Canceled 70");
    NextFrame();
    EXPECT_EQ(Touches(), "");
}

TEST_F(InputTest, KeysAndButtonsArePressedHeldAndReleased) {
    // Down and up arrive before the same frame: the press shows first and the release waits for
    // the next frame, so a quick tap is not missed.
    Input::SendKey(Key::Escape, true);
    Input::SendKey(Key::Escape, false);
    Input::SendMouse({5, 6}, 0, true);
    NextFrame();
    EXPECT_TRUE(Input::Pressed(Key::Escape) && Input::Held(Key::Escape) && !Input::Released(Key::Escape));
    EXPECT_TRUE(Input::MousePressed(0) && Input::MouseHeld(0) && !Input::MouseHeld(1));
    EXPECT_EQ(Input::MousePosition(), Vector2(5, 6));
    Input::SendKey(Key::Backspace, true);
    NextFrame();
    EXPECT_TRUE(!Input::Pressed(Key::Escape) && !Input::Held(Key::Escape) && Input::Released(Key::Escape));
    EXPECT_TRUE(!Input::MousePressed(0) && Input::MouseHeld(0));
    Input::SendKey(Key::Backspace, true); // the system repeats it
    Input::SendText("ä");
    Input::SendText("b");
    NextFrame();
    EXPECT_TRUE(!Input::Pressed(Key::Backspace) && Input::Repeated(Key::Backspace));
    EXPECT_EQ(Input::TypedText(), "äb");
    NextFrame();
    EXPECT_TRUE(!Input::Repeated(Key::Backspace) && Input::TypedText().empty());
}

TEST_F(InputTest, AMousePressStaysWhereItWasInASlowFrame) {
    // Steps a frame on each call, so in the checks below it has to stand left of the &&.
    const auto mouseIsAt = [](float x) {
        NextFrame();
        return Input::MousePosition().x == x;
    };
    Input::SendMouse({10, 0});
    // The press holds the first frame at 20. The moves to 30 and 40 are passed over, and the
    // release holds the second frame at 50.
    Input::SendMouse({20, 0}, 0, true);
    Input::SendMouse({30, 0});
    Input::SendMouse({40, 0});
    Input::SendMouse({50, 0}, 0, false);
    Input::SendMouse({60, 0});
    EXPECT_TRUE(mouseIsAt(20) && Input::MousePressed(0));
    EXPECT_TRUE(mouseIsAt(50) && Input::MouseReleased(0));
    EXPECT_TRUE(mouseIsAt(60) && !Input::MouseHeld(0));
}

TEST_F(InputTest, RecordedInputPlaysByFrame) {
    const int64_t start = Clock::FrameCount();
    // Opens a JSON object that the caller closes. Frames are counted from now, since the clock's
    // count need not be 0 here.
    auto at = [&](int frame) { return "{\"frame\": " + std::to_string(start + frame) + ", "; };
    // The lines are out of order with an empty one between them, yet they must play by their frame
    // numbers.
    ASSERT_TRUE(Files::Write("input.jsonl", at(3) + "\"touch\": \"up\", \"x\": 9}\n\n" + at(1) +
                                                "\"touch\": \"down\", \"x\": 7, \"y\": 3}\n" + at(2) +
                                                "\"key\": \"down\", \"name\": \"Left\"}\n"));
    Input::Play("input.jsonl");
    NextFrame();
    EXPECT_EQ(Touches(), "0 Began 7");
    EXPECT_FALSE(Input::Pressed(Key::Left));
    NextFrame();
    EXPECT_TRUE(Input::Pressed(Key::Left));
    NextFrame();
    EXPECT_EQ(Touches(), "0 Ended 9");

    // Each line has a different mistake, and one exception must report all three with their line
    // numbers.
    ASSERT_TRUE(Files::Write(
        "wrong.jsonl",
        std::string(
            "{\"frame\": 1, \"touch\": \"push\"}\nhello\n{\"frame\": 2, \"key\": \"down\", \"name\": \"F13\"}\n")));
    try {
        Input::Play("wrong.jsonl");
        ADD_FAILURE();
    } catch (const ContentError& error) {
        EXPECT_STREQ(
            error.what(),
            "wrong.jsonl:1: touch is neither down, move, up nor cancel\nwrong.jsonl:2: no JSON object with a frame\n"
            "wrong.jsonl:3: there is no key \"F13\"");
    }
}
