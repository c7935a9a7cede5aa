/*
 * Turns what is seen of the run into touches, with one call of Steer a frame. It first sends the
 * touch that a begun stroke still owes, then looks at the scene and has a new plan made on every
 * fifth tick. On the last frame of a tick it moves the plan on and may begin a stroke. Dropping
 * the plan sets the frame count to 0, which makes the next look due at once.
 */
#include "Autopilot.h"

#include "Lessons.h"
#include "app/Main.h"
#include "desktop/DesktopPhone.h"
#include "engine/drawing/Window.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/states/RunnerState.h"
#include "screens/states/VqGameStateManager.h"

namespace Journey {
namespace {

using namespace Engine;
using namespace Brenvik::Velmora;

constexpr int TicksBetweenLooks = 5;
constexpr float StrokeInches = 0.4f;
constexpr float SuddenSlowing = 0.75f; // of the speed in the frame before

/// The tick that has begun by that frame.
int TickAt(int frame) { return static_cast<int>(frame * TicksPerSecond * double(Clock::FrameStep()) + 0.01); }

bool BeginsTick(int frame) { return frame == 0 || TickAt(frame) > TickAt(frame - 1); }

Vector2 DirectionOf(Move move) {
    // The move is the index, so the order must be that of the enum.
    constexpr std::array<Vector2, 5> directions{{{0, 0}, {-1, 0}, {1, 0}, {0, 1}, {0, -1}}};
    return directions[static_cast<size_t>(move)];
}

}

RunnerController* Autopilot::CurrentRun() {
    VqGameStateManager& game = Main::Instance()->GetGameStateManager();
    if (!game.IsCurrent<RunnerState>()) return nullptr;
    RunnerController* run = game.Of<RunnerState>().runnerController;
    return run && run->activeLevelBlockBehaviour ? run : nullptr;
}

void Autopilot::Forget() {
    plan.fill(Move::None);
    frame = 0;
}

bool Autopilot::LetGo() {
    Forget();
    if (std::exchange(finger, Finger::Up) == Finger::Up) return false;
    Input::SendTouch(0, Touch::Phase::Ended, strokeEnd);
    return true;
}

void Autopilot::Steer(Aim aim) {
    GoOnWithStroke();
    const RunnerController* run = CurrentRun();
    if (!run || run->paused) return Forget();
    sight.Follow(*run);
    // Swipes are planned by the clock. When a superpower ends and takes half the speed, they would all come too early.
    const float speed = run->characterPathKinematics->currentSpeed;
    // A drop from 20 to 10 is below the limit of 15. The plan goes, and the next line makes a new
    // one in the same frame.
    if (speed < SuddenSlowing * std::exchange(lastSpeed, speed)) Forget();
    if (BeginsTick(frame) && TickAt(frame) % TicksBetweenLooks == 0) Think(*run, aim);
    if (!BeginsTick(++frame)) return;

    // The finger comes down one frame before the tick in which its swipe counts.
    std::shift_left(plan.begin(), plan.end(), 1);
    plan.back() = Move::None;
    ++ticksSinceSwipe;
    // Where taps are wanted, Move::None gives a stroke that ends where it began.
    if (plan.front() != Move::None || (WantsTaps(*run) && ticksSinceSwipe >= TicksBetweenSwipes))
        BeginStroke(plan.front());
}

void Autopilot::Think(const RunnerController& run, Aim aim) {
    if (IsCarried(run) || WantsTaps(run))
        plan.fill(Move::None);
    else
        plan = MakePlan(sight.Look(run, TicksInSight * TickSeconds), aim, plan, ticksSinceSwipe);
}

void Autopilot::BeginStroke(Move move) {
    const Vector2 middle = Vector2(Window::Width(), Window::Height()) / 2.0f;
    // The stroke is at least an eighth of the screen's width: at 1080 pixels and 400 dots per inch
    // the 0.4 inches win, with 160 against 135.
    strokeEnd = middle + DirectionOf(move) * std::max(StrokeInches * DeviceFacts::Get().dotsPerInch, middle.x / 4);
    Input::SendTouch(0, Touch::Phase::Began, middle);
    finger = Finger::Down;
    ticksSinceSwipe = 0;
}

// Takes the stroke one phase further: began, moved, ended. Steer calls it before anything else, so
// that a touch just begun isn't moved in the same frame, and the finger is lifted even if the run
// is over.
void Autopilot::GoOnWithStroke() {
    if (finger == Finger::Up) return;
    Input::SendTouch(0, finger == Finger::Down ? Touch::Phase::Moved : Touch::Phase::Ended, strokeEnd);
    finger = finger == Finger::Down ? Finger::Moved : Finger::Up;
}

}
