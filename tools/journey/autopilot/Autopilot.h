#pragma once

#include "Planner.h"

namespace Journey {

/// Plays the run as a person could: it looks 1.5 s ahead and swipes on the screen, 0.25 s after it has seen the need
/// at the earliest, and at most once in 0.2 s. It changes nothing in the game itself. Frames have a fixed
/// length of 1/20 s at most.
class Autopilot {
public:
    /// The run's scene while a run is the top state, or none.
    static Brenvik::Velmora::RunnerController* CurrentRun();

    /// Sends the touches for the next frame. Outside a run it only ends the stroke that it has begun.
    void Steer(Aim aim);
    /// Drops the plan, as if the player had only now looked up.
    void Forget();
    /// Forgets the plan and lifts the finger. Returns whether it was down, so that the game needs a frame to see that.
    bool LetGo();
    bool HasPlan() const { return frame > 0; }
    /// How far the hero has run under it.
    double Distance() const { return sight.Distance(); }

private:
    enum class Finger { Up, Down, Moved };

    void Think(const Brenvik::Velmora::RunnerController& run, Aim aim);
    void BeginStroke(Move move);
    void GoOnWithStroke();

    Sight sight;
    Plan plan{}; // its first tick is the running one
    int frame = 0;
    float lastSpeed = 0;
    int ticksSinceSwipe = TicksBetweenSwipes;
    Finger finger = Finger::Up;
    Engine::Vector2 strokeEnd{0};
};

}
