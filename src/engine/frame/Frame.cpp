/*
 * Runs the steps of one frame in a fixed order on the calling thread, so that a step finds what
 * the earlier ones left behind. The callback lists, the flags and the target rate live in one
 * object that the functions here share without a lock. Requests to pause or quit set a flag or
 * send notices; `Run` itself looks at neither. Work for other threads goes on to `Workers`, whose
 * posts come back at the head of the next frame.
 */
#include "engine/frame/Frame.h"

#include <chrono>

#include "engine/frame/Workers.h"
#include "engine/objects/DelayedCalls.h"
#include "engine/objects/Routines.h"
#include "engine/objects/SceneCalls.h"
#include "engine/time/Clock.h"

namespace Engine::Frame {
namespace {

struct FrameState {
    CallbackList<> onCollect, onPoses, onCanvasesAboutToDraw, onLayout, onDraw;
    CallbackList<bool> onPaused;
    bool running = false, paused = false, quits = false;
    int targetRate = 60;
    std::chrono::duration<double, std::milli> logicTime{0};
};

// Made at first use, so a module can enter a list during static set-up, and never destroyed, so
// late callers at the program's end still find it.
FrameState& TheFrame() {
    static auto& state = *new FrameState;
    return state;
}

}

CallbackList<>& OnCollect() { return TheFrame().onCollect; }
CallbackList<>& OnPoses() { return TheFrame().onPoses; }
CallbackList<>& OnCanvasesAboutToDraw() { return TheFrame().onCanvasesAboutToDraw; }
CallbackList<>& OnLayout() { return TheFrame().onLayout; }
CallbackList<>& OnDraw() { return TheFrame().onDraw; }
CallbackList<bool>& OnPaused() { return TheFrame().onPaused; }

void Run() {
    FrameState& state = TheFrame();
    // A callback that called `Run` would start the steps over in the middle of one.
    if (state.running) throw InvalidOperationError("a frame can't run inside a frame");
    state.running = true;
    const auto start = std::chrono::steady_clock::now();
    Clock::BeginFrame();

    Workers::HandOver();
    state.onCollect.RaiseGuarded("events");

    SceneCalls::StartNew();
    SceneCalls::EachFrame();

    DelayedCalls::CallDue();
    Routines::GoOn();

    state.onPoses.RaiseGuarded("poses");

    SceneCalls::StartNew();
    SceneCalls::EachLateFrame();

    SceneCalls::DestroyDoomed();

    SceneCalls::StartNew();
    state.onCanvasesAboutToDraw.RaiseGuarded("canvases are about to draw");
    state.onLayout.RaiseGuarded("layout");
    SceneCalls::DestroyDoomed(); // nothing that was destroyed is drawn
    // Measured before drawing, so neither drawing nor a wait in it counts as logic.
    state.logicTime = std::chrono::steady_clock::now() - start;

    state.onDraw.RaiseGuarded("drawing");
    Routines::GoOnAtEndOfFrame();
    state.running = false;
}

double LastLogicMilliseconds() { return TheFrame().logicTime.count(); }

int TargetRate() { return TheFrame().targetRate; }
void SetTargetRate(int framesPerSecond) { TheFrame().targetRate = std::max(framesPerSecond, 1); }

void PauseApp(bool paused) {
    // Repeating the present state sends nothing. The flag changes before the notices, so a
    // listener that asks `IsPaused` gets the new value.
    if (TheFrame().paused == paused) return;
    TheFrame().paused = paused;
    SceneCalls::TellPaused(paused);
    OnPaused().RaiseGuarded("the app is paused", paused);
}
bool IsPaused() { return TheFrame().paused; }

void QuitApp() {
    PauseApp(true);
    SceneCalls::TellQuit();
    TheFrame().quits = false; // done: another run in this process starts anew
}

void TellMemoryIsLow() { SceneCalls::TellMemoryIsLow(); }

// Only a flag: the frame under way runs to its end, and the flag stays set until `QuitApp` clears
// it.
void RequestQuit() { TheFrame().quits = true; }
bool QuitRequested() { return TheFrame().quits; }

void Post(std::function<void()> work) { Workers::Post(std::move(work)); }
void RunOnPool(std::function<void()> job) { Workers::Run(std::move(job)); }
void FinishJobs() { Workers::FinishJobs(); }
void StopWorkers() { Workers::Stop(); }

}
