#pragma once

#include <functional>
#include <random>

#include "FrameTimes.h"
#include "Recorder.h"
#include "Script.h"
#include "SightWatch.h"
#include "autopilot/Autopilot.h"
#include "engine/input/Input.h"

namespace Journey {

/// Does to the running game what a person could: through touches, keys and the phone, one frame after the other.
class Player {
public:
    struct Settings {
        std::string pictureFolder;
        int drawEach = 0;  // one frame of so many is drawn; 0: only those for pictures
        uint64_t seed = 0; // of the monkey
    };
    /// `runFrame` gives false once the game has quit.
    Player(std::function<bool()> runFrame, Settings settings);

    /// Runs as many frames as the step takes. Throws Failure if it can't be done, or if the game logs an error.
    void Do(const Step& step);
    /// Writes NAME.png of the next frame and gives back its path.
    std::string TakePicture(const std::string& name);

    bool HasQuit() const { return hasQuit; }
    /// Called behind every frame of a step but the game's last.
    std::function<void()> afterFrame;
    /// The next frame with errors is forgiven those that contain one of these.
    std::vector<std::string> expectedErrors;

    /// Throws Failure if the game has logged an error, or has quit before this frame.
    void RunFrame();
    /// A finger goes down, moves by `way` in so many frames, and lifts.
    void Stroke(Engine::Vector2 pixel, Engine::Vector2 way, int frames);
    /// `direction` has length 1, with y up.
    void Swipe(Engine::Vector2 direction);

private:
    void Wait(const Step& step);
    void Expect(const Step& step);
    void Tap(const Step& step);
    void TapTwice(const Step& step);
    void Touch(const Step& step);
    void SwipeStep(const Step& step);
    void Drag(const Step& step);
    void Back(const Step& step);
    void PressKey(const Step& step);
    void Type(const Step& step);
    void Leave(const Step& step);
    void Resize(const Step& step);
    void MoveClock(const Step& step);
    void Phone(const Step& step);
    void Picture(const Step& step);
    void Film(const Step& step);
    void Record(const Step& step);
    void Watch(const Step& step);
    void Monkey(const Step& step);
    void Weigh(const Step& step);
    void Measure(const Step& step);
    void Run(const Step& step);
    void Crash(const Step& step);
    void Play(const Step& step);

    void Press(Engine::Key key);
    void LeaveFor(double seconds);

    std::function<bool()> runFrame;
    Settings settings;
    std::mt19937_64 random; // its own, so that the game's numbers stay as they are
    Autopilot autopilot;
    FrameTimes frameTimes;
    Recorder recorder;
    SightWatch sightWatch;
    int64_t weight = 0; // kilobytes of heap
    bool hasQuit = false;
    Engine::Vector2 lastTouch{0};
};

}
