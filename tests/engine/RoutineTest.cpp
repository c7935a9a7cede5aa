#include "engine/Register.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

struct Door : Component {
    std::string log;
    bool unlocked = false;
    RoutineHandle own;

    Routine Open() {
        log += "a";
        co_await NextFrame();
        log += "b";
        co_await Seconds(0.25f);
        log += "c";
        co_await Until([&] { return unlocked; });
        log += "d";
        co_await EndOfFrame();
        log += "e";
    }
    Routine StopItself() {
        struct Guard {
            std::string& log;
            ~Guard() { log += "!"; }
        } guard{log};
        co_await NextFrame();
        own.Stop();
        log += own.Running() ? "runs" : "stopped";
        co_await NextFrame();
        log += "never";
    }
    Routine Jam() {
        co_await NextFrame();
        throw FormatError("jammed");
    }
    Routine SwitchOffInCondition() {
        co_await Until([&] {
            GetObject().SetActive(false);
            return false;
        });
    }
    void Knock() { log += "k"; }
};

class Routines : public testing::Test {
protected:
    Routines() { Clock::UseFixedSteps(0.1, DateTime::UnixStart); }
    ~Routines() override {
        Scene::Clear();
        Clock::UseRealTime();
        Log::SetEnabled(true);
        Log::ForgetErrors();
    }
    /// What a door logged in each of the next frames.
    static std::string Frames(Door& door, int count) {
        std::string frames = std::exchange(door.log, "");
        for (int i = 0; i < count; ++i) {
            Frame::Run();
            frames += "|" + std::exchange(door.log, "");
        }
        return frames;
    }
    Door& door = SceneObject::Create("door").AddComponent<Door>();
};

TEST_F(Routines, WaitForFramesSecondsConditionsAndTheEndOfTheFrame) {
    RoutineHandle handle = door.StartRoutine(door.Open());
    EXPECT_EQ(Frames(door, 6), "a|b|||c||");
    door.unlocked = true;
    Callback<> draw = [&] { door.log += "(draw)"; };
    Frame::OnDraw().Add(draw);
    EXPECT_EQ(Frames(door, 2), "|d(draw)e|(draw)");
    Frame::OnDraw().Remove(draw);
    EXPECT_FALSE(handle.Running());

    door.Open().RunToEnd();
    EXPECT_EQ(door.log, "abcde");
}

TEST_F(Routines, EndWhenStoppedOrSwitchedOff) {
    door.own = door.StartRoutine(door.StopItself());
    EXPECT_EQ(Frames(door, 2), "|stopped!|");

    RoutineHandle open = door.StartRoutine(door.Open());
    door.SetEnabled(false);
    EXPECT_EQ(Frames(door, 1), "a|b");
    door.GetObject().SetActive(false);
    EXPECT_FALSE(open.Running());

    Log::SetEnabled(false);
    EXPECT_FALSE(door.StartRoutine(door.Open()).Running());
    door.GetObject().SetActive(true);
    EXPECT_EQ(Frames(door, 5), "|||||");

    RoutineHandle suicidal = door.StartRoutine(door.SwitchOffInCondition());
    EXPECT_FALSE(suicidal.Running());
}

TEST_F(Routines, AnExceptionEndsOneRoutine) {
    Log::SetEnabled(false);
    RoutineHandle jammed = door.StartRoutine(door.Jam());
    door.StartRoutine(door.Open());
    EXPECT_EQ(Frames(door, 1), "a|b");
    EXPECT_FALSE(jammed.Running());
    EXPECT_EQ(Log::ErrorsSoFar().first, std::vector<std::string>{"Engine::FormatError: jammed"});
}

TEST_F(Routines, OperationsAreCalledLaterByName) {
    RegisterEngine();
    static const bool known = [] {
        Class<Door, Component>("Door").Call("Knock", &Door::Knock);
        return true;
    }();
    ASSERT_TRUE(known);
    door.CallLater("Knock", 0.15f);
    EXPECT_EQ(Frames(door, 3), "||k|");
    door.CallRepeatedly("Knock", 0.01f, 0.2f);
    door.GetObject().SetActive(false);
    EXPECT_EQ(Frames(door, 5), "|k||k||k");
    Log::SetEnabled(false);
    door.CallLater("Nok", 1);
    EXPECT_EQ(Log::ErrorsSoFar().count, 1);
    DestroyNow(&door);
    Frame::Run();
}

}
